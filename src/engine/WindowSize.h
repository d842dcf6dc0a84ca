#pragma once

namespace engine {

struct WindowSize {
  int Width = 0;
  int Height = 0;
};

// How large a window opens on a display of this height: in the shape of the design, never larger than that, and with a
// tenth of the display left free.
WindowSize WindowSizeOn(int displayHeight);

// The same for the display of this machine.
WindowSize WindowSizeHere();

}  // namespace engine
