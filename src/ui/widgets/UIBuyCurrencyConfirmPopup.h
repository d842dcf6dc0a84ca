#pragma once

#include <functional>
#include <string>

#include "engine/controls/Label.h"
#include "ui/UIPopup.h"

namespace game {

class UINeedCurrencySingle;

// Asks before something is paid. Open it, then say what for.
class UIBuyCurrencyConfirmPopup : public Popup<UIType::kBuyCurrencyConfirm> {
 public:
  void Bind(engine::Binder& b) override;
  void Close() override;

  void SetInfo(const std::string& title, const std::string& message, int itemID, int needCurrency,
               std::function<void()> confirmAction);
  void OnClickConfirm();

 private:
  engine::Weak<engine::Label> m_textTitle;
  engine::Weak<engine::Label> m_textMessage;
  engine::Weak<UINeedCurrencySingle> m_cost;
  std::function<void()> m_confirmAction;
};

}  // namespace game
