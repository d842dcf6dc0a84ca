// For libFuzzer: any bytes are either refused with a WireError or a message that can be written and read again.
// scripts/fuzz builds and runs it.
#include <cstddef>
#include <cstdint>
#include <cstdlib>

#include "protocol/Wire.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Envelope.h"

namespace {

template <class T>
game::Ref<T> DecodeOrNone(std::string_view bytes) {
  try {
    return protocol::Decode<T>(bytes);
  } catch (const protocol::WireError&) {
    return nullptr;
  }
}

template <class T>
void Check(std::string_view bytes) {
  const auto record = DecodeOrNone<T>(bytes);
  if (!record) return;
  const std::string written = protocol::Encode(*record);
  if (protocol::Encode(*protocol::Decode<T>(written)) != written) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string_view bytes(reinterpret_cast<const char*>(data), size);
  Check<protocol::ResultPacket>(bytes);
  Check<protocol::PlayLogInfo>(bytes);
  return 0;
}
