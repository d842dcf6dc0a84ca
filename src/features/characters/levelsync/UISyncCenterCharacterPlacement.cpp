/*
 * Puts a character's figure and level on its place in the centre, and takes them away again.
 */
#include "features/characters/levelsync/UISyncCenterCharacterPlacement.h"

#include "battleview/CharacterInstanceManager.h"
#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"

namespace game {
namespace {

const RegisterClass<UISyncCenterCharacterPlacement> kClass;

}  // namespace

void UISyncCenterCharacterPlacement::Bind(Binder& b) { b("m_place", m_place)("m_textLevel", m_textLevel); }

void UISyncCenterCharacterPlacement::SetInfo(const TempCharacterInfo& character) {
  // Removes the former figure first, or a second call would leave two on the place. It also hides
  // the place, so Show must come after it.
  Clear();
  Show();
  m_textLevel->SetText(Format("Lv.{0}", character.Level()));
  const auto row = Data().CharacterDataStorage()->GetCharacterData(character.DataID());
  m_figure = Characters().Create(*row, *m_place, row->Scale);
}

void UISyncCenterCharacterPlacement::Clear() {
  if (m_figure) m_figure->Destroy();
  m_figure = {};
  Hide();
}

}  // namespace game
