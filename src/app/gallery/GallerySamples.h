#pragma once

#include <functional>
#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/core/Records.h"
#include "ui/UIType.h"
#include "ui/frame/UIMain.h"

namespace game {

// How the gallery opens a screen so that it has something to show.
struct GallerySample {
  UIType Screen = UIType::kInvalid;
  // Tells several pictures of one screen apart, such as its tabs and inner popups: "UIFriendsPopup.requests.png".
  std::string Variant = {};
  std::function<void()> Open;
  float Seconds = 0.7f;  // how long after the opening the picture is taken
};

// The samples stand in the other files of this folder, by subject:
//
//   const RegisterSamples kSamples{
//       {.Screen = UIType::kFriends, .Open = ShowFriends},
//       {.Screen = UIType::kFriends, .Variant = "requests", .Open = ShowRequests},
//   };
struct RegisterSamples {
  RegisterSamples(std::initializer_list<GallerySample> samples);
};

// The registered samples of a screen. Unless one of them has no variant, the first one simply opens the screen.
List<GallerySample> SamplesOf(UIType screen);

// --- What the samples of several features need
// Two characters and three currencies.
Ref<protocol::RewardResultInfo> SampleReward();
// A party of five after a battle, some of whom have fallen.
Ref<protocol::PlayLogInfo> SampleBattle(int fallen);
// Leaves the player only the campaign's party, as in the first hours, until the gallery has closed the screen.
void KeepOnlyParty(UIType screen);
// Switches to a tab of the main frame, as a tap does.
void GoToTab(BottomToggleType tab);
// Closes the campaign screen and the main frame, for a screen that takes their place.
void LeaveHome();
// Runs `undo` when the gallery has closed the screen, so that a sample's changes do not show in later pictures.
void WhenClosed(UIType screen, std::function<void()> undo);

}  // namespace game
