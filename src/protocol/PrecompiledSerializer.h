#pragma once

#include <any>
#include <string>
#include <string_view>
#include <typeinfo>

namespace protocol {

// Encodes and decodes by the keys of TypeList.h, for code that learns the type only while it runs. The std::any holds
// the message, record, enumeration or map entry itself. Code that knows its type calls Encode and Decode.
class PrecompiledSerializer {
 public:
  // All keys lie below this number.
  static constexpr int kKeyCount = 382;

  // -1 for a type that is not one of the wire.
  static int GetKeyImpl(const std::type_info& type);

  // Gives no bytes for a key that no type has. Throws WireError when the value is missing or of another type.
  static std::string Serialize(int key, const std::any& value);
  // Reads on top of the existing value, as DecodeInto does, or into a new one. Gives nothing for a key that no type
  // has. Throws WireError for malformed bytes, and when the existing value is of another type.
  static std::any Deserialize(int key, std::string_view bytes, std::any existing = {});
};

}  // namespace protocol
