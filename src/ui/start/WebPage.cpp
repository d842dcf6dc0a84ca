/*
 * Builds the addresses of server files and of the game's pages from the settings, and opens such a
 * page.
 */
#include "ui/start/WebPage.h"

#include <utility>

#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "shell/StringBagStorage.h"
#include "ui/kit/Tap.h"

namespace game {

std::string ServerFile(const std::string& name) {
  const std::string server = engine::Settings::GetString("server");
  return server.ends_with('/') ? server + name : server + '/' + name;
}

std::string PageAddress(const std::string& name) {
  const bool isKorean = Texts().CurrentLanguage() == SupportLanguage::kKorean;
  // For "terms" this reads the setting page.terms.kr in Korean and page.terms in other languages.
  const std::string page = engine::Settings::GetString("page." + name + (isKorean ? ".kr" : ""));
  // A setting without "://" is a path on the game server.
  return page.find("://") == std::string::npos ? ServerFile(page) : page;
}

void OpenPage(const std::string& name, std::function<void(bool isOpened)> done) {
  Accept();
  engine::OpenUrl(PageAddress(name), std::move(done));
}

}  // namespace game
