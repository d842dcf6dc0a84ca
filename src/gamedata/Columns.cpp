#include "gamedata/Columns.h"

#include <bit>
#include <cstring>
#include <pugixml.hpp>

#include "core/Format.h"
#include "core/Numbers.h"
#include "core/PList.h"

namespace game {
namespace {

// The text of an element that holds nothing else, as nearly all do; otherwise the general reader has to look.
const char* PlainText(const pugi::xml_node& element) { return element.first_child() ? nullptr : element.value(); }

// The usual spellings are read at once, all others go through PValue.
template <class T>
T ReadNumber(const pugi::xml_node& element, const char* usual, std::optional<T> (*parse)(std::string_view),
             T (PValue::*convert)() const) {
  const char* text = std::strcmp(element.name(), usual) == 0 ? PlainText(element) : nullptr;
  if (text && *text) {
    if (const std::optional<T> number = parse(text)) return *number;
  }
  return (PValue::Parse(element).*convert)();
}

// Nearly all numbers of the tables are a few digits and nothing else. Those need no care for signs or overflow.
std::optional<std::int32_t> ParseTableInt(std::string_view text) {
  constexpr std::size_t kSafeDigits = 9;
  if (text.size() > kSafeDigits) return ParseInt(text);
  std::int32_t value = 0;
  for (const char digit : text) {
    if (digit < '0' || digit > '9') return ParseInt(text);
    value = value * 10 + (digit - '0');
  }
  return value;
}

std::int32_t ReadInt(const pugi::xml_node& element) {
  return ReadNumber<std::int32_t>(element, "integer", &ParseTableInt, &PValue::AsInt);
}

std::string ReadText(const pugi::xml_node& element) {
  const char* text = std::strcmp(element.name(), "string") == 0 ? PlainText(element) : nullptr;
  return text ? text : PValue::Parse(element).AsText();
}

// Moves on to the first element from this node on; false when there is none. Each question to a node is a call into the
// library, and the type alone tells an element from the end.
bool SkipToElement(pugi::xml_node& node) {
  for (;; node = node.next_sibling()) {
    const pugi::xml_node_type type = node.type();
    if (type == pugi::node_element) return true;
    if (type == pugi::node_null) return false;
  }
}

template <class Visit>
void ForEachElement(pugi::xml_node_struct* column, Visit visit) {
  if (!column) return;
  const pugi::xml_node array(column);
  if (std::string_view("array") != array.name()) PValue::Parse(array).AsList();  // throws unless spelt otherwise
  for (pugi::xml_node element = array.first_child(); SkipToElement(element); element = element.next_sibling()) {
    visit(element);
  }
}

}  // namespace

void Columns::Open(pugi::xml_node_struct* dict) {
  m_entries.clear();
  for (pugi::xml_node key = pugi::xml_node(dict).first_child(); SkipToElement(key);) {
    const char* text = PlainText(key);
    if (!text) throw DataError("a key that is not a plain text");
    const std::string_view name = text;
    pugi::xml_node value = key.next_sibling();
    if (!SkipToElement(value)) throw DataError("the key \"" + std::string(name) + "\" has no value");
    m_entries.push_back({ColumnName::MarkOf(name), name, value.internal_object()});
    key = value.next_sibling();
  }
  m_slots.assign(std::bit_ceil(m_entries.size() * 2 + 1), 0);
  // Of a key that stands there twice the later value counts, at the place of the first.
  std::uint32_t kept = 0;
  for (const Entry& entry : m_entries) {
    std::uint32_t& slot = SlotOf(entry.Mark, entry.Key);
    if (slot == 0) {
      m_entries[kept] = entry;
      slot = ++kept;
    } else {
      m_entries[slot - 1].Value = entry.Value;
    }
  }
  m_entries.resize(kept);
}

// The slot of this key, or the free one where it belongs.
inline std::uint32_t& Columns::SlotOf(std::uint64_t mark, std::string_view key) {
  for (std::size_t place = mark;; ++place) {
    std::uint32_t& slot = m_slots[place & (m_slots.size() - 1)];
    if (slot == 0 || (m_entries[slot - 1].Mark == mark && m_entries[slot - 1].Key == key)) return slot;
  }
}

// The element that holds the column's value, or nullptr.
inline pugi::xml_node_struct* Columns::Find(const ColumnName& name) {
  const std::uint32_t slot = SlotOf(name.Mark(), name.Text());
  m_current = {};
  if (slot == 0) return nullptr;
  m_current = m_entries[slot - 1].Key;
  return m_entries[slot - 1].Value;
}

std::string Columns::Explain(const std::exception& error) const {
  return m_current.empty() ? error.what() : Format("{0}: {1}", m_current, error.what());
}

void Columns::ForEach(const std::function<void(std::string_view key, Columns& in)>& visit) const {
  std::string errors;
  Columns row;
  for (const Entry& entry : m_entries) {
    row.Close();
    try {
      const pugi::xml_node value(entry.Value);
      if (std::string_view("dict") != value.name()) PValue::Parse(value).AsDict();  // throws unless spelt otherwise
      row.Open(entry.Value);
      visit(entry.Key, row);
    } catch (const std::exception& error) {
      errors += Format("{0}row {1}, {2}", errors.empty() ? "" : "\n", entry.Key, row.Explain(error));
    }
  }
  if (!errors.empty()) throw DataError(errors);
}

void Columns::operator()(const ColumnName& name, std::int32_t& field) {
  if (auto* const value = Find(name)) field = ReadInt(pugi::xml_node(value));
}

void Columns::operator()(const ColumnName& name, float& field) {
  if (auto* const value = Find(name)) {
    field = ReadNumber<float>(pugi::xml_node(value), "real", &ParseFloat, &PValue::AsFloat);
  }
}

void Columns::operator()(const ColumnName& name, std::string& field) {
  if (auto* const value = Find(name)) field = ReadText(pugi::xml_node(value));
}

void Columns::operator()(const ColumnName& name, bool& field) { field = Get<std::int32_t>(name) == 1; }

void Columns::operator()(const ColumnName& name, DateTime& field) {
  const PValue value = Present(name);
  if (!value.IsText()) throw DataError("a date must be a text");
  const std::string text = value.AsText();
  field = text == "0" ? DateTime::Min() : DateTime::Parse(text);
}

void Columns::Required(const ColumnName& name, std::int32_t& field) {
  const PValue value = Present(name);
  if (!value.IsInteger()) throw DataError("not a whole number");
  field = value.AsInt();
}

PValue Columns::Present(const ColumnName& name) {
  const pugi::xml_node value(Find(name));
  if (!value) throw DataError("the column " + std::string(name.Text()) + " is missing");
  return PValue::Parse(value);
}

void Columns::operator()(const ColumnName& name, List<std::int32_t>& field) {
  ForEachElement(Find(name), [&](const pugi::xml_node& element) {
    if (std::string_view("integer") != element.name() && !PValue::Parse(element).IsInteger()) {
      throw DataError("a list of whole numbers holds something else");
    }
    field.push_back(ReadInt(element));
  });
}

void Columns::operator()(const ColumnName& name, List<std::string>& field) {
  ForEachElement(Find(name), [&](const pugi::xml_node& element) {
    if (!PValue::Parse(element).IsText()) throw DataError("a list of texts holds something else");
    field.push_back(ReadText(element));
  });
}

}  // namespace game
