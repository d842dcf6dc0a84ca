#pragma once

#include "features/rewards/events/UIEventPoster.h"
#include "ui/kit/Kit.h"

namespace game {

// Presents an event whose reward can be claimed once. No type of event leads here; the gallery shows it.
class UIEventRewardPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const EventData& event);

 private:
  void UpdateButton();
  void OnClickEnable();

  int m_eventID = 0;
  Weak<UIEventPoster> m_poster;
  Weak<Node> m_buttonOn;
  Weak<Node> m_buttonOff;
};

}  // namespace game
