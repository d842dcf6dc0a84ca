/*
 * Declares the item for one opponent, which keeps the offer so that the later clicks on the
 * profile and the challenge can use it.
 */
#pragma once

#include "protocol/battle/Arena.h"
#include "ui/kit/Kit.h"

namespace game {

class UIArenaChallengeButton;
class UIProfilePanel;

// One opponent that the server offers.
class UIArenaChallengeItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Ref<protocol::ArenaMatchingInfo>& offer);

 private:
  void OnClickProfile();
  void Challenge(protocol::ArenaPriceType price);

  // Null until the first SetInfo, and replaced by each further one.
  Ref<protocol::ArenaMatchingInfo> m_arenaMatchingInfo;
  Weak<UIProfilePanel> m_profilePanel;
  Weak<Label> m_textPoint;
  Weak<Label> m_textCombatPower;
  Weak<UIArenaChallengeButton> m_challengeButton;
};

}  // namespace game
