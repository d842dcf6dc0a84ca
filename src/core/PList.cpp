/*
 * Turns XML property lists into trees of PValue and reads those values as the type that a caller
 * asks for. FromFile() hands its text to FromText(), which lets pugixml parse it and then walks
 * the dict: ParseDict() and ParseArray() pass their child elements to ParseValue(), which calls
 * them again for nested containers. The depth travels along as an argument, so that deep nesting
 * ends in a DataError. ParsePList() stops after the pugixml step and leaves the elements to its
 * caller.
 */
#include "core/PList.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <pugixml.hpp>

#include "core/Format.h"
#include "core/Numbers.h"

namespace game {
namespace {

// Lists come from outside, and each level of nesting takes room on the stack. Real lists have a handful of levels.
constexpr int kMostLevels = 100;

// The outermost dict is level 0, so level 100 still passes and 101 throws. AppendText() counts
// from 0 again for each text, whatever the depth of its element.
void TestLevel(int level) {
  if (level > kMostLevels) throw DataError("a property list is nested too deeply");
}

// With kFlags the first text of an element is its own value(), and later pieces are child nodes.
// Adding both in document order makes "acd" of a<b>c</b>d.
void AppendText(const pugi::xml_node& node, std::string& out, int level) {
  TestLevel(level);
  out += node.value();
  for (const pugi::xml_node& child : node) AppendText(child, out, level + 1);
}

// All text inside an element, that of the elements in it included.
std::string TextOf(const pugi::xml_node& element) {
  std::string text;
  AppendText(element, text, 0);
  return text;
}

// Changes only A to Z, whatever the locale, so <Integer> and <integer> are the same kind.
std::string LowerCase(std::string_view name) {
  std::string lower(name);
  std::ranges::transform(lower, lower.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : c; });
  return lower;
}

template <class T>
T Number(std::optional<T> parsed, std::string_view text) {
  if (parsed) return *parsed;
  throw DataError("not a number: \"" + std::string(text) + "\"");
}

PValue ParseValue(const pugi::xml_node& element, int level);

// Children stand in pairs: a key, whatever its element is called, and its value.
PList ParseDict(const pugi::xml_node& dict, int level) {
  PList list;
  // The header has no step, because each pass moves `key` itself: by one node past anything that
  // is no element, or past the whole pair.
  for (pugi::xml_node key = dict.first_child(); key;) {
    if (key.type() != pugi::node_element) {
      key = key.next_sibling();
      continue;
    }
    pugi::xml_node value = key.next_sibling();
    while (value && value.type() != pugi::node_element) value = value.next_sibling();
    if (!value) throw DataError("the key \"" + TextOf(key) + "\" has no value");
    // Set() lets a repeated key through, where Add() would throw. The later value lands in the
    // place of the first.
    list.Set(TextOf(key), ParseValue(value, level + 1));
    key = value.next_sibling();
  }
  return list;
}

PArray ParseArray(const pugi::xml_node& array, int level) {
  PArray list;
  for (const pugi::xml_node& element : array) {
    if (element.type() == pugi::node_element) list.push_back(ParseValue(element, level + 1));
  }
  return list;
}

PValue ParseValue(const pugi::xml_node& element, int level) {
  // Containers hand on their own level plus 1, so this one test covers dicts and arrays alike.
  TestLevel(level);
  const std::string kind = LowerCase(element.name());
  if (kind == "dict") return ParseDict(element, level);
  if (kind == "array") return ParseArray(element, level);
  // The element's name alone decides a flag; text inside it is ignored.
  if (kind == "true" || kind == "false") return kind == "true";
  std::string text = TextOf(element);
  if (kind == "string") return text;
  // An empty number element counts as 0, while other text that does not parse throws.
  if (kind == "int" || kind == "int32" || kind == "integer") return text.empty() ? 0 : Number(ParseInt(text), text);
  if (kind == "real" || kind == "single" || kind == "float") return text.empty() ? 0 : Number(ParseFloat(text), text);
  throw DataError("Unsupported : " + std::string(element.name()) + text);
}

[[noreturn]] void FailToRead(const char* as) { throw DataError(std::string("this value cannot be read as ") + as); }

}  // namespace

// PList is still incomplete where the header declares PValue, so both container constructors stand
// here. Copies of a PValue share one constant container.
PValue::PValue(PArray list) : m_value(std::make_shared<const PArray>(std::move(list))) {}
PValue::PValue(PList dict) : m_value(std::make_shared<const PList>(std::move(dict))) {}

PValue PValue::Parse(const pugi::xml_node& element) { return ParseValue(element, 0); }

std::int32_t PValue::AsInt() const {
  if (const auto* number = std::get_if<std::int32_t>(&m_value)) return *number;
  if (const auto* flag = std::get_if<bool>(&m_value)) return *flag ? 1 : 0;
  if (const auto* text = std::get_if<std::string>(&m_value)) return Number(ParseInt(*text), *text);
  const auto* real = std::get_if<float>(&m_value);
  // The upper bound is 2^31 itself and is excluded, since 2147483647 has no exact float. NaN fails
  // both comparisons, and lists and dicts arrive with a null `real`, so they all throw.
  if (!real || !(*real >= -2147483648.0F && *real < 2147483648.0F)) FailToRead("a whole number");
  return RoundHalfEven(*real);
}

float PValue::AsFloat() const {
  if (const auto* real = std::get_if<float>(&m_value)) return *real;
  if (const auto* text = std::get_if<std::string>(&m_value)) return Number(ParseFloat(*text), *text);
  // Only whole numbers and flags pass, and AsInt() cannot fail for these. Large ones lose digits:
  // 16777217 becomes 16777216.
  if (!IsInteger() && !std::holds_alternative<bool>(m_value)) FailToRead("a number");
  return static_cast<float>(AsInt());
}

std::string PValue::AsText() const {
  if (const auto* text = std::get_if<std::string>(&m_value)) return *text;
  if (const auto* flag = std::get_if<bool>(&m_value)) return *flag ? "True" : "False";
  if (const auto* number = std::get_if<std::int32_t>(&m_value)) return std::to_string(*number);
  if (const auto* real = std::get_if<float>(&m_value)) return Format("{0}", *real);
  FailToRead("a text");
}

// The reference leads into the shared container, so it is valid only while some PValue still holds
// that container.
const PArray& PValue::AsList() const {
  const auto* list = std::get_if<std::shared_ptr<const PArray>>(&m_value);
  return list ? **list : throw DataError("this value is not a list");
}

const PList& PValue::AsDict() const {
  const auto* dict = std::get_if<std::shared_ptr<const PList>>(&m_value);
  return dict ? **dict : throw DataError("this value is not a dictionary");
}

namespace {

constexpr unsigned kFlags = pugi::parse_default | pugi::parse_embed_pcdata;  // saves a node for most elements

pugi::xml_node DictOf(const pugi::xml_document& document, const pugi::xml_parse_result& result, std::string_view xml) {
  if (!result) {
    const auto line = std::ranges::count(xml.substr(0, static_cast<std::size_t>(result.offset)), '\n') + 1;
    throw DataError(Format("line {0}: not a property list: {1}", line, result.description()));
  }
  // A missing plist gives an empty node, whose child is empty too, so one test covers both.
  const pugi::xml_node dict = document.child("plist").child("dict");
  return dict ? dict : throw DataError("not a property list: no dict in a plist");
}

}  // namespace

pugi::xml_node ParsePList(pugi::xml_document& document, std::string& xml) {
  // The parser changes the text, but it keeps the line breaks between the elements, and tables have no others.
  return DictOf(document, document.load_buffer_inplace(xml.data(), xml.size(), kFlags), xml);
}

// load_buffer() works on its own copy, so `xml` stays unchanged. The list copies its texts out
// before the document ends.
PList PList::FromText(std::string_view xml) {
  pugi::xml_document document;
  return ParseDict(DictOf(document, document.load_buffer(xml.data(), xml.size(), kFlags), xml), 0);
}

PList PList::FromFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  // Thrown outside the try block, so that the path is not put in front twice.
  if (!file) throw DataError("cannot read " + path);
  try {
    return FromText(std::string(std::istreambuf_iterator<char>(file), {}));
  } catch (const DataError& error) {
    throw DataError(path + ": " + error.what());
  }
}

// Only a missing key gives 0. A value that is there but cannot be read as a number still throws,
// as in the versions below.
template <>
std::int32_t PList::GetValue(std::string_view key) const {
  const PValue* value = Find(key);
  return value ? value->AsInt() : 0;
}

template <>
float PList::GetValue(std::string_view key) const {
  const PValue* value = Find(key);
  return value ? value->AsFloat() : 0;
}

// Goes through float, so 0.1 arrives as about 0.1000000015. The float version must stand above
// this one, which uses it.
template <>
double PList::GetValue(std::string_view key) const {
  return static_cast<double>(GetValue<float>(key));
}

template <>
std::string PList::GetValue(std::string_view key) const {
  const PValue* value = Find(key);
  return value ? value->AsText() : std::string();
}

template <>
PArray PList::GetValue(std::string_view key) const {
  const PValue* value = Find(key);
  return value ? value->AsList() : PArray();
}

}  // namespace game
