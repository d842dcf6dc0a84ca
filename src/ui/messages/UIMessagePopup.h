#pragma once

#include "engine/controls/Label.h"
#include "net/client/MessageSettings.h"
#include "ui/UIPopup.h"

namespace game {

// The one popup for plain messages and questions. Open it with Ui().Ask({...}).
class UIMessagePopup : public Popup<UIType::kMessagePopup> {
 public:
  void Bind(engine::Binder& b) override;
  void SetMessage(MessageSettings settings);

  void Close() override;
  bool OnBackPressed() override;
  bool CheckBackgroundClose() override;

 protected:
  void OpenInit() override { ReplayOpening(); }

 private:
  void OnClickOk();
  void OnClickCancel();
  void OnClickClose();
  void RunCloseAction();

  MessageSettings m_settings;
  engine::Weak<engine::Label> m_title;
  engine::Weak<engine::Label> m_message;
  engine::Weak<engine::Node> m_buttonOk;
  engine::Weak<engine::Label> m_textOk;
  engine::Weak<engine::Node> m_buttonCancel;
  engine::Weak<engine::Label> m_textCancel;
  engine::Weak<engine::Node> m_buttonXGo;
};

}  // namespace game
