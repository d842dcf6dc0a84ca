/*
 * Starts the adverts as a chain of callbacks: update the consent info, show the form if it is
 * required, pass on the answer, initialize the mediation client. The client's OnInitialized signal
 * then sets the controller going, which loads and shows the videos.
 */
#include "ui/services/MediationAD.h"

#include <utility>

#include "core/Log.h"
#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "shell/phone/AdMediation.h"
#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"
#include "ui/UIManager.h"

namespace game {
namespace {

constexpr const char* kService = "the start of the adverts";

}  // namespace

void MediationAD::Initialize() {
  LogFailure(kService, [this] {
    const Phone<AdMediation> client;
    // Connected before the consent chain begins, since the chain ends in the client's Initialize()
    // and its signal needs a listener by then.
    m_clientReady = client->OnInitialized.Connect([this] { m_controller.InitializeSDK(); });
    client->SetSdkKey(engine::Settings::GetString("advert.sdk-key"));
    client->SetUserID(engine::Device::UniqueId());
    const auto onUpdated = engine::Alive(this, [this](const std::string& error) { OnConsentInfoUpdated(error); });
    Phone<AdConsent>()->UpdateInfo(/*isUnderAge=*/false, onUpdated);
  });
}

void MediationAD::OnConsentInfoUpdated(const std::string& error) {
  // The error stands in for an answer, so the form is skipped but the client still gets
  // initialized.
  if (!error.empty()) return OnConsentAnswered({.Error = error});
  const auto onAnswer = engine::Alive(this, [this](const AdConsent::Answer& answer) { OnConsentAnswered(answer); });
  LogFailure(kService, [&] { Phone<AdConsent>()->ShowFormIfRequired(onAnswer); });
}

// Adverts start whatever the answer is, and also without one.
void MediationAD::OnConsentAnswered(const AdConsent::Answer& answer) {
  if (!answer.Error.empty()) LogWarning("the consent to adverts is unknown: " + answer.Error);
  LogFailure(kService, [&] {
    // With an error HasAgreed holds no real answer, so the client is told nothing instead of a
    // refusal.
    if (answer.Error.empty()) Phone<AdMediation>()->SetHasUserConsent(answer.HasAgreed);
    Phone<AdMediation>()->Initialize();
  });
}

void MediationAD::ShowRewardBasedVideoAd(std::string_view placementName, std::function<void()> onSuccess) {
  LogInfo("the player asks for an advert for " + std::string(placementName));
  if (!m_controller.HasRewardedVideo()) {
    Ui().OnLoadingActive(false);
    Ui().ShowToastMessage("ui_general_error_not_ready");
    // This load serves the player's next try; the present request ends with the toast.
    m_controller.LoadRewardedAd();  // Nothing else tries again after a failed load.
    return;
  }
  m_controller.ShowRewardedVideo([onSuccess = std::move(onSuccess)](bool isSuccess, const std::string&) {
    if (isSuccess && onSuccess) onSuccess();
  });
}

}  // namespace game
