#pragma once

#include <cstdint>

#include "battleview/CharacterInstance.h"
#include "features/social/hunt/UIGuildHuntItem.h"
#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// The guild screen's panel of a hunt: the boss with his skills, the guild's latest battles, and the way into a battle.
class UIGuildHuntPanel : public UIPanel {
 public:
  void Bind(Binder& b) override;
  // Shows the hunt and the battles of the last SetInfo(), without asking the server.
  void OnPanel() override;
  void ClosePanel() override;

  // Call it before OnPanel().
  void SetInfo(std::int32_t huntID, const List<Ref<protocol::GuildHuntPlayInfo>>& plays);

 private:
  void ShowBoss();
  void ShowSkills();
  void RemoveBossModel();
  std::int32_t AttemptsLeft() const;
  void OnClickStart();
  void OnClickInfo();
  void OnClickRewardInfo();
  void OnClickMyHuntLog();

  std::int32_t m_huntID = 0;
  Weak<CharacterInstance> m_bossModel;
  TaskHandle m_countdown;

  Weak<Node> m_bossPivot;
  Weak<Label> m_textBossName;
  List<Weak<Image>> m_skillImages;
  Weak<Label> m_textRemainTime;
  Weak<Label> m_textAttempts;
  Weak<Node> m_noAttemptGo;
  PooledList<UIGuildHuntItem> m_plays;
  Weak<Node> m_emptyGo;
};

}  // namespace game
