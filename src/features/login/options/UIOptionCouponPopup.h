#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Redeems a coupon, whose gift comes by mail. When the server refuses the code, the network client says why and the
// popup stays as it is.
class UIOptionCouponPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void Open() override;

 private:
  void OnClickOK();
  void OnRedeemed();

  Weak<InputField> m_inputField;
};

}  // namespace game
