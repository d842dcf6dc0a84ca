#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "ui/UIType.h"

namespace game {

// Who did what in a battle, or in each round of a match.
struct BattleReportRoute {
  List<Ref<protocol::PlayLogInfo>> PlayLogs;
};

// The party for a battle, or a saved one to be changed. Say first which battle it is: Stage().SetCurrentStage(...).
struct PartyRoute {
  enum class ListType { Stage = 0, Deck = 1, Instance = 2, DeckEdit = 3, Arena = 4 };

  ListType List = ListType::Stage;
  protocol::DeckType Deck{};
  UIType ReturnTo = UIType::kInvalid;  // which screen it is left for
};

}  // namespace game
