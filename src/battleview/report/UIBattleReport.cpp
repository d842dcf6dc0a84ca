/*
 * Fills one side of the report by walking the meters in slot order and looking up the log of the
 * character in each slot. The best figures are only passed through to the meters.
 */
#include "battleview/report/UIBattleReport.h"

#include "core/Records.h"
#include "player/StageManager.h"

namespace game {
namespace {

const RegisterClass<UIBattleReport> kClass;

// Takes two steps, since the position is in the deck and the figures are in the logs: the UID
// joins them. Gives null for an empty slot or a character without a log, and the meter is then
// hidden.
Ref<protocol::PlayLogGameCharacterInfo> LogOfSlot(const protocol::PlayLogUserInfo& side, int slot) {
  const auto member = FindBy(side.Deck, &protocol::DeckGameCharacterInfo::Position, slot);
  if (!member) return nullptr;
  for (const auto& log : side.GameCharacterLogInfoList) {
    if (log->GameCharacter && log->GameCharacter->UID == member->UID) return log;
  }
  return nullptr;
}

}  // namespace

void UIBattleReport::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_titleWinSet", m_titleWinSet)("m_titleLoseSet", m_titleLoseSet);
  b("m_characterMeters", m_characterMeters, StageManager::kPartySize);
}

void UIBattleReport::ReportSetting(const Ref<protocol::PlayLogUserInfo>& side, const BestFigures& best, bool isWin) {
  m_profilePanel->SetInfo(side ? side->BasicInfo : nullptr);
  ShowTwin(m_titleWinSet, m_titleLoseSet, isWin);
  int slot = 0;
  for (const auto& meter : m_characterMeters) {
    const auto log = side ? LogOfSlot(*side, slot++) : nullptr;
    meter->SetActive(!!log);
    if (log) meter->Setup(*log, best);
  }
}

}  // namespace game
