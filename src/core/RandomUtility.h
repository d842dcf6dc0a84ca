#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <utility>

#include "core/List.h"

namespace game {

// Chance for everything that is only shown or offered, seeded by the clock, one source a thread. A battle never draws
// here: it has its own BattleRandomGenerator.
class RandomUtility {
 public:
  // Draws the number from min to max - 1 that decides a weighted pick. A test gives its own function to decide what is
  // drawn.
  using IntRandomSourceDelegate = std::function<std::int32_t(std::int32_t min, std::int32_t max)>;
  static std::int32_t DefaultSource(std::int32_t min, std::int32_t max) { return GenerateRange(min, max); }
  // Pairs of a weight and its value.
  template <class T>
  using WeightedList = List<std::pair<std::int32_t, T>>;

  // A number from min to max - 1, or min when both are equal.
  static std::int32_t GenerateRange(std::int32_t min, std::int32_t max);
  static float GenerateRange(float min, float max);
  static double GenerateRange(double min, double max) { return (max - min) * randDouble() + min; }
  // A number that is at least 0 and less than 1.
  static double randDouble();
  // Never true for a probability of 0, and always for 1.
  static bool doProbabilisticJudgement(double probability) { return randDouble() < probability; }
  // True in `prob` of `max` cases.
  static bool GenerateProbResult(std::int32_t prob, std::int32_t max) { return GenerateRange(0, max) < prob; }
  // A text of eleven lower-case letters and digits.
  static std::string GetRandomString();

  // A random element; throws AbsentError for an empty list.
  template <class T>
  static T GenerateProbResult(const List<T>& list) {
    return list[Place(list)];
  }
  // Random elements from different places of the list, in the order in which they were drawn.
  template <class T>
  static List<T> GenerateProbResult(List<T> list, std::int32_t count) {
    List<T> picked;
    for (std::int32_t i = 0; i < count; ++i) picked.push_back(Take(list, Place(list)));
    return picked;
  }

  // A random element, chosen by weight. T{} when all weights are 0 or the list is empty. An element of weight 0 is
  // never chosen.
  template <class T, class Weight>
  static T PickWeighted(const List<T>& list, Weight weight, const IntRandomSourceDelegate& source = DefaultSource) {
    const std::size_t place = WeightedPlace(list, weight, source);
    return place < list.size() ? list[place] : T{};
  }
  // Up to `count` elements from different places, each chosen by its weight among those left.
  template <class T, class Weight>
  static List<T> PickWeighted(List<T> list, std::int32_t count, Weight weight,
                              const IntRandomSourceDelegate& source = DefaultSource) {
    List<T> picked;
    for (std::int32_t i = 0; i < count; ++i) {
      const std::size_t place = WeightedPlace(list, weight, source);
      if (place < list.size()) picked.push_back(Take(list, place));
    }
    return picked;
  }

  // The same two picks for a list that must not be empty: without any weight they throw std::invalid_argument. When a
  // source draws beyond all weights, the single pick gives the last value.
  template <class T>
  static T WeightedRandomSelect(const WeightedList<T>& list, const IntRandomSourceDelegate& source = DefaultSource) {
    RequireWeight(list);
    const std::size_t place = WeightedPlace(list, WeightOf<T>, source);
    return list[std::min(place, list.size() - 1)].second;
  }
  template <class T>
  static List<T> WeightedRandomSelect(const WeightedList<T>& list, std::int32_t count,
                                      const IntRandomSourceDelegate& source = DefaultSource) {
    RequireWeight(list);
    List<T> values;
    for (const auto& entry : PickWeighted(list, count, WeightOf<T>, source)) values.push_back(entry.second);
    return values;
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
  template <class T>
  static std::int32_t WeightOf(const std::pair<std::int32_t, T>& entry) {
    return entry.first;
  }
  template <class T>
  static void RequireWeight(const WeightedList<T>& list) {
    if (TotalWeight(list, WeightOf<T>) == 0) throw std::invalid_argument("Empty List");
  }
  template <class T, class Weight>
  static std::int32_t TotalWeight(const List<T>& list, Weight weight) {
    std::int32_t total = 0;
    for (const T& element : list) total += weight(element);
    return total;
  }
  // The first place where the weights so far are greater than the draw; the list's size when there is none.
  template <class T, class Weight>
  static std::size_t WeightedPlace(const List<T>& list, Weight weight, const IntRandomSourceDelegate& source) {
    std::int32_t draw = source(0, TotalWeight(list, weight));
    std::size_t place = 0;
    for (; place < list.size(); ++place) {
      draw -= weight(list[place]);
      if (draw < 0) break;
    }
    return place;
  }
};

}  // namespace game
