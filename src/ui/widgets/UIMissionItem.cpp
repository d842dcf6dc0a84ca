/*
 * Shows one mission as a row and carries out its two taps, the shortcut and the claim. Setup()
 * keeps the mission's record in Data, hides the row if the mission is cleared, and otherwise fills
 * in reward, title and progress from the record and the table row. Claiming sends the mission's id
 * and reports it through Received when the result arrives. ProgressOf() and TitleOf() treat stage
 * missions apart, because their count and goal are stage ids.
 */
#include "ui/widgets/UIMissionItem.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Data.h"
#include "gamedata/tables/MissionData.h"
#include "gamedata/tables/StageInfoData.h"
#include "model/ItemFactory.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/kit/NameOfStage.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UIRewardItem.h"

namespace game {
namespace {

const RegisterClass<UIMissionItem> kClass;

// The ClearConditionType for which Count and ClearIndex are stage ids instead of plain amounts.
constexpr int kClearStage = 1001;

Row<MissionData> MissionOf(const protocol::MissionInfo& info) {
  return Data().MissionDataStorage()->GetMissionData(info.MissionID);
}

bool IsAchievement(const MissionData& mission) {
  return mission.Type == static_cast<int>(protocol::MissionType::Achievement);
}

}  // namespace

// Stage ids end in the number within the chapter; an earlier chapter counts as nothing yet.
MissionProgress ProgressOf(const protocol::MissionInfo& info, const MissionData& mission) {
  if (mission.ClearConditionType != kClearStage) return {info.Count, mission.ClearIndex};
  // With ClearIndex 305 the target is 5. A Count of 303 gives 3/5, 210 lies in an earlier chapter
  // and gives 0/5, and 402 is past the goal and gives 5/5.
  const int target = mission.ClearIndex % 100;
  if (info.Count >= mission.ClearIndex) return {target, target};
  return {info.Count / 100 == mission.ClearIndex / 100 ? info.Count % 100 : 0, target};
}

std::string TitleOf(const MissionData& mission) {
  const auto stage = mission.ClearConditionType == kClearStage
                         ? Data().StageInfoDataStorage()->GetStageInfoData(mission.ClearIndex)
                         : nullptr;
  // If the table has no such stage, the title shows the plain number, as for other missions.
  return Texts().GetString(mission.Title, stage ? NameOfStage(*stage) : ToFormatString(mission.ClearIndex));
}

void UIMissionItem::Bind(Binder& b) {
  b("m_missionPointImage", m_missionPointImage)("m_textPoint", m_textPoint)("m_rewardItem", m_rewardItem);
  b("m_textTitle", m_textTitle)("m_textProgress", m_textProgress)("m_progress", m_progress)("m_bar", m_bar);
  b("m_receiveButton", m_receiveButton)("m_shortcutButton", m_shortcutButton)("m_inProgress", m_inProgress);
  b.On("OnClickShortcut", &UIMissionItem::OnClickShortcut).On("OnClickRecieve", &UIMissionItem::OnClickRecieve);
}

void UIMissionItem::Setup(Ref<protocol::MissionInfo> missionInfo) {
  // Within the class, Data is this record and hides the function Data(), so table lookups go
  // through the free functions above.
  Data = std::move(missionInfo);
  SetActive(!Data->IsClear);
  // A hidden row keeps its former contents; the next Setup() with an open mission replaces them.
  if (Data->IsClear) return;
  const MissionData& mission = *MissionOf(*Data);
  ShowReward(mission);
  m_textTitle->SetText(TitleOf(mission));
  ShowProgress(mission);
}

void UIMissionItem::ShowReward(const MissionData& mission) {
  const bool isAchievement = IsAchievement(mission);
  m_rewardItem->SetActive(isAchievement);
  m_missionPointImage->SetActive(!isAchievement);
  m_textPoint->SetText(Format("{0:N0}", mission.RewardAmount));
  // Only an achievement gives an item. The others stop here, with the picture for their type
  // beside the amount.
  if (!isAchievement) return m_missionPointImage->SetPicture(Sprites().Get("MissionSprites", mission.Type));
  const auto reward = MakeRef(protocol::ItemInfo{.ItemID = mission.RewardIndex, .Count = mission.RewardAmount});
  m_rewardItem->Setup(MakeRef<UIRewardItemData>(ItemFactory::Create(reward)));
}

void UIMissionItem::ShowProgress(const MissionData& mission) {
  // Compares the raw values, not those of ProgressOf(). A plain mission may run past its goal: 7
  // of 5 is complete and reads 7/5.
  const bool isComplete = Data->Count >= mission.ClearIndex;
  const MissionProgress progress = ProgressOf(*Data, mission);
  m_textProgress->SetText(Format("{0:N0}/{1:N0}", progress.Count, progress.Target));
  m_progress->SetValue(Share(progress.Count, progress.Target));
  m_bar->SetPicture(isComplete ? "bar-fill-gold" : "bar-fill");
  // Exactly one of these three shows: the claim when complete, else the shortcut, or the
  // in-progress mark for type 0.
  m_receiveButton->SetActive(isComplete);
  m_shortcutButton->SetActive(!isComplete && mission.Type != 0);
  m_inProgress->SetActive(!isComplete && mission.Type == 0);
}

void UIMissionItem::OnClickShortcut(bool isGuide) {
  Accept();
  // A tap from the guide leaves the mission screen as it is.
  if (!isGuide) Ui().Close(UIType::kMission);
  ShortcutManager::Create().OnClickShortCut(static_cast<ShortcutType>(MissionOf(*Data)->Shortcut));
}

void UIMissionItem::OnClickRecieve() {
  Accept(SoundType::sfx_UI_mission_complete);
  // The id is copied at the tap, since Setup() may give this row another mission before the result
  // arrives.
  const auto tell = [this, id = Data->MissionID](const RewardResult&) {
    if (Received) Received(id);
  };
  Api().SendMissionReward({Data->MissionID}, Alive(this, tell));
}

}  // namespace game
