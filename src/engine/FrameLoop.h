#pragma once

#include <array>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "core/Singleton.h"
#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Task.h"

namespace engine {

// What other parts of the engine do in a frame, in this order. Fixed steps, updates and tasks run between
// kOutsideWork and kAnimation.
enum class Phase {
  kInput,        // pointer, text, back key, pause and resume
  kOutsideWork,  // after finished web requests and what was posted (base/Post.h)
  kAnimation,
  kScroll,  // after the layout: scroll views tell their position
  kDraw,
  kCount
};

// The visible part of the world, in design units.
struct ScreenShape {
  Vec2 Size{750, 1334};
  Rect Safe{{-375, -667}, {375, 667}};  // free of notches and rounded corners
};

// The tree of all that is seen, and what goes on in it from frame to frame:
// input, finished outside work, fixed steps, updates, tasks, animations, layout, drawing, end of frame.
// A click is thus handled before the updates and tasks of its frame.
class FrameLoop : public game::TMonoSingleton<FrameLoop> {
 public:
  FrameLoop();
  ~FrameLoop() override;

  Node& Root() { return *m_root; }

  // Runs one frame that took this long. A frame counts for a third of a second at most.
  void Step(float seconds);
  static constexpr float kLongestFrame = 0.33f;
  static constexpr float kFixedStep = 1.0f / 60;
  static constexpr int kMostFixedSteps = 8;

  // The speed of the game's clock: 0 stops it, 1 is normal.
  float TimeScale() const { return m_timeScale; }
  void SetTimeScale(float scale) { m_timeScale = scale; }
  double GameTime() const { return m_gameTime; }
  double RealTime() const { return m_realTime; }
  float GameSeconds() const { return m_gameSeconds; }  // game time of the present frame
  float RealSeconds() const { return m_realSeconds; }
  float SecondsFor(const Node& node) const { return node.IsOnRealTime() ? m_realSeconds : m_gameSeconds; }

  // Runs the work in every frame from now on.
  void Add(Phase phase, std::function<void()> work) { Of(phase).push_back(std::move(work)); }

  const ScreenShape& Screen() const { return m_screen; }
  void SetScreen(const ScreenShape& screen);

 private:
  friend class Node;
  friend class TaskRun;
  using Work = std::vector<std::function<void()>>;

  Work& Of(Phase phase) { return m_phases[static_cast<std::size_t>(phase)]; }
  void Run(Phase phase);
  void RunOutsideWork();
  void RunFixedSteps();
  void RunUpdates(unsigned char want, void (*call)(Component&, float seconds));
  void RunTasks(Moment moment);
  TaskHandle StartTask(Node& node, Task task);
  void StopTasksOf(const Node& node);
  void Sweep();

  std::unique_ptr<Node> m_root;
  std::array<Work, static_cast<std::size_t>(Phase::kCount)> m_phases;
  std::vector<std::shared_ptr<TaskRun>> m_tasks;  // in the order in which they were started
  std::vector<Node*> m_destroyed;
  ScreenShape m_screen;
  float m_timeScale = 1;
  double m_gameTime = 0;
  double m_realTime = 0;
  float m_gameSeconds = 0;
  float m_realSeconds = 0;
  double m_fixedRest = 0;
  std::array<unsigned, 4> m_turns{};  // how often each Moment has come: a wait never ends in the turn in which it began
};

// The one loop; made on first use.
inline FrameLoop& Frames() { return FrameLoop::Create(); }

}  // namespace engine
