/*
 * Passes the engine's back key and pause reports on as signals, and stops or restarts the frame
 * clock for the game. Initialize connects both reports and keeps the connections as members. The
 * paused state has no field of its own: it is read from the frame loop's time scale.
 */
#include "shell/SystemManager.h"

#include <utility>

#include "core/Clock.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "engine/Screen.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"

namespace game {
namespace {

// The engine reports a back key that is held down in every frame.
constexpr TimeSpan kBackKeyPause{TimeSpan::kTicksPerSecond / 5};

}  // namespace

void SystemManager::Initialize() {
  m_isLowMemoryDevice = IsLowMemory(engine::Device::SystemMemoryMB());
  m_ignoreUntil = Clock::Monotonic();
  m_backKey = engine::Input::Create().OnBack.Connect([this] { OnBackKey(); });
  m_pause = engine::Screen::Create().OnPause.Connect([this](bool isPaused) {
    OnApplicationPauseCallback(isPaused);
    // The system may end an application in the background without a word.
    if (isPaused) engine::Prefs().Flush();
  });
}

void SystemManager::OnBackKey() {
  const TimeSpan now = Clock::Monotonic();
  if (now < m_ignoreUntil) return;
  // The pause counts from the last report passed on, so at 60 frames a second a held key gets
  // through about every twelfth frame and the reports between are dropped.
  m_ignoreUntil = now + kBackKeyPause;
  OnBackPressedCallback();
}

void SystemManager::Pause() {
  engine::Frames().SetTimeScale(0);
  OnUpdatePauseCallback();
}

void SystemManager::Resume() {
  engine::Frames().SetTimeScale(1);
  OnUpdateResumeCallback();
}

bool SystemManager::IsPaused() const { return engine::Frames().TimeScale() == 0; }

void SystemManager::Quit() {
  // Flushed first, so that the choices still in memory are stored before the application is asked
  // to end.
  engine::Prefs().Flush();
  engine::Screen::Instance()->Quit();
}

void SystemManager::QuitToPage(const std::string& url, std::function<void()> notOpened) {
  engine::OpenUrl(url, [this, notOpened = std::move(notOpened)](bool isOpened) { isOpened ? Quit() : notOpened(); });
}

}  // namespace game
