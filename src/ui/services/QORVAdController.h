#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Signal.h"
#include "engine/Task.h"
#include "shell/RewardedAdAnalyticsBridge.h"

namespace game {

// Keeps one rewarded video loaded, shows it, and hands over at most one result for each show. A video usually sends the
// game to the background; a reward that comes meanwhile is held until the game is in front again.
class QORVAdController {
 public:
  using ResultAction = std::function<void(bool isSuccess, const std::string& error)>;

  QORVAdController();
  QORVAdController(const QORVAdController&) = delete;
  QORVAdController& operator=(const QORVAdController&) = delete;
  ~QORVAdController() { m_resultTask.Stop(); }

  // Starts the first load, once the mediation client is ready. Only the first call counts.
  void InitializeSDK();
  bool HasRewardedVideo() const;
  // Does nothing while a load runs, or before InitializeSDK().
  void LoadRewardedAd();
  // Without a loaded video it loads one and shows it then. A video that is closed before its reward has no result.
  // A success is handed over resultDelay seconds later.
  void ShowRewardedVideo(ResultAction onResult, std::function<void()> onClosed = {}, float resultDelay = 0);

 private:
  void ShowLoadedVideo();
  void OnRewardedAdLoadedEvent();
  void OnRewardedAdLoadFailedEvent(const std::string& error);
  void OnRewardedVideoFailedToPlayEvent(const std::string& error);
  void OnRewardedVideoReceivedRewardEvent();
  void OnRewardedVideoClosedEvent();
  void OnApplicationPause(bool isPaused);
  void EndShow();

  void SendHeldReward();
  void SendRewardedVideoResult(bool isSuccess, const std::string& error);
  engine::Task HandOver(bool isSuccess, std::string error);

  std::string m_rewardAdUnitId;
  bool m_isInitializing = false;
  bool m_isLoadingRewardedVideo = false;
  bool m_autoShowLoadedRewardedVideo = false;
  bool m_isRewardReceived = false;  // and not yet on its way to the receiver
  bool m_isForeground = true;
  float m_resultDelay = 0;
  ResultAction m_rewardedVideoResultAction;
  std::function<void()> m_closedEvent;
  engine::TaskHandle m_resultTask;
  RewardedAdAnalyticsBridge m_analytics;
  std::vector<Connection> m_connections;
};

}  // namespace game
