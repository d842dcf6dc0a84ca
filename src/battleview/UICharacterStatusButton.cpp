/*
 * Mirrors one character of the running battle on a button and passes the player's tap back to it.
 * SetCharacter hangs a callback on the character, and each call of it runs UpdateCharacterStatus,
 * which redraws the gauges and chooses between dead, charging, blocked and ready. SetState is the
 * one place that lifts the button, lights the ring and enables the tap. The ring also serves as a
 * memory that a ready skill was announced. In the first stage that announcement may stop the time
 * until the tap.
 */
#include "battleview/UICharacterStatusButton.h"

#include <algorithm>
#include <utility>

#include "engine/FrameLoop.h"
#include "gamedata/tables/CharacterData.h"
#include "player/StageManager.h"
#include "shell/SpriteManager.h"
#include "ui/Story.h"
#include "ui/TutorialHooks.h"

namespace game {
namespace {

const RegisterClass<UICharacterStatusButton> kClass;

constexpr Color kDeadGround{55, 55, 55, 255};

// Gives the width for a share of the full 110, so a ratio of 0.5 gives 55. Values beyond the whole
// stay at full width, and a whole of 0 gives an empty gauge without dividing by it.
float GaugeWidth(int value, int whole) {
  constexpr float kFull = UICharacterStatusButton::kFullGaugeSize;
  return whole > 0 ? std::clamp(battle::Ratio(value, whole) * kFull, 0.0f, kFull) : 0;
}

}  // namespace

void UICharacterStatusButton::Bind(Binder& b) {
  b("m_hpBarRect", m_hpBarRect)("m_rageBarRect", m_rageBarRect)("m_gradeBg", m_gradeBg);
  b("m_profileImage", m_profileImage)("m_BaseTransform", m_BaseTransform)("m_ActiveRoundGo", m_ActiveRoundGo);
  b("m_textName", m_textName)("m_roundGos", m_roundGos)("m_strengthenEdgeGo", m_strengthenEdgeGo);
  b("m_strengthenStar", m_strengthenStar)("m_button", m_button)("m_glow", m_glow)("m_tapHint", m_tapHint);
  b.On("OnClickUICharacterStatusButton", &UICharacterStatusButton::OnClickUICharacterStatusButton);
}

// A ready skill pulses as fast as the battle runs, so it rests in a pause.
void UICharacterStatusButton::OnUpdate(float) {
  for (const auto& pulse : {m_glow, m_tapHint}) pulse->SetSpeed(engine::Frames().TimeScale());
}

void UICharacterStatusButton::SetCharacter(Ref<const battle::BattleCharacter> character) {
  // The former character must stop reporting here before it is replaced, or it would redraw a
  // button that now belongs to another. Cleanup and OnDestroy come this way too, with an empty
  // reference.
  if (m_character) m_character->UpdateCharacterStatusButton = nullptr;
  m_character = std::move(character);
  SetActive(static_cast<bool>(m_character));
  if (!m_character) return;
  ShowWho();
  SetState(false, false);  // The last battle may have ended with a ready skill, and this one may begin with one.
  m_character->UpdateCharacterStatusButton = Alive(this, [this] { UpdateCharacterStatus(); });
  UpdateCharacterStatus();
}

void UICharacterStatusButton::ShowWho() {
  const CharacterData& row = *m_character->CharacterLogicData;
  ShowGrade(m_character->Grade);
  m_profileImage->SetGrey(false);
  m_profileImage->SetPicture(Sprites().GetCharacterPortrait(row.ID));
  m_textName->SetText(Texts().GetString(row.Name));
}

void UICharacterStatusButton::ShowGrade(int grade) {
  m_gradeBg->SetPicture(Sprites().GetGradeIngameBgSprites(grade));
  m_gradeBg->SetTint(SpriteManager::GetIconGradeColor(grade));
  const bool isStrengthened = grade >= GradeEnum::kMyth;
  m_roundGos[0]->SetActive(!isStrengthened);
  m_roundGos[1]->SetActive(isStrengthened);
  // The edge marks odd grades from 3 up to the one below kMyth. Grade 1 and even grades go without
  // it, and from kMyth on the star takes over.
  m_strengthenEdgeGo->SetActive(!isStrengthened && grade > 1 && grade % 2 == 1);
  m_strengthenStar->SetActive(isStrengthened);
  if (!isStrengthened) return;
  m_strengthenStar->SetGrey(false);
  // The stars count from 0, so kMyth itself has star 0.
  m_strengthenStar->SetPicture(Sprites().GetStrengthenStar(grade - GradeEnum::kMyth));
  m_strengthenStar->SetNativeSize();
}

// Called in the middle of the battle's steps, so it may change nothing in the battle.
void UICharacterStatusButton::UpdateCharacterStatus() {
  const battle::BattleCharacter& character = *m_character;
  if (character.IsDead()) return ShowDead();
  SetGauges(GaugeWidth(character.CurrentHP(), character.MaxHP()),
            GaugeWidth(character.CurrentRage(), character.MaxRage));
  const bool isReady = character.ManualSkill && character.CurrentRage() >= character.MaxRage;
  const bool isUsable =
      !character.IsWeaponBreak && !character.IsActiveManualSkillBlocked && !character.HasBuff(BuffType::Seduction);
  if (isReady && isUsable) return ShowReady();
  // A full gauge with a blocked skill keeps the button lifted, but without ring and tap. As the
  // ring is off, the end of the block announces the skill again.
  SetState(isReady, false);
}

void UICharacterStatusButton::ShowReady() {
  // Updates keep coming while the skill waits, and the lit ring keeps the sound and the lesson
  // from starting again with each of them. It goes out when the rage is spent, the skill is
  // blocked or the character dies.
  if (m_ActiveRoundGo->IsActive()) return;
  PlaySound(SoundType::sfx_UI_battle_mainskill_guage);
  SetState(true, true);
  // Comes after SetState, because the lesson stops the battle and needs a button that already
  // takes the tap.
  CheckTutorial();
}

// The first ready skill of the first stage may start a lesson. The battle stands still until this button is tapped.
void UICharacterStatusButton::CheckTutorial() {
  if (Stage().StageID != StageManager::kFirstStageID) return;
  const std::string ownName = m_BaseTransform->Name();
  // The node bears the lesson's name only while StartTutorial runs. Every slot has such a node, so
  // the name must go back afterwards, or several could answer to it.
  m_BaseTransform->Rename(std::string(kReadySkillName));
  m_isTutorialPause = StartTutorial(StartType::kTutorialUseActiveSkill, StageManager::kFirstStageID);
  m_BaseTransform->Rename(ownName);
  if (m_isTutorialPause) engine::Frames().SetTimeScale(0);
}

void UICharacterStatusButton::EndTutorialPause() {
  // The flag is cleared by the first tap in any case, so later taps cannot finish another step of
  // a lesson.
  if (!std::exchange(m_isTutorialPause, false) || !IsTutorialShowing()) return;
  TutorialStepDone();
  engine::Frames().SetTimeScale(1);
}

void UICharacterStatusButton::ShowDead() {
  SetGauges(0, 0);
  SetState(false, false);
  m_gradeBg->SetPicture(Sprites().GetGradeBGSprite(0));
  m_gradeBg->SetTint(kDeadGround);
  // The grey stays until ShowWho and ShowGrade take it off for the next character.
  m_profileImage->SetGrey(true);
  m_strengthenStar->SetGrey(true);
}

void UICharacterStatusButton::SetGauges(float hp, float rage) {
  m_hpBarRect->SetWidth(hp);
  m_rageBarRect->SetWidth(rage);
}

// A lifted button has a full gauge, a usable one can also fire. In the arena the ring still lights
// up for a usable skill, but the button and the tap hint stay off.
void UICharacterStatusButton::SetState(bool isLifted, bool isUsable) {
  const bool takesTap = isUsable && Stage().StageType != StageType::kArena;  // A replay cannot be steered.
  m_button->SetEnabled(takesTap);
  m_tapHint->SetActive(takesTap);
  m_ActiveRoundGo->SetActive(isUsable);
  m_BaseTransform->SetOffset({m_BaseTransform->Offset().X, isLifted ? kActivePosY : 0});
}

void UICharacterStatusButton::OnClickUICharacterStatusButton() {
  EndTutorialPause();
  // The tap only leaves a request on the character. The skill is not fired here, in the middle of
  // the input.
  if (m_character) m_character->ActivateManualSkillAtThisFrame = true;
}

}  // namespace game
