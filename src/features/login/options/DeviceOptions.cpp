/*
 * Holds the table of switches, from which the popup takes its rows and the game its reactions.
 * PendingOptions either stores a switch and follows it at once, or keeps it until Apply. Apply
 * stores all that waited and then runs FollowOptions, which reads the stored values back and
 * passes them on.
 */
#include "features/login/options/DeviceOptions.h"

#include "battleview/AutoBattleViewer.h"
#include "engine/base/Preferences.h"
#include "shell/QORVPush.h"
#include "shell/QualityManager.h"
#include "shell/SoundManager.h"
#include "ui/ScreenManager.h"

namespace game {
namespace {

using enum OptionGroup;
using enum OptionType;

// The idle battle goes on behind the popup. Every other battle reads the option when it starts.
void FollowCombatText(bool isOn) { AutoBattles().ActiveCombatText(isOn); }
// This one and the next hand no value on, so the option has to be stored before they are called.
void FollowTouchEffect(bool) { ScreenManager::Instance()->CheckScreenTouchEffect(); }
void FollowPowerSaving(bool) { QualityManager::Instance()->FollowOption(); }

// Within a group the switches keep the order of this table. A row that acts at once needs a
// Follow, because Set calls it without a check.
constexpr OptionSwitch kSwitches[] = {
    {CombatText, kBattle, "ui_option_combat_text", FollowCombatText},
    {CombatCutIn, kBattle, "ui_option_combat_cutin"},
    {CombatHP, kBattle, "ui_option_combat_hp"},
    {NotiReward, kNotifications, "ui_option_noti_reward"},
    {NotiWhisper, kNotifications, "ui_option_noti_whisper"},
    {NotiSystem, kNotifications, "ui_option_noti_system", QORVPush::SetPushEnable},
    {NotiNight, kNotifications, "ui_option_noti_night", QORVPush::SetNightOption},
    {.Option = TouchEffect,
     .Group = kDevice,
     .TitleKey = "ui_option_touch_effect",
     .Follow = FollowTouchEffect,
     .ActsAtOnce = true},
    {PowerSaving, kDevice, "ui_option_power_saving", FollowPowerSaving},
};

}  // namespace

List<OptionSwitch> SwitchesOf(OptionGroup group) {
  List<OptionSwitch> switches;
  for (const OptionSwitch& one : kSwitches) {
    if (one.Group == group) switches.push_back(one);
  }
  return switches;
}

void FollowOptions() {
  SoundManager::Instance()->LoadVolumes();
  for (const OptionSwitch& one : kSwitches) {
    if (one.Follow) one.Follow(UserManager::Instance()->GetOptionActive(one.Option));
  }
}

void PendingOptions::Set(const OptionSwitch& changed, bool isOn) {
  if (changed.ActsAtOnce) {
    UserManager::Instance()->SetOptionActive(changed.Option, isOn);
    changed.Follow(isOn);
  } else {
    // Nothing is stored or followed yet.
    m_changes.Set(changed.Option, isOn);
  }
}

void PendingOptions::Apply() {
  // The volumes must be saved before FollowOptions, which loads them again. In the other order the
  // old stored volumes would replace those the player has just set.
  SoundManager::Instance()->SaveVolumes();
  for (const auto& [option, isOn] : m_changes) UserManager::Instance()->SetOptionActive(option, isOn);
  // Emptied so that a later Apply does not store these values again over newer ones.
  m_changes.Clear();
  FollowOptions();
  engine::Prefs().Flush();
}

}  // namespace game
