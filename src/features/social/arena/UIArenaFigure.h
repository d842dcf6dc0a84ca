#pragma once

#include "battleview/CharacterInstance.h"
#include "protocol/core/Player.h"
#include "ui/kit/Kit.h"

namespace game {

// A place where a character stands: a step of the podium, or a slot of a defence party.
class UIArenaFigure : public Component {
 public:
  // An id that the design data lacks leaves the place empty.
  void ShowCharacter(int characterID);
  // Shows the character that this player has chosen as the portrait.
  void ShowPortraitOf(const Ref<protocol::PlayerInfo>& player);
  void Clear();

 private:
  Weak<CharacterInstance> m_figure;
};

}  // namespace game
