#pragma once

#include "protocol/Reader.h"
#include "protocol/Writer.h"

// What Encode and DecodeInto do. Compiling it for every type takes long, so each family does so once, in its Codec.cpp;
// everybody else includes only the light Codec.h.
namespace protocol {

template <class T>
std::string Encode(const T& record) {
  Writer out;
  out.Record(record);
  return out.Result();
}

template <class T>
void DecodeInto(T& record, std::string_view bytes) {
  Reader(bytes).Record(record);
}

#define PROTOCOL_CODEC(T)                \
  template std::string Encode(const T&); \
  template void DecodeInto(T&, std::string_view);

}  // namespace protocol
