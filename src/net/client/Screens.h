#pragma once

#include <functional>

#include "core/Ref.h"
#include "net/client/MessageSettings.h"
#include "protocol/core/Records.h"

namespace game {

// All that requests do to the screens. app/ fills it in, tests with what they want to see; until then nobody watches.
// Changed currencies and badges are signals of the player's state.
//
//   Screens::Loading = [](bool isActive) { Ui().OnLoadingActive(isActive); };
struct Screens {
  // The layer that blocks all touches while the player waits: a switch, not a counter.
  inline static std::function<void(bool isActive)> Loading = [](bool) {};
  inline static std::function<void()> TouchEnable = [] {};
  inline static std::function<void(MessageSettings)> Ask = [](const MessageSettings&) {};
  inline static std::function<void()> ToLogin = [] {};
  // Of the sign-in platform, as after the player's own wish.
  inline static std::function<void()> SignOut = [] {};
  // `then` runs when the player has closed the popup.
  inline static std::function<void(Ref<protocol::RewardResultInfo>, std::function<void()> then)> ShowReward =
      [](const auto&, const auto&) {};
  // From these values to those of the player's state.
  inline static std::function<void(int preGrade, int preClearCount)> DispatchGradeUp = [](int, int) {};
};

}  // namespace game
