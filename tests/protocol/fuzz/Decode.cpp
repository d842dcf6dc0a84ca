// For libFuzzer: the first two bytes choose a type by its key. The rest is either refused with a WireError or a value
// that can be written and read again. scripts/fuzz builds and runs it.
#include <cstddef>
#include <cstdint>
#include <cstdlib>

#include "protocol/Codec.h"
#include "protocol/PrecompiledSerializer.h"

namespace {

using protocol::PrecompiledSerializer;

std::any ReadOrNone(int key, std::string_view bytes) {
  try {
    return PrecompiledSerializer::Deserialize(key, bytes);
  } catch (const protocol::WireError&) {
    return {};
  }
}

void Check(int key, std::string_view bytes) {
  const std::any value = ReadOrNone(key, bytes);
  if (!value.has_value()) return;
  const std::string written = PrecompiledSerializer::Serialize(key, value);
  const std::any again = PrecompiledSerializer::Deserialize(key, written);
  if (PrecompiledSerializer::Serialize(key, again) != written) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  if (size < 2) return 0;
  const int key = (data[0] << 8 | data[1]) % PrecompiledSerializer::kKeyCount;
  Check(key, {reinterpret_cast<const char*>(data + 2), size - 2});
  return 0;
}
