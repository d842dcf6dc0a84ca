/*
 * Declares a popup that callers reach through OpenFor, which opens and fills it in one step.
 */
#pragma once

#include "gamedata/Enums.h"
#include "ui/kit/Kit.h"

namespace game {

struct UICharacterItemData;

// All stats of a character.
class UICharacterStautsPopup : public Popup<UIType::kCharacterStatus> {
 public:
  static void OpenFor(const UICharacterItemData& data);

  void Bind(Binder& b) override;
  void Close() override;
  void SetInfo(const UICharacterItemData& data);

 private:
  List<Weak<Label>> m_textValues;
};

}  // namespace game
