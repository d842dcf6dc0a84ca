#pragma once

#include "protocol/battle/Arena.h"
#include "ui/kit/Kit.h"

namespace game {

class UIArenaChallengeButton;
class UIProfilePanel;

// One match of the player: the other player, the change of score, the way to its report and perhaps a revenge.
class UIArenaRecordItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::ArenaLogInfo>& record);

 private:
  bool IsOwnAttack() const;
  const Text& OtherUID() const { return IsOwnAttack() ? m_record->EnemyUID : m_record->PlayerUID; }
  void ShowOtherPlayer();
  void OnClickProfile();
  void OnClickRecord();
  void Avenge(protocol::ArenaPriceType price);

  Ref<protocol::ArenaLogInfo> m_record;
  Weak<UIProfilePanel> m_profilePanel;
  Weak<Label> m_textTime;
  Weak<Label> m_textPoint;
  Weak<Node> m_attackMark;
  Weak<Node> m_defenceMark;
  Weak<UIArenaChallengeButton> m_challengeButton;
};

}  // namespace game
