/*
 * Turns a MissionInfo and the design row found by its MissionID into the texts, the gauge and the
 * finished look of one line on a result screen.
 */
#include "battleview/UIBattleMissionLine.h"

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/MissionData.h"
#include "ui/widgets/UIMissionItem.h"

namespace game {
namespace {

const RegisterClass<UIBattleMissionLine> kClass;

}  // namespace

void UIBattleMissionLine::Bind(Binder& b) {
  b("m_textType", m_textType)("m_textTitle", m_textTitle)("m_textProgress", m_textProgress);
  b("m_progress", m_progress)("m_bar", m_bar)("m_enableQuestBg", m_enableQuestBg);
}

void UIBattleMissionLine::SetMissionString(const Ref<protocol::MissionInfo>& mission) {
  const auto row = mission ? Data().MissionDataStorage()->GetMissionData(mission->MissionID) : nullptr;
  SetActive(static_cast<bool>(row));
  if (!row) return;
  // The raw count decides completion, so a Count equal to ClearIndex already gives the gold bar.
  // The numbers and the gauge use the pair from ProgressOf instead, and both must come from that
  // same pair to agree.
  const bool isComplete = mission->Count >= row->ClearIndex;
  const MissionProgress progress = ProgressOf(*mission, *row);
  m_textType->SetText(Texts().GetMissionTypeString(row->Type));
  m_textTitle->SetText(TitleOf(*row));
  m_textProgress->SetText(Format("{0:N0}/{1:N0}", progress.Count, progress.Target));
  m_progress->SetValue(Share(progress.Count, progress.Target));
  m_bar->SetPicture(isComplete ? "bar-fill-gold" : "bar-fill");
  m_enableQuestBg->SetActive(isComplete);
}

}  // namespace game
