/*
 * Shows a character's icon, greyed if it died, and sets each of three figures against the battle's
 * best of the same kind. All three go through Figure::Show, so text and bar follow the same rule
 * for a best of 0.
 */
#include "battleview/report/UIBattleReportMeter.h"

#include "core/Numbers.h"
#include "model/TempCharacterInfo.h"

namespace game {
namespace {

const RegisterClass<UIBattleReportMeter> kClass;

}  // namespace

void UIBattleReportMeter::Bind(Binder& b) {
  b("m_characterItem", m_characterItem);
  b("m_textDamageDealt", m_damageDealt.Text)("m_meterDamageDealt", m_damageDealt.Meter);
  b("m_textDamageTaken", m_damageTaken.Text)("m_meterDamageTaken", m_damageTaken.Meter);
  b("m_textHealing", m_healing.Text)("m_meterHealing", m_healing.Meter);
}

void UIBattleReportMeter::Setup(const protocol::PlayLogGameCharacterInfo& log, const BestFigures& best) {
  // The icon's data takes a character object and not a log, so the logged character is wrapped in
  // a temporary one.
  const auto character = MakeRef<TempCharacterInfo>();
  character->GameCharacterInfo = log.GameCharacter;
  m_characterItem->Setup(MakeRef<UICharacterItemData>(character), /*syncCheckByLevel=*/true);
  if (log.IsDead) m_characterItem->SetGrayScale();
  m_damageDealt.Show(log.DamageDealt, best.DamageDealt);
  m_damageTaken.Show(log.DamageTaken, best.DamageTaken);
  m_healing.Show(log.Buff, best.Buff);
}

void UIBattleReportMeter::Figure::Show(std::int32_t value, std::int32_t best) const {
  // A best of 0 means that nobody has a figure to compare with, so text and bar show 0 and Share
  // is not asked for a part of nothing.
  Text->SetText(best == 0 ? "0" : ToFormatString(value));
  Meter->SetValue(best == 0 ? 0 : Share(value, best));
}

}  // namespace game
