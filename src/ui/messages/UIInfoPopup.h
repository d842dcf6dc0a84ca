#pragma once

#include <string_view>

#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/routes/InfoRoutes.h"

namespace game {

// A title and a text that explain something: Ui().Open(InfoTextRoute{"ui_guild_hunt_info_title", "..."});
class UIInfoPopup : public Popup<UIType::kInfoPopup, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void SetInfo(std::string_view titleKey, std::string_view infoKey);

 private:
  void ShowText(const InfoTextRoute& route) { SetInfo(route.TitleKey, route.TextKey); }

  Weak<Label> m_textTitle;
  Weak<Label> m_textInfo;
};

// An info popup for long texts, which scroll.
class UIScrollInfoPopup : public Screen<UIType::kScrollInfo, UIInfoPopup> {
 public:
  void Initialize() override {}
};

}  // namespace game
