/*
 * Draws one slot of the dungeon map from its table row and the run's last cleared stage. The state
 * is worked out anew at each use, so an icon shows new progress only after another Setup.
 */
#include "features/content/dungeon/InstanceStageIcon.h"

#include "gamedata/tables/InstanceStageData.h"
#include "player/InstanceDungeonManager.h"

namespace game {
namespace {

const RegisterClass<InstanceStageIcon> kClass;

}  // namespace

void InstanceStageIcon::Bind(Binder& b) {
  b("m_stageGos", m_stageGos, 3)("m_iconGos", m_iconGos, 3)("m_textStage", m_textStage);
  b("m_flagAnimator", m_flagAnimator).On("OnClickIcon", &InstanceStageIcon::OnClickIcon);
}

void InstanceStageIcon::Setup(Row<InstanceStageData> data, int stageNum, bool isLast) {
  // Must be set before State(), which reads it.
  m_data = data;
  const bool isBattle = data->StageType == InstanceDungeonStageType::kStage;
  ShowOnly(m_stageGos, static_cast<int>(State()));
  m_textStage->SetActive(isBattle);
  m_textStage->SetText(std::to_string(stageNum));
  // Clears what an earlier Setup may have left visible; ShowCampOrChest then shows what is needed.
  m_flagAnimator->Hide();
  for (const auto& icon : m_iconGos) icon->Hide();
  if (!isBattle) ShowCampOrChest(isLast);
}

InstanceStageIcon::IconState InstanceStageIcon::State() const {
  // With stage 4 cleared, slot 5 is Current, slot 3 is Enable and slot 6 is Disable.
  const int next = Dungeon().InstanceDungeonInfo->LastClearedStage + 1;
  if (m_data->SlotNumber == next) return IconState::Current;
  return m_data->SlotNumber < next ? IconState::Enable : IconState::Disable;
}

void InstanceStageIcon::ShowCampOrChest(bool isLast) {
  // A finished camp or chest shows its flag in place of the icon.
  if (State() == IconState::Enable) return m_flagAnimator->Show();
  const bool isCamp = m_data->StageType == InstanceDungeonStageType::kCamp;
  // Being last matters just for a chest; a camp takes entry 0 either way.
  Animator& icon = *m_iconGos[isCamp ? 0 : isLast ? 2 : 1];
  icon.Show();
  icon.Play(State() == IconState::Current ? "Enable" : "Disable");
}

void InstanceStageIcon::OnFlagAnimation() {
  // Setup hides the flag of a slot that is not yet done, so it must be shown before it plays.
  m_flagAnimator->Show();
  m_flagAnimator->Play("Action");
}

}  // namespace game
