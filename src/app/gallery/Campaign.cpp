/*
 * Shows the party selection for a campaign stage, with the full roster or a small one, and the
 * popup of idle rewards. The stage is set before the party screen opens.
 */
#include "app/gallery/GallerySamples.h"
#include "features/campaign/home/UIAutoBattleRewardPopup.h"
#include "player/StageManager.h"
#include "ui/routes/BattleRoutes.h"

namespace game {
namespace {

void ShowParty() {
  LeaveHome();
  Stage().SetCurrentStage(StageType::kChapter, 10107, 0, true);
  Ui().Open(PartyRoute{.Deck = protocol::DeckType::Chapter, .ReturnTo = UIType::kCampaign});
}

void ShowFewHeroes() {
  // The roster shrinks before ShowParty opens the screen, which is named here because it is the
  // one the smaller roster is meant for.
  KeepOnlyParty(UIType::kCharacterSelect);
  ShowParty();
}

void ShowIdleReward() { Ui().Open<UIAutoBattleRewardPopup>()->SetInfo(SampleReward()); }

const RegisterSamples kSamples{
    {.Screen = UIType::kCharacterSelect, .Open = ShowParty},
    {.Screen = UIType::kCharacterSelect, .Variant = "few-heroes", .Open = ShowFewHeroes},
    {.Screen = UIType::kAutoBattleRewardPopup, .Open = ShowIdleReward},
};

}  // namespace
}  // namespace game
