#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

// What the program may know of the device it runs on.
class Device {
 public:
  // Random, made at the first start and kept in a file of its own: it survives a reset of the preferences.
  static std::string UniqueId();
  static int SystemMemoryMB();
  static std::string SystemName();  // "Linux 6.1.0"
  static std::string Model();
  // "en", "ko", "ja", ...; Chinese is "zh-Hans" or "zh-Hant".
  static std::string Language();
  // In English: "Korean". Only the widespread languages have a name; the others are called by their code.
  static std::string LanguageName();
  // Of the locale, in capitals: "KR"; empty when it names none.
  static std::string Country();
};

// Opens an address in the user's browser or mail program, never through a shell. Only http, https and mailto. A later
// frame tells `done` whether it was opened.
void OpenUrl(const std::string& url, std::function<void(bool isOpened)> done = {});
// Runs before `done` whenever an address was not opened. The game sets it, to tell the player.
inline std::function<void()> OnUrlNotOpened = [] {};

// Takes the place of the browser, for tests and runs without a display. Answers the one before; none is the browser.
using UrlOpener = std::function<void(const std::string&)>;
UrlOpener SetUrlOpener(UrlOpener opener);

}  // namespace engine
