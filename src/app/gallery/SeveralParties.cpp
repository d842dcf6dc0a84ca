/*
 * Shows the screens of stages that are fought with several parties: the stage's popup, the tabs of
 * the parties, and the popup that changes their order. The functions set the current stage first,
 * then fill its parties from the player's own heroes, and open the screen by its route last.
 */
#include <utility>

#include "app/gallery/GallerySamples.h"
#include "features/campaign/party/Parties.h"
#include "player/ClientDataManager.h"
#include "ui/routes/BattleRoutes.h"

namespace game {
namespace {

using protocol::DeckType;

constexpr int kStage = 10309;  // of three parties

void ShowStagePopup() {
  // For a moment the player has cleared everything up to 10308, which makes 10309 the next stage.
  const int lastCleared = std::exchange(EditPlayer().LastClearedStage, kStage - 1);
  EditPlayer().UpdateCurrentStageInofs();
  Ui().Open(UIType::kPartyStage);
  // The player's own progress returns once the popup is open, and the second update brings what is
  // derived from it back in line.
  EditPlayer().LastClearedStage = lastCleared;
  EditPlayer().UpdateCurrentStageInofs();
}

// Fills the parties of the current stage in turn, and leaves the last one short of a hero.
void FormParties(DeckType firstDeck) {
  constexpr int kPlaced = 14;
  Parties parties;
  parties.Load(firstDeck);
  int placed = 0;
  for (const auto& hero : Player().TempCharacterInfos) {
    if (placed == kPlaced || parties.StateOf(*hero) == Parties::State::Disable) continue;
    // Join is not told the party, so the index is set before it. With parties of five, heroes 0 to
    // 4 go to party 0, 5 to 9 to party 1, and 10 to 13 to party 2.
    Stage().SetCurrentPartyIndex(placed++ / Party::kSize);
    parties.Join(hero);
  }
  parties.Store();
  Stage().SetCurrentPartyIndex(0);
}

// The first party has won.
void ShowTabs() {
  LeaveHome();
  Stage().SetCurrentStage(StageType::kChapter, kStage, 0, true);
  FormParties(DeckType::ChapterMultiParty01);
  // FormParties has put the index back to 0, so this victory counts for the first party.
  Stage().SetClearPartyStage(MakeRef<protocol::PlayLogInfo>());
  Ui().Open(PartyRoute{.Deck = DeckType::Chapter, .ReturnTo = UIType::kCampaign});
}

void ShowOrder() {
  ShowTabs();
  Ui().Open(PartyOrderRoute{.StageID = kStage});
}

void ShowDefenceOrder() {
  // For the arena, the kind of arena takes the place of the stage's number.
  Stage().SetCurrentStage(StageType::kArena, static_cast<int>(ArenaType::kGlobal), 0, false);
  FormParties(DeckType::ArenaDefenceGlobalMulty01);
  Ui().Open(PartyOrderRoute{.FirstDeck = DeckType::ArenaDefenceGlobalMulty01});
}

const RegisterSamples kSamples{
    {.Screen = UIType::kPartyStage, .Open = ShowStagePopup},
    {.Screen = UIType::kCharacterSelect, .Variant = "parties", .Open = ShowTabs},
    {.Screen = UIType::kPartyChangeOrder, .Open = ShowOrder},
    {.Screen = UIType::kPartyChangeOrder, .Variant = "defence", .Open = ShowDefenceOrder},
};

}  // namespace
}  // namespace game
