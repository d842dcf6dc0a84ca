#pragma once

#include <array>
#include <cstdint>

namespace game {

// The battle's only source of chance. Client, arena, replay and the checking worker draw the same numbers from the
// same seed, bit for bit: neither the sequence nor the rounding may ever change. What is only shown never draws here.
class BattleRandomGenerator {
 public:
  void InitSeed(std::int32_t seed);

  // A number from min to max - 1. Each call takes one raw value, also when both are equal, and two when they lie more
  // than an int apart. Throws std::invalid_argument when min > max.
  std::int32_t Range(std::int32_t min, std::int32_t max);
  // A number from 0 to 1. The 64 largest raw values round to exactly 1.
  float GenerateFloat();
  float Range(float min, float max);
  double GenerateDouble();

  bool operator==(const BattleRandomGenerator&) const = default;

 private:
  std::int32_t Next();

  std::array<std::int32_t, 56> m_table{};  // entry 0 is never used
  int m_next = 0;
  int m_nextSecond = 0;
};

}  // namespace game
