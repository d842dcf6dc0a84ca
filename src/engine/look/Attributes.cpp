/*
 * Turns the attributes of the element at which the builder stands into typed values. The call
 * operators take a text from the builder, read it and write into the caller's variable, which
 * keeps its default when the attribute is missing. They return the object itself, so that calls
 * can be chained. Text that cannot be read is reported through the builder. Links and events are
 * not stored in a variable: they go to the builder's list or to the scope that belongs to the
 * attribute.
 */
#include "engine/look/Attributes.h"

#include <array>
#include <charconv>

#include "core/Numbers.h"
#include "engine/controls/Label.h"
#include "engine/draw/Pictures.h"
#include "engine/look/Builder.h"

namespace engine {
namespace {

// Reads up to four numbers with blanks between them. Answers how many there are, or nothing when the text is anything
// else.
std::size_t ReadNumbers(std::string_view text, std::array<float, 4>& numbers) {
  std::size_t count = 0;
  const char* at = text.data();
  const char* end = at + text.size();
  while (true) {
    while (at != end && *at == ' ') ++at;
    // Also the way out for an empty or blank text, which therefore counts as no numbers.
    if (at == end) return count;
    // A fifth number makes the whole text invalid, although the first four are already in the
    // array.
    if (count == numbers.size()) return 0;
    const auto [stop, error] = std::from_chars(at, end, numbers[count++]);
    // A number must end at a blank or at the end of the text: "3 4.5" gives 2, but "3,4" and
    // "12px" give 0.
    if (error != std::errc() || (stop != end && *stop != ' ')) return 0;
    at = stop;
  }
}

}  // namespace

bool Attributes::Has(std::string_view name) const { return m_builder.Find(name) != nullptr; }
std::string_view Attributes::Text(std::string_view name) { return m_builder.Take(name); }
void Attributes::Fail(std::string text) { m_builder.Fail(m_builder.m_at, text); }

void Attributes::FailValue(std::string_view name, std::string_view kind) {
  // Reads, for example, "size is no number: 12px".
  Fail(std::string(name) + " is no " + std::string(kind) + ": " + std::string(Text(name)));
}

Attributes& Attributes::operator()(std::string_view name, bool& value) {
  const std::string_view text = Text(name);
  // A view without data means that the attribute is missing, which is no error. An empty text that
  // has data goes on and fails below.
  if (!text.data()) return *this;
  if (text != "true" && text != "false") FailValue(name, "true or false");
  value = text == "true";
  return *this;
}

Attributes& Attributes::operator()(std::string_view name, int& value) {
  const std::string_view text = Text(name);
  if (!text.data()) return *this;
  const auto number = game::ParseInt(text);
  if (!number) FailValue(name, "whole number");
  // A text that is no number leaves the old value in place.
  value = number.value_or(value);
  return *this;
}

Attributes& Attributes::operator()(std::string_view name, float& value) {
  std::array<float, 4> numbers{};
  const std::size_t count = Numbers(name, numbers);
  if (count == 1) value = numbers[0];
  if (count > 1) FailValue(name, "number");
  return *this;
}

Attributes& Attributes::operator()(std::string_view name, Vec2& value) {
  std::array<float, 4> numbers{};
  const std::size_t count = Numbers(name, numbers);
  if (count == 1) value = {numbers[0], numbers[0]};
  if (count == 2) value = {numbers[0], numbers[1]};
  if (count > 2) FailValue(name, "pair of numbers");
  return *this;
}

Attributes& Attributes::operator()(std::string_view name, Rect& value) {
  std::array<float, 4> numbers{};
  const std::size_t count = Numbers(name, numbers);
  const auto [a, b, c, d] = numbers;
  // One number goes to all four places, and two are repeated, the first for X and the second for
  // Y: "8 4" becomes {{8, 4}, {8, 4}}.
  if (count == 1) value = {{a, a}, {a, a}};
  if (count == 2) value = {{a, b}, {a, b}};
  if (count == 3) FailValue(name, "set of four numbers");
  if (count == 4) value = {{a, b}, {c, d}};
  return *this;
}

Attributes& Attributes::operator()(std::string_view name, Color& value) {
  const std::string_view text = Text(name);
  if (!text.data()) return *this;
  const auto color = Color::Parse(text);
  if (!color) FailValue(name, "colour");
  value = color.value_or(value);
  return *this;
}

Attributes& Attributes::operator()(std::string_view name, std::string& value) {
  const std::string_view text = Text(name);
  if (text.data()) value = text;
  return *this;
}

Attributes& Attributes::PictureName(std::string_view name, std::string& value) {
  return Name(name, value, "picture", HasPicture);
}

Attributes& Attributes::TextKey(std::string_view name, std::string& value) {
  return Name(name, value, "text key", HasText);
}

Attributes& Attributes::Name(std::string_view name, std::string& value, std::string_view kind,
                             bool (*exists)(std::string_view)) {
  const std::string_view given = Text(name);
  // Names are looked up only in a checking run. An empty name passes, and the error points to
  // where the attribute itself was written.
  if (m_builder.OnlyChecks() && !given.empty() && !exists(given)) {
    m_builder.Fail(*m_builder.Find(name)->Origin, "unknown " + std::string(kind) + ' ' + std::string(given));
  }
  return (*this)(name, value);
}

// Shares count from the lower left corner, so Y is 1 at the top.
Attributes& Attributes::Corner(std::string_view name, Vec2& share) {
  return (*this)(name, share,
                 {{"top-left", Vec2{0, 1}},
                  {"top", Vec2{0.5f, 1}},
                  {"top-right", Vec2{1, 1}},
                  {"left", Vec2{0, 0.5f}},
                  {"center", Vec2{0.5f, 0.5f}},
                  {"right", Vec2{1, 0.5f}},
                  {"bottom-left", Vec2{0, 0}},
                  {"bottom", Vec2{0.5f, 0}},
                  {"bottom-right", Vec2{1, 0}}});
}

// Answers how many numbers the attribute holds. Anything else is an error and counts as none.
std::size_t Attributes::Numbers(std::string_view name, std::array<float, 4>& numbers) {
  const std::string_view text = Text(name);
  if (!text.data()) return 0;
  const std::size_t count = ReadNumbers(text, numbers);
  // The attribute is there, so zero can only mean unreadable or blank text here; a missing one has
  // already returned.
  if (count == 0) FailValue(name, "number");
  return count;
}

void Attributes::AddLink(std::string_view name, std::function<bool(Node&)> take) {
  // Without the attribute no link is added, and `take` is dropped uncalled.
  if (const auto* attribute = m_builder.Find(name)) {
    m_builder.m_links.push_back(
        {&m_builder.ScopeOf(*attribute), m_builder.m_at.Element, m_builder.Take(name), std::move(take)});
  }
}

void Attributes::AddEvent(std::string_view name, EventSlot slot) {
  if (const auto* attribute = m_builder.Find(name)) {
    m_builder.ScopeOf(*attribute).AddEvent(m_builder.Take(name), slot, m_builder.m_at.Element);
  }
}

}  // namespace engine
