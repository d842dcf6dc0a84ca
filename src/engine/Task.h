#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

class Node;
class TaskRun;

// Work that goes on over several frames. It begins in Start(), at once, and ends early when its node is hidden or
// destroyed; it may itself hide or destroy that node.
//
//   Task UILevelUp::PlayGauge(int from, int to) {
//     m_effect->Show();
//     co_await Seconds(0.3f);
//     for (int level = from; level <= to; ++level) {
//       m_level->SetText(std::to_string(level));
//       co_await NextFrame();
//     }
//     co_await FadeOut();  // another task: goes on in the frame in which that one ends, and gets its errors
//   }
//   ... Start(PlayGauge(3, 7));
//
// Parameters come by value, since they must outlive the call; for the same reason a lambda with captures cannot be
// a task. g++ 12 miscompiles a co_await inside a condition or an argument list: give it a statement of its own. It also
// destroys a record in braces or a lambda with captures twice when co_await's own call makes them: give them a name.
class [[nodiscard]] Task {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Task() = default;
  explicit Task(Handle handle) : m_handle(handle) {}
  Task(Task&& other) noexcept : m_handle(std::exchange(other.m_handle, {})) {}
  Task& operator=(Task&& other) noexcept {
    std::swap(m_handle, other.m_handle);
    return *this;
  }
  ~Task() {
    if (m_handle) m_handle.destroy();
  }

  auto operator co_await() && noexcept;

 private:
  friend class TaskRun;
  static std::coroutine_handle<> Enter(Handle outer, Handle inner);

  Handle m_handle;
};

// The moments of a frame at which tasks go on.
enum class Moment { kFixedStep, kUpdate, kAnimation, kEndOfFrame };

enum class TimeKind {
  kOwn,   // the clock of the task's node: real time under a canvas, else game time
  kGame,  // the game's clock, which stands still while the game is paused
  kReal,
};

// What a task waits for. The functions below make it.
struct Wait {
  Moment At = Moment::kUpdate;
  float Seconds = 0;
  TimeKind Time = TimeKind::kOwn;
  std::function<bool()> Condition = nullptr;
  std::exception_ptr Error = nullptr;  // an error that the condition threw

  bool await_ready() const { return false; }
  bool await_suspend(Task::Handle task);  // answers false when there is nothing to wait for
  void await_resume() const {
    if (Error) std::rethrow_exception(Error);
  }
};

inline Wait NextFrame() { return {}; }
inline Wait NextAnimation() { return {.At = Moment::kAnimation}; }  // after all updates and tasks of the frame
inline Wait NextFixedStep() { return {.At = Moment::kFixedStep}; }
inline Wait EndOfFrame() { return {.At = Moment::kEndOfFrame}; }
inline Wait Seconds(float seconds, TimeKind time = TimeKind::kOwn) { return {.Seconds = seconds, .Time = time}; }
// Asked once a frame; already true is no wait at all. A lambda that owns something (a Weak, a text) needs a name first:
//   const auto isOver = [screen] { return !screen; };
//   co_await Until(isOver);
template <class Condition>
Wait Until(Condition&& condition) {
  static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_copyable_v<Condition>,
                "g++ 12 destroys the captures of such a temporary twice: give it a name first");
  return {.Condition = std::forward<Condition>(condition)};
}

// Stops a running task. Harmless when it has ended.
class TaskHandle {
 public:
  TaskHandle() = default;
  explicit TaskHandle(std::weak_ptr<TaskRun> run) : m_run(std::move(run)) {}
  void Stop();
  bool IsRunning() const;

 private:
  std::weak_ptr<TaskRun> m_run;
};

// Several tasks side by side; ends with the last of them.
Task Together(std::vector<Task> tasks);
template <class... Tasks>
Task Together(Task first, Tasks... others) {
  std::vector<Task> tasks;
  tasks.push_back(std::move(first));
  (tasks.push_back(std::move(others)), ...);
  return Together(std::move(tasks));
}

struct Task::promise_type {
  TaskRun* Run = nullptr;
  std::coroutine_handle<> Waiting;  // the task that awaits this one
  std::exception_ptr Error;

  struct Final {
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle ended) noexcept;
    void await_resume() noexcept {}
  };

  Task get_return_object() { return Task(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  Final final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { Error = std::current_exception(); }
};

inline auto Task::operator co_await() && noexcept {
  struct Inner {
    Handle Awaited;
    bool await_ready() { return !Awaited || Awaited.done(); }
    std::coroutine_handle<> await_suspend(Handle outer) { return Enter(outer, Awaited); }
    void await_resume() {
      if (Awaited && Awaited.promise().Error) std::rethrow_exception(Awaited.promise().Error);
    }
  };
  return Inner{m_handle};
}

}  // namespace engine
