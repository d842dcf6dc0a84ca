#pragma once

#include "core/List.h"
#include "engine/Component.h"
#include "engine/Weak.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "ui/widgets/SetBonus.h"

namespace game {

// The set bonuses of one party as icons; a tap on one tells what it gives.
//
//   <use blueprint="UISetBonusRow" id="m_mine"/>           m_mine->SetInfo(party.RealmsAndJobs());
class UISetBonusRow : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void SetInfo(const RealmsAndJobs& members);
  const List<SetBonus>& Bonuses() const { return m_bonuses; }

 private:
  void OnClickBuff(int index);

  List<engine::Weak<engine::Node>> m_cells;
  List<engine::Weak<engine::Image>> m_icons;
  List<engine::Weak<engine::Label>> m_counts;
  List<SetBonus> m_bonuses;
};

// One realm or job with all that it gives, as a row of a list.
class UIBattleSetBonusBuff : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;
  // Marks the tier that so many members reach; a count of 0 marks none.
  void Setup(const SetBonus& bonus);

 private:
  engine::Weak<engine::Image> m_iconImage;
  engine::Weak<engine::Label> m_title;
  List<engine::Weak<engine::Label>> m_textBuffNames;
  List<engine::Weak<engine::Label>> m_textBuffValues;
  engine::Color m_normalColor;
  engine::Color m_activeColor;
};

}  // namespace game
