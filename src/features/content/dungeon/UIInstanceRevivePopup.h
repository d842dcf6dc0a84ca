#pragma once

#include "features/content/dungeon/UIInstanceCharacterItem.h"
#include "ui/kit/Kit.h"

namespace game {

class UINeedCurrencySingle;

// Sells the revives of a run. Each brings all members back to full health and rage.
class UIInstanceRevivePopup : public Popup<UIType::kInstanceRevive> {
 public:
  void Bind(Binder& b) override;

 private:
  void OpenInit() override;
  void OnClickOk();
  void OnClickDisabledOk();

  Weak<Label> m_textCount;
  Weak<UINeedCurrencySingle> m_cost;
  Weak<Node> m_disableText;    // tells that no revive is left
  List<Weak<Node>> m_buttons;  // the grey one and the usable one
  UIInstanceCharacterGridController m_uiInstanceCharacterGridController;
};

}  // namespace game
