#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <utility>

#include "core/List.h"

namespace game {

// Chance for everything that is only shown or offered, seeded by the clock, one source a thread. A battle never draws
// here: it has its own BattleRandomGenerator.
class RandomUtility {
 public:
  // min to max - 1; min when both are equal.
  static std::int32_t GenerateRange(std::int32_t min, std::int32_t max);
  static float GenerateRange(float min, float max);
  // True in prob of max cases.
  static bool GenerateProbResult(std::int32_t prob, std::int32_t max) { return GenerateRange(0, max) < prob; }
  // Eleven lower-case letters and digits.
  static std::string GetRandomString();

  // Any element; throws AbsentError for an empty list.
  template <class T>
  static T GenerateProbResult(const List<T>& list) {
    return list[Place(list)];
  }
  // So many elements at different places, in the order in which they were drawn.
  template <class T>
  static List<T> GenerateProbResult(List<T> list, std::int32_t count) {
    List<T> picked;
    for (std::int32_t i = 0; i < count; ++i) picked.push_back(Take(list, Place(list)));
    return picked;
  }

  // An element by its weight; T{} when all weights are 0 or the list is empty.
  template <class T, class Weight>
  static T PickWeighted(const List<T>& list, Weight weight) {
    const std::size_t place = WeightedPlace(list, weight);
    return place < list.size() ? list[place] : T{};
  }
  // Up to count elements at different places, each by its weight among those left.
  template <class T, class Weight>
  static List<T> PickWeighted(List<T> list, std::int32_t count, Weight weight) {
    List<T> picked;
    for (std::int32_t i = 0; i < count; ++i) {
      const std::size_t place = WeightedPlace(list, weight);
      if (place == list.size()) break;
      picked.push_back(Take(list, place));
    }
    return picked;
  }

 private:
  template <class T>
  static std::size_t Place(const List<T>& list) {
    return static_cast<std::size_t>(GenerateRange(0, static_cast<std::int32_t>(list.size())));
  }
  template <class T>
  static T Take(List<T>& list, std::size_t place) {
    T taken = list[place];
    list.erase(list.begin() + static_cast<std::ptrdiff_t>(place));
    return taken;
  }
  template <class T, class Weight>
  static std::size_t WeightedPlace(const List<T>& list, Weight weight) {
    std::int32_t total = 0;
    for (const T& element : list) total += weight(element);
    std::int32_t draw = GenerateRange(0, total);
    std::size_t place = 0;
    for (; place < list.size(); ++place) {
      draw -= weight(list[place]);
      if (draw < 0) break;
    }
    return place;
  }
};

}  // namespace game
