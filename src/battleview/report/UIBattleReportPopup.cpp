/*
 * Turns play logs into a report of two sides. SetInfo stores the logs and either shows the only
 * one at once or sorts them and builds a tab for each; the tab's index then selects the log that
 * ReportSettingPlayLog shows.
 */
#include "battleview/report/UIBattleReportPopup.h"

#include <algorithm>

namespace game {
namespace {

const RegisterClass<UIBattleReportPopup> kClass;

// Takes the best over both sides together, each figure on its own, so the three may come from
// different characters. A missing side is skipped, and without any logs all stay 0.
BestFigures BestOf(const protocol::PlayLogInfo& battle) {
  BestFigures best;
  for (const auto& side : {battle.Player, battle.Enemy}) {
    if (!side) continue;
    for (const auto& log : side->GameCharacterLogInfoList) {
      best.DamageDealt = std::max(best.DamageDealt, log->DamageDealt);
      best.DamageTaken = std::max(best.DamageTaken, log->DamageTaken);
      best.Buff = std::max(best.Buff, log->Buff);
    }
  }
  return best;
}

}  // namespace

void UIBattleReportPopup::Bind(Binder& b) {
  b("m_uiBattleReportSide1", m_uiBattleReportSide1)("m_uiBattleReportSide2", m_uiBattleReportSide2);
  b("m_partyStageToggleBack", m_partyStageToggleBack);
}

void UIBattleReportPopup::Initialize() { Ui().Answer<BattleReportRoute>(*this, &UIBattleReportPopup::Show); }

void UIBattleReportPopup::SetInfo(const List<Ref<protocol::PlayLogInfo>>& playLogInfos) {
  m_playLogInfos = playLogInfos;
  const bool hasTabs = m_playLogInfos.size() > 1;
  m_partyStageToggleBack->SetActive(hasTabs);
  if (!hasTabs) return OnChangeToggle(0);
  // Tab indexes point into the sorted list, so the sort must come before the tabs are made. Logs
  // with equal TypeID keep their order.
  std::ranges::stable_sort(m_playLogInfos, {}, [](const auto& log) { return log->TypeID; });
  m_partyStageToggleBack->Initialize(static_cast<int>(m_playLogInfos.size()),
                                     [this](int index) { OnChangeToggle(index); });
  UpdateToggle(0);
}

void UIBattleReportPopup::ReportSettingPlayLog(const protocol::PlayLogInfo& playLogInfo) {
  const BestFigures best = BestOf(playLogInfo);
  m_uiBattleReportSide1->ReportSetting(playLogInfo.Player, best, playLogInfo.IsPlayerWin);
  // The log holds only the player's outcome, so the enemy's is its opposite.
  m_uiBattleReportSide2->ReportSetting(playLogInfo.Enemy, best, !playLogInfo.IsPlayerWin);
}

}  // namespace game
