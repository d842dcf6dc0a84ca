#pragma once

#include "battle/BattleCharacter.h"

namespace game::battle {

// Fights like any other of its side, for as long as its time and its summoner last.
class SummonedCharacter : public BattleCharacter {
 public:
  // Without a duration (0 or less) it stays until it is killed, whatever becomes of its summoner.
  SummonedCharacter(const CharacterRows& rows, BattleCharacter& summoner, game::CharacterType characterType,
                    int duration);

  void Process() override;
  bool IsSummoned() const override { return true; }
  std::vector<const BattleCharacter*> KnownCharacters() const override;

 private:
  void CountDown();

  BattleCharacter& m_parent;
  int m_remainFrame;
  int m_appearanceFrame = 0;
};

}  // namespace game::battle
