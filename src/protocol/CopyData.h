#pragma once

#include "protocol/Codec.h"

namespace protocol {

// A copy that shares nothing with the record. A plain copy would still share every record that it holds by a Ref.
// Throws WireError for a record that cannot be encoded.
template <class T>
game::Ref<T> CopyData(const T& record) {
  return Decode<T>(Encode(record));
}

}  // namespace protocol
