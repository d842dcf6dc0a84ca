#include "engine/Task.h"

#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/Node.h"
#include "engine/TaskRun.h"

namespace engine {

// --- What a coroutine calls

std::coroutine_handle<> Task::Enter(Handle outer, Handle inner) {
  TaskRun* run = outer.promise().Run;
  if (run->m_stopped) return std::noop_coroutine();
  inner.promise().Run = run;
  inner.promise().Waiting = outer;
  return inner;
}

std::coroutine_handle<> Task::promise_type::Final::await_suspend(Handle ended) noexcept {
  if (const auto waiting = ended.promise().Waiting) return waiting;
  return std::noop_coroutine();
}

bool Wait::await_suspend(Task::Handle task) {
  TaskRun& run = *task.promise().Run;
  if (!run.m_stopped && Condition && Condition()) return false;
  run.Await(task, this);
  return true;
}

// --- A run

namespace {

double TimeOf(TimeKind kind) { return kind == TimeKind::kReal ? Frames().RealTime() : Frames().GameTime(); }

}  // namespace

TaskRun::TaskRun(Task task, Node& owner) : m_task(std::move(task)), m_owner(&owner) {
  m_inner = m_task.m_handle;
  m_ended = !m_inner;
  if (m_inner) m_inner.promise().Run = this;
}

void TaskRun::Await(Task::Handle inner, Wait* wait) {
  m_inner = inner;
  m_wait = wait;
  if (!wait) return;
  m_turn = Frames().m_turns[static_cast<std::size_t>(wait->At)];
  // Decided when the wait begins: a node may change its canvas while its task waits.
  if (wait->Time == TimeKind::kOwn) wait->Time = m_owner->IsOnRealTime() ? TimeKind::kReal : TimeKind::kGame;
  // Sums of frame times fall a little short of the time that they stand for.
  constexpr double kHair = 1e-4;
  m_deadline = TimeOf(wait->Time) + static_cast<double>(wait->Seconds) - kHair;
}

bool TaskRun::IsOver(Wait& wait) const {
  if (m_turn == Frames().m_turns[static_cast<std::size_t>(wait.At)]) return false;
  if (wait.Seconds > 0) return TimeOf(wait.Time) >= m_deadline;
  if (!wait.Condition) return true;
  try {
    return wait.Condition();
  } catch (...) {
    wait.Error = std::current_exception();
    return true;
  }
}

void TaskRun::Poll(Moment moment) {
  if (m_ended || m_stepping || !m_wait || m_wait->At != moment) return;
  m_stepping = true;  // the condition may hide the node: that would free the frame in which the condition stands
  const bool isOver = IsOver(*m_wait);
  m_stepping = false;
  if (m_stopped) return End();
  if (isOver) Continue();
}

void TaskRun::Continue() {
  if (m_ended) return;
  const auto keep = shared_from_this();
  m_wait = nullptr;
  m_stepping = true;
  m_inner.resume();
  m_stepping = false;
  const bool done = m_task.m_handle.done();
  if (done) {
    if (const auto error = m_task.m_handle.promise().Error) {
      Guard(m_owner, [&error] { std::rethrow_exception(error); });
    }
  }
  if (done || m_stopped) End();
}

void TaskRun::Stop() {
  m_stopped = true;
  if (!m_stepping && !m_ended) End();
}

void TaskRun::End() {
  m_ended = true;
  m_wait = nullptr;
  const Task last = std::move(m_task);  // the task's locals are destroyed here, and must find the run ended
}

void TaskHandle::Stop() {
  if (const auto run = m_run.lock()) run->Stop();
}

bool TaskHandle::IsRunning() const {
  const auto run = m_run.lock();
  return run && run->IsRunning();
}

// --- Several at once

namespace {

struct Gathering {
  std::size_t Left = 0;
  std::exception_ptr Error;
  std::weak_ptr<TaskRun> Waiting;
};

Task Counted(Task task, std::shared_ptr<Gathering> all) {
  try {
    co_await std::move(task);
  } catch (...) {
    if (!all->Error) all->Error = std::current_exception();
  }
  --all->Left;
  if (all->Left > 0) co_return;
  // The waiting task goes on in the same frame, as after a single task.
  if (const auto waiting = all->Waiting.lock()) waiting->Continue();
}

}  // namespace

// Awaits several tasks: starts each as a run of its own, and stops them when it is destroyed.
class Join {
 public:
  explicit Join(std::vector<Task> tasks) : m_tasks(std::move(tasks)) {}
  Join(const Join&) = delete;
  Join& operator=(const Join&) = delete;
  ~Join() {
    for (TaskHandle& run : m_runs) run.Stop();
  }

  bool await_ready() const { return false; }
  bool await_suspend(Task::Handle task) {
    TaskRun& run = *task.promise().Run;
    m_all->Left = m_tasks.size();
    for (Task& one : m_tasks) m_runs.push_back(run.m_owner->Start(Counted(std::move(one), m_all)));
    if (m_all->Left == 0) return false;
    m_all->Waiting = run.weak_from_this();
    run.Await(task, nullptr);
    return true;
  }
  void await_resume() const {
    if (m_all->Error) std::rethrow_exception(m_all->Error);
  }

 private:
  std::vector<Task> m_tasks;
  std::vector<TaskHandle> m_runs;
  std::shared_ptr<Gathering> m_all = std::make_shared<Gathering>();
};

Task Together(std::vector<Task> tasks) {
  Join all(std::move(tasks));
  co_await all;
}

}  // namespace engine
