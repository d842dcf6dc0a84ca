/*
 * Draws one place of a party: the figure with its level and ring, or a bare shadow when nobody
 * stands there. SetCharacter() renews the level and the ring at each call but builds a figure only
 * when the character has changed or the old figure is gone, so it can be called after every change
 * of the party.
 */
#include "features/campaign/party/UIBattlePreviewPlacement.h"

#include "battleview/CharacterInstanceManager.h"
#include "core/Format.h"
#include "engine/look/Attributes.h"
#include "gamedata/tables/CharacterData.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIBattlePreviewPlacement> kClass;

constexpr Color kTrainee{0, 255, 255, 255};
constexpr int kBehindTheScreen = -6;  // for the first of five places; the next ones lie in front of it

// Below kMyth the division drops the remainder, so neighbouring grades share a ring: 2 and 3, when
// below kMyth, both give 1.
int RingOf(int grade) { return grade >= GradeEnum::kTranscendence ? 6 : grade >= GradeEnum::kMyth ? 5 : grade / 2; }

}  // namespace

void UIBattlePreviewPlacement::Read(Attributes& in) { in("slot", m_slot)("enemy", m_isEnemy); }

void UIBattlePreviewPlacement::Bind(Binder& b) {
  b("m_shadowObject", m_shadowObject)("m_levelText", m_levelText)("m_gradeRound", m_gradeRound)("m_place", m_place);
}

void UIBattlePreviewPlacement::SetCharacter(const CharacterData& character, int level, int grade, bool isTrainee) {
  SetLevelText(level, grade, isTrainee);
  // m_model is weak, so a figure destroyed elsewhere fails this test and is built anew.
  if (m_model && m_character == character.ID) return;
  if (m_model) m_model->Destroy();
  m_character = character.ID;
  // Slot 0 sorts at -6 and slot 4 at -2.
  m_model = Characters().Create(character, *m_place, character.Scale,
                                engine::SortKey{engine::Layer::kUI, kBehindTheScreen + m_slot});
  m_model->GetNode().Rename("Character");  // Lessons find it by this name, whoever stands here.
  m_model->SetDirection(!m_isEnemy);
}

void UIBattlePreviewPlacement::Clear() {
  SetLevelText(0, 0, false);
  if (m_model) m_model->Destroy();
  m_model = {};
}

void UIBattlePreviewPlacement::SetLevelText(int level, int grade, bool isTrainee) {
  m_shadowObject->SetActive(level == 0);
  m_gradeRound->SetActive(level > 0);
  m_levelText->SetActive(level > 0);
  if (level == 0) return;
  m_gradeRound->SetPicture(Sprites().Get("PartyRings", RingOf(grade)));
  m_levelText->SetText(Format("Lv.{0}", level));
  m_levelText->SetTint(isTrainee ? kTrainee : Color());
}

void UIBattlePreviewPlacement::Carry(Vec2 way) {
  if (m_model) m_model->GetNode().SetOffset(way);
}

}  // namespace game
