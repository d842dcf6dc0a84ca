/*
 * Serves draws from a generator that each thread makes and seeds at its first use, so threads
 * share no state and need no lock.
 */
#include "core/RandomUtility.h"

#include "core/Clock.h"
#include "core/Random.h"

namespace game {
namespace {

BattleRandomGenerator& Generator() {
  thread_local BattleRandomGenerator generator = [] {
    BattleRandomGenerator fresh;
    // Keeps the low 32 bits of the ticks, the part that changes fastest.
    fresh.InitSeed(static_cast<std::int32_t>(static_cast<std::uint32_t>(Clock::UtcNow().Ticks)));
    return fresh;
  }();
  return generator;
}

}  // namespace

std::int32_t RandomUtility::GenerateRange(std::int32_t min, std::int32_t max) { return Generator().Range(min, max); }

float RandomUtility::GenerateRange(float min, float max) { return Generator().Range(min, max); }

double RandomUtility::randDouble() { return Generator().GenerateDouble(); }

std::string RandomUtility::GetRandomString() {
  constexpr std::string_view kCharacters = "abcdefghijklmnopqrstuvwxyz0123456789";
  std::string text(11, ' ');
  // The end is excluded, so 36 gives the indexes 0 to 35.
  for (char& c : text) c = kCharacters[static_cast<std::size_t>(GenerateRange(0, 36))];
  return text;
}

}  // namespace game
