#pragma once

#include "core/List.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"
#include "gamedata/Enums.h"
#include "ui/UIPopup.h"

namespace game {

struct UICharacterItemData;

// All stats of a character.
class UICharacterStautsPopup : public Popup<UIType::kCharacterStatus> {
 public:
  static void OpenFor(const UICharacterItemData& data);

  void Bind(engine::Binder& b) override;
  void Close() override;
  void SetInfo(const UICharacterItemData& data);

 private:
  List<engine::Weak<engine::Label>> m_textValues;
};

}  // namespace game
