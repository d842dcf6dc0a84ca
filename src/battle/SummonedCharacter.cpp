/*
 * Builds a fighter from its summoner's manager, level, grade, side and start index. Process first
 * lets it appear, then counts down its time before each ordinary character step.
 */
#include "battle/SummonedCharacter.h"

#include "gamedata/tables/CharacterData.h"

namespace game::battle {

SummonedCharacter::SummonedCharacter(const CharacterRows& rows, BattleCharacter& summoner,
                                     game::CharacterType characterType, int duration)
    : BattleCharacter(summoner.Manager, rows, summoner.Level, summoner.Grade, characterType, summoner.Side,
                      summoner.StartIndex),
      m_parent(summoner),
      m_remainFrame(duration) {
  State = CharacterState::Summoned;
}

void SummonedCharacter::Process() {
  if (State == CharacterState::Summoned) {
    // With an AppearanceFrame of 30, the 31st call changes to Idle. The return keeps these frames
    // from using up the duration.
    if (++m_appearanceFrame > CharacterLogicData->AppearanceFrame) ChangeState(CharacterState::Idle);
    return;
  }
  CountDown();
  BattleCharacter::Process();  // the character acts in its last frame too
}

std::vector<const BattleCharacter*> SummonedCharacter::KnownCharacters() const {
  auto known = BattleCharacter::KnownCharacters();
  known.push_back(&m_parent);
  return known;
}

void SummonedCharacter::CountDown() {
  // This return also skips the check on the summoner below.
  if (m_remainFrame <= 0) return;
  --m_remainFrame;
  if (m_remainFrame == 0 || m_parent.IsDead()) NextState = CharacterState::Dead;
}

}  // namespace game::battle
