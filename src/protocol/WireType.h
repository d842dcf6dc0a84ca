#pragma once

#include <cstdint>

namespace protocol {

// How a value lies in the bytes; the lower three bits of each field header.
enum class WireType : std::uint32_t { Varint = 0, Fixed64 = 1, Length = 2, Fixed32 = 5 };

// A date travels as a count of whole units since 1970, in the largest unit that loses nothing.
inline constexpr std::int64_t kTicksOfScale[] = {864'000'000'000, 36'000'000'000, 600'000'000, 10'000'000, 10'000, 1};
// Scale of the smallest and the largest date, whose values are -1 and 1.
inline constexpr std::int32_t kExtremeScale = 15;

}  // namespace protocol
