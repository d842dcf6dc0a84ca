#pragma once

#include <google/protobuf/io/coded_stream.h>

#include <boost/pfr/core.hpp>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "core/OrderedMap.h"
#include "protocol/Codec.h"
#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/WireType.h"

namespace protocol {

// Writes from the back to the front: the length in front of a record is known once the record stands, so nothing is
// measured beforehand.
class Writer {
 public:
  // A field leaves out what Decode assumes anyway, except a date; elements of lists and keys are always written.
  template <class T>
  void Field(std::uint32_t number, const T& value) {
    if (value != T{}) Element(number, value);
  }
  void Field(std::uint32_t number, DateTime date) { Element(number, date); }
  void Field(std::uint32_t, Unnamed) {}
  template <class T>
  void Field(std::uint32_t number, const List<T>& list) {
    for (auto element = list.rbegin(); element != list.rend(); ++element) Element(number, *element);
  }
  template <class V>
  void Field(std::uint32_t number, const game::OrderedMap<std::int32_t, V>& map) {
    for (std::size_t place = map.Size(); place-- > 0;) {
      const std::size_t end = Size();
      Record(map.EntryAt(place));
      Length(number, Size() - end);
    }
  }
  template <class T>
  void Record(const T& record) {
    [&]<std::size_t... I>(std::index_sequence<I...>) {
      (Field(sizeof...(I) - I, boost::pfr::get<sizeof...(I) - 1 - I>(record)), ...);
    }
    (std::make_index_sequence<boost::pfr::tuple_size_v<T>>{});
  }
  // The entry of a map is a record of its key and its value.
  template <class K, class V>
  void Record(const std::pair<K, V>& entry) {
    Field(2, entry.second);
    Element(1, entry.first);
  }
  // An enumeration alone is a record of one field, which is written even when it is 0.
  template <class E>
  requires std::is_enum_v<E>
  void Record(const E& value) { Element(1, value); }
  std::string Result() const { return {m_front, Size()}; }

 private:
  // The calls in here are inlined, but for Grow(). Left to itself, the compiler changes its mind as the list of types
  // grows, and that makes a tenth of Encode's time.
  template <class T>
  requires std::is_integral_v<T>
  [[gnu::flatten]] void Element(std::uint32_t number, T value) {
    Varint(static_cast<std::uint64_t>(static_cast<std::int64_t>(value)));
    Header(number, WireType::Varint);
  }
  template <class E>
  requires std::is_enum_v<E>
  void Element(std::uint32_t number, E value) {
    const auto raw = static_cast<std::int32_t>(value);
    if (!IsMember(value)) ThrowUnsendable(game::TypeName<E>(), raw);
    Element(number, raw);
  }
  template <class T>
  void Element(std::uint32_t number, const Ref<T>& record) {
    if (!record) ThrowMissing(game::TypeName<T>());
    const std::size_t end = Size();
    Record(*record);
    Length(number, Size() - end);
  }
  void Element(std::uint32_t number, float value);
  void Element(std::uint32_t number, const Text& text);
  void Element(std::uint32_t number, const Bytes& bytes);
  void Element(std::uint32_t number, DateTime date);

  void Varint(std::uint64_t value) {
    using google::protobuf::io::CodedOutputStream;
    // Nearly all headers and lengths take one byte, and need no measuring.
    const std::size_t size = value < 0x80 ? 1 : CodedOutputStream::VarintSize64(value);
    CodedOutputStream::WriteVarint64ToArray(value, Reserve(size));
  }
  void Header(std::uint32_t number, WireType type) { Varint(number << 3 | static_cast<std::uint32_t>(type)); }
  void Length(std::uint32_t number, std::size_t length) {
    Varint(length);
    Header(number, WireType::Length);
  }
  void Raw(std::string_view bytes);

  std::size_t Size() const { return static_cast<std::size_t>(m_buffer.get() + m_capacity - m_front); }
  std::uint8_t* Reserve(std::size_t size) {
    if (static_cast<std::size_t>(m_front - m_buffer.get()) < size) [[unlikely]]
      Grow(size);
    m_front -= size;
    return reinterpret_cast<std::uint8_t*>(m_front);
  }
  void Grow(std::size_t size);
  [[noreturn]] static void ThrowUnsendable(std::string_view type, std::int32_t value);
  [[noreturn]] static void ThrowMissing(std::string_view type);

  std::size_t m_capacity = 256;
  std::unique_ptr<char[]> m_buffer = std::make_unique_for_overwrite<char[]>(m_capacity);
  char* m_front = m_buffer.get() + m_capacity;
};

}  // namespace protocol
