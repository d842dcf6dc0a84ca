/*
 * Draws a piece from a character id alone: the grade in the character's table row picks frame and
 * background, the id picks the portrait.
 */
#include "ui/widgets/UICharacterPiece.h"

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UICharacterPiece> kClass;

}  // namespace

void UICharacterPiece::Bind(Binder& b) {
  b("m_frameImage", m_frameImage)("m_bgImage", m_bgImage)("m_profileImage", m_profileImage);
}

void UICharacterPiece::SetInfo(int characterID) {
  // The row is read without a check, so characterID has to be in the character table.
  const int grade = Data().CharacterDataStorage()->GetCharacterData(characterID)->Grade;
  m_frameImage->SetPicture(Sprites().GetCharacterPieceFrame(grade));
  m_bgImage->SetPicture(Sprites().GetCharacterPieceBackground(grade));
  m_profileImage->SetPicture(Sprites().GetCharacterProfile(characterID));
}

}  // namespace game
