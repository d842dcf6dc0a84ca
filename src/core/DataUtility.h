#pragma once

#include <string>
#include <string_view>

#include "core/Error.h"
#include "core/PList.h"

namespace game {

// Fills a record from a flat dictionary, strictly: nothing is converted and no key is passed over, so that a mistake in
// a hand-written file shows. A field that the dictionary does not name keeps its default. The record names its fields:
//
//   template <class Fields> void Read(Fields& in) { in("ID", ID); in("Name", Name); }
template <class T>
class DataUtility {
 public:
  // Throws DataError for a key that names no field, and for a value of another kind than its field.
  static T LoadFromPlist(const PList& plist) {
    T record{};
    for (const auto& [key, value] : plist) Assign(record, key, value);
    return record;
  }

 private:
  static void Assign(T& record, const std::string& key, const PValue& value) {
    bool isKnown = false;
    auto assignIfNamed = [&]<class Field>(std::string_view name, Field& field) {
      if (name != key) return;
      const Field* exact = value.GetIf<Field>();
      if (!exact) Fail("got a value of the wrong kind for", key);
      field = *exact;
      isKnown = true;
    };
    record.Read(assignIfNamed);
    if (!isKnown) Fail("has no field", key);
  }

  [[noreturn]] static void Fail(const std::string& problem, const std::string& key) {
    throw DataError(std::string(TypeName<T>()) + " " + problem + " \"" + key + "\"");
  }
};

}  // namespace game
