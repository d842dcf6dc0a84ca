/*
 * Decodes the single values of a Protocol Buffers message: numbers, dates and stretches of raw
 * bytes. The templates in the header fetch a field header with Next, choose a Read by the type of
 * the field, and end up in these functions. m_in keeps the position and m_header the current
 * field's number and wire type, so a value must be read or skipped before the next header is
 * fetched. Input that does not fit ends in a WireError.
 */
#include "protocol/Reader.h"

#include <google/protobuf/wire_format_lite.h>

#include <bit>
#include <cmath>
#include <limits>
#include <string>

namespace protocol {

using google::protobuf::internal::WireFormatLite;

namespace {

int CheckedSize(std::string_view bytes) {
  // CodedInputStream takes its size as an int, so a longer input must be refused before the cast.
  if (bytes.size() > std::numeric_limits<int>::max()) throw WireError("a message is too long");
  return static_cast<int>(bytes.size());
}

DateTime ToDate(std::int64_t value, std::int32_t scale) {
  // This scale marks the ends of the calendar instead of a unit: 1 is the latest date, -1 the
  // earliest, and nothing else is allowed.
  if (scale == kExtremeScale) {
    if (value == 1) return DateTime::Max();
    if (value == -1) return DateTime::Min();
    throw WireError("Unknown min/max value: " + std::to_string(value));
  }
  if (scale < 0 || scale >= static_cast<std::int32_t>(std::size(kTicksOfScale))) {
    throw WireError("Unknown timescale: " + std::to_string(scale));
  }
  std::int64_t ticks = 0;
  // The value comes from outside, so both the multiplication and the shift to the Unix epoch are
  // checked for overflow before the range is tested. Negative values are fine as long as the date
  // stays within the calendar.
  if (__builtin_mul_overflow(value, kTicksOfScale[scale], &ticks) ||
      __builtin_add_overflow(ticks, DateTime::UnixEpoch().Ticks, &ticks) || ticks < 0 || ticks > DateTime::kMaxTicks) {
    throw WireError("a date lies outside the calendar");
  }
  return {ticks};
}

}  // namespace

Reader::Reader(std::string_view bytes)
    : m_in(reinterpret_cast<const std::uint8_t*>(bytes.data()), CheckedSize(bytes)) {}

// Accepts a whole number in any of the three numeric wire forms, whichever the sender chose. A
// value with a length is malformed here.
std::int64_t Reader::Integer() {
  std::uint64_t wide = 0;
  std::uint32_t narrow = 0;
  switch (Type()) {
    case WireType::Varint:
      if (m_in.ReadVarint64(&wide)) return static_cast<std::int64_t>(wide);
      break;
    case WireType::Fixed64:
      if (m_in.ReadLittleEndian64(&wide)) return static_cast<std::int64_t>(wide);
      break;
    case WireType::Fixed32:
      // Passing through the signed 32-bit type keeps the sign: 0xFFFFFFFF becomes -1 and not
      // 4294967295.
      if (m_in.ReadLittleEndian32(&narrow)) return static_cast<std::int32_t>(narrow);
      break;
    case WireType::Length: break;
  }
  ThrowMalformed();
}

void Reader::Read(std::int32_t& value) {
  const std::int64_t wide = Integer();
  value = static_cast<std::int32_t>(wide);
  // Narrowing and comparing finds lost bits: 4294967295 sent as a varint narrows to -1, differs,
  // and is refused.
  if (value != wide) throw WireError("a number does not fit 32 bits: " + std::to_string(wide));
}

void Reader::Read(bool& value) {
  const std::int64_t number = Integer();
  if (number != 0 && number != 1) throw WireError("neither true nor false: " + std::to_string(number));
  value = number == 1;
}

// Takes single or double precision, told apart by the wire type, which must be read before Integer
// fetches the bits.
void Reader::Read(float& value) {
  if (Type() != WireType::Fixed32 && Type() != WireType::Fixed64) ThrowMalformed();
  const bool isDouble = Type() == WireType::Fixed64;
  const std::int64_t bits = Integer();
  if (!isDouble) {
    // Integer widened the 32 bits with their sign; the cast back restores the same bit pattern.
    value = std::bit_cast<float>(static_cast<std::int32_t>(bits));
    return;
  }
  const double wide = std::bit_cast<double>(bits);
  // A finite 1e39 is refused because it exceeds the range of float. Infinity and NaN pass, as
  // float can hold them too.
  if (std::isfinite(wide) && std::abs(wide) > std::numeric_limits<float>::max()) {
    throw WireError("a number does not fit single precision: " + std::to_string(wide));
  }
  value = static_cast<float>(wide);
}

// Reads a date in either of two forms: a fixed 64-bit count in the last unit of kTicksOfScale, or
// a nested record with the value in field 1 and the scale in field 2.
void Reader::Read(DateTime& date) {
  if (Type() == WireType::Fixed64) {
    date = ToDate(Integer(), static_cast<std::int32_t>(std::size(kTicksOfScale)) - 1);
    return;
  }
  // A field that is absent keeps its 0, so an empty record means the Unix epoch.
  std::int64_t value = 0;
  std::int32_t scale = 0;
  Inside([&] {
    while (Next()) {
      if (Number() == 1) {
        if (Type() != WireType::Varint) ThrowMalformed();
        // Zigzag stores the sign in the lowest bit: 3 stands for -2 and 4 for 2.
        value = WireFormatLite::ZigZagDecode64(static_cast<std::uint64_t>(Integer()));
      } else if (Number() == 2) {
        Read(scale);
      } else {
        Skip();
      }
    }
  });
  date = ToDate(value, scale);
}

void Reader::Skip() {
  if (!WireFormatLite::SkipField(&m_in, m_header)) ThrowMalformed();
}

int Reader::Length() {
  int length = 0;
  // Measured against the innermost limit, so a nested value cannot reach past the record that
  // holds it.
  if (Type() != WireType::Length || !m_in.ReadVarintSizeAsInt(&length) || length > m_in.BytesUntilLimit()) {
    ThrowMalformed();
  }
  return length;
}

// Returns a view into the bytes given to the constructor, without copying. It is valid only while
// those bytes live, so a caller that keeps the content must copy it.
std::string_view Reader::Raw() {
  const int length = Length();
  const void* data = nullptr;
  int left = 0;
  m_in.GetDirectBufferPointerInline(&data, &left);
  // Fetching the pointer does not move the stream; this step does.
  m_in.Skip(length);
  return {static_cast<const char*>(data), static_cast<std::size_t>(length)};
}

void Reader::ThrowMalformed() { throw WireError("malformed bytes"); }

void Reader::ThrowUnknown(std::string_view type, std::int32_t number) {
  throw WireError("No " + std::string(type) + " enum is mapped to the wire-value " + std::to_string(number));
}

}  // namespace protocol
