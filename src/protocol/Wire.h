#pragma once

#include "protocol/Reader.h"
#include "protocol/Writer.h"

// What Encode and Decode do. Compiling it for every type takes long, so each family does so once, in its Codec.cpp;
// everybody else includes only the light Codec.h.
namespace protocol {

template <class T>
std::string Encode(const T& record) {
  Writer out;
  out.Record(record);
  return out.Result();
}

template <class T>
game::Ref<T> Decode(std::string_view bytes) {
  auto record = game::MakeRef<T>();
  Reader(bytes).Record(*record);
  return record;
}

#define PROTOCOL_CODEC(T)                \
  template std::string Encode(const T&); \
  template game::Ref<T> Decode(std::string_view);

}  // namespace protocol
