#include "battleview/DamageInstance.h"

#include <string>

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
  b("Critical", Critical)("Evade", Evade)("Block", Block);
  b("EnemyDamageText", EnemyDamageText)("PlayerDamageText", PlayerDamageText);
  b("PlayerCriticalText", PlayerCriticalText)("PlayerHealText", PlayerHealText);
}

engine::Label& DamageInstance::TextFor(bool isLeftPlayer, bool isCritical) const {
  if (!isLeftPlayer) return *EnemyDamageText;
  if (m_isHealInstance) return *PlayerHealText;
  return isCritical ? *PlayerCriticalText : *PlayerDamageText;
}

void DamageInstance::SetNumber(bool isLeftPlayer, int number, bool isCritical, bool isEvade, bool isBlock) {
  Critical->SetActive(isCritical);
  Evade->SetActive(isEvade);
  Block->SetActive(isBlock);
  for (const auto& text : {EnemyDamageText, PlayerDamageText, PlayerCriticalText, PlayerHealText}) text->Hide();
  if (isEvade || isBlock) return;
  engine::Label& text = TextFor(isLeftPlayer, isCritical);
  text.SetText(Format("{0:N0}", number));
  text.Show();
}

void BuffNoticeInstance::Read(engine::Attributes& in) { in("good", m_goodBuffColor)("bad", m_badBuffColor); }

void BuffNoticeInstance::Bind(engine::Binder& b) { b("Text", Text); }

void BuffNoticeInstance::SetText(std::string_view text, bool isGoodBuff) {
  Text->SetText(text);
  Text->SetTint(isGoodBuff ? m_goodBuffColor : m_badBuffColor);
}

void PunchMachineEffect::Bind(engine::Binder& b) { b("ScoreText", ScoreText); }

void PunchMachineEffect::SetText(int score) { ScoreText->SetText(Format("{0:N0}", score)); }

}  // namespace game
