/*
 * Splits a text with tags into plain letters and the runs that look different. Reader::Read()
 * hands stretches without tags to Add() and whatever stands between angle brackets to Take(),
 * which opens or closes a colour or size, or adds a letter or picture. Open values lie on two
 * stacks, and Add() gives the innermost of each to the run it makes.
 */
#include "engine/draw/RichText.h"

#include <algorithm>

#include "core/Numbers.h"

namespace engine {
namespace {

// Limits the sizes that texts may ask for: some tables ask for sizes that no screen could hold.
constexpr float kSmallest = 1;
constexpr float kLargest = 200;
// Stands in the text for a picture. Unicode reserves this character for objects.
constexpr std::string_view kObject = "\uFFFC";

std::string_view Unquoted(std::string_view text) {
  text = game::Trim(text);
  // The length check keeps a lone quote from counting as both the first and the last.
  if (text.size() >= 2 && text.front() == '"' && text.back() == '"') return text.substr(1, text.size() - 2);
  return text;
}

class Reader {
 public:
  RichText Read(std::string_view text) {
    while (!text.empty()) {
      const auto start = std::min(text.find('<'), text.size());
      Add(text.substr(0, start));
      text.remove_prefix(start);
      if (text.empty()) break;
      const auto end = text.find('>');
      if (end != std::string_view::npos && Take(text.substr(1, end - 1))) {
        text.remove_prefix(end + 1);
      } else {
        // Only the opening bracket becomes text, since a real tag may begin before the closing
        // bracket that was found, as when "a<b" stands in front of a colour tag.
        Add(text.substr(0, 1));
        text.remove_prefix(1);
      }
    }
    return std::move(m_result);
  }

 private:
  void Add(std::string_view letters, std::string_view sprite = {}) {
    if (letters.empty()) return;
    const std::size_t begin = m_result.Letters.size();
    m_result.Letters += letters;
    if (m_colors.empty() && m_sizes.empty() && sprite.empty()) return;
    // Begin was taken before the letters were added, End is read after: two letters behind three
    // bytes give 3 and 5.
    TextRun run{begin, m_result.Letters.size(), {}, {}, std::string(sprite)};
    if (!m_colors.empty()) run.Tint = m_colors.back();
    if (!m_sizes.empty()) run.Size = m_sizes.back();
    m_result.Runs.push_back(std::move(run));
  }

  bool Take(std::string_view tag) {
    if (tag == "lt") {
      Add("<");
      return true;
    }
    if (tag == "/color") return Close(m_colors);
    if (tag == "/size") return Close(m_sizes);
    const auto sign = tag.find('=');
    if (sign == std::string_view::npos) return false;
    const std::string_view name = game::Trim(tag.substr(0, sign));
    const std::string_view value = Unquoted(tag.substr(sign + 1));
    if (name == "color") return Open(m_colors, Color::Parse(value));
    if (name == "size") return OpenSize(value);
    // The name is all that stands before the first equals sign, hence the space in "sprite name".
    if (name != "sprite name" && name != "sprite") return false;
    Add(kObject, value);
    return true;
  }

  bool OpenSize(std::string_view value) {
    const auto size = game::ParseFloat(value);
    // 500 becomes 200. What is no number stays empty, so Open() refuses it and the tag is shown as
    // text.
    return Open(m_sizes, size ? std::optional(std::clamp(*size, kSmallest, kLargest)) : size);
  }

  template <class T>
  static bool Open(std::vector<T>& open, const std::optional<T>& value) {
    if (value) open.push_back(*value);
    return value.has_value();
  }
  // Ends the innermost tag of this kind. A closing tag without an opening one is dropped too.
  template <class T>
  static bool Close(std::vector<T>& open) {
    if (!open.empty()) open.pop_back();
    return true;
  }

  RichText m_result;
  std::vector<Color> m_colors;
  std::vector<float> m_sizes;
};

}  // namespace

RichText ReadTags(std::string_view text) { return Reader().Read(text); }

std::string EscapeTags(std::string_view typed) {
  std::string escaped;
  for (const char letter : typed) escaped += letter == '<' ? std::string("<lt>") : std::string(1, letter);
  return escaped;
}

}  // namespace engine
