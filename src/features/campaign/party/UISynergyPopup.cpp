/*
 * Builds one table for realms and one for jobs. The game data decides which rows appear, and the
 * party's reached bonuses only decide the member count that each row is set up with.
 */
#include "features/campaign/party/UISynergyPopup.h"

#include "ui/widgets/UISetBonusRow.h"

namespace game {
namespace {

const RegisterClass<UISynergyPopup> kClass;

constexpr int kMinCharacterCount = 2;

void ShowCaptions(const List<Weak<Label>>& captions) {
  int members = kMinCharacterCount;
  // Captions count up from two members, so three of them get 2, 3 and 4.
  for (const auto& caption : captions) caption->SetText(Texts().GetString("ui_battle_set_bonus_number", members++));
}

// One row for each realm or job that has a bonus, with the number of party members who share it.
List<SetBonus> RowsOf(SynergyCategoryType category, int lastType, const List<SetBonus>& reached) {
  List<SetBonus> rows;
  // The last type is included, and types are taken as numbers without gaps from 0. A realm or job
  // added behind the last one needs a new bound in SetActiveBuff.
  for (int type = 0; type <= lastType; ++type) {
    // A count of 0 stands unless the party has reached this bonus, so unreached rows are listed
    // too.
    SetBonus row{category, type, 0};
    for (const SetBonus& bonus : reached) {
      if (bonus.Category == category && bonus.Type == type) row = bonus;
    }
    if (!row.Tiers().empty()) rows.push_back(row);
  }
  return rows;
}

}  // namespace

void UISynergyPopup::Bind(Binder& b) {
  b("m_realmBuffs", m_realmBuffs)("m_jobBuffs", m_jobBuffs)("m_rowTemplate", m_rowTemplate);
  b("m_realmTextMemberNums", m_realmTextMemberNums)("m_jobTextMemberNums", m_jobTextMemberNums);
}

void UISynergyPopup::SetActiveBuff(const List<SetBonus>& reached) {
  ShowCaptions(m_realmTextMemberNums);
  ShowCaptions(m_jobTextMemberNums);
  ShowTable(*m_realmBuffs, RowsOf(SynergyCategoryType::Realm, static_cast<int>(RealmType::Outlaw), reached));
  ShowTable(*m_jobBuffs, RowsOf(SynergyCategoryType::Job, static_cast<int>(JobType::Healer), reached));
}

void UISynergyPopup::ShowTable(Node& table, const List<SetBonus>& rows) {
  ShowRows(table, m_rowTemplate, rows, [](UIBattleSetBonusBuff& row, const SetBonus& bonus) { row.Setup(bonus); });
}

}  // namespace game
