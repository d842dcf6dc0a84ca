#pragma once

#include <functional>
#include <string_view>

#include "core/Ref.h"
#include "net/client/MessageSettings.h"
#include "protocol/core/Records.h"

namespace game {

// The hooks through which net/ reaches the screens, which it may not include. app/Wiring.cpp sets them, and tests set
// their own; by default they do nothing. Changes of currencies are signals of ClientDataManager instead.
//
//   Screens::Loading = [](bool isActive) { Ui().OnLoadingActive(isActive); };
struct Screens {
  // Shows or hides the loading layer, which blocks all touches. Calls are not counted: the last one wins.
  inline static std::function<void(bool isActive)> Loading = [](bool) {};
  inline static std::function<void()> TouchEnable = [] {};
  inline static std::function<void(MessageSettings)> Ask = [](const MessageSettings&) {};
  inline static std::function<void(std::string_view key)> Toast = [](std::string_view) {};
  inline static std::function<void()> ToLogin = [] {};
  // The same, but does nothing in the login scene itself.
  inline static std::function<void()> LeaveMainScene = [] {};
  // Signs out of the platform account, as the option does.
  inline static std::function<void()> SignOut = [] {};
  // Shows the reward popup; `then` runs when the player closes it.
  inline static std::function<void(Ref<protocol::RewardResultInfo>, std::function<void()> then)> ShowReward =
      [](const auto&, const auto&) {};
  // Shows the dispatch grade-up popup; the arguments are the values before it.
  inline static std::function<void(int preGrade, int preClearCount)> DispatchGradeUp = [](int, int) {};
};

}  // namespace game
