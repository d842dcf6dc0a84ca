/*
 * Draws numbers by subtracting one table entry from another and storing the result back in the
 * table. InitSeed() has to come first, as it fills the table and sets both positions. The other
 * draws go through Next(), so an added, dropped or reordered call shifts the numbers that follow.
 */
#include "core/Random.h"

#include <limits>
#include <stdexcept>

namespace game {
namespace {

constexpr std::int32_t kBig = std::numeric_limits<std::int32_t>::max();
constexpr std::uint32_t kSeed = 161803398;
constexpr double kScale = 0x1.00000002p-31;  // the double nearest to 1 / kBig

// More than half of all seeds overflow here, so the difference is taken without signs, where overflow is defined.
std::int32_t Subtract(std::int32_t a, std::int32_t b) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) - static_cast<std::uint32_t>(b));
}

std::int32_t Lifted(std::int32_t value) { return value < 0 ? value + kBig : value; }

}  // namespace

void BattleRandomGenerator::InitSeed(std::int32_t seed) {
  // The lowest int has no positive counterpart, so it takes kBig. Seeds 5 and -5 give the same
  // sequence.
  const std::int32_t size = seed == std::numeric_limits<std::int32_t>::min() ? kBig : seed < 0 ? -seed : seed;
  std::int32_t last = Subtract(static_cast<std::int32_t>(kSeed), size);
  std::int32_t value = 1;
  m_table = {};
  m_table[55] = last;
  for (std::size_t i = 1; i < 55; ++i) {
    // 21 and 55 share no factor, so the places 21, 42, 8 and so on meet each of 1 to 54 once.
    const std::size_t place = 21 * i % 55;
    m_table[place] = value;
    value = Lifted(Subtract(last, value));
    last = m_table[place];
  }
  for (int round = 0; round < 4; ++round) {
    // Works in place: entry 1 uses entry 32, but entry 25 uses entry 1, already changed in this
    // round.
    for (std::size_t i = 1; i < 56; ++i) m_table[i] = Lifted(Subtract(m_table[i], m_table[1 + (i + 30) % 55]));
  }
  m_next = 0;
  m_nextSecond = 21;
}

std::int32_t BattleRandomGenerator::Next() {
  if (++m_next == 56) m_next = 1;
  if (++m_nextSecond == 56) m_nextSecond = 1;
  std::int32_t& place = m_table[static_cast<std::size_t>(m_next)];
  std::int32_t result = Subtract(place, m_table[static_cast<std::size_t>(m_nextSecond)]);
  // Keeps the raw value below kBig, and so GenerateDouble() below 1.
  if (result == kBig) --result;
  place = Lifted(result);
  return place;
}

double BattleRandomGenerator::GenerateDouble() { return static_cast<double>(Next()) * kScale; }

float BattleRandomGenerator::GenerateFloat() { return static_cast<float>(GenerateDouble()); }

std::int32_t BattleRandomGenerator::Range(std::int32_t min, std::int32_t max) {
  if (min > max) throw std::invalid_argument("a random range whose end lies before its start");
  const std::int64_t range = static_cast<std::int64_t>(max) - min;
  if (range <= kBig) {
    const double sample = GenerateDouble();
    // The fraction is cut off: from 3 to 6, a sample of 0.99 gives 3 + 2 = 5.
    return min + static_cast<std::int32_t>(sample * static_cast<double>(range));
  }
  // The size is drawn before the sign, and swapping them would change the result.
  const std::int32_t size = Next();
  const std::int32_t sign = Next();
  const double wide = (static_cast<double>(sign % 2 == 0 ? -size : size) + 2147483646.0) / 4294967293.0;
  return static_cast<std::int32_t>(static_cast<std::int64_t>(wide * static_cast<double>(range)) + min);
}

float BattleRandomGenerator::Range(float min, float max) {
  const float difference = max - min;
  const double sample = GenerateDouble();
  return static_cast<float>(sample * static_cast<double>(difference) + static_cast<double>(min));
}

}  // namespace game
