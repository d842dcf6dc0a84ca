#pragma once

#include <string>
#include <string_view>

#include "core/Bytes.h"
#include "core/Error.h"
#include "core/Ref.h"
#include "core/Text.h"
#include "protocol/Wire.h"

namespace game {

// A record as it is stored on the device. Its name keeps one record from being read as another, and its length shows
// whether all of it is there.
struct StoredRecord {
  Text Name;
  Bytes Content;
};

// Turns one of the client's own records into bytes and back: a plain struct of the types that the wire knows.
template <class T>
struct BinaryUtil {
  static std::string Serialize(const T& record) {
    return protocol::Encode(StoredRecord{Text(TypeName<T>()), Bytes(protocol::Encode(record))});
  }
  // Empty for anything but the bytes of such a record.
  static Ref<T> Deserialize(std::string_view bytes) {
    try {
      const Ref<StoredRecord> stored = protocol::Decode<StoredRecord>(bytes);
      return stored->Name == TypeName<T>() ? protocol::Decode<T>(stored->Content.Str()) : nullptr;
    } catch (const DataError&) {
      return nullptr;
    }
  }
};

}  // namespace game
