#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UINoticeGachaTen;

// The tab of one character shop, with its badge.
class UIShopTab : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int index, int characterShopID);
  void ShowChosen(int chosenIndex) { m_onGo->SetActive(m_index == chosenIndex); }
  void UpdateNotice();

 private:
  void OnClick();

  Weak<Node> m_onGo;
  Weak<Label> m_textName;
  Weak<UINoticeGachaTen> m_notice;
  int m_index = 0;
};

}  // namespace game
