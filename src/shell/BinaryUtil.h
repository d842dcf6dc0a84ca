#pragma once

#include <string>
#include <string_view>

#include "core/Bytes.h"
#include "core/Error.h"
#include "core/Ref.h"
#include "core/Text.h"
#include "protocol/Wire.h"

namespace game {

// How a record lies on the device. The name in front keeps one record from being read as another, and the content has
// its length, so that half of it reads as nothing.
struct StoredRecord {
  Text Name;
  Bytes Content;
};

// A record of the client's own as bytes, and back: a plain struct of the types that the wire knows.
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
