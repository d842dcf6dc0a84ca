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

  // Runs the same work on all threads, on the calling one too, and returns when everybody has ended it. One that wakes
  // up too late is not waited for, so the work must share itself out. Only the main thread calls this.
  void RunTogether(const std::function<void()>& work);

 private:
  DrawThreads();
  void WaitForWork();

  std::mutex m_mutex;
  std::condition_variable m_begins;
  std::condition_variable m_ends;
  const std::function<void()>* m_work = nullptr;  // none: whoever wakes up now goes back to sleep
  std::uint64_t m_round = 0;                      // counts the calls, so that nobody does the same work twice
  int m_working = 0;
  bool m_quits = false;
  std::vector<std::thread> m_threads;
};

// Calls the work for all rows of a picture, some at a time, on all threads.
void ShareRows(int rows, int atATime, const std::function<void(int top, int bottom)>& work);

}  // namespace engine
