#include "core/PList.h"

#include <algorithm>
#include <cmath>
#include <pugixml.hpp>

#include "core/Format.h"
#include "core/Numbers.h"

namespace game {
namespace {

PList ReadDict(pugi::xml_node dict);

// All the text inside, also that of nested elements. Text of nothing but white space is dropped by the parser.
std::string TextOf(pugi::xml_node element) {
  std::string text;
  for (const pugi::xml_node child : element) text += child.first_child() ? TextOf(child) : std::string(child.value());
  return text;
}

[[noreturn]] void Fail(std::string_view wanted, std::string_view text) {
  throw DataError("\"" + std::string(text) + "\" is no " + std::string(wanted));
}

std::int32_t ToWhole(const std::string& text) {
  const auto number = ParseInt(text);
  if (!number) Fail("whole number", text);
  return *number;
}

float ToReal(const std::string& text) {
  const auto number = ParseFloat(text);
  if (!number) Fail("number", text);
  return *number;
}

PListValue::Held ReadValue(pugi::xml_node element) {
  std::string kind = element.name();
  std::transform(kind.begin(), kind.end(), kind.begin(),
                 [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; });
  if (kind == "string") return TextOf(element);
  if (kind == "integer" || kind == "int" || kind == "int32") {
    const std::string text = TextOf(element);
    return text.empty() ? 0 : ToWhole(text);
  }
  if (kind == "real" || kind == "single" || kind == "float") {
    const std::string text = TextOf(element);
    return text.empty() ? 0.0f : ToReal(text);
  }
  if (kind == "true") return true;
  if (kind == "false") return false;
  if (kind == "dict") return Ref<const PList>(MakeRef<PList>(ReadDict(element)));
  if (kind == "array") {
    List<PListValue> values;
    for (const pugi::xml_node child : element.children()) {
      if (child.type() == pugi::node_element) values.emplace_back(ReadValue(child));
    }
    return values;
  }
  throw DataError("Unsupported : " + std::string(element.name()) + TextOf(element));
}

// Keys and values take turns, whatever the key's element is called.
PList ReadDict(pugi::xml_node dict) {
  PList result;
  pugi::xml_node key;
  for (const pugi::xml_node child : dict.children()) {
    if (child.type() != pugi::node_element) continue;
    if (key) {
      result.Set(TextOf(key), PListValue(ReadValue(child)));
      key = {};
    } else {
      key = child;
    }
  }
  if (key) throw DataError("the key \"" + TextOf(key) + "\" has no value");
  return result;
}

template <class T>
const T& Taken(const PListValue::Held& held, std::string_view wanted) {
  const T* value = std::get_if<T>(&held);
  if (!value) throw DataError("a property list holds something else than a " + std::string(wanted));
  return *value;
}

}  // namespace

pugi::xml_node ParsePList(pugi::xml_document& document, std::string_view xml) {
  const pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
  if (!result) {
    throw DataError("no XML: " + std::string(result.description()) + " at byte " + std::to_string(result.offset));
  }
  const pugi::xml_node dict = document.child("plist").child("dict");
  if (!dict) throw DataError("no property list: <plist><dict> is missing");
  return dict;
}

PList PList::Parse(std::string_view xml) {
  pugi::xml_document document;
  return ReadDict(ParsePList(document, xml));
}

PListValue PListValue::Parse(const pugi::xml_node& element) { return PListValue(ReadValue(element)); }

std::int32_t PListValue::AsInt() const {
  if (const auto* whole = std::get_if<std::int32_t>(&m_held)) return *whole;
  if (const auto* flag = std::get_if<bool>(&m_held)) return *flag ? 1 : 0;
  if (const auto* text = std::get_if<std::string>(&m_held)) return ToWhole(*text);
  const float real = Taken<float>(m_held, "number");
  if (!(std::fabs(real) < 2147483648.0f)) Fail("whole number", Format("{0}", real));
  return RoundHalfEven(real);
}

float PListValue::AsFloat() const {
  if (const auto* real = std::get_if<float>(&m_held)) return *real;
  if (const auto* text = std::get_if<std::string>(&m_held)) return ToReal(*text);
  return static_cast<float>(AsInt());
}

std::string PListValue::AsText() const {
  if (const auto* whole = std::get_if<std::int32_t>(&m_held)) return std::to_string(*whole);
  if (const auto* real = std::get_if<float>(&m_held)) return Format("{0}", *real);
  if (const auto* flag = std::get_if<bool>(&m_held)) return *flag ? "True" : "False";
  return Taken<std::string>(m_held, "text");
}

const List<PListValue>& PListValue::AsList() const { return Taken<List<PListValue>>(m_held, "list"); }
const PList& PListValue::AsDict() const { return *Taken<Ref<const PList>>(m_held, "dictionary"); }

std::int32_t PList::GetInt(std::string_view key) const {
  const PListValue* value = Find(key);
  return value ? value->AsInt() : 0;
}

float PList::GetFloat(std::string_view key) const {
  const PListValue* value = Find(key);
  return value ? value->AsFloat() : 0;
}

std::string PList::GetText(std::string_view key) const {
  const PListValue* value = Find(key);
  return value ? value->AsText() : std::string();
}

const List<PListValue>& PList::GetList(std::string_view key) const {
  static const List<PListValue> none;
  const PListValue* value = Find(key);
  return value ? value->AsList() : none;
}

const PListValue& PList::Required(std::string_view key) const {
  const PListValue* value = Find(key);
  if (!value) throw DataError("the key \"" + std::string(key) + "\" is missing");
  return *value;
}

}  // namespace game
