#pragma once

#include <string>
#include <string_view>

#include "gamedata/Enums.h"
#include "shell/SoundType.h"
#include "ui/UIManager.h"

// The sounds and toasts that answer a tap. A handler first refuses what is not allowed, then accepts:
//
//   void UIDispatch::OnClickResetList() {
//     if (!HasReadyMission()) return Refuse("mn_dispatch_toast_05");
//     Accept();
//     ...
namespace game {

// Plays the sound of an accepted tap.
void Accept(SoundType sound = SoundType::sfx_UI_button_onclick_true);
// Plays the sound of a refused tap and shows a toast, if one is given. RefuseSaying() takes a text instead of a key.
void Refuse(std::string_view toastKey = {});
void RefuseSaying(std::string text);

// Returns true and plays `sound` when the player has unlocked the content. Otherwise it refuses the tap with a toast
// that says what unlocks it:
//   if (!Gated(ContentLimitDataType::kBounty)) return;
bool Gated(ContentLimitDataType content, SoundType sound = SoundType::sfx_UI_screen_change);
// Whether the content is still locked; plays and shows nothing.
bool IsLocked(ContentLimitDataType content);

// Accepts the tap and opens the screen: LeadTo(UIType::kProfile); LeadTo(PlayerInfoRoute{player});
void LeadTo(UIType type);
template <class Route>
void LeadTo(const Route& route) {
  Accept();
  Ui().Open(route);
}

}  // namespace game
