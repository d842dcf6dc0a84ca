/*
 * Writes the elements that need more than a plain number, and makes room for them. Since the
 * buffer fills from its end, each overload puts down the value first, then the length where there
 * is one, and the header last, so that a reader meets them the right way round.
 */
#include "protocol/Writer.h"

#include <google/protobuf/wire_format_lite.h>

#include <algorithm>
#include <bit>
#include <cstring>

namespace protocol {

using google::protobuf::internal::WireFormatLite;

void Writer::Element(std::uint32_t number, float value) {
  google::protobuf::io::CodedOutputStream::WriteLittleEndian32ToArray(std::bit_cast<std::uint32_t>(value), Reserve(4));
  Header(number, WireType::Fixed32);
}

void Writer::Element(std::uint32_t number, const Text& text) {
  if (!text.IsPresent()) ThrowMissing("Text");
  Raw(text);
  Length(number, text.Str().size());
}

void Writer::Element(std::uint32_t number, const Bytes& bytes) {
  Raw(bytes.Str());
  Length(number, bytes.Str().size());
}

// Takes the largest unit that divides the span: 36 hours are no whole number of days, so the scale
// is 1 and the value 36. The last unit is a single tick, so the loop ends. The epoch itself leaves
// out both fields and becomes a record of length 0.
void Writer::Element(std::uint32_t number, DateTime date) {
  std::int64_t value = 0;
  std::int32_t scale = 0;
  if (date == DateTime::Min() || date == DateTime::Max()) {
    value = date == DateTime::Min() ? -1 : 1;
    scale = kExtremeScale;
  } else {
    const std::int64_t span = (date - DateTime::UnixEpoch()).Ticks;
    while (span % kTicksOfScale[scale] != 0) ++scale;
    value = span / kTicksOfScale[scale];
  }
  const std::size_t end = Size();
  Field(2, scale);
  Field(1, WireFormatLite::ZigZagEncode64(value));
  Length(number, Size() - end);
}

void Writer::Raw(std::string_view bytes) { std::memcpy(Reserve(bytes.size()), bytes.data(), bytes.size()); }

// The bytes move to the back of the new buffer, so the free room lies in front again. With a
// capacity of 256, 250 used and 600 wanted it takes 850, as doubling gives only 512. A pointer
// from an earlier Reserve() is invalid afterwards.
void Writer::Grow(std::size_t size) {
  const std::size_t used = Size();
  const std::size_t capacity = std::max(2 * m_capacity, used + size);
  auto buffer = std::make_unique_for_overwrite<char[]>(capacity);
  char* const front = buffer.get() + capacity - used;
  std::memcpy(front, m_front, used);
  m_buffer = std::move(buffer);
  m_capacity = capacity;
  m_front = front;
}

void Writer::ThrowUnsendable(std::string_view type, std::int32_t value) {
  throw WireError("No wire-value is mapped to the enum " + std::string(type) + " " + std::to_string(value));
}

void Writer::ThrowMissing(std::string_view type) { throw WireError("a list holds a missing " + std::string(type)); }

}  // namespace protocol
