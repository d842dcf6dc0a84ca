#pragma once

#include <string>

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

// A character's numbers before and after a strengthening, side by side.
class UIStrengthenStats : public Component {
 public:
  // Combat power, HP, attack, blow defence and slash defence.
  using StatTexts = List<std::string>;
  static StatTexts TextsOf(const UICharacterItemData& character);

  void Bind(Binder& b) override;
  void SetInfo(const StatTexts& before, const StatTexts& after);

 private:
  List<Weak<Label>> m_textsBefore;
  List<Weak<Label>> m_textsAfter;
};

}  // namespace game
