/*
 * Runs one mission row through its three states. SetInfo picks the state from the mission's data,
 * and a running row turns to finished by itself when its countdown ends. The active button doubles
 * as the record of the state: ShowButton sets it, and IsClear and the gauge loop read it. Clicks
 * are passed on to the dispatch screen or the staffing popup.
 */
#include "features/content/dispatch/UIDispatchItem.h"

#include "core/TimeUtility.h"
#include "features/content/dispatch/DispatchTitle.h"
#include "features/content/dispatch/UIDispatch.h"
#include "features/content/dispatch/UIDispatchSelectPopup.h"
#include "ui/widgets/UIItemIcon.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIDispatchItem> kClass;

enum Bar { kRunningBar, kFinishedBar };  // the entries of the sprite list DispatchBars

}  // namespace

void UIDispatchItem::Bind(Binder& b) {
  b("m_uiItemIcon", m_uiItemIcon)("m_textTitle", m_textTitle)("m_textRemainTime", m_textRemainTime);
  b("m_gauge", m_gauge)("m_imageBar", m_imageBar)("m_buttonDispatchGo", m_buttonDispatchGo);
  b("m_buttonProcessGo", m_buttonProcessGo)("m_buttonCompleteGo", m_buttonCompleteGo);
  b.On("OnClickComplete", &UIDispatchItem::OnClickComplete).On("OnClickDispatch", &UIDispatchItem::OnClickDispatch);
}

void UIDispatchItem::SetInfo(const DispatchTeam& mission) {
  // A row can be filled again while its tasks still run. The old countdown would otherwise mark
  // the new mission as finished.
  m_countdown.Stop();
  m_gaugeTask.Stop();
  m_mission = mission;
  const DispatchData& data = mission.MissionData();
  m_uiItemIcon->Setup(data.RewardIndex, data.RewardAmount);
  ShowDispatchTitle(*m_textTitle, data);
  if (mission.Mission()->State == protocol::DispatchMissionState::READY) return ShowReady();
  // A mission with exactly zero time left already counts as finished.
  TimeLeft() > TimeSpan() ? ShowOngoing() : ShowClear();
}

void UIDispatchItem::ShowReady() {
  ShowButton(m_buttonDispatchGo);
  m_gauge->SetValue(0);
  m_textRemainTime->SetText(DispatchDurationText(m_mission->MissionData().Duration));
}

void UIDispatchItem::ShowOngoing() {
  // Must come before the gauge task, whose loop ends as soon as the complete button is active, as
  // it may still be from an earlier mission.
  ShowButton(m_buttonProcessGo);
  m_imageBar->SetPicture(Sprites().Get("DispatchBars", kRunningBar));
  m_gaugeTask = Start(MoveGauge());
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(m_mission->Mission()->FinishTime, m_textRemainTime, [this] {
    ShowClear();
    Ui().Get<UIDispatch>()->UpdateNotice();
  }));
}

void UIDispatchItem::ShowClear() {
  ShowButton(m_buttonCompleteGo);
  m_imageBar->SetPicture(Sprites().Get("DispatchBars", kFinishedBar));
  // The gauge moves once a minute and can lag behind the countdown, so it is filled here.
  m_gauge->SetValue(1);
  m_textRemainTime->SetText(DispatchDurationText(0));
}

void UIDispatchItem::ShowButton(const Weak<Node>& shown) {
  for (const auto& button : {m_buttonDispatchGo, m_buttonProcessGo, m_buttonCompleteGo})
    button->SetActive(button == shown);
  // A ready mission has no progress, so its bar is hidden and ShowReady needs to choose no
  // picture.
  m_imageBar->SetActive(shown != m_buttonDispatchGo);
}

TimeSpan UIDispatchItem::TimeLeft() const { return m_mission->Mission()->FinishTime - TimeUtility::ServerBaseUtcNow(); }

Task UIDispatchItem::MoveGauge() {
  // Duration is in minutes. With 45 of 60 minutes left, Share gets 900 and 3600 seconds, which is
  // a quarter.
  const TimeSpan duration = TimeSpan::FromMinutes(m_mission->MissionData().Duration);
  // ShowClear does not stop this task; the loop sees the complete button at its next wake-up and
  // ends without touching the full gauge.
  while (!IsClear()) {
    m_gauge->SetValue(Share((duration - TimeLeft()).TotalSeconds(), duration.TotalSeconds()));
    co_await Seconds(60);
  }
}

void UIDispatchItem::OnClickComplete() { Ui().Get<UIDispatch>()->Complete({MissionUID()}); }

void UIDispatchItem::OnClickDispatch() { Ui().Open<UIDispatchSelectPopup>()->SetInfo(*m_mission); }

}  // namespace game
