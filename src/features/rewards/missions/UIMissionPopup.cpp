#include "features/rewards/missions/UIMissionPopup.h"

#include "features/rewards/missions/MissionRules.h"
#include "features/rewards/missions/UIMissionTrack.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/frame/UISideMenu.h"
#include "ui/widgets/UIGetItemPopup.h"
#include "ui/widgets/UINoticeBase.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIMissionPopup> kClass;

using protocol::MissionType;

constexpr int kTabs = 3;
// The list of the achievements also takes the room of the track.
constexpr float kMissionListHeight = 629.8784f;
constexpr float kAchievementListHeight = 774.6783f;

constexpr int kRowsWithOrbs = 5;  // Only the first missions of the list send orbs.
constexpr int kOrbsOfARow = 10;
constexpr float kOrbSpacing = 10;
constexpr float kFlightSeconds = 1;
// For how long the list takes no touch after its rows have moved up: a finger on its way to one would meet another.
constexpr float kMovedSeconds = 0.4F;

}  // namespace

void UIMissionPopup::Bind(Binder& b) {
  b("m_tabMarks", m_tabMarks, kTabs)("m_tabNotices", m_tabNotices, kTabs)("m_track", m_track);
  b("m_remainTime", m_remainTime)("m_textRemainTime", m_textRemainTime)("m_missions", m_missions);
  b("m_emptyGo", m_emptyGo)("m_receiveAllOn", m_receiveAllOn)("m_receiveAllOff", m_receiveAllOff);
  b("m_effectParent", m_effectParent)("m_orbTemplate", m_orbTemplate);
  b("m_uiGetItemPopupInPopup", m_uiGetItemPopupInPopup);
  b.On("OnClickTap", &UIMissionPopup::OnClickTap).On("OnClickReceiveAll", &UIMissionPopup::OnClickReceiveAll);
}

void UIMissionPopup::Initialize() {
  m_track->ReachedBoxClicked = [this] { OnClickEnableProgressReward(); };
  m_missions.WhenMade(
      [this](UIMissionItem& row) { row.Received = [this](int missionID) { ShowClaimed({missionID}); }; });
}

void UIMissionPopup::OpenInit() {
  UpdateNotices();
  MissionType lastWithReward = MissionType::Daily;
  for (const MissionType type : {MissionType::Weekly, MissionType::Achievement}) {
    if (HasMissionReward(type)) lastWithReward = type;
  }
  OnClickTap(lastWithReward);
}

void UIMissionPopup::Close() {
  Accept();
  Ui().Get<UISideMenu>()->UpdateNotice(UISideMenu::NoticeType::LeftTap);  // The points have filled a pass too.
  UIPopup::Close();
}

// --- Showing a tab

Ref<protocol::MissionGroupInfo> UIMissionPopup::Group() const {
  const auto group = Player().GetMissionGroupInfo(m_type);
  return group ? group : MakeRef(protocol::MissionGroupInfo{.Type = m_type});
}

void UIMissionPopup::OnClickTap(MissionType type) {
  Accept(SoundType::sfx_UI_tab_change);
  m_type = type;
  StopFlight();
  ShowOnly(m_tabMarks, static_cast<int>(type) - 1);
  m_missions->GetNode().SetHeight(HasTrack() ? kMissionListHeight : kAchievementListHeight);
  ShowTrack();
  UpdateMissionList();
  m_missions->ScrollToStart();
}

void UIMissionPopup::ShowTrack() {
  m_track->SetActive(HasTrack());
  m_remainTime->SetActive(HasTrack());
  m_countdown.Stop();
  if (!HasTrack()) return;
  m_track->Setup(*Group());
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(Group()->ExpireTime, m_textRemainTime));
}

void UIMissionPopup::UpdateMissionList() {
  m_missions.SetData(ListedMissions(*Group()));
  m_emptyGo->SetActive(m_missions.Count() == 0);
  ShowReceiveAll();
  UpdateNotices();
}

void UIMissionPopup::ShowReceiveAll() {
  ShowTwin(m_receiveAllOn, m_receiveAllOff, !CompleteMissionIDs(*Group()).empty());
}

void UIMissionPopup::UpdateNotices() const {
  for (const auto& notice : m_tabNotices) notice->UpdateAllNotices();
}

// --- Claims

void UIMissionPopup::OnClickReceiveAll() {
  const List<int> ids = CompleteMissionIDs(*Group());
  if (ids.empty()) return;
  Accept(SoundType::sfx_UI_mission_complete);
  const auto onReward = [this, ids](const RewardResult& reward) {
    ShowReward(reward);
    ShowClaimed(ids);
  };
  Api().SendMissionReward(ids, Alive(this, onReward));
}

// One tap opens all boxes that the points have reached.
void UIMissionPopup::OnClickEnableProgressReward() {
  constexpr int kAllReached = 0;
  Accept();
  const auto onReward = [this](const RewardResult& reward) {
    UpdateNotices();
    ShowTrack();
    ShowReward(reward);
  };
  Api().SendMissionProgressReward(m_type, kAllReached, Alive(this, onReward));
}

void UIMissionPopup::ShowReward(const RewardResult& reward) {
  if (!reward) return;
  m_uiGetItemPopupInPopup->SetInfo(reward);
  m_uiGetItemPopupInPopup->Open();
}

// The missions have left the player's state. Their rows leave a gap until the points have arrived, so that the others
// stay where they are for whoever takes one after the other.
void UIMissionPopup::ShowClaimed(const List<int>& missionIDs) {
  if (!HasTrack()) {
    Ui().UpdateCurrency(true);
    return UpdateMissionList();
  }
  bool isAnyShown = false;
  m_missions.ForEachShown([&](UIMissionItem& row, const auto& mission) {
    if (!missionIDs.Contains(mission->MissionID)) return;
    if (m_missions.Entries().IndexOf(mission) < kRowsWithOrbs) SendOrbs(row);
    isAnyShown = true;
  });
  for (const auto& mission : m_missions.Entries()) mission->IsClear |= missionIDs.Contains(mission->MissionID);
  m_missions.Refresh();
  ShowReceiveAll();
  StopFlight();
  m_flight = Start(MissionPointAction(isAnyShown ? kFlightSeconds : 0));
}

void UIMissionPopup::StopFlight() {
  m_flight.Stop();
  m_missions->GetNode().SetTouchable(true);
}

Task UIMissionPopup::MissionPointAction(float seconds) {
  co_await Seconds(seconds);
  UpdateMissionList();
  m_track->Grow(Group());
  m_missions->GetNode().SetTouchable(false);
  co_await Seconds(kMovedSeconds);
  m_missions->GetNode().SetTouchable(true);
}

// The orbs start in columns of three, to the left and to the right of the row's point icon in turn.
void UIMissionPopup::SendOrbs(const UIMissionItem& row) {
  const Image& icon = *row.MissionPointImage();
  for (int i = 0; i < kOrbsOfARow; ++i) {
    const float direction = i % 2 == 0 ? -1.0f : 1.0f;
    const int column = i / 3;
    const Vec2 offset = Vec2{static_cast<float>(column) * direction, static_cast<float>(i % 3)} * kOrbSpacing;
    UIOrbEffect& orb = m_orbTemplate.Spawn(*m_effectParent);
    orb.SetSprite(icon.PictureName());
    orb.Fly(icon.GetNode().WorldRect().Center() + offset, m_track->PointPosition(), direction);
  }
}

}  // namespace game
