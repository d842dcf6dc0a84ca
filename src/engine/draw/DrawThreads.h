#pragma once

#include <condition_variable>
#include <cstdint>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

// Threads that help to draw. Between two frames they sleep: starting them anew each time took a twentieth of a frame.
class DrawThreads {
 public:
  static DrawThreads& Get();
  ~DrawThreads();

  // Runs the same work on all threads, the calling one included, and returns when all that have begun are done. A
  // thread that wakes up too late does not take part, so the work must divide itself among those that do. Only the main
  // thread calls this.
  void RunTogether(const std::function<void()>& work);

 private:
  DrawThreads();
  void WaitForWork();

  std::mutex m_mutex;
  std::condition_variable m_begins;
  std::condition_variable m_ends;
  const std::function<void()>* m_work = nullptr;  // none: a thread that wakes up now goes back to sleep
  std::uint64_t m_round = 0;                      // counts the calls, so that no thread does the same work twice
  int m_working = 0;
  bool m_quits = false;
  std::vector<std::thread> m_threads;
};

// Paints a picture on all threads: calls the work with `atATime` rows after another, until all rows are done.
void ShareRows(int rows, int atATime, const std::function<void(int top, int bottom)>& work);

}  // namespace engine
