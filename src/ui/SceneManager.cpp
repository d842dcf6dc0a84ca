/*
 * Changes scenes in one task: cover the old scene, load the new one, run its set-up steps in
 * order, uncover. ChangeScene() first clears away a change that is still running, and m_transition
 * holds the cover for the task and for the steps that move its gauge. m_isLoaded and m_isComplete
 * mark how far the task has come, and loadedCallback comes last.
 */
#include "ui/SceneManager.h"

#include <memory>
#include <utility>

#include "core/Error.h"
#include "core/Format.h"
#include "core/Log.h"
#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/Scene.h"
#include "engine/Screen.h"
#include "engine/base/Resources.h"
#include "engine/look/Blueprint.h"
#include "ui/SceneTransition.h"
#include "ui/UIManager.h"
#include "ui/UIRoot.h"

namespace game {
namespace {

using engine::Seconds;
using engine::TimeKind;

// The loading fills the first half of the gauge, the set-up steps the second.
constexpr float kSetUpFrom = 0.5F;
constexpr float kFullGaugeSeconds = 0.5F;

std::string LookOf(SceneTransitionAnimationType animation) {
  constexpr const char* kNames[] = {"kInvalid", "kBasic",   "kFadeInOut",   "kBlur",
                                    "kGray",    "kOverlay", "kZoomOverlay", "kGameTip"};
  // Keeps the names in step with the enum, whose values index them.
  static_assert(std::size(kNames) == static_cast<std::size_t>(SceneTransitionAnimationType::Count));
  const auto index = static_cast<std::size_t>(animation);
  const std::string look = Format("UISceneTransition_{0}", index < std::size(kNames) ? kNames[index] : "");
  return engine::HasBlueprint(look) ? look : "UISceneTransition_kBasic";
}

}  // namespace

void SceneManager::Initialize() {
  const auto xml = engine::Resources::Read("LogicData/Scene.xml");
  if (!xml) throw DataError("LogicData/Scene.xml is missing");
  m_scenes = ReadSceneTable(*xml);
}

void SceneManager::ChangeScene(SceneType scene, SceneTransitionAnimationType animation,
                               std::function<void()> loadedCallback) {
  // Checked before anything is torn down, so that a refused change leaves the current scene and a
  // running change alone.
  const SceneData* data = m_scenes.Find(scene);
  if (!data || !engine::HasBlueprint(data->sceneName)) {
    return LogError(Format("There is no scene {0}", static_cast<int>(scene)));
  }
  // Must come before m_transition is overwritten below, or the old cover would stay with nobody to
  // destroy it.
  EndRunningChange();
  m_isLoaded = m_isComplete = false;
  engine::Frames().SetTimeScale(1);
  Ui().DisposeUIs();
  m_transition = engine::Blueprint<SceneTransition>::Load(LookOf(animation)).Spawn(engine::Frames().Root());
  m_change = Ui().StartTask(Change(scene, std::move(loadedCallback)));
}

void SceneManager::EndRunningChange() {
  m_change.Stop();
  if (m_transition) m_transition->Destroy();
}

engine::Task SceneManager::Change(SceneType type, std::function<void()> loadedCallback) {
  co_await m_transition->Cover();
  Load(type);
  co_await engine::NextFrame();
  // OnSceneLoaded has already fired from Load() a frame earlier, so its listeners still see
  // IsSceneLoaded() as false.
  m_isLoaded = true;
  co_await SetUp(m_scenes.At(type).initializeMethods);
  co_await m_transition->Uncover();
  m_transition->Destroy();
  engine::Screen::Create().KeepAwake(type == SceneType::kMain);
  m_isComplete = true;
  if (loadedCallback) loadedCallback();
}

void SceneManager::Load(SceneType type) {
  m_currentScene = type;
  const SceneData& data = m_scenes.At(type);
  engine::Node& scene = engine::OpenScene(data.sceneName);
  Ui().InitUI(*scene.GetAllBelow<UIRoot>().at(0), data.uiList);
  OnSceneLoaded(type);
}

engine::Task SceneManager::SetUp(List<std::string> steps) {
  // With four steps the share is 0.125, and the third starts at 0.5 + 0.125 * 2 = 0.75. Without
  // steps the loop never uses it.
  const float share = (1 - kSetUpFrom) / static_cast<float>(steps.size());
  for (std::size_t i = 0; i < steps.size(); ++i) {
    co_await RunStep(steps[i], kSetUpFrom + share * static_cast<float>(i), share);
  }
  m_transition->SetProgressValue(1);
  // Leaves the full gauge in sight for a moment, in real time and so whatever the time scale.
  co_await Seconds(kFullGaugeSeconds, TimeKind::kReal);
}

engine::Task SceneManager::RunStep(std::string name, float from, float share) {
  const auto step = m_steps.find(name);
  if (step == m_steps.end()) {
    LogError("Nobody gives the set-up step " + name);
    co_return;
  }
  m_transition->SetProgressValue(from);
  // A report that comes after this scene change was cancelled must not reach it.
  const auto isDone = std::make_shared<bool>(false);
  // The report holds the flag weakly: only this coroutine's frame owns it, so stopping the change
  // frees it and lock() then fails.
  const StepDone report = [this, from, share, weak = std::weak_ptr(isDone)](bool done, float progress) {
    const auto running = weak.lock();
    if (!running) return;
    if (done) {
      *running = true;
    } else {
      m_transition->SetProgressValue(from + share * progress);
    }
  };
  // A copy, since AddStep() may replace the entry while the step runs.
  const Step run = step->second;
  // A failed step must not leave the cover up for ever.
  if (!engine::Guard(nullptr, [&] { run(report); })) co_return;
  const auto isOver = [isDone] { return *isDone; };
  co_await engine::Until(isOver);
}

}  // namespace game
