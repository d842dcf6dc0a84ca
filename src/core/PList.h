#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

namespace game {

class PList;

// A value as it is written in a property list. Each As...() converts where that makes sense and throws DataError where
// it does not.
class PListValue {
 public:
  using Held = std::variant<std::int32_t, float, bool, std::string, List<PListValue>, Ref<const PList>>;

  PListValue() = default;
  explicit PListValue(Held held) : m_held(std::move(held)) {}
  // The value of one element of a document.
  static PListValue Parse(const pugi::xml_node& element);

  bool IsInt() const { return std::holds_alternative<std::int32_t>(m_held); }
  bool IsText() const { return std::holds_alternative<std::string>(m_held); }

  std::int32_t AsInt() const;
  float AsFloat() const;
  std::string AsText() const;
  const List<PListValue>& AsList() const;
  const PList& AsDict() const;

 private:
  Held m_held;
};

// A dictionary of an XML property list; it walks in the order of the file.
//
//   <plist version="1.0"><dict><key>name</key><string>Brave</string> ... </dict></plist>
//
// The design tables read their rows without it, since that is faster.
class PList : public OrderedMap<std::string, PListValue> {
 public:
  // Throws DataError when the text is no such list or holds anything that is not a value.
  static PList Parse(std::string_view xml);

  // An absent key gives 0, an empty text or an empty list.
  std::int32_t GetInt(std::string_view key) const;
  float GetFloat(std::string_view key) const;
  std::string GetText(std::string_view key) const;
  const List<PListValue>& GetList(std::string_view key) const;

  // These must be there: DataError names the key.
  const PListValue& Required(std::string_view key) const;
  const PList& GetDict(std::string_view key) const { return Required(key).AsDict(); }
};

// Reads the document and gives the <dict> inside its <plist>, for those who look at the elements themselves. Throws
// DataError when the text is no such list.
pugi::xml_node ParsePList(pugi::xml_document& document, std::string_view xml);

}  // namespace game
