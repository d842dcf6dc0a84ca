#pragma once

#include <string>
#include <string_view>

#include "core/Error.h"
#include "core/Ref.h"

namespace protocol {

// Bytes that are no message of the expected type, or a message that may not be sent.
class WireError : public game::DataError {
 public:
  using game::DataError::DataError;
};

// Protocol Buffers bytes of any message or record of this folder, and back. Decode never returns an empty Ref: no bytes
// are a record whose fields are all unset. Both throw WireError.
template <class T>
std::string Encode(const T& record);
template <class T>
void DecodeInto(T& record, std::string_view bytes);
template <class T>
game::Ref<T> Decode(std::string_view bytes) {
  auto record = game::MakeRef<T>();
  DecodeInto(*record, bytes);
  return record;
}

// After a large type of a header: sources that include Wire.h for types of their own do not compile its codec again.
#define PROTOCOL_CODEC_ELSEWHERE(T)             \
  extern template std::string Encode(const T&); \
  extern template void DecodeInto(T&, std::string_view);

template <class T>
concept Message = requires {
  T::kMessageType;
};
template <class T>
concept Request = Message<T> && requires {
  typename T::Result;
};

}  // namespace protocol
