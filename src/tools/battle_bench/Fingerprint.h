#pragma once

#include <bit>
#include <cstdint>
#include <string_view>

#include "battle/BattleLog.h"

namespace game::battle {

// A hash over whatever is added, the same on every machine.
class Fingerprint {
 public:
  void Add(std::uint64_t word) {
    m_hash = (m_hash ^ word) * 0x9E3779B97F4A7C15;
    m_hash ^= m_hash >> 32;
  }
  void Add(int number) { Add(static_cast<std::uint64_t>(number)); }
  // Processors differ in the bits of their not-a-number, and in nothing else.
  void Add(double value) { Add(value != value ? 0 : std::bit_cast<std::uint64_t>(value)); }
  void Add(std::string_view bytes) {
    Add(static_cast<std::uint64_t>(bytes.size()));
    for (const char byte : bytes) Add(static_cast<std::uint64_t>(static_cast<unsigned char>(byte)));
  }
  void Add(const BattleLog& event) {
    for (const int number : {static_cast<int>(event.Type), event.OwnerSide, event.OwnerID}) Add(number);
    for (const double value : {event.Value1, event.Value2, event.Value3, event.Value4, event.Value5}) Add(value);
  }

  std::uint64_t Value() const { return m_hash; }

 private:
  std::uint64_t m_hash = 0xCBF29CE484222325;
};

}  // namespace game::battle
