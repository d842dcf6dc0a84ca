/*
 * Fills the popup from the sync manager when it opens: the text on the cap, the count of
 * characters and their grid.
 */
#include "features/characters/levelsync/UISyncLevelInfoPopup.h"

#include <string>

#include "player/LevelSyncManager.h"

namespace game {
namespace {

const RegisterClass<UISyncLevelInfoPopup> kClass;

}  // namespace

void UISyncLevelInfoPopup::Bind(Binder& b) {
  b("m_textDesc", m_textDesc)("m_textCount", m_textCount)("m_grid", m_grid);
}

void UISyncLevelInfoPopup::OpenInit() {
  const LevelSyncManager& sync = *LevelSyncManager::Instance();
  // A maximum of 0 gets a text of its own; the number goes to either text.
  const char* key = sync.SyncExceedMaxLevel == 0 ? "ui_synccenter_exceed_no_cap" : "ui_synccenter_exceed_info_desc";
  m_textDesc->SetText(Texts().GetString(key, sync.SyncExceedMaxLevel));
  m_textCount->SetText(std::to_string(sync.ExceedLevelCharacterNum));
  m_grid.Initialize(EntriesOf(sync.MythCharacterInfoList, kType));
}

}  // namespace game
