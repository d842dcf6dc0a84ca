#pragma once

#include <string_view>

#include "engine/Component.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"

namespace game {

// The number that flies up from a hit or a healing, or the mark that stands in its place.
class DamageInstance : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;

  void SetNumber(bool isLeftPlayer, int number, bool isCritical = false, bool isEvade = false, bool isBlock = false);

 private:
  engine::Label& TextFor(bool isLeftPlayer, bool isCritical) const;

  engine::Weak<engine::Node> m_critical;
  engine::Weak<engine::Node> m_evade;
  engine::Weak<engine::Node> m_block;
  engine::Weak<engine::Label> m_enemyDamageText;
  engine::Weak<engine::Label> m_playerDamageText;
  engine::Weak<engine::Label> m_playerCriticalText;
  engine::Weak<engine::Label> m_playerHealText;
  bool m_isHealInstance = false;
};

// The name of a buff that has just begun.
class BuffNoticeInstance : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;

  void SetText(std::string_view text, bool isGoodBuff);

 private:
  engine::Weak<engine::Label> m_text;
  engine::Color m_goodBuffColor;
  engine::Color m_badBuffColor;
};

class PunchMachineEffect : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void SetText(int score);

 private:
  engine::Weak<engine::Label> m_scoreText;
};

}  // namespace game
