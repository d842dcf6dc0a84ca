#pragma once

#include "core/Signal.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIPlayerDeckPanel.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {

// The player's own card and campaign party, and the ways to another portrait or nickname.
class UIProfilePopup : public Popup<UIType::kProfile> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

  void OnClickPortrait();
  void OnClickNickname();

 protected:
  void OpenInit() override { UpdateInfo(); }

 private:
  void UpdateInfo();
  void OnClickCopy();

  Weak<UIProfilePanel> m_profilePanel;
  Weak<UIPlayerDeckPanel> m_deckPanel;
  Weak<UIPopupInPopup> m_portraitPopup;
  Weak<UIPopupInPopup> m_nicknamePopup;
  Connection m_profileChanged;
};

}  // namespace game
