/*
 * Fits the window to the display's usable height, and falls back to the full design size when SDL
 * cannot tell that height.
 */
#include "engine/WindowSize.h"

#include <SDL.h>

#include <algorithm>

#include "engine/Screen.h"

namespace engine {

WindowSize WindowSizeOn(int displayHeight) {
  const ScreenSetup design;
  const int height = std::min(displayHeight * 9 / 10, design.Height);
  // Multiplies before it divides: in integers, height / design.Height would be 0 for a window
  // lower than the design.
  return {design.Width * height / design.Height, height};
}

WindowSize WindowSizeHere() {
  SDL_Rect desk{};
  const bool isKnown = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GetDisplayUsableBounds(0, &desk) == 0;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  const ScreenSetup design;
  return isKnown ? WindowSizeOn(desk.h) : WindowSize{design.Width, design.Height};
}

}  // namespace engine
