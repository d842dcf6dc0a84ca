#pragma once

#include <string>

#include "gamedata/Enums.h"
#include "model/ModelServices.h"
#include "ui/kit/Kit.h"

namespace game {

// Lists stats, one row for each buff, optionally with the value at the next level beside it. Its look is
// UIStatusView.xml; a screen that wants other rows gives them the same ids.
class UIStatusView : public Component {
 public:
  void Bind(Binder& b) override;

  static std::string GetStatLabel(StatType statType);

  // With isForceOn, the rows after the last buff stay as they are instead of being hidden.
  void SetInfo(const BuffAmounts& BuffValueDIct, bool isForceOn);
  // Rows are paired by their place, so both name the same buffs in the same order; the second may be longer.
  void SetInfo(const BuffAmounts& BuffValueDIct, const BuffAmounts& nextBuffValueDict);

 private:
  void ShowRow(std::size_t row, int buffID, const std::string& value);

  List<Weak<Label>> m_textLabels;
  List<Weak<Label>> m_textValues;
  List<Weak<Image>> m_imageIcons;  // shown on rows in use
  List<Weak<Label>> m_textNextValues;
  List<Weak<Node>> m_lineGos;  // one separator for every two rows; optional in the look
};

}  // namespace game
