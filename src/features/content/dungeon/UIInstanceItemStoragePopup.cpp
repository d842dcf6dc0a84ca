/*
 * Lists the run's lasting items, one templated row each, and shows a separate node when there are
 * none. The list is fetched again in OpenInit, so the popup holds no items of its own.
 */
#include "features/content/dungeon/UIInstanceItemStoragePopup.h"

#include "features/content/dungeon/DungeonRules.h"
#include "features/content/dungeon/UIInstanceItem.h"

namespace game {
namespace {

const RegisterClass<UIInstanceItemStoragePopup> kClass;

}  // namespace

void UIInstanceItemStoragePopup::Bind(Binder& b) {
  b("m_itemTemplate", m_itemTemplate)("m_contentTransform", m_contentTransform)("m_emptyGo", m_emptyGo);
}

void UIInstanceItemStoragePopup::OpenInit() {
  const DungeonItems items = LastingItems();
  ShowRows(*m_contentTransform, m_itemTemplate, items,
           [](UIInstanceItem& widget, const auto& item) { widget.Setup(*item); });
  m_emptyGo->SetActive(items.empty());
}

}  // namespace game
