#pragma once

#include <string>

#include "core/List.h"
#include "engine/Component.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "gamedata/Enums.h"
#include "model/ModelServices.h"

namespace game {

// What a set of buffs adds to a character: a row for each, in their order, with the value after the next level beside
// it on screens of growth. Its look is UIStatusView.xml; a screen with rows of its own binds the same ids.
class UIStatusView : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;

  static std::string GetStatLabel(StatType statType);

  // isForceOn: rows beyond these keep what they show.
  void SetInfo(const BuffAmounts& BuffValueDIct, bool isForceOn);
  // Rows are paired by their place, so both name the same buffs in the same order; the second may be longer.
  void SetInfo(const BuffAmounts& BuffValueDIct, const BuffAmounts& nextBuffValueDict);

 private:
  void ShowRow(std::size_t row, int buffID, const std::string& value);

  List<engine::Weak<engine::Label>> m_textLables;
  List<engine::Weak<engine::Label>> m_textValues;
  List<engine::Weak<engine::Image>> m_imageIcons;  // shown on rows in use
  List<engine::Weak<engine::Label>> m_textNextValues;
  List<engine::Weak<engine::Node>> m_lineGos;  // one for two rows; may be absent
};

}  // namespace game
