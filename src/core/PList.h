#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "core/List.h"
#include "core/OrderedMap.h"

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

namespace game {

class PList;
class PValue;
using PArray = List<PValue>;

// One value of a property list. It can be read as another type where that makes sense, and throws DataError elsewhere.
class PValue {
 public:
  PValue(std::string text) : m_value(std::move(text)) {}
  PValue(std::int32_t number) : m_value(number) {}
  PValue(float number) : m_value(number) {}
  PValue(bool flag) : m_value(flag) {}
  PValue(PArray list);
  PValue(PList dict);
  // The value of one element: <string>, <integer>, <real>, <true/>, <false/>, <array> or <dict>.
  static PValue Parse(const pugi::xml_node& element);

  bool IsText() const { return std::holds_alternative<std::string>(m_value); }
  bool IsInteger() const { return std::holds_alternative<std::int32_t>(m_value); }
  // The value when it is of exactly that kind, else null. T: std::string, std::int32_t, float or bool.
  template <class T>
  const T* GetIf() const {
    return std::get_if<T>(&m_value);
  }

  // The value as a whole number: a real is rounded, halves to the even neighbour, a flag counts as 1 or 0, and a text
  // is read as a number.
  std::int32_t AsInt() const;
  float AsFloat() const;
  std::string AsText() const;
  const PArray& AsList() const;
  const PList& AsDict() const;

 private:
  std::variant<std::string, std::int32_t, float, bool, std::shared_ptr<const PArray>, std::shared_ptr<const PList>>
      m_value;
};

// An XML property list: texts, numbers, flags, lists and dictionaries under text keys, in the order of the file. Of a
// key that stands there twice the later value counts. At() throws for a missing key.
class PList : public OrderedMap<std::string, PValue> {
 public:
  // Throws DataError for a text that is not a property list; for broken XML it names the line.
  static PList FromText(std::string_view xml);
  // Its errors also name the file.
  static PList FromFile(const std::string& path);

  // The value of a key, or 0, "" or an empty list when it is missing. T: std::int32_t, float, double, std::string or
  // PArray.
  template <class T>
  T GetValue(std::string_view key) const;
};

// Reads the document and gives the <dict> inside its <plist>, for readers of large lists, who look at the elements
// themselves. The document lives in the text, which is changed; an element's own text is its value(). Throws DataError
// for a text that is not a property list.
pugi::xml_node ParsePList(pugi::xml_document& document, std::string& xml);

}  // namespace game
