#pragma once

#include <string>
#include <string_view>

#include "gamedata/Enums.h"
#include "shell/SoundType.h"
#include "ui/UIManager.h"

// What a tap is answered with. A handler begins with its refusals:
//
//   void UIDispatch::OnClickResetList() {
//     if (!HasReadyMission()) return Refuse("mn_dispatch_toast_05");
//     Accept();
//     ...
namespace game {

void Accept(SoundType sound = SoundType::sfx_UI_button_onclick_true);
// With the sound of a refusal and, if there is something to say, a toast: a key, or a finished text.
void Refuse(std::string_view toastKey = {});
void RefuseSaying(std::string text);

// The player has not got that far yet: the tap is refused, with a toast that says what opens the content. Otherwise it
// has its sound:
//   if (!Gated(ContentLimitDataType::kBounty)) return;
bool Gated(ContentLimitDataType content, SoundType sound = SoundType::sfx_UI_screen_change);
bool IsLocked(ContentLimitDataType content);

// --- Buttons that lead to another screen. Where that one is not there the tap is refused, so ask before anything is
// requested or closed:
//   if (!CanOpen(UIType::kBounty)) return;
bool CanOpen(UIType type);
template <class Route>
bool CanOpen() {
  if (!Ui().HasRoute<Route>()) Refuse("ui_main_29");
  return Ui().HasRoute<Route>();
}
// All in one, for a button that does nothing else: LeadTo(UIType::kProfile); LeadTo(PlayerInfoRoute{friend});
void LeadTo(UIType type);
template <class Route>
void LeadTo(const Route& route) {
  if (!CanOpen<Route>()) return;
  Accept();
  Ui().Open(route);
}

}  // namespace game
