#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "ui/UIType.h"

namespace game {

// Opens the report of who did what in a battle; with several logs it has a tab for each party or round.
struct BattleReportRoute {
  List<Ref<protocol::PlayLogInfo>> PlayLogs;
};

// Opens the party screen, for a battle or to change a saved party. Before a battle, call Stage().SetCurrentStage().
struct PartyRoute {
  enum class ListType { Stage = 0, Deck = 1, Instance = 2, DeckEdit = 3, Arena = 4 };

  ListType List = ListType::Stage;
  protocol::DeckType Deck{};
  UIType ReturnTo = UIType::kInvalid;  // which screen it is left for
};

// Opens the popup in which several parties change their order. Their decks are FirstDeck and those that follow it:
// the campaign's, or the attack or defence decks of the global arena.
struct PartyOrderRoute {
  protocol::DeckType FirstDeck = protocol::DeckType::ChapterMultiParty01;
  std::int32_t StageID = 0;  // of the campaign; 0 in the arena
};

}  // namespace game
