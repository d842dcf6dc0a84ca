#pragma once

#include "battleview/report/UIBattleReport.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/widgets/UIPartyStageToggleBack.h"

namespace game {

// Answers BattleReportRoute: what each character of both sides dealt, took and healed. It is read from play logs, so it
// serves the battle just fought and those that the server has stored.
class UIBattleReportPopup : public Popup<UIType::kBattleReportPopup, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

  // Several logs get a tab each, in the order of their parties. There must be at least one.
  void SetInfo(const List<Ref<protocol::PlayLogInfo>>& playLogInfos);
  void UpdateToggle(int index) { m_partyStageToggleBack->OnClickToggle(index); }
  void ReportSettingPlayLog(const protocol::PlayLogInfo& playLogInfo);

 private:
  void Show(const BattleReportRoute& route) { SetInfo(route.PlayLogs); }
  void OnChangeToggle(int index) { ReportSettingPlayLog(*m_playLogInfos[static_cast<std::size_t>(index)]); }

  Weak<UIBattleReport> m_uiBattleReportSide1;  // the player's
  Weak<UIBattleReport> m_uiBattleReportSide2;
  Weak<UIPartyStageToggleBack> m_partyStageToggleBack;
  List<Ref<protocol::PlayLogInfo>> m_playLogInfos;
};

}  // namespace game
