/*
 * Fills the option popup from the volumes, switches and account of this device, and passes each
 * tap on to the manager or inner popup that deals with it. A volume goes to SoundManager while the
 * slider moves, but a switch is only noted in m_pending until ApplyOptions runs, which closing
 * does. ShowButtons runs at each opening and again when the platform popup raises Linked.
 */
#include "features/login/options/UIOptionPopup.h"

#include "features/login/options/BackToLogin.h"
#include "features/login/options/UIOptionPlatformPopup.h"
#include "features/login/options/UIOptionToggle.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/ErrorPolicy.h"
#include "net/client/NetworkConfig.h"
#include "player/ClientDataManager.h"
#include "shell/SoundManager.h"
#include "ui/kit/CopyToClipboard.h"
#include "ui/start/PlatformManager.h"
#include "ui/start/WebPage.h"

namespace game {
namespace {

const RegisterClass<UIOptionPopup> kClass;

}  // namespace

using protocol::PlatformType;

void UIOptionPopup::Bind(Binder& b) {
  b("m_BGMSlider", m_BGMSlider)("m_FXSlider", m_FXSlider);
  b("m_switchGrids", m_switchGrids)("m_switchTemplate", m_switchTemplate);
  b("m_buttonCoupon", m_buttonCoupon)("m_buttonAccountInfo", m_buttonAccountInfo);
  b("m_textUID", m_textUID)("m_textVersion", m_textVersion);
  b("m_platformPopup", m_platformPopup)("m_couponPopup", m_couponPopup);
  b("m_languagePopup", m_languagePopup)("m_accountInfoPopup", m_accountInfoPopup);
  b.On("OnChangeBGM", &UIOptionPopup::OnChangeBGM)
      .On("OnChangeFX", &UIOptionPopup::OnChangeFX)
      .On("OnClickAccount", &UIOptionPopup::OnClickAccount)
      .On("OnClickCoupon", &UIOptionPopup::OnClickCoupon)
      .On("OnClickLanguage", &UIOptionPopup::OnClickLanguage)
      .On("OnClickAccountInfo", &UIOptionPopup::OnClickAccountInfo)
      .On("OnClickCopyClipboard", &UIOptionPopup::OnClickCopyClipboard)
      .On("OnClickTerms", &UIOptionPopup::OnClickTerms)
      .On("OnClickPersonalInformation", &UIOptionPopup::OnClickPersonalInformation)
      .On("OnClickCS", &UIOptionPopup::OnClickCS)
      .On("OnClickAccountDelete", &UIOptionPopup::OnClickAccountDelete);
}

void UIOptionPopup::Initialize() {
  // The account is linked in the inner popup, where OpenInit of this one does not run again.
  // Without the signal the account info button would stay on show for an account that is no longer
  // a guest's.
  m_linked = m_platformPopup->Linked.Connect([this] { ShowButtons(); });
}

// Most refusals of the server do not come back to whoever asked: they lead straight to the login scene, without a
// close. A half-made link is then taken back, and so is a volume that was not stored.
void UIOptionPopup::Dispose() {
  m_platformPopup->GiveUpLink();
  SoundManager::Instance()->LoadVolumes();
}

// --- What it shows

void UIOptionPopup::OpenInit() {
  m_BGMSlider->SetSilently(SoundManager::Instance()->BGMVolume());
  m_FXSlider->SetSilently(SoundManager::Instance()->FXVolume());
  // The place of a grid in the array is its OptionGroup: the grid at index 0 gets the switches of
  // the group whose value is 0. Reordering either the enum or the bound grids would put the
  // switches under the wrong heading.
  for (std::size_t i = 0; i < m_switchGrids.size(); ++i) ShowSwitches(*m_switchGrids[i], static_cast<OptionGroup>(i));
  ShowButtons();
  m_textUID->SetText(Player().CSID);
  m_textVersion->SetText(NetworkConfig::ClientVersion.Str());
}

void UIOptionPopup::ShowSwitches(Node& grid, OptionGroup group) {
  ShowRows(grid, m_switchTemplate, SwitchesOf(group), [this](UIOptionToggle& row, const OptionSwitch& one) {
    // The callback runs long after this loop, so it keeps its own copy of the switch.
    row.Setup(one.TitleKey, UserManager::Instance()->GetOptionActive(one.Option),
              [this, one](bool isOn) { m_pending.Set(one, isOn); });
  });
}

void UIOptionPopup::ShowButtons() {
  const bool isApplePhone = PlatformManager::IsSupported(PlatformType::kApple);
  m_buttonCoupon->SetActive(!isApplePhone);
  // A linked account has no use for the recovery code, so only a guest sees this button. The
  // coupon button depends on the phone alone and does not change with a link.
  m_buttonAccountInfo->SetActive(Player().PlatformInfo->PlatformType == PlatformType::kGuest);
}

// --- What the player does

void UIOptionPopup::OnChangeBGM(float volume) { SoundManager::Instance()->ChangeBGMVolume(volume); }

void UIOptionPopup::OnChangeFX(float volume) { SoundManager::Instance()->ChangeFXVolume(volume); }

void UIOptionPopup::OnClickAccount() { m_platformPopup->Open(); }

void UIOptionPopup::OnClickCopyClipboard() { CopyToClipboard(Player().CSID); }

void UIOptionPopup::OnClickTerms() { OpenPage("terms"); }

void UIOptionPopup::OnClickPersonalInformation() { OpenPage("privacy"); }

void UIOptionPopup::OnClickCS() {
  Accept();
  ErrorPolicy::SendCS(false);
}

void UIOptionPopup::OnClickAccountDelete() {
  // Nothing is sent before the player confirms. ForgetDeletedAccount is handed to the request
  // instead of being called here, so the tap by itself forgets nothing on the device.
  Ui().Ask({.title = Texts().GetString("common_ui_title_01"),
            .message = Texts().GetString("ui_popup_option_delete_account_desc"),
            .okText = Texts().GetString("ui_popup_option_delete_account_title"),
            .ok = [] { Api().SendUserDeleteRequest(ForgetDeletedAccount); },
            .cancelButton = true,
            .closeButton = true});
}

}  // namespace game
