#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/Signal.h"
#include "core/Singleton.h"
#include "engine/Task.h"
#include "engine/Weak.h"
#include "ui/SceneData.h"
#include "ui/SceneType.h"

namespace game {

class SceneTransition;

// A set-up step reports through this: (false, progress from 0 to 1) while it works, and (true, any number) once when it
// has finished. Until then the cover stays up, also when a task of the step has failed.
using StepDone = std::function<void(bool done, float progress)>;

// Changes scenes. What differs between them stands in content/LogicData/Scene.xml: the blueprint, the screens, and the
// names of the set-up steps that app/ gives:
//   Scenes().AddStep("SetUpMain", [](StepDone done) { ... done(true, 1); });
//   Scenes().ChangeScene(SceneType::kMain, SceneTransitionAnimationType::kFadeInOut);
class SceneManager : public TMonoSingleton<SceneManager> {
 public:
  using Step = std::function<void(StepDone)>;

  void AddStep(std::string name, Step step) { m_steps[std::move(name)] = std::move(step); }

  // Cancels a scene change that is still running. For an unknown scene it logs an error and keeps the current one.
  void ChangeScene(SceneType scene, SceneTransitionAnimationType animation = SceneTransitionAnimationType::kBasic,
                   std::function<void()> loadedCallback = {});

  SceneType CurrentScene() const { return m_currentScene; }     // already the new scene while its set-up steps run
  bool IsSceneLoaded() const { return m_isLoaded; }             // its screens can be opened
  bool IsSceneLoadedCompletly() const { return m_isComplete; }  // its set-up is done and the transition is gone
  Signal<SceneType> OnSceneLoaded;

 protected:
  void Initialize() override;

 private:
  engine::Task Change(SceneType type, std::function<void()> loadedCallback);
  void Load(SceneType type);
  engine::Task SetUp(List<std::string> steps);
  engine::Task RunStep(std::string name, float from, float share);
  void EndRunningChange();

  SceneTable m_scenes;
  std::map<std::string, Step> m_steps;
  SceneType m_currentScene = SceneType::kLogo;
  bool m_isLoaded = false;
  bool m_isComplete = false;
  engine::TaskHandle m_change;
  engine::Weak<SceneTransition> m_transition;
};

inline SceneManager& Scenes() { return *SceneManager::Instance(); }

}  // namespace game
