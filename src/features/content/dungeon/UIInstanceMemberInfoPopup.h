#pragma once

#include "features/content/dungeon/UIInstanceCharacterItem.h"
#include "ui/kit/Kit.h"

namespace game {

// Lists the members of the run. A tap on one opens its sheet.
class UIInstanceMemberInfoPopup : public Popup<UIType::kInstanceMemberInfo> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

 private:
  void OpenInit() override;

  UIInstanceCharacterGridController m_uiInstanceCharacterGridController;
};

}  // namespace game
