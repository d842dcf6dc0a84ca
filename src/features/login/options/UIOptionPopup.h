#pragma once

#include <array>

#include "core/Signal.h"
#include "features/login/options/DeviceOptions.h"
#include "ui/kit/Kit.h"

namespace game {

class UIOptionPlatformPopup;
class UIOptionToggle;

// The volumes and switches of this device, and the ways to the account, a coupon, the language and the support.
class UIOptionPopup : public Popup<UIType::kOption> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Dispose() override;

  // Closing does this. Whoever leaves the scene with the popup open calls it to keep what the player has set.
  void ApplyOptions() { m_pending.Apply(); }

  void OnClickAccount();
  void OnClickCoupon() { m_couponPopup->Open(); }
  void OnClickLanguage() { m_languagePopup->Open(); }
  void OnClickAccountInfo() { m_accountInfoPopup->Open(); }

 protected:
  void OpenInit() override;
  void CloseAction() override { ApplyOptions(); }

 private:
  void ShowSwitches(Node& grid, OptionGroup group);
  void ShowButtons();

  void OnChangeBGM(float volume);
  void OnChangeFX(float volume);
  void OnClickCopyClipboard();
  void OnClickTerms();
  void OnClickPersonalInformation();
  void OnClickCS();
  void OnClickAccountDelete();

  Weak<Slider> m_BGMSlider;
  Weak<Slider> m_FXSlider;
  std::array<Weak<Node>, 3> m_switchGrids;  // by OptionGroup
  Blueprint<UIOptionToggle> m_switchTemplate;
  Weak<Node> m_buttonCoupon;
  Weak<Node> m_buttonAccountInfo;
  Weak<Label> m_textUID;
  Weak<Label> m_textVersion;
  Weak<UIOptionPlatformPopup> m_platformPopup;
  Weak<UIPopupInPopup> m_couponPopup;
  Weak<UIPopupInPopup> m_languagePopup;
  Weak<UIPopupInPopup> m_accountInfoPopup;
  PendingOptions m_pending;
  Connection m_linked;
};

}  // namespace game
