#pragma once

#include <memory>

#include "engine/Task.h"

namespace engine {

// One started task with all tasks that it awaits, innermost last. For the frame loop and the waits only.
class TaskRun : public std::enable_shared_from_this<TaskRun> {
 public:
  TaskRun(Task task, Node& owner);

  // Goes on when the moment has come that it waits for.
  void Poll(Moment moment);
  // Begins, or goes on at once with what waits inside.
  void Continue();
  // At once, or, when it is this very task that runs, at its next wait.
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
  Node* m_owner;  // outlives the run: the loop stops a node's tasks before it frees the node
  Task::Handle m_inner;
  Wait* m_wait = nullptr;  // stands in the frame of the inner task
  double m_deadline = 0;
  unsigned m_turn = 0;
  bool m_stepping = false;
  bool m_stopped = false;
  bool m_ended = false;
};

}  // namespace engine
