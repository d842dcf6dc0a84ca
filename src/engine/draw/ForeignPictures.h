#pragma once

#include <string_view>

#include "engine/draw/Pictures.h"

namespace engine {

// Reads a picture from outside the program. The engine reads many more formats, but such a file is only handed to the
// two well-tried decoders.
inline Picture ReadPngOrJpeg(std::string_view bytes) {
  const bool isPng = bytes.starts_with("\x89PNG\r\n\x1A\n");
  const bool isJpeg = bytes.starts_with("\xFF\xD8\xFF");
  return isPng || isJpeg ? ReadPicture(bytes) : nullptr;
}

}  // namespace engine
