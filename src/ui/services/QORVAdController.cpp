/*
 * Loads a rewarded video ahead of time, shows it on request and reports the result. Events of the
 * mediation client drive it: a finished load shows the video if a request waits for it, and the
 * end of a show begins the next load. A reward is held until the app is in the foreground, and a
 * task then hands it over. InitializeSDK has to run before a load can begin.
 */
#include "ui/services/QORVAdController.h"

#include <utility>

#include "core/Log.h"
#include "engine/base/Settings.h"
#include "shell/SystemManager.h"
#include "shell/phone/AdMediation.h"
#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"
#include "ui/UIManager.h"

namespace game {
namespace {

using Event = const AdMediation::Event&;

constexpr const char* kService = "the advert service";

}  // namespace

QORVAdController::QORVAdController() {
  const Phone<AdMediation> client;
  m_connections = {
      client->OnLoaded.Connect([this](Event) { OnRewardedAdLoadedEvent(); }),
      client->OnLoadFailed.Connect([this](Event event) { OnRewardedAdLoadFailedEvent(event.Error); }),
      client->OnDisplayFailed.Connect([this](Event event) { OnRewardedVideoFailedToPlayEvent(event.Error); }),
      client->OnRewardReceived.Connect([this](Event) { OnRewardedVideoReceivedRewardEvent(); }),
      client->OnHidden.Connect([this](Event) { OnRewardedVideoClosedEvent(); }),
      SystemManager::Instance()->OnApplicationPauseCallback.Connect(
          [this](bool isPaused) { OnApplicationPause(isPaused); }),
  };
}

// --- Loading and showing

void QORVAdController::InitializeSDK() {
  // The flag also opens LoadRewardedAd(), so it has to be set before the first load. A second call
  // finds it true and leaves.
  if (std::exchange(m_isInitializing, true)) return;
  m_rewardAdUnitId = engine::Settings::GetString("advert.unit");
  LoadRewardedAd();
  m_analytics.InitRewardedAdAndRevenueTracking();
}

bool QORVAdController::HasRewardedVideo() const {
  const Phone<AdMediation> client;
  // Stays false when the query fails, so a failure counts as no video.
  bool isReady = false;
  LogFailure(kService, [&] { isReady = client->IsInitialized() && client->IsRewardedAdReady(m_rewardAdUnitId); });
  return isReady;
}

void QORVAdController::LoadRewardedAd() {
  // The order of the two tests matters: before InitializeSDK the second is not reached, so the
  // loading flag stays false and cannot block the first real load.
  if (!m_isInitializing || std::exchange(m_isLoadingRewardedVideo, true)) return;
  const bool hasBegun = LogFailure(kService, [this] { Phone<AdMediation>()->LoadRewardedAd(m_rewardAdUnitId); });
  // Reported here so that the loading flag is cleared and a later load can begin.
  if (!hasBegun) OnRewardedAdLoadFailedEvent("the load did not begin");
}

void QORVAdController::ShowRewardedVideo(ResultAction onResult, std::function<void()> onClosed, float resultDelay) {
  m_resultDelay = resultDelay;
  // A reward still held from the last show must not count for this one.
  m_isRewardReceived = false;
  m_rewardedVideoResultAction = std::move(onResult);
  m_closedEvent = std::move(onClosed);
  if (HasRewardedVideo()) return ShowLoadedVideo();
  // Set before the load, whose outcome reads it. If a load is already under way, LoadRewardedAd()
  // returns at once and that load's event shows the video.
  m_autoShowLoadedRewardedVideo = true;
  LoadRewardedAd();
}

void QORVAdController::ShowLoadedVideo() {
  const bool hasBegun = LogFailure(kService, [this] { Phone<AdMediation>()->ShowRewardedAd(m_rewardAdUnitId); });
  if (!hasBegun) OnRewardedVideoFailedToPlayEvent("the video did not begin");
}

// --- What the mediation client and the phone tell

void QORVAdController::OnRewardedAdLoadedEvent() {
  m_isLoadingRewardedVideo = false;
  if (std::exchange(m_autoShowLoadedRewardedVideo, false)) ShowLoadedVideo();
}

// Most loads are for the next show, and their failure must not cost the reward of the last one.
void QORVAdController::OnRewardedAdLoadFailedEvent(const std::string& error) {
  LogWarning("no advert could be loaded: " + error);
  m_isLoadingRewardedVideo = false;
  if (std::exchange(m_autoShowLoadedRewardedVideo, false)) SendRewardedVideoResult(false, error);
}

void QORVAdController::OnRewardedVideoFailedToPlayEvent(const std::string& error) {
  LogWarning("the advert could not be shown: " + error);
  SendRewardedVideoResult(false, error);
  EndShow();
}

void QORVAdController::OnRewardedVideoReceivedRewardEvent() {
  m_isRewardReceived = true;
  SendHeldReward();
}

void QORVAdController::OnRewardedVideoClosedEvent() {
  EndShow();
  // Emptied before it runs, so a callback that starts a new show does not lose the new show's
  // onClosed.
  if (const auto onClosed = std::exchange(m_closedEvent, {})) onClosed();
}

void QORVAdController::OnApplicationPause(bool isPaused) {
  m_isForeground = !isPaused;
  SendHeldReward();
}

void QORVAdController::EndShow() {
  LoadRewardedAd();
  Ui().OnLoadingActive(false);
}

// --- The result

void QORVAdController::SendHeldReward() {
  // Both the reward and the foreground are needed, and whichever comes second sends the result. A
  // reward during a pause only sets its flag, and the return to the app sends it. Clearing the
  // flag keeps the next pause event from sending it again.
  if (!m_isRewardReceived || !m_isForeground) return;
  m_isRewardReceived = false;
  SendRewardedVideoResult(true, "");
}

// A new result replaces one that still waits for its frame.
void QORVAdController::SendRewardedVideoResult(bool isSuccess, const std::string& error) {
  m_resultTask.Stop();
  m_resultTask = Ui().StartTask(HandOver(isSuccess, error));
}

// The error is taken by value, because the task runs on after the caller's string may be gone.
engine::Task QORVAdController::HandOver(bool isSuccess, std::string error) {
  co_await engine::NextFrame();
  // With a delay of 0 a reward goes out after one frame, with 1.5 it waits another 1.5 seconds. A
  // failure does not wait for the delay.
  if (isSuccess && m_resultDelay > 0) co_await engine::Seconds(m_resultDelay, engine::TimeKind::kReal);
  if (const auto onResult = std::exchange(m_rewardedVideoResultAction, {})) onResult(isSuccess, error);
}

}  // namespace game
