/*
 * Fills one row of the level list by comparing the row's level ID with the level that the player
 * has reached.
 */
#include "features/characters/collection/UICharacterDictionaryBuffItem.h"

#include "core/Format.h"
#include "features/characters/collection/Collection.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Encyclopedia.h"

namespace game {
namespace {

const RegisterClass<UICharacterDictionaryBuffItem> kClass;

}  // namespace

void UICharacterDictionaryBuffItem::Bind(Binder& b) {
  b("m_textLevel", m_textLevel)("m_bonuses", m_bonuses)("m_currentGo", m_currentGo)("m_disableGo", m_disableGo);
}

void UICharacterDictionaryBuffItem::Setup(Row<EncyclopediaData> level) {
  const int reached = Player().EncyclopediaInfo->Level;
  m_textLevel->SetText(Format("<size=20>Lv.</size><color=white>{0}</color>", level->ID));
  m_bonuses->SetInfo(BonusesOf(*level), false);
  // With level 3 reached, row 3 is marked as current, rows from 4 up as disabled, and rows 1 and 2
  // get neither mark.
  m_currentGo->SetActive(reached == level->ID);
  m_disableGo->SetActive(reached < level->ID);
}

}  // namespace game
