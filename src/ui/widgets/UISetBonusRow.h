#pragma once

#include "ui/kit/Kit.h"
#include "ui/widgets/SetBonus.h"

namespace game {

class UICharacterBuffPanel;

// The set bonuses of one party as icons; a tap on one tells what it gives.
//
//   <use blueprint="UISetBonusRow" id="m_mine"/>           m_mine->SetInfo(party.RealmsAndJobs());
class UISetBonusRow : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const RealmsAndJobs& members);
  const List<SetBonus>& Bonuses() const { return m_bonuses; }

 private:
  void OnClickBuff(int index);

  List<Weak<Node>> m_cells;
  List<Weak<Image>> m_icons;
  List<Weak<Label>> m_counts;
  Weak<UICharacterBuffPanel> m_panel;
  List<SetBonus> m_bonuses;
};

// A list row that shows all tiers of one realm's or job's bonus.
class UIBattleSetBonusBuff : public Component {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  // Highlights the tier that bonus.Count reaches; a count of 0 highlights none.
  void Setup(const SetBonus& bonus);

 private:
  Weak<Image> m_iconImage;
  Weak<Label> m_title;
  List<Weak<Label>> m_textBuffNames;
  List<Weak<Label>> m_textBuffValues;
  Color m_normalColor;
  Color m_activeColor;
};

}  // namespace game
