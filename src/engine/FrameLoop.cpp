#include "engine/FrameLoop.h"

#include <algorithm>

#include "engine/Guard.h"
#include "engine/TaskRun.h"
#include "engine/base/Http.h"
#include "engine/base/Post.h"

namespace engine {

FrameLoop::FrameLoop() : m_root(std::make_unique<Node>("")) {
  m_root->m_created = true;
  m_root->m_visible = true;
  SetScreen(m_screen);
}

FrameLoop::~FrameLoop() {
  for (const auto& task : m_tasks) task->Stop();
}

void FrameLoop::SetScreen(const ScreenShape& screen) {
  m_screen = screen;
  m_root->SetSize(screen.Size);
  const auto mark = [](Node& node, const auto& again) -> void {
    for (const auto& child : node.Children()) again(*child, again);
    node.MarkLayout();
  };
  mark(*m_root, mark);
}

void FrameLoop::Step(float seconds) {
  m_realSeconds = std::clamp(seconds, 0.0f, kLongestFrame);
  m_gameSeconds = m_realSeconds * m_timeScale;
  m_realTime += static_cast<double>(m_realSeconds);
  m_gameTime += static_cast<double>(m_gameSeconds);

  ++m_turns[static_cast<std::size_t>(Moment::kUpdate)];
  ++m_turns[static_cast<std::size_t>(Moment::kAnimation)];
  Run(Phase::kInput);
  RunOutsideWork();
  Run(Phase::kOutsideWork);
  RunFixedSteps();
  RunUpdates(Node::kWantsUpdate, [](Component& component, float spent) { component.OnUpdate(spent); });
  RunTasks(Moment::kUpdate);
  RunUpdates(Node::kWantsAnimate, [](Component& component, float spent) { component.OnAnimate(spent); });
  RunTasks(Moment::kAnimation);
  Run(Phase::kAnimation);
  m_root->LayoutNow();
  Run(Phase::kScroll);
  Run(Phase::kDraw);
  ++m_turns[static_cast<std::size_t>(Moment::kEndOfFrame)];
  RunTasks(Moment::kEndOfFrame);
  Sweep();
}

void FrameLoop::Run(Phase phase) {
  const Work& work = Of(phase);
  for (std::size_t i = 0; i < work.size(); ++i) {
    const auto one = work[i];  // a copy, since the work may add more to the list
    Guard(nullptr, one);
  }
}

void FrameLoop::RunOutsideWork() {
  PollHttp();
  for (const auto& work : TakePosted()) Guard(nullptr, work);
}

void FrameLoop::RunFixedSteps() {
  constexpr double kHair = 1e-6;  // the sum of two halves may fall short of a whole
  m_fixedRest += static_cast<double>(m_gameSeconds);
  for (int i = 0; m_fixedRest + kHair >= static_cast<double>(kFixedStep); ++i) {
    // A step may pause the game: the battle must not go on behind a question.
    if (i == kMostFixedSteps || m_timeScale == 0) {
      m_fixedRest = 0;
      return;
    }
    m_fixedRest -= static_cast<double>(kFixedStep);
    ++m_turns[static_cast<std::size_t>(Moment::kFixedStep)];
    RunUpdates(Node::kWantsFixedUpdate, [](Component& component, float) { component.OnFixedUpdate(); });
    RunTasks(Moment::kFixedStep);
  }
}

void FrameLoop::RunUpdates(unsigned char want, void (*call)(Component&, float seconds)) {
  // The nodes are listed before any is called, since the callbacks change the tree. Nodes are not freed before the
  // frame ends.
  std::vector<std::pair<Node*, float>> wanting;
  const auto collect = [&](Node& node, bool realTime, const auto& again) -> void {
    if (!node.m_visible || !(node.m_wantsBelow & want)) return;
    realTime = realTime || node.m_canvas;
    if (node.m_wants & want) wanting.emplace_back(&node, realTime ? m_realSeconds : m_gameSeconds);
    for (const auto& child : node.m_children) again(*child, realTime, again);
  };
  collect(*m_root, false, collect);
  for (const auto& [node, seconds] : wanting) {
    for (std::size_t i = 0; i < node->m_components.size() && node->m_visible; ++i) {
      Component& component = *node->m_components[i];
      Guard(node, [&, spent = seconds] { call(component, spent); });
    }
  }
}

// --- Tasks

TaskHandle FrameLoop::StartTask(Node& node, Task task) {
  const auto run = std::make_shared<TaskRun>(std::move(task), node);
  m_tasks.push_back(run);
  node.m_hasTasks = true;
  run->Continue();
  return TaskHandle(run);
}

void FrameLoop::RunTasks(Moment moment) {
  const std::size_t count = m_tasks.size();  // tasks that are started meanwhile have run their first piece already
  for (std::size_t i = 0; i < count; ++i) {
    const auto run = m_tasks[i];
    run->Poll(moment);
  }
  if (moment == Moment::kEndOfFrame) std::erase_if(m_tasks, [](const auto& run) { return !run->IsRunning(); });
}

void FrameLoop::StopTasksOf(const Node& node) {
  for (std::size_t i = 0; i < m_tasks.size(); ++i) {
    const auto run = m_tasks[i];
    if (run->IsOwnedBy(node)) run->Stop();
  }
}

void FrameLoop::Sweep() {
  // Freeing one node may destroy others, which then join the list.
  for (std::size_t i = 0; i < m_destroyed.size(); ++i) {
    const auto gone = m_destroyed[i]->TakeFromParent();
    gone->DestroyAll();
  }
  m_destroyed.clear();
}

}  // namespace engine
