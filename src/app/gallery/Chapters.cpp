/*
 * Shows the campaign's chapters, map and quick reward as they look to a player in the middle of a
 * chapter. The samples change the real player data, open the screen and then undo the change.
 * Progress comes back when the screen closes, while friends and the use count come back as soon as
 * it is open.
 */
#include <utility>

#include "app/gallery/GallerySamples.h"
#include "features/campaign/chapters/UICampaignMap.h"
#include "features/campaign/home/UIAutoBattleBuyCheckPopupInPopup.h"
#include "gamedata/Data.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

constexpr int kStageInMidChapter = 10204;

// Sets the stage and refreshes what is derived from it. The two belong together, for the restore
// as well, or the derived data would still follow the old stage.
void SetProgress(int lastClearedStage) {
  EditPlayer().LastClearedStage = lastClearedStage;
  EditPlayer().UpdateCurrentStageInofs();
}

void OpenInMidChapter(UIType screen) {
  LeaveHome();
  const int before = Player().LastClearedStage;
  SetProgress(kStageInMidChapter);
  Ui().Open(screen);
  WhenClosed(screen, [before] { SetProgress(before); });
}

void ShowChapters() {
  const auto friends = std::exchange(EditPlayer().FriendPlayerInfos, {});
  // The first entry spells out std::pair so that the type of the list can be deduced; the others
  // convert to it.
  for (const auto& [portrait, stage] : {std::pair{"4", 10105}, {"8", 10203}, {"9", 10208}, {"13", 10302}}) {
    EditPlayer().FriendPlayerInfos.push_back(MakeRef(protocol::PlayerInfo{.Stage = stage, .ProfileImage = portrait}));
  }
  OpenInMidChapter(UIType::kCampaignInfo);
  EditPlayer().FriendPlayerInfos = friends;
}

void ShowMap() {
  OpenInMidChapter(UIType::kCampaignMap);
  const auto map = Ui().Get<UICampaignMap>();
  // Index 7 is the eighth icon in the order of the node tree, so the map needs at least eight.
  map->OnToggleStageInfo(*map->GetNode().GetAllBelow<UIStageIcon>().at(7));
}

// The third use of a day has a price.
void ShowPaidQuickReward() {
  // A count of 2 means two uses are spent, so the popup opens for the third.
  const int used = std::exchange(EditPlayer().AutoBattleQuickCountInfo->Count, 2);
  Ui().Open(UIType::kFastAutoBattleConfirm);
  EditPlayer().AutoBattleQuickCountInfo->Count = used;
}

void ShowQuickRewardQuestion() {
  ShowPaidQuickReward();
  const Node& popup = Ui().GetUI(UIType::kFastAutoBattleConfirm)->GetNode();
  // The question is a part of the popup's node tree, so it is looked up there and opened by hand.
  auto& question = *popup.GetAllBelow<UIAutoBattleBuyCheckPopupInPopup>().at(0);
  question.Open();
  // Row 3 is the price of the third use and fits the count of 2 set above.
  question.SetInfo(*Data().AutoBattleQuickPriceDataStorage()->GetAutoBattleQuickPriceData(3));
}

const RegisterSamples kSamples{
    {.Screen = UIType::kCampaignInfo, .Open = ShowChapters},
    {.Screen = UIType::kCampaignMap, .Open = ShowMap},
    {.Screen = UIType::kFastAutoBattleConfirm, .Variant = "paid", .Open = ShowPaidQuickReward},
    {.Screen = UIType::kFastAutoBattleConfirm, .Variant = "question", .Open = ShowQuickRewardQuestion},
};

}  // namespace
}  // namespace game
