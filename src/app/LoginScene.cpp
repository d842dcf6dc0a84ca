#include <algorithm>
#include <string>

#include "app/SceneSteps.h"
#include "battleview/EffectManager.h"
#include "core/Clock.h"
#include "core/Format.h"
#include "core/Log.h"
#include "engine/FrameLoop.h"
#include "engine/Scene.h"
#include "engine/base/Files.h"
#include "engine/look/Blueprint.h"
#include "features/login/title/LoadingGaugeCanvas.h"
#include "gamedata/LogicDataManager.h"
#include "net/client/NetworkManager.h"
#include "player/LocalChanges.h"
#include "shell/StringBagStorage.h"
#include "shell/TextLoaders.h"
#include "shell/UserManager.h"
#include "ui/UIManager.h"
#include "ui/services/AppTrackingAuthorization.h"
#include "ui/start/DownloadBundles.h"
#include "ui/start/EventPopupManager.h"
#include "ui/start/PlatformManager.h"
#include "ui/start/ServerStatus.h"
#include "ui/start/TryAgain.h"

// SetUpLogin() prepares each visit to the login scene, until the player may sign in.
namespace game {
namespace {

using protocol::PlatformType;

// All visits share this gauge, so it stands outside the scene.
LoadingGauge& Gauge() {
  static engine::Weak<LoadingGaugeCanvas> gauge;
  if (!gauge) gauge = engine::Blueprint<LoadingGaugeCanvas>::Load("LoadingGaugeCanvas").Spawn(engine::Frames().Root());
  return *gauge;
}

// A game that cannot be saved would lose a new guest's account, to which there is no other key.
bool HasRoom() {
  constexpr std::size_t kNeeded = 256 * 1024;
  const auto probe = engine::DataFolder() / "room.test";
  const bool hasRoom = engine::WriteFile(probe, std::string(kNeeded, ' '));
  std::error_code error;
  std::filesystem::remove(probe, error);
  return hasRoom;
}

engine::Task CheckRoom() {
  while (!HasRoom()) co_await AskToTryAgain("error_message_storage");
}

// This task does not end when the game is closed to this client: the popup that says so leads out of the game.
engine::Task CheckServerStatus() {
  ServerStatus status;
  co_await status.Load();
  const bool canPlay = status.CanPlay();
  co_await engine::Until([canPlay] { return canPlay; });
}

// Loads as many tables in a frame as leave the gauge moving.
engine::Task LoadDesignData() {
  constexpr int kSteps = 50;  // the gauge counts so many tables, from the second one on; the last few find it full
  constexpr TimeSpan kFrameTime{TimeSpan::kTicksPerSecond * 8 / 1000};
  TextAssetBundleLoader loader;
  int step = -1;
  TimeSpan frameStart = Clock::Monotonic();
  Gauge().Show();
  for (const auto& table : LogicDataManager::Instance()->LoadSteps()) {
    const float share = std::clamp(static_cast<float>(step++) / kSteps, 0.0F, 1.0F);
    Gauge().SetValue(share, Format("{0:F0}%", share * 100));
    table.Run(loader, LoadedFrom::kRecordSets);
    if (Clock::Monotonic() - frameStart < kFrameTime) continue;
    co_await engine::NextFrame();
    frameStart = Clock::Monotonic();
  }
  Texts().Load(loader);
  Effects().ClearAllEffects();  // some effects hold texts, perhaps of another language
  Gauge().Hide();
}

engine::Task Prepare() {
  const TimeSpan start = Clock::Monotonic();
  Ui().OnLoadingActive(true);
  co_await CheckRoom();
  co_await CheckServerStatus();
  co_await DownloadBundles(&Gauge());
  co_await LoadDesignData();
  const auto saved = static_cast<PlatformType>(UserManager::Instance()->LoadPlatformType());
  if (saved == PlatformType::kApple && PlatformManager::IsSupported(saved)) co_await Platforms().AppleLoginCheck();
  co_await EventPopupManager::Instance()->LoadEventPopupData();
  Ui().OnLoadingActive(false);
  co_await MessageRead();  // the server status may have opened a notice, behind which all was loading
  ForgetShops();
  Ui().Open(UIType::kLogin);
  LogInfo(Format("the login screen is open after {0:F2} s", (Clock::Monotonic() - start).Seconds()));
}

engine::Task AskAgain() {
  Gauge().Hide();
  co_await AskToTryAgain();
}

// The former scene may have sent a request on its way out. If that has failed already, its message is open in this
// scene, and the login would wait behind the loading layer until the player answers it.
void DropLeftoverRequests() {
  if (Ui().IsOpen(UIType::kMessagePopup)) Ui().Close(UIType::kMessagePopup);
  Network().ForgetRequests();
}

}  // namespace

void SetUpLogin(StepDone done) {
  DropLeftoverRequests();
  engine::Scene()->Add<AppTrackingAuthorization>();
  engine::Scene()->Start(SetUpUntilItWorks(Prepare, AskAgain, std::move(done)));
}

}  // namespace game
