#pragma once

#include <string_view>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "shell/UserManager.h"

namespace game {

// The headings under which the options popup shows its switches, from the top.
enum class OptionGroup { kBattle, kNotifications, kDevice };

// One switch of the options popup.
struct OptionSwitch {
  OptionType Option{};
  OptionGroup Group{};
  std::string_view TitleKey;
  // Tells the running game the stored value. An option that is looked up each time it matters has none.
  void (*Follow)(bool isOn) = nullptr;
  bool ActsAtOnce = false;  // the others wait until the popup closes
};

List<OptionSwitch> SwitchesOf(OptionGroup group);

// Brings the running game in line with the stored switches and volumes.
void FollowOptions();

// What the player has switched since the options popup opened.
class PendingOptions {
 public:
  void Set(const OptionSwitch& changed, bool isOn);
  // Stores the switches and the present volumes, and lets them take effect.
  void Apply();

 private:
  OrderedMap<OptionType, bool> m_changes;
};

}  // namespace game
