#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "core/DateTime.h"
#include "core/List.h"

namespace pugi {
struct xml_node_struct;
}  // namespace pugi

namespace game {

class PValue;

// The name of a column with the mark by which it is found in a row; made while compiling.
class ColumnName {
 public:
  constexpr ColumnName() = default;  // no column
  template <std::size_t Size>
  consteval ColumnName(const char (&text)[Size]) {
    for (const char c : std::string_view(text, Size - 1)) m_text[m_size++] = c;
    m_mark = MarkOf(Text());
  }
  // The column with a number behind its name, "Buff1" or "MonsterID_06".
  ColumnName With(int number, int digits = 1) const {
    ColumnName column = *this;
    for (int unit = digits == 3 ? 100 : digits == 2 ? 10 : 1; unit > 0; unit /= 10) {
      column.m_text[column.m_size++] = static_cast<char>('0' + number / unit % 10);
    }
    column.m_mark = MarkOf(column.Text());
    return column;
  }

  constexpr std::string_view Text() const { return {m_text, m_size}; }
  std::uint64_t Mark() const { return m_mark; }

  // Made of both ends and the length, since keys are many and short.
  static constexpr std::uint64_t MarkOf(std::string_view text) {
    const std::uint64_t ends = text.size() >= 8   ? Ends(text, 8)
                               : text.size() >= 4 ? Ends(text, 4)
                                                  : Word(text.data(), text.size());
    const std::uint64_t mark = (ends + text.size()) * 0x9e3779b97f4a7c15;
    return mark ^ (mark >> 32);
  }

 private:
  static constexpr std::uint64_t Ends(std::string_view text, std::size_t size) {
    return Word(text.data(), size) ^ std::rotl(Word(text.data() + text.size() - size, size), 21);
  }
  static constexpr std::uint64_t Word(const char* text, std::size_t size) {
    std::uint64_t word = 0;
    if (!std::is_constant_evaluated() && size >= 4 && std::endian::native == std::endian::little) {
      std::memcpy(&word, text, size);
      return word;
    }
    for (std::size_t i = 0; i < size; ++i) word |= std::uint64_t{static_cast<unsigned char>(text[i])} << (8 * i);
    return word;
  }

  char m_text[40] = {};
  std::size_t m_size = 0;
  std::uint64_t m_mark = 0;
};

// The columns of one row, read straight from the text of its property list. The type of the field decides how a column
// is read; an absent one leaves the field as it is, so records start at 0 and empty.
//
//   void MileageData::Read(Columns& in) { in.Id(ID); in("Point", Point); in("PackageID", PackageID); }
class Columns {
 public:
  // Looks at the dictionary in this element. One object serves all rows of a table.
  void Open(pugi::xml_node_struct* dict);
  void SetId(std::int32_t id) { m_id = id; }
  // All is read: what fails from now on is not the fault of a column.
  void Close() { m_current = {}; }
  // The error, with the name of the column where it happened.
  std::string Explain(const std::exception& error) const;

  void Id(std::int32_t& field) const { field = m_id; }

  void operator()(const ColumnName& name, std::int32_t& field);
  void operator()(const ColumnName& name, float& field);
  void operator()(const ColumnName& name, std::string& field);
  // True for the number 1 only.
  void operator()(const ColumnName& name, bool& field);
  // Must be there; "0" is the earliest date.
  void operator()(const ColumnName& name, DateTime& field);
  void operator()(const ColumnName& name, List<std::int32_t>& field);
  void operator()(const ColumnName& name, List<std::string>& field);
  template <class Enum>
  requires std::is_enum_v<Enum>
  void operator()(const ColumnName& name, Enum& field) {
    std::int32_t number = static_cast<std::int32_t>(field);
    (*this)(name, number);
    field = static_cast<Enum>(number);
  }
  template <class Enum>
  requires std::is_enum_v<Enum>
  void operator()(const ColumnName& name, List<Enum>& field) {
    List<std::int32_t> numbers;
    (*this)(name, numbers);
    for (const std::int32_t number : numbers) field.push_back(static_cast<Enum>(number));
  }
  // A column that must be there as a whole number.
  void Required(const ColumnName& name, std::int32_t& field);

  // For columns that are numbered or otherwise special: the value, 0 or empty when absent.
  template <class T>
  T Get(const ColumnName& name) {
    T value{};
    (*this)(name, value);
    return value;
  }

  // Every entry of the dictionary, which must be a dictionary itself. Goes on after an error, so that one look at a
  // table shows all that is wrong with it, and throws them together.
  void ForEach(const std::function<void(std::string_view key, Columns& in)>& visit) const;

 private:
  struct Entry {
    std::uint64_t Mark;
    std::string_view Key;
    pugi::xml_node_struct* Value;
  };

  std::uint32_t& SlotOf(std::uint64_t mark, std::string_view key);
  pugi::xml_node_struct* Find(const ColumnName& name);
  PValue Present(const ColumnName& name);

  std::vector<Entry> m_entries;
  std::vector<std::uint32_t> m_slots;  // a hash table over m_entries: place + 1, or 0
  std::int32_t m_id = 0;
  std::string_view m_current;  // the column found last, so that an error can name it
};

}  // namespace game
