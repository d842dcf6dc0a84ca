#pragma once

#include "battleview/report/UIBattleReportMeter.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {

// One side of a battle's report: who it was, whether it won, and a meter for each of its characters.
class UIBattleReport : public Component {
 public:
  void Bind(Binder& b) override;
  // A log that lacks this side shows nobody, and no meter.
  void ReportSetting(const Ref<protocol::PlayLogUserInfo>& side, const BestFigures& best, bool isWin);

 private:
  Weak<UIProfilePanel> m_profilePanel;
  Weak<Node> m_titleWinSet;
  Weak<Node> m_titleLoseSet;
  List<Weak<UIBattleReportMeter>> m_characterMeters;  // by slot
};

}  // namespace game
