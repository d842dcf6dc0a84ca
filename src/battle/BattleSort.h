#pragma once

#include <bit>
#include <utility>
#include <vector>

namespace game::battle {

// The one sort of the battle. It is not stable and some of its comparisons never answer "equal", so the order in which
// it leaves elements belongs to the battle's result: neither std::sort nor std::stable_sort may take its place.
// compare(a, b) answers below 0 when a comes first, above 0 when b does.
template <class T, class Compare>
class BattleSorter {
 public:
  BattleSorter(std::vector<T>& list, Compare compare) : m_list(list), m_compare(std::move(compare)) {}

  void Sort() {
    const int count = static_cast<int>(m_list.size());
    if (count < 2) return;
    Sort(0, count - 1, 2 * std::bit_width(static_cast<unsigned>(count)));
  }

 private:
  void Sort(int low, int high, int depth) {
    while (high > low) {
      const int size = high - low + 1;
      if (size <= 16) return SortFew(low, high);
      if (depth == 0) return HeapSort(low, size);
      --depth;
      const int middle = Partition(low, high);
      Sort(middle + 1, high, depth);
      high = middle - 1;
    }
  }

  void SortFew(int low, int high) {
    if (high - low == 1) return Order(low, high);
    if (high - low == 2) {
      Order(low, high - 1);
      Order(low, high);
      return Order(high - 1, high);
    }
    for (int i = low; i < high; ++i) {
      T moved = std::move(At(i + 1));
      int j = i;
      for (; j >= low && m_compare(moved, At(j)) < 0; --j) At(j + 1) = std::move(At(j));
      At(j + 1) = std::move(moved);
    }
  }

  int Partition(int low, int high) {
    const int middle = low + (high - low) / 2;
    Order(low, middle);
    Order(low, high);
    Order(middle, high);
    std::swap(At(middle), At(high - 1));
    const T& pivot = At(high - 1);  // the loops below never move it
    int left = low;
    int right = high - 1;
    for (;;) {
      // A comparison that never answers "equal" would let the scans run out of the list.
      while (++left < Last() && m_compare(At(left), pivot) < 0) {
      }
      while (--right > 0 && m_compare(pivot, At(right)) < 0) {
      }
      if (left >= right) break;
      std::swap(At(left), At(right));
    }
    std::swap(At(left), At(high - 1));
    return left;
  }

  void HeapSort(int low, int size) {
    for (int i = size / 2; i >= 1; --i) SiftDown(low, i, size);
    for (int i = size; i > 1; --i) {
      std::swap(At(low), At(low + i - 1));
      SiftDown(low, 1, i - 1);
    }
  }

  void SiftDown(int low, int i, int size) {
    T moved = std::move(At(low + i - 1));
    while (i <= size / 2) {
      int child = 2 * i;
      if (child < size && m_compare(At(low + child - 1), At(low + child)) < 0) ++child;
      if (!(m_compare(moved, At(low + child - 1)) < 0)) break;
      At(low + i - 1) = std::move(At(low + child - 1));
      i = child;
    }
    At(low + i - 1) = std::move(moved);
  }

  void Order(int i, int j) {
    if (i != j && m_compare(At(i), At(j)) > 0) std::swap(At(i), At(j));
  }
  int Last() const { return static_cast<int>(m_list.size()) - 1; }
  T& At(int i) { return m_list[static_cast<std::size_t>(i)]; }

  std::vector<T>& m_list;
  Compare m_compare;
};

template <class T, class Compare>
void BattleSort(std::vector<T>& list, Compare compare) {
  BattleSorter<T, Compare>(list, std::move(compare)).Sort();
}

}  // namespace game::battle
