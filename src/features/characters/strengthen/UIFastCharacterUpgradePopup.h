/*
 * Keeps the strengthenings in pooled rows that serve both as the display and as the source of the
 * request, so no second list has to be kept in step.
 */
#pragma once

#include <string_view>

#include "features/characters/strengthen/UIFastCharacterUpgradeItem.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/lists/PooledList.h"

namespace game {

// Lists many strengthenings and sends them in one request.
class UIFastCharacterUpgradePopup : public Popup<UIType::kFastStrengthen, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;

  void SetInfo(List<Strengthening> strengthenings, std::string_view titleKey);

 private:
  void OnClickStrengthen();

  Weak<Label> m_textTitle;
  PooledList<UIFastCharacterUpgradeItem> m_rows;
};

}  // namespace game
