/*
 * Shows an event's poster and leads to the place in the game that the event names. SetInfo keeps
 * the destination for the later tap, which closes this popup and the event list before it follows
 * the shortcut.
 */
#include "features/rewards/events/UIEventShortCutPopup.h"

namespace game {
namespace {

const RegisterClass<UIEventShortCutPopup> kClass;

}  // namespace

void UIEventShortCutPopup::Bind(Binder& b) {
  b("m_poster", m_poster)("m_textHeading", m_textHeading)("m_textButton", m_textButton);
  b.On("OnClickButton", &UIEventShortCutPopup::OnClickButton);
}

void UIEventShortCutPopup::SetInfo(const EventData& event) {
  // For this kind of event, EventIndex is the number of a ShortcutType.
  m_shortcut = static_cast<ShortcutType>(event.EventIndex);
  m_poster->Setup(event);
  const bool isPickup = m_shortcut == ShortcutType::GachaPickup;
  m_textHeading->SetText(Texts().GetString(isPickup ? "ui_gacha_pickup_title" : "mn_event_popup_title"));
  m_textButton->SetText(
      Texts().GetString(isPickup ? "mn_event_popup_title_pickup_shortcut" : "mn_event_popup_shortcut"));
}

void UIEventShortCutPopup::OnClickButton() {
  Close();
  Ui().Close(UIType::kEvent);
  ShortcutManager::Create().OnClickShortCut(m_shortcut);
}

}  // namespace game
