#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/Artwork.h"

namespace engine {

using Picture = std::shared_ptr<const Artwork>;

// Pictures by name. A name gives the first of these:
//  - a file content/pictures/NAME.png (or .jpg): real art replaces all else by being put there;
//  - what an XML file in content/skin/ or content/pictures/ draws under that name;
//  - the glyph of the icon font with that name;
//  - a plain tile in a colour of its own with its short name, so that nothing ever blocks on art.
// An empty name, and "white", is a white area.
Picture FindPicture(std::string_view name);

// Whether a name has a real picture, and not just the tile that stands in for a missing one.
bool HasPicture(std::string_view name);

// One part of a figure, without the empty room around it, since turning that costs as much as turning the rest. Its
// pivot is still the same point. Empty when there is no such part.
Picture FindPart(std::string_view name);

// Whether there is a set of parts with this name: one that a file draws, or a folder of pictures.
bool HasParts(std::string_view set);

// The content of a picture file, from a bundle for example. Empty when it cannot be read.
Picture ReadPicture(std::string_view bytes);

}  // namespace engine
