/*
 * Answers questions about the device from the environment, the system and the data folder, and
 * opens addresses in other programs. Language() and Country() both cut their part out of the one
 * string that Locale() picks. OpenUrl() checks how the address starts, then calls the opener that
 * was set, or starts xdg-open and watches it with a function that posts itself again until the
 * outcome is known. The answer goes through Post() on each of these ways, so `done` does not run
 * inside OpenUrl() itself.
 */
#include "engine/base/Device.h"

#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <cstdlib>
#include <cstring>
#include <map>
#include <thread>
#include <utility>

#include "core/Clock.h"
#include "core/Log.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Post.h"

namespace engine {
namespace {

// The locale that the user has set for messages, such as "ko_KR.UTF-8", by the system's own order of precedence.
std::string_view Locale() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    // An empty variable counts as unset. The result points into the environment, so it is good
    // only until that variable changes.
    if (value && *value) return value;
  }
  return "C";
}

bool StartsWithIgnoringCase(std::string_view text, std::string_view start) {
  return text.size() >= start.size() && std::equal(start.begin(), start.end(), text.begin(), [](char a, char b) {
           return a == std::tolower(static_cast<unsigned char>(b));
         });
}

using Answer = std::function<void(bool isOpened)>;

// xdg-open ends with an error when nothing can open the address. Where it starts the browser itself, it runs for as
// long as the browser does.
constexpr game::TimeSpan kTimeToFail = game::TimeSpan::FromSeconds(2);

void WatchBrowser(pid_t process, game::TimeSpan deadline, const Answer& answer) {
  int status = 0;
  // waitpid gives 0 while the child runs. Once it has ended, the same call collects it and fills
  // in the status.
  const bool isRunning = waitpid(process, &status, WNOHANG) == 0;
  if (isRunning && game::Clock::Monotonic() < deadline) {
    return Post([=] { WatchBrowser(process, deadline, answer); });
  }
  // A child that outlives the deadline counts as a success. The thread waits for its end, since an
  // ended child that nobody collects stays in the process table.
  if (isRunning) std::thread([process] { waitpid(process, nullptr, 0); }).detach();
  answer(isRunning || status == 0);
}

void OpenInBrowser(const std::string& url, const Answer& answer) {
  std::string program = "xdg-open";
  // The argument list needs writable characters, hence the copies. The address is an argument of
  // its own, so no shell reads it.
  std::string address = url;
  const std::array<char*, 3> arguments{program.data(), address.data(), nullptr};
  pid_t process = 0;
  const int error = posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments.data(), environ);
  if (error != 0) {
    game::LogWarning(std::string("no browser: ") + std::strerror(error));
    return Post([answer] { answer(false); });
  }
  const game::TimeSpan deadline = game::Clock::Monotonic() + kTimeToFail;
  Post([=] { WatchBrowser(process, deadline, answer); });
}

UrlOpener s_opener;

}  // namespace

std::string Device::UniqueId() {
  const auto file = DataFolder() / kDeviceIdFile;
  // An empty file counts as no id. An unreadable one makes ReadFile() throw, so its id is not
  // overwritten.
  if (auto known = ReadFile(file); known && !known->empty()) return *known;
  static const std::string fresh = HashOf(RandomBytes(32)).substr(0, 32);  // one id for the whole run on a full disk
  WriteFile(file, fresh);
  return fresh;
}

int Device::SystemMemoryMB() {
  // Widened before multiplying: 4194304 pages of 4096 bytes are 17179869184 bytes, too many for 32
  // bits, and give 16384 MB.
  const long long bytes = static_cast<long long>(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE);
  return static_cast<int>(bytes / (1024 * 1024));
}

std::string Device::SystemName() {
  utsname system{};
  uname(&system);
  return std::string(system.sysname) + " " + system.release;
}

std::string Device::Model() {
  utsname system{};
  uname(&system);
  const auto product = TryReadFile("/sys/devices/virtual/dmi/id/product_name").value_or("");
  // Keeps the first line only. Without a product name the machine type stands in, such as
  // "x86_64".
  const std::string name = product.substr(0, product.find('\n'));
  return name.empty() ? system.machine : name;
}

std::string Device::Language() {
  const std::string_view locale = Locale();
  // "ko_KR.UTF-8" gives "ko". "zh_TW.UTF-8" gives "zh" and then, by its country, "zh-Hant"; a bare
  // "zh" becomes "zh-Hans".
  const std::string language(locale.substr(0, locale.find_first_of("_.@")));
  if (language == "C" || language == "POSIX") return "en";
  if (language != "zh") return language;
  const std::string country = Country();
  const bool isTraditional = country == "TW" || country == "HK" || country == "MO";
  return isTraditional ? "zh-Hant" : "zh-Hans";
}

std::string Device::LanguageName() {
  static const std::map<std::string, std::string> kNames{
      {"de", "German"},
      {"en", "English"},
      {"es", "Spanish"},
      {"fr", "French"},
      {"id", "Indonesian"},
      {"ja", "Japanese"},
      {"ko", "Korean"},
      {"pt", "Portuguese"},
      {"ru", "Russian"},
      {"th", "Thai"},
      {"vi", "Vietnamese"},
      {"zh-Hans", "ChineseSimplified"},
      {"zh-Hant", "ChineseTraditional"},
  };
  const auto known = kNames.find(Language());
  return known == kNames.end() ? Language() : known->second;
}

std::string Device::Country() {
  const std::string_view locale = Locale();
  const auto start = locale.find('_');
  if (start == std::string_view::npos) return {};
  // "pt_BR.UTF-8" leaves "BR.UTF-8" here, and the cut at the dot gives "BR".
  const std::string_view rest = locale.substr(start + 1);
  return std::string(rest.substr(0, rest.find_first_of(".@")));
}

void OpenUrl(const std::string& url, std::function<void(bool isOpened)> done) {
  const Answer answer = [done = std::move(done)](bool isOpened) {
    if (!isOpened) OnUrlNotOpened();
    if (done) done(isOpened);
  };
  const std::array<std::string_view, 3> allowed{"http://", "https://", "mailto:"};
  // Tested before either way of opening, so an opener that was set gets no other kind of address
  // either.
  if (std::none_of(allowed.begin(), allowed.end(), [&](auto start) { return StartsWithIgnoringCase(url, start); })) {
    game::LogWarning("refused to open an address that is neither web nor mail");
    return Post([answer] { answer(false); });
  }
  if (!s_opener) return OpenInBrowser(url, answer);
  // An opener returns nothing, so coming back from it counts as opened.
  s_opener(url);
  Post([answer] { answer(true); });
}

UrlOpener SetUrlOpener(UrlOpener opener) { return std::exchange(s_opener, std::move(opener)); }

}  // namespace engine
