#pragma once

#include <string>

#include "gamedata/Enums.h"
#include "model/ModelServices.h"
#include "ui/kit/Kit.h"

namespace game {

// What a set of buffs adds to a character: a row for each, in their order, with the value after the next level beside
// it on screens of growth. Its look is UIStatusView.xml; a screen with rows of its own binds the same ids.
class UIStatusView : public Component {
 public:
  void Bind(Binder& b) override;

  static std::string GetStatLabel(StatType statType);

  // isForceOn: rows beyond these keep what they show.
  void SetInfo(const BuffAmounts& BuffValueDIct, bool isForceOn);
  // Rows are paired by their place, so both name the same buffs in the same order; the second may be longer.
  void SetInfo(const BuffAmounts& BuffValueDIct, const BuffAmounts& nextBuffValueDict);

 private:
  void ShowRow(std::size_t row, int buffID, const std::string& value);

  List<Weak<Label>> m_textLables;
  List<Weak<Label>> m_textValues;
  List<Weak<Image>> m_imageIcons;  // shown on rows in use
  List<Weak<Label>> m_textNextValues;
  List<Weak<Node>> m_lineGos;  // one for two rows; may be absent
};

}  // namespace game
