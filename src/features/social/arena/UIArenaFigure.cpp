/*
 * Keeps at most one character standing in its node: each new one first clears the one before, even
 * if the new ID turns out to be unknown.
 */
#include "features/social/arena/UIArenaFigure.h"

#include "battleview/CharacterInstanceManager.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIArenaFigure> kClass;

}  // namespace

void UIArenaFigure::ShowCharacter(int characterID) {
  Clear();
  const auto row = Data().CharacterDataStorage()->GetCharacterData(characterID);
  if (row) m_figure = Characters().Create(*row, GetNode(), row->Scale);
}

void UIArenaFigure::ShowPortraitOf(const Ref<protocol::PlayerInfo>& player) {
  // A missing player gives 0. Any ID without a row in the design data falls back to the base
  // character on the next line.
  const int chosen = player ? SpriteManager::ProfileID(player->ProfileImage) : 0;
  ShowCharacter(Data().CharacterDataStorage()->GetCharacterData(chosen) ? chosen : SpriteManager::kBaseCharacterID);
}

void UIArenaFigure::Clear() {
  if (m_figure) m_figure->Destroy();
  // Forgetting the figure makes a second Clear harmless.
  m_figure = {};
}

}  // namespace game
