#pragma once

#include <functional>
#include <string>

#include "core/DateTime.h"
#include "core/Signal.h"
#include "core/Singleton.h"

namespace game {

// What several managers need to know of the device.
class SystemManager : public TMonoSingleton<SystemManager> {
 public:
  // Told once when the back key is pressed, and then five times a second until it is released.
  Signal<> OnBackPressedCallback;
  // Tells true when the application goes to the background, and false when it returns.
  Signal<bool> OnApplicationPauseCallback;
  Signal<> OnUpdatePauseCallback;
  Signal<> OnUpdateResumeCallback;

  // Stop and restart the game's clock. Screens go on.
  void Pause();
  void Resume();
  // True also when other code has stopped the clock.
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
