/*
 * Appends "?p=" and a random number from 1 to 99,999,999, so the address must not have a query
 * yet.
 */
#include "shell/FreshUrl.h"

#include <random>

namespace game {

std::string FreshUrl(const std::string& url) {
  static std::minstd_rand generator{std::random_device{}()};
  std::uniform_int_distribution<int> number(1, 99'999'999);
  return url + "?p=" + std::to_string(number(generator));
}

}  // namespace game
