/*
 * Wakes sleeping helper threads for each round of work and lets the caller work alongside them.
 * The mutex guards the round, the work pointer and the count of busy helpers.
 */
#include "engine/draw/DrawThreads.h"

#include <algorithm>
#include <atomic>

namespace engine {

DrawThreads& DrawThreads::Get() {
  static DrawThreads threads;
  return threads;
}

DrawThreads::DrawThreads() {
  // The caller draws too: 8 processors give 3 helpers, and an unknown count of 0 gives none.
  const unsigned count = std::clamp(std::thread::hardware_concurrency(), 1u, 4u) - 1;
  for (unsigned i = 0; i < count; ++i) m_threads.emplace_back([this] { WaitForWork(); });
}

DrawThreads::~DrawThreads() {
  {
    const std::lock_guard lock(m_mutex);
    m_quits = true;
  }
  m_begins.notify_all();
  for (std::thread& thread : m_threads) thread.join();
}

void DrawThreads::RunTogether(const std::function<void()>& work) {
  {
    const std::lock_guard lock(m_mutex);
    m_work = &work;
    ++m_round;
  }
  m_begins.notify_all();
  work();
  std::unique_lock lock(m_mutex);
  // Late wakers now find no work, so only helpers already counted in m_working can still use the
  // caller's function.
  m_work = nullptr;
  m_ends.wait(lock, [this] { return m_working == 0; });
}

void DrawThreads::WaitForWork() {
  std::uint64_t round = 0;
  std::unique_lock lock(m_mutex);
  while (true) {
    m_begins.wait(lock, [&] { return m_quits || (m_work && m_round != round); });
    if (m_quits) return;
    round = m_round;
    const auto& work = *m_work;
    ++m_working;
    lock.unlock();
    work();
    lock.lock();
    if (--m_working == 0) m_ends.notify_one();
  }
}

void ShareRows(int rows, int atATime, const std::function<void(int top, int bottom)>& work) {
  std::atomic<int> next = 0;
  DrawThreads::Get().RunTogether([&] {
    // With 70 rows, 32 at a time, the parts are 0-32, 32-64 and 64-70.
    for (int top = next.fetch_add(atATime); top < rows; top = next.fetch_add(atATime)) {
      work(top, std::min(top + atATime, rows));
    }
  });
}

}  // namespace engine
