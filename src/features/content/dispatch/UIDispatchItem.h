#pragma once

#include <optional>

#include "features/content/dispatch/DispatchRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UIItemIcon;

// The row of one mission on the dispatch screen: ready, under way, or waiting to be completed.
class UIDispatchItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const DispatchTeam& mission);

  const Text& MissionUID() const { return m_mission->Mission()->MissionUID; }
  // Whether the mission's time is up, so that it can be completed.
  bool IsClear() const { return m_buttonCompleteGo->IsActive(); }

 private:
  void ShowReady();
  void ShowOngoing();
  void ShowClear();
  void ShowButton(const Weak<Node>& shown);
  TimeSpan TimeLeft() const;
  Task MoveGauge();
  void OnClickComplete();
  void OnClickDispatch();

  Weak<UIItemIcon> m_uiItemIcon;
  Weak<Label> m_textTitle;
  Weak<Label> m_textRemainTime;
  Weak<Gauge> m_gauge;
  Weak<Image> m_imageBar;
  Weak<Node> m_buttonDispatchGo;
  Weak<Node> m_buttonProcessGo;
  Weak<Node> m_buttonCompleteGo;
  std::optional<DispatchTeam> m_mission;
  TaskHandle m_countdown;
  TaskHandle m_gaugeTask;
};

}  // namespace game
