/*
 * Runs a popup of two panels, of which one shows at a time. OpenInit fills both before the player
 * sees the status panel, and the back key leads from the info panel to the status panel before it
 * closes the popup.
 */
#include "features/characters/collection/UICharacterDictionrayPopup.h"

#include <algorithm>

#include "features/characters/collection/UICollectionLevel.h"
#include "gamedata/Data.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Encyclopedia.h"

namespace game {
namespace {

const RegisterClass<UICharacterDictionrayPopup> kClass;

}  // namespace

void UICharacterDictionrayPopup::Bind(Binder& b) {
  b("m_statusPanel", m_statusPanel)("m_infoPanel", m_infoPanel)("m_level", m_level);
  b("m_totalBonuses", m_totalBonuses)("m_levels", m_levels);
  b.On("OnClickInfo", &UICharacterDictionrayPopup::OnClickInfo);
  b.On("OnClickBack", &UICharacterDictionrayPopup::OnClickBack);
}

void UICharacterDictionrayPopup::OpenInit() {
  OnInfoPanel();  // a list must be visible to be scrolled
  ListLevels();
  OnStatusPanel();
  m_level->Refresh();
  SetTotalStatus();
}

void UICharacterDictionrayPopup::SetTotalStatus() {
  m_totalBonuses->SetInfo(Player().EncyclopediaBuffValueDict, false);
}

void UICharacterDictionrayPopup::ListLevels() {
  List<Row<EncyclopediaData>> levels;
  // Binding by reference matters, because the address kept must be that of the table's own row and
  // not of a copy that ends with its turn of the loop.
  for (const auto& [id, level] : Data().EncyclopediaDataStorage()->EncyclopediaDataDict()) levels.push_back(&level);
  m_levels.Initialize(levels);
  // Level 5 scrolls to index 4. A level beyond the end of the list is cut to its count, and at
  // level 1 or below the list stays where it is.
  const int reached = std::min(Player().EncyclopediaInfo->Level, m_levels.Count());
  if (reached > 1) m_levels->ScrollTo(reached - 1);
}

void UICharacterDictionrayPopup::OnClickInfo() {
  Accept();
  OnInfoPanel();
}

void UICharacterDictionrayPopup::OnClickBack() {
  Accept();
  OnStatusPanel();
}

bool UICharacterDictionrayPopup::OnBackPressed() {
  if (!m_infoPanel->IsActive()) return UIPopup::OnBackPressed();
  OnStatusPanel();
  return true;
}

}  // namespace game
