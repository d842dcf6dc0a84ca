#include "features/campaign/tutorial/TutorialManager.h"

#include <utility>

#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "features/campaign/party/UICharacterSelect.h"
#include "features/campaign/tutorial/TutorialPath.h"
#include "features/campaign/tutorial/UITutorial.h"
#include "gamedata/Data.h"
#include "net/client/NetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/UserManager.h"
#include "ui/TutorialHooks.h"
#include "ui/frame/UITutorialContentItem.h"
#include "ui/kit/TouchBlock.h"

namespace game {
namespace {

constexpr float kMainSceneStartSeconds = 0.95F;
// For how long a step that any tap ends stays, whatever the finger does: its text is to be seen at least.
constexpr double kLeastSeconds = 0.8;
// How long a step waits for its required object while no request is on its way.
constexpr double kPatienceSeconds = 2;

void ScrollDungeonMap(const TutorialData& finished) {
  auto* map = dynamic_cast<TutorialDungeonMap*>(Ui().GetUI(UIType::kInstanceDungeon).Get());
  if (!map) return;
  if (finished.NextTutorial == TutorialManager::kInstanceDungeonScrollID) map->MoveScrollLastStage();
  if (finished.index == TutorialManager::kInstanceDungeonScrollID) map->MoveScrollCurrentStage();
}

void SwapCharacters() {
  UICharacterSelect& partyScreen = *Ui().Get<UICharacterSelect>();
  partyScreen.OnTutorialBeginDrag(TutorialManager::kCharacterDragIndexFrom);
  partyScreen.TutorialOnDrop(TutorialManager::kCharacterDragIndexTo);
}

bool HasRequiredObject(const TutorialData& step) {
  return step.RequireGameObject.empty() || FindVisibleNode(step.RequireGameObject);
}

// The object never comes when the step's tap was refused or had no target. The clear veil takes all taps meanwhile, so
// the wait must end by itself.
Task WaitForRequiredObject(Row<TutorialData> step) {
  double idleSince = engine::Frames().RealTime();
  while (!HasRequiredObject(*step) && engine::Frames().RealTime() - idleSince < kPatienceSeconds) {
    co_await NextFrame();
    if (NetworkManager::Instance() && !Network().IsIdle()) idleSince = engine::Frames().RealTime();
  }
}

// Does what lies between a finished step and the next one.
Task PrepareNextStep(Row<TutorialData> finished) {
  ScrollDungeonMap(*finished);
  if (finished->WaitTime > 0) {
    const TouchBlock block;
    co_await Seconds(finished->WaitTime);
  }
  if (finished->NextTutorial == TutorialManager::kCharacterDragTutorialID) SwapCharacters();
}

// The battle stands still during the chains of these moments. The tap on a ready skill has set the speed already.
void UnfreezeBattle(StartType startType) {
  const bool waitsForSkill = startType == StartType::kTutorialUseActiveSkill && engine::Frames().TimeScale() == 0;
  if (startType != StartType::kStageBattleStart && !waitsForSkill) return;
  engine::Frames().SetTimeScale(ClientDataManager::IsOnDoubleSpeed() ? ClientDataManager::kFastSpeedTimescale
                                                                     : ClientDataManager::kNormalTimescale);
}

}  // namespace

bool TutorialManager::CheckAndStartTutorial(StartType startType, int startIndex, bool isMainSceneStart) {
  const auto overlay = Ui().Get<UITutorial>();
  const auto first = Data().TutorialDataStorage()->GetTutorialData(static_cast<int>(startType), startIndex);
  const std::int32_t key = TutorialDataStorage::GetKey(static_cast<int>(startType), startIndex);
  UserManager& user = *UserManager::Instance();
  if (!overlay || !first || user.SeenTutorialList().Contains(key)) return false;
  SkipTutorial();
  user.SaveSeenTutorial(key);
  m_uiTutorial = overlay.Get();
  m_startType = startType;
  m_characterView = {};
  m_isStepPassed = false;
  overlay->Open();
  overlay->Start(RunChain(first, isMainSceneStart));
  return true;
}

bool TutorialManager::IsShowingTutorial() const { return m_uiTutorial && m_uiTutorial->IsActive(); }

void TutorialManager::SkipTutorial() {
  if (!IsShowingTutorial()) return;
  m_uiTutorial->Close();
  UnfreezeBattle(m_startType);
}

Task TutorialManager::RunChain(Row<TutorialData> step, bool isMainSceneStart) {
  if (isMainSceneStart) co_await Seconds(kMainSceneStartSeconds);
  while (step) {
    ShowStep(*step);
    if (step->StartIndex == kTutorialContentIndex) co_await PlayUnlockAnimations();
    co_await WaitForTap();
    m_uiTutorial->HideStep();
    co_await WaitForRequiredObject(step);
    if (!HasRequiredObject(*step)) break;
    co_await PrepareNextStep(step);
    step = Data().TutorialDataStorage()->GetTutorialData(step->NextTutorial);
  }
  // Another tap in haste would undo what the last one has switched on.
  if (m_startType == StartType::kStageBattleStart) co_await engine::Input::Instance()->Rest();
  SkipTutorial();
}

// Of several paths, one that leads to a node with a sort key means a character view. The last other one is the target.
void TutorialManager::ShowStep(const TutorialData& step) {
  const bool mayHaveCharacter = step.Paths.size() > 1;
  if (!mayHaveCharacter) m_characterView = {};
  Weak<Node> target;
  for (const std::string& path : step.Paths) {
    const Weak<Node> found = FindVisibleNode(path).Get();
    const bool isCharacterView = mayHaveCharacter && found && found->Sorting();
    (isCharacterView ? m_characterView : target) = found;
  }
  if (target) m_uiTutorial->SetOverUI(*target);
  if (m_characterView && m_characterView->IsVisible()) m_uiTutorial->SetCharacterObject(*m_characterView);
  m_uiTutorial->SetInfo(step);
}

Task TutorialManager::PlayUnlockAnimations() {
  const Weak<Node> target = m_uiTutorial->Target().Get();
  if (const auto content = target ? target->Get<UITutorialContentItem>() : nullptr) {
    m_uiTutorial->DisableForTutorialContent();
    co_await content->StartUnlockContentTutorial();
    m_uiTutorial->ReturnForTutorialContent();
  }
  if (const auto facility = target ? target->Get<TutorialFacility>() : nullptr) {
    co_await facility->StartUnlockFacilityTutorial();
  }
}

Task TutorialManager::WaitForTap() {
  co_await engine::EndOfFrame();  // The tap that led to this step must not end it too.
  co_await NextFrame();
  const double begin = engine::Frames().RealTime();
  co_await Until([this, begin] { return IsStepDone(engine::Frames().RealTime() - begin); });
}

bool TutorialManager::IsStepDone(double seconds) {
  const bool isPassed = std::exchange(m_isStepPassed, false);
  const bool needsTarget = m_uiTutorial->NeedsTargetTap();
  if (isPassed && !needsTarget) return true;
  const bool isTapped = engine::Input::Instance()->WasReleased() && (needsTarget || seconds >= kLeastSeconds);
  return (isPassed || isTapped) && m_uiTutorial->DidTapEndStep();
}

}  // namespace game
