/*
 * Fills the shared message popup, toast and tooltip for all screens. The questions and alerts go
 * through Ask(), which alone decides whether a new message may replace the one shown.
 */
#include <utility>

#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "ui/UIManager.h"
#include "ui/UIRoot.h"
#include "ui/messages/UIMessagePopup.h"
#include "ui/messages/UIMessagePopupInPopup.h"
#include "ui/messages/UIToastMessage.h"
#include "ui/messages/UITooltip.h"

// The messages that all screens use.
namespace game {

void UIManager::Ask(MessageSettings settings) {
  const auto shown = Get<UIMessagePopup>();
  // While the message shown is the only way on, a message that is not is dropped, so that it
  // cannot take its place. Another only way on replaces it.
  if (shown && shown->IsOnlyWayOn() && !settings.isOnlyWayOn) return;
  // The popup opens first and gets its data afterwards, the order that UIPopup::OpenInit() counts
  // on.
  if (const auto popup = Open<UIMessagePopup>()) popup->SetMessage(std::move(settings));
}

void UIManager::OpenAlertMessage(std::string message) {
  Ask({.title = Texts().GetString("common_ui_title_01"),
       .message = std::move(message),
       .closeButton = true,
       .backgroundCloses = true});
}

void UIManager::OpenErrorMessage(std::string okText, std::function<void()> retry) {
  // The loading layer lies in front of the popups and makes the back key idle, so it must go
  // before the player can answer.
  OnLoadingActive(false);
  Ask({.title = Texts().GetString("common_ui_title_01"),
       .message = Texts().GetString("error_message_network1"),
       .okText = std::move(okText),
       .ok = std::move(retry)});
}

void UIManager::OpenApplicationQuitMessage() {
  Ask({.message = Texts().GetString("ui_main_53"),
       .ok = [] { SystemManager::Instance()->Quit(); },
       .cancelButton = true,
       .closeButton = true});
}

UIMessagePopupInPopup& UIManager::MessageInPopup() const { return *m_root->m_messageInPopup; }

void UIManager::ShowToastMessage(std::string_view key, engine::Vec2 position) {
  ShowToastText(Texts().GetString(key), position);
}

void UIManager::ShowToastText(std::string text, engine::Vec2 position) {
  // Before the first scene has a root, the text is dropped.
  if (m_root) m_root->m_toast->ShowToast(text, position);
}

void UIManager::ShowTooltip(std::string text, engine::Vec2 position) {
  if (m_root) m_root->m_tooltip->SetTooltip(std::move(text), position);
}

}  // namespace game
