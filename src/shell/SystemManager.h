#pragma once

#include <functional>
#include <string>

#include "core/DateTime.h"
#include "core/Signal.h"
#include "core/Singleton.h"

namespace game {

// What several managers need of the device.
class SystemManager : public TMonoSingleton<SystemManager> {
 public:
  // The back key: once when it is pressed, then five times a second until it is released.
  Signal<> OnBackPressedCallback;
  // True when the application goes to the background, false when it returns.
  Signal<bool> OnApplicationPauseCallback;
  Signal<> OnUpdatePauseCallback;
  Signal<> OnUpdateResumeCallback;

  // Stops the game's clock and starts it again; screens live on.
  void Pause();
  void Resume();
  // Also when somebody else stopped the clock.
  bool IsPaused() const;

  bool IsLowMemoryDevice() const { return m_isLowMemoryDevice; }
  static constexpr bool IsLowMemory(int megabytes) { return megabytes < 768; }

  // Ends the application after the current callback.
  void Quit();
  // Ends it once the page has opened in the browser; `notOpened` runs on a device that cannot open it.
  void QuitToPage(const std::string& url, std::function<void()> notOpened);

 protected:
  void Initialize() override;

 private:
  void OnBackKey();

  TimeSpan m_ignoreUntil;
  bool m_isLowMemoryDevice = false;
  Connection m_backKey;
  Connection m_pause;
};

}  // namespace game
