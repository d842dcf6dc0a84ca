#pragma once

#include "features/rewards/events/UIEventPoster.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {

// Presents an event that takes place somewhere else in the game, and leads there.
class UIEventShortCutPopup : public Popup<UIType::kEventShortcut> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const EventData& event);

 private:
  void OnClickButton();

  ShortcutType m_shortcut = ShortcutType::None;
  Weak<UIEventPoster> m_poster;
  Weak<Label> m_textHeading;
  Weak<Label> m_textButton;
};

}  // namespace game
