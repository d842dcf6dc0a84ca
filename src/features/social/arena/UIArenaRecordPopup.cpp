/*
 * Tidies and sorts the current arena's own log, not a copy of it, each time the base class asks
 * for the list.
 */
#include "features/social/arena/UIArenaRecordPopup.h"

#include <algorithm>

#include "player/ArenaManager.h"

namespace game {
namespace {

const RegisterClass<UIArenaRecordPopup> kClass;

}  // namespace

void UIArenaRecordPopup::Bind(Binder& b) {
  UIArenaMatchListPopup::Bind(b);
  b("m_records", m_records)("m_emptyGo", m_emptyGo);
}

void UIArenaRecordPopup::ShowList() {
  auto& records = Arenas().CurrentArenaInfo->ArenaLogList;
  // Empty entries must go before the sort, whose comparison dereferences both sides.
  std::erase_if(records, [](const auto& record) { return !record; });
  // Stable, so matches with the same time keep the order they had.
  std::ranges::stable_sort(records, [](const auto& a, const auto& b) { return a->PlayTime > b->PlayTime; });
  m_records.Initialize(records);
  m_emptyGo->SetActive(records.empty());
  // A defence may have changed since its profile was fetched.
  Arenas().ClearCurrentRevengPlayerInfos();
}

}  // namespace game
