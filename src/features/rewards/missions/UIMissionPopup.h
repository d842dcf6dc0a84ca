#pragma once

#include "features/rewards/missions/UIOrbEffect.h"
#include "protocol/core/Records.h"
#include "protocol/growth/Mission.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UIMissionItem.h"

namespace game {

class UIGetItemPopupInPopup;
class UIMissionTrack;
class UINoticeBase;

// The daily missions, the weekly ones and the achievements, on a tab each. The first two pay points, which fill a track
// of reward boxes.
class UIMissionPopup : public Popup<UIType::kMission> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  void OnClickTap(protocol::MissionType type);

 protected:
  void OpenInit() override;

 private:
  Ref<protocol::MissionGroupInfo> Group() const;
  bool HasTrack() const { return m_type != protocol::MissionType::Achievement; }
  void ShowTrack();
  void UpdateMissionList();
  void ShowReceiveAll();
  void UpdateNotices() const;

  void OnClickReceiveAll();
  void OnClickEnableProgressReward();
  void ShowReward(const Ref<protocol::RewardResultInfo>& reward);
  void ShowClaimed(const List<int>& missionIDs);
  void StopFlight();
  Task MissionPointAction(float seconds);
  void SendOrbs(const UIMissionItem& row);

  protocol::MissionType m_type = protocol::MissionType::Daily;
  List<Weak<Node>> m_tabMarks;
  List<Weak<UINoticeBase>> m_tabNotices;
  Weak<UIMissionTrack> m_track;
  Weak<Node> m_remainTime;
  Weak<Label> m_textRemainTime;
  PooledList<UIMissionItem> m_missions;
  Weak<Node> m_emptyGo;
  Weak<Node> m_receiveAllOn;
  Weak<Node> m_receiveAllOff;
  Weak<Node> m_effectParent;
  Blueprint<UIOrbEffect> m_orbTemplate;
  Weak<UIGetItemPopupInPopup> m_uiGetItemPopupInPopup;
  TaskHandle m_countdown;
  TaskHandle m_flight;  // of the points to the track
};

}  // namespace game
