#pragma once

#include <functional>
#include <string_view>

#include "ui/kit/Kit.h"

namespace game {

// A toggle with a title: one of the switches, or one of the languages. Its look is a template of the popup around it.
class UIOptionToggle : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(std::string_view titleKey, bool isOn, std::function<void(bool)> changed);

 private:
  void OnChange(bool isOn);

  Weak<Label> m_title;
  std::function<void(bool)> m_changed;
};

}  // namespace game
