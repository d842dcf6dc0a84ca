#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

#include "core/Error.h"

namespace game {

// A vector whose [] is checked. On the wire an absent list and an empty one are the same.
template <class T>
class List : public std::vector<T> {
 public:
  using std::vector<T>::vector;

  decltype(auto) operator[](std::size_t index) {
    Test(index);
    return std::vector<T>::operator[](index);
  }
  decltype(auto) operator[](std::size_t index) const {
    Test(index);
    return std::vector<T>::operator[](index);
  }

  bool Contains(const T& value) const { return std::find(this->begin(), this->end(), value) != this->end(); }
  // -1 when there is none.
  int IndexOf(const T& value) const {
    const auto found = std::find(this->begin(), this->end(), value);
    return found == this->end() ? -1 : static_cast<int>(found - this->begin());
  }

 private:
  void Test(std::size_t index) const {
    if (index >= this->size()) [[unlikely]]
      ThrowOutOfRange(index, this->size());
  }
};

}  // namespace game
