#pragma once

#include <google/protobuf/io/coded_stream.h>

#include <array>
#include <boost/pfr/core.hpp>
#include <cstdint>
#include <string_view>
#include <utility>

#include "core/OrderedMap.h"
#include "protocol/Codec.h"
#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/WireType.h"

namespace protocol {

// Reads field by field into records that may hold values already: scalars and texts are replaced, lists and bytes
// grow, records merge.
class Reader {
 public:
  explicit Reader(std::string_view bytes);

  template <class T>
  void Record(T& record) {
    static constexpr auto kFields = []<std::size_t... I>(std::index_sequence<I...>) {
      return std::array<void (*)(Reader&, T&), sizeof...(I)>{&Reader::ReadField<T, I>...};
    }
    (std::make_index_sequence<boost::pfr::tuple_size_v<T>>{});
    while (Next()) {
      const std::size_t place = Number() - 1;
      if (place < kFields.size()) {
        kFields[place](*this, record);
      } else {
        Skip();
      }
    }
  }
  // The entry of a map is a record of its key and its value.
  template <class V>
  void Record(std::pair<std::int32_t, V>& entry) {
    while (Next()) {
      if (Number() == 1) {
        Read(entry.first);
      } else if (Number() == 2) {
        Read(entry.second);
      } else {
        Skip();
      }
    }
  }
  // An enumeration alone is a record of one field, which is never left out.
  template <class E>
  requires std::is_enum_v<E>
  void Record(E& value) {
    if (!Next() || Number() != 1) ThrowMalformed();
    Read(value);
  }

 private:
  template <class T, std::size_t I>
  static void ReadField(Reader& in, T& record) {
    in.Read(boost::pfr::get<I>(record));
  }

  void Read(std::int32_t& value);
  void Read(std::int64_t& value) { value = Integer(); }
  void Read(bool& value);
  void Read(float& value);
  void Read(Text& text) { text = Raw(); }
  void Read(Bytes& bytes) { bytes.Append(Raw()); }
  void Read(DateTime& date);
  void Read(Unnamed&) { Skip(); }
  template <class E>
  requires std::is_enum_v<E>
  void Read(E& value) {
    std::int32_t number = 0;
    Read(number);
    value = Received(static_cast<E>(number));
    if (!IsMember(value)) ThrowUnknown(game::TypeName<E>(), number);
  }
  template <class T>
  void Read(Ref<T>& record) {
    if (!record) record = game::MakeRef<T>();
    Inside([&] { Record(*record); });
  }
  template <class T>
  void Read(List<T>& list) {
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
      if (Type() == WireType::Length) return ReadPacked(list);
    }
    if (list.empty()) list.reserve(4);  // most lists are short, and growing by one element at a time is slow
    Read(list.emplace_back());
  }
  template <class T>
  void ReadPacked(List<T>& list) {
    Inside([&] {
      m_header = static_cast<std::uint32_t>(WireType::Varint);
      while (m_in.BytesUntilLimit() > 0) Read(list.emplace_back());
    });
  }
  template <class V>
  void Read(game::OrderedMap<std::int32_t, V>& map) {
    std::pair<std::int32_t, V> entry;
    Inside([&] { Record(entry); });
    auto& [key, value] = entry;
    if (map.Contains(key)) throw WireError("a map holds a key twice: " + std::to_string(key));
    map.Add(key, std::move(value));
  }

  // Reads the header of the next field; false at the end of the record. It runs for every field, so it is always
  // inlined.
  [[gnu::always_inline]] bool Next() {
    m_header = m_in.ReadTagNoLastTag();
    if (m_header == 0 && !m_in.ConsumedEntireMessage()) ThrowMalformed();
    return m_header != 0;
  }
  std::uint32_t Number() const { return m_header >> 3; }
  WireType Type() const { return static_cast<WireType>(m_header & 7); }
  void Skip();
  std::int64_t Integer();
  // Reads a value that begins with its length. The length is compared with what is left first, since the library would
  // silently cut it.
  template <class F>
  void Inside(F read) {
    const int length = Length();
    const auto outer = m_in.PushLimit(length);
    read();
    m_in.PopLimit(outer);
  }
  int Length();
  std::string_view Raw();
  [[noreturn]] static void ThrowMalformed();
  [[noreturn]] static void ThrowUnknown(std::string_view type, std::int32_t number);

  google::protobuf::io::CodedInputStream m_in;
  std::uint32_t m_header = 0;
};

}  // namespace protocol
