#pragma once

#include "features/rewards/events/EventRules.h"
#include "ui/kit/Kit.h"

namespace game {

// The banner of one event in the event list. A tap opens the event's popup.
class UIEventItem : public Component {
 public:
  void Bind(Binder& b) override;

  void Setup(Row<EventData> event);
  // Starts the countdown, at whose end the banner hides itself.
  void SetTime();
  void UpdateNotice() { m_notice->SetActive(HasPresent(*m_event)); }
  void OnClick();
  const EventData& Event() const { return *m_event; }

 private:
  void OpenAttendance() const;

  Row<EventData> m_event;
  Weak<Image> m_banner;
  List<Weak<Label>> m_titles;
  Weak<Node> m_timeBox;
  Weak<Label> m_textRemainTime;
  Weak<Node> m_notice;
  TaskHandle m_countdown;
};

}  // namespace game
