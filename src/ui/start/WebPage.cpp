#include "ui/start/WebPage.h"

#include <utility>

#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "shell/StringBagStorage.h"
#include "ui/kit/Tap.h"

namespace game {

std::string PageAddress(const std::string& name) {
  const bool isKorean = Texts().CurrentLanguage() == SupportLanguage::kKorean;
  const std::string page = engine::Settings::GetString("page." + name + (isKorean ? ".kr" : ""));
  return page.find("://") == std::string::npos ? engine::Settings::GetString("server") + page : page;
}

void OpenPage(const std::string& name, std::function<void(bool isOpened)> done) {
  Accept();
  engine::OpenUrl(PageAddress(name), std::move(done));
}

}  // namespace game
