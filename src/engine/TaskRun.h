#pragma once

#include <memory>

#include "engine/Task.h"

namespace engine {

// One started task with all tasks that it awaits, the innermost last. Only the frame loop and the waits use it.
class TaskRun : public std::enable_shared_from_this<TaskRun> {
 public:
  TaskRun(Task task, Node& owner);

  // Continues the task if it waits for this moment and its condition holds.
  void Poll(Moment moment);
  // Begins the task, or goes on with the innermost one at once.
  void Continue();
  // Stops the task at once, or at its next wait when it is this very task that runs.
  void Stop();
  bool IsRunning() const { return !m_ended; }
  bool IsOwnedBy(const Node& node) const { return m_owner == &node; }

 private:
  friend class Task;
  friend struct Wait;
  friend class Join;

  void Await(Task::Handle inner, Wait* wait);
  bool IsOver(Wait& wait) const;
  void End();

  Task m_task;
  Node* m_owner;  // outlives the run, since the loop stops a node's tasks before it frees the node
  Task::Handle m_inner;
  Wait* m_wait = nullptr;  // lies in the coroutine frame of the innermost task
  double m_deadline = 0;
  unsigned m_turn = 0;
  bool m_stepping = false;
  bool m_stopped = false;
  bool m_ended = false;
};

}  // namespace engine
