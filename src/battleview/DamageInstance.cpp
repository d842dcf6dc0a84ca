/*
 * Fills in the looks of three effects: a damage or healing number, the notice of a buff and a
 * score. Settings of the look come in through Read() and its nodes through Bind(), which must have
 * run before a setter writes to them. The setters write each state anew, so nothing of an earlier
 * call shows through.
 */
#include "battleview/DamageInstance.h"

#include "core/Format.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace game {
namespace {

const engine::RegisterClass<DamageInstance> kDamage;
const engine::RegisterClass<BuffNoticeInstance> kBuffNotice;
const engine::RegisterClass<PunchMachineEffect> kPunchMachine;

}  // namespace

void DamageInstance::Read(engine::Attributes& in) { in("heals", m_isHealInstance); }

void DamageInstance::Bind(engine::Binder& b) {
  b("m_critical", m_critical)("m_evade", m_evade)("m_block", m_block);
  b("m_enemyDamageText", m_enemyDamageText)("m_playerDamageText", m_playerDamageText);
  b("m_playerCriticalText", m_playerCriticalText)("m_playerHealText", m_playerHealText);
}

engine::Label& DamageInstance::TextFor(bool isLeftPlayer, bool isCritical) const {
  // The side is asked first, then healing, then critical: an enemy's number uses one label in all
  // cases, and a critical healing on the left uses m_playerHealText.
  if (!isLeftPlayer) return *m_enemyDamageText;
  if (m_isHealInstance) return *m_playerHealText;
  return isCritical ? *m_playerCriticalText : *m_playerDamageText;
}

void DamageInstance::SetNumber(bool isLeftPlayer, int number, bool isCritical, bool isEvade, bool isBlock) {
  m_critical->SetActive(isCritical);
  m_evade->SetActive(isEvade);
  m_block->SetActive(isBlock);
  for (const auto& text : {m_enemyDamageText, m_playerDamageText, m_playerCriticalText, m_playerHealText}) text->Hide();
  // No number goes with these two marks, so all four labels stay hidden.
  if (isEvade || isBlock) return;
  engine::Label& text = TextFor(isLeftPlayer, isCritical);
  text.SetText(Format("{0:N0}", number));
  text.Show();
}

void BuffNoticeInstance::Read(engine::Attributes& in) { in("good", m_goodBuffColor)("bad", m_badBuffColor); }

void BuffNoticeInstance::Bind(engine::Binder& b) { b("m_text", m_text); }

void BuffNoticeInstance::SetText(std::string_view text, bool isGoodBuff) {
  m_text->SetText(text);
  m_text->SetTint(isGoodBuff ? m_goodBuffColor : m_badBuffColor);
}

void PunchMachineEffect::Bind(engine::Binder& b) { b("m_scoreText", m_scoreText); }

void PunchMachineEffect::SetText(int score) { m_scoreText->SetText(Format("{0:N0}", score)); }

}  // namespace game
