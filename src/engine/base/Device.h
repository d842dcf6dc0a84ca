#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

// What the program can learn about the device on which it runs.
class Device {
 public:
  // The device's id: random, made at the first start and kept in a file of its own, so it survives a reset of the
  // preferences.
  static std::string UniqueId();
  static int SystemMemoryMB();
  static std::string SystemName();  // "Linux 6.1.0"
  static std::string Model();
  // The language's code: "en", "ko", "ja", ...; Chinese is "zh-Hans" or "zh-Hant".
  static std::string Language();
  // The language's English name, such as "Korean". Only widespread languages have one here; others are called by their
  // code.
  static std::string LanguageName();
  // The country's code in capitals, such as "KR"; empty when the locale names none.
  static std::string Country();
};

// Opens an address in the user's browser or mail program, never through a shell. Only http, https and mailto are
// allowed. A later frame tells `done` whether it was opened.
void OpenUrl(const std::string& url, std::function<void(bool isOpened)> done = {});
// Runs before `done` whenever an address was not opened. The game sets it, to tell the player.
inline std::function<void()> OnUrlNotOpened = [] {};

// Sets what opens addresses in place of the browser, for tests and runs without a display. Answers the opener before;
// an empty one stands for the browser.
using UrlOpener = std::function<void(const std::string&)>;
UrlOpener SetUrlOpener(UrlOpener opener);

}  // namespace engine
