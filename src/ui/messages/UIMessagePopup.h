/*
 * Shows one question from a MessageSettings and keeps those settings, since they decide later what
 * the buttons, the back key and a tap on the background do.
 */
#pragma once

#include "engine/controls/Deliberate.h"
#include "net/client/MessageSettings.h"
#include "ui/kit/Kit.h"

namespace game {

// The one popup for plain messages and questions. Open it with Ui().Ask({...}).
class UIMessagePopup : public Popup<UIType::kMessagePopup> {
 public:
  void Bind(Binder& b) override;
  void SetMessage(MessageSettings settings);
  bool IsOnlyWayOn() const { return m_settings.isOnlyWayOn; }

  void Close() override;
  bool OnBackPressed() override;
  // Runs the same action as the close button and returns its verdict, but does not close the popup
  // itself.
  bool CheckBackgroundClose() override;

 protected:
  void OpenInit() override { ReplayOpening(); }

 private:
  void OnClickOk();
  void OnClickCancel();
  void OnClickClose();
  bool RunCloseAction();

  MessageSettings m_settings;
  Weak<Label> m_title;
  Weak<Label> m_message;
  Weak<engine::Deliberate> m_answers;
  Weak<Node> m_buttonOk;
  Weak<Label> m_textOk;
  Weak<Node> m_buttonCancel;
  Weak<Label> m_textCancel;
  Weak<Node> m_buttonXGo;
};

}  // namespace game
