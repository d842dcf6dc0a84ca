#pragma once

#include <string_view>

#include "engine/Geometry.h"

struct _cairo;

namespace engine {

// The glyphs of the icon font by their names: "sword", "lock-open", "account".
bool FindIcon(std::string_view name);
// Adds the outline of a glyph to the path, in the middle of the room and as large as fits.
void IconPath(_cairo* target, std::string_view name, Vec2 room);

}  // namespace engine
