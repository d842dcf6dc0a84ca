#include "ui/widgets/UIBuyCurrencyConfirmPopup.h"

#include <utility>

#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"
#include "ui/UIManager.h"
#include "ui/kit/Sound.h"
#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {

const engine::RegisterClass<UIBuyCurrencyConfirmPopup> kBuyCurrencyConfirmPopup;

void UIBuyCurrencyConfirmPopup::Bind(engine::Binder& b) {
  b("m_textTitle", m_textTitle)("m_textMessage", m_textMessage)("m_cost", m_cost);
  b.On("OnClickConfirm", &UIBuyCurrencyConfirmPopup::OnClickConfirm);
}

void UIBuyCurrencyConfirmPopup::SetInfo(const std::string& title, const std::string& message, int itemID,
                                        int needCurrency, std::function<void()> confirmAction) {
  m_cost->SetInfo(itemID, needCurrency);
  m_textTitle->SetText(title);
  m_textMessage->SetText(message);
  m_confirmAction = std::move(confirmAction);
}

void UIBuyCurrencyConfirmPopup::OnClickConfirm() {
  if (!m_cost->IsAble) {
    PlaySound(SoundType::sfx_UI_button_onclick_false);
    return Ui().ShowToastMessage("mn_nom_shop_09");
  }
  PlaySound(SoundType::sfx_UI_button_onclick_true);
  if (const auto confirm = m_confirmAction) confirm();  // it may ask the next question
  Close();
}

void UIBuyCurrencyConfirmPopup::Close() {
  PlaySound(SoundType::sfx_UI_button_onclick_true);
  UIPopup::Close();
}

}  // namespace game
