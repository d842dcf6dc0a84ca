/*
 * Brings the game from its launch to the login scene: it records platform, client version and
 * country, and plays the logos one after another. StartUp() does this as one coroutine, begun at
 * the first show, while SetCountryCode() takes in the country answers whenever the signal brings
 * them. The two meet in NetworkConfig, from which the push service and the crash report are told.
 */
#include "app/ApplicationMain.h"

#include <algorithm>
#include <cctype>

#include "core/Log.h"
#include "core/Numbers.h"
#include "engine/animation/Tween.h"
#include "engine/base/Resources.h"
#include "engine/look/Binder.h"
#include "net/client/NetworkConfig.h"
#include "shell/QORVCrashReport.h"
#include "shell/QORVPush.h"
#include "shell/UserManager.h"
#include "shell/phone/Phone.h"
#include "ui/SceneManager.h"
#include "ui/start/PlatformManager.h"

namespace game {
namespace {

const engine::RegisterClass<ApplicationMain> kClass;

constexpr float kNoLogosSeconds = 2;

void ReadClientVersion() {
  const auto version = engine::Resources::Read("Version.txt");
  // ClientVersion then keeps the value it had, and the start goes on.
  if (!version) return LogError("the game comes without Version.txt");
  NetworkConfig::ClientVersion = Trim(*version);
}

void TellPlatform() {
  using protocol::DevicePlatformType;
  const bool isApplePhone = PlatformManager::IsSupported(protocol::PlatformType::kApple);
  NetworkConfig::Platform = isApplePhone ? DevicePlatformType::kApple : DevicePlatformType::kGoogle;
}

void TellPushService() {
  const UserManager& user = *UserManager::Instance();
  QORVPush::SetClientVersion(NetworkConfig::ClientVersion.Str());
  QORVPush::SetNightOption(user.GetOptionActive(OptionType::NotiNight));
  QORVPush::SetPushEnable(user.GetOptionActive(OptionType::NotiSystem));
}

}  // namespace

void ApplicationMain::Read(engine::Attributes& in) {
  in("fade-in", m_logoFadeInTime)("show", m_logoShowTime)("fade-out", m_logoFadeOutTime);
}

void ApplicationMain::Bind(engine::Binder& b) { b.Optional("m_logos", m_logos); }

void ApplicationMain::OnCreate() {
  m_country = Phone<DeviceBridge>()->OnCountry.Connect(
      [this](CountrySource source, const std::string& code) { SetCountryCode(source, code); });
}

void ApplicationMain::OnShow(bool first) {
  if (first) Start(StartUp());
}

engine::Task ApplicationMain::StartUp() {
  TellPlatform();
  for (const auto source : {CountrySource::kNetwork, CountrySource::kSim, CountrySource::kDevice}) {
    Phone<DeviceBridge>()->AskCountry(source);
  }
  // This must come before TellPushService(), which passes the version on.
  ReadClientVersion();
  TellPushService();
  if (m_logos.empty()) co_await engine::Seconds(kNoLogosSeconds);
  // All are hidden at once, so that the later logos do not show while the first one fades.
  for (const auto& logo : m_logos) logo->Hide();
  for (const auto& logo : m_logos) co_await FadeAction(logo);
  // Set after the logos, which gives the country answers time to come. A later answer still
  // changes NetworkConfig, but not the crash report.
  QORVCrashReport::Instance()->SetCountryCode(NetworkConfig::CountryCode.Str());
  Scenes().ChangeScene(SceneType::kLogin);
}

// With fade-in 0.4, show 1 and fade-out 0.4, one logo holds up StartUp() for 1.8 seconds.
engine::Task ApplicationMain::FadeAction(engine::Weak<engine::Node> logo) {
  logo->SetAlpha(0);
  logo->Show();
  co_await engine::FadeTo(logo, 1, m_logoFadeInTime, engine::Ease::kLinear);
  co_await engine::Seconds(m_logoShowTime);
  co_await engine::FadeTo(logo, 0, m_logoFadeOutTime, engine::Ease::kLinear);
}

// The network knows best where the player is, then the SIM card; the device's own settings only fill in.
void ApplicationMain::SetCountryCode(CountrySource source, const std::string& code) {
  // The device's code counts only while no source has been accepted. Any other source needs a code
  // that is not empty and a rank no worse than the current one, so a second answer from the same
  // source replaces its first.
  const bool isBetter = source == CountrySource::kDevice ? m_countryCodeType == CountrySource::kNothing
                                                         : !code.empty() && source <= m_countryCodeType;
  if (!isBetter) return;
  m_countryCodeType = source;
  std::string upper = code;
  // std::toupper is undefined for negative values, hence the unsigned char; "kr" becomes "KR".
  std::ranges::transform(upper, upper.begin(), [](unsigned char letter) { return std::toupper(letter); });
  NetworkConfig::CountryCode = upper;
}

}  // namespace game
