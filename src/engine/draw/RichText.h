#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Color.h"

namespace engine {

// A run of letters that look alike.
struct TextRun {
  std::size_t Begin = 0;  // bytes of the plain text
  std::size_t End = 0;
  std::optional<Color> Tint;
  std::optional<float> Size;
  std::string Sprite;  // the name of a picture that stands here in place of one letter

  bool operator==(const TextRun&) const = default;
};

struct RichText {
  std::string Letters;
  std::vector<TextRun> Runs;  // only for stretches that differ from the rest
};

// Reads <color=red>, <color=#RRGGBB>, <size=20> and <sprite name="gold">. A tag may stay open, then it lasts to the
// end. Whatever is no such tag ("a<b", "<hello>") is text and stays as it is written.
RichText ReadTags(std::string_view text);

// Makes a text that a player typed safe to put into a text with tags: each "<" becomes <lt>, which ReadTags() shows as
// that letter. A label that shows nothing else says plain="true" instead.
std::string EscapeTags(std::string_view typed);

}  // namespace engine
