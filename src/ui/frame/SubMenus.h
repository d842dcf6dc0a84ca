#pragma once

#include "ui/UIType.h"

namespace game {

class IUI;

// The home screens (campaign, contents, town) call this in their OnOpen(): it puts the side menu and the main frame
// over them, with their tab selected.
//
// A home screen leaves the frame its room: 150 units at the top and 140 at the bottom inside the safe area, and 110 on
// each side for the buttons of the side menu.
void OpenSubMenus(UIType home);

// Back to the home screen that was left through the side menu; for the full screens it leads to, when they close.
void CloseSideMenu();

// A screen that the contents hub leads to calls this in its OnOpen(): it closes the hub and the main frame, and plays
// the music that these screens share.
void LeaveContentsHub();
// Its way back: closes the screen and opens the hub, which opens the main frame with its own tab.
void ReturnToContentsHub(IUI& screen);

}  // namespace game
