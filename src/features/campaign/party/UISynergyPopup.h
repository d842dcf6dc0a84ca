#pragma once

#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/widgets/SetBonus.h"

namespace game {

class UIBattleSetBonusBuff;

// Lists the set bonuses of all realms and jobs, and highlights the tiers that a party reaches.
class UISynergyPopup : public Popup<UIType::kSynergy, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  void SetActiveBuff(const List<SetBonus>& reached);

 private:
  void ShowTable(Node& table, const List<SetBonus>& rows);

  Weak<Node> m_realmBuffs;
  Weak<Node> m_jobBuffs;
  List<Weak<Label>> m_realmTextMemberNums;
  List<Weak<Label>> m_jobTextMemberNums;
  Blueprint<UIBattleSetBonusBuff> m_rowTemplate;
};

}  // namespace game
