#pragma once

#include <array>

#include "battle/BattleLogger.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

class UIArenaBattleResultPanel;
class UIBattleMissionLine;
class UIBattlePlace;
class UIGuildHuntProgressBar;
class UISubCampaignChapterBattleResult;

// What a battle brought: the reward and the mission that is nearest to its end, or, after a defeat, what helps. From
// here the player goes back to where the battle came from, tries again, or goes to what helps.
class UIBattleResult : public Screen<UIType::kBattleResult> {
 public:
  void Bind(Binder& b) override;
  // Refreshes the currencies and shows what was taken apart on arrival.
  void Close() override;
  bool OnBackPressed() override;

  // Call it after opening. The reward is given to the player only afterwards, or no hero in it would be new.
  void SetResult(const Ref<battle::BattleLogger>& result, const Ref<protocol::RewardResultInfo>& reward);
  // A guild hunt is always shown as won, also when the whole party has fallen.
  void SetGuildHuntResult(const UIGuildHuntProgressBar& ingameProgressBar, const Ref<battle::BattleLogger>& result,
                          const Ref<protocol::RewardResultInfo>& reward);

  // Like SetResult, for the match whose rounds the ArenaManager holds.
  void SetArenaResult(const Ref<protocol::RewardResultInfo>& reward);

 private:
  enum FailShortCut { MoveChangePos = 0, CharacterUpgrade = 1, ChangeEquipment = 2 };

  void ShowOutcome(bool isWin);
  void ShowParty(const Ref<protocol::PlayLogInfo>& log, bool isWin, const Ref<protocol::RewardResultInfo>& reward);
  void ShowWin(const Ref<protocol::RewardResultInfo>& reward);
  void ShowLoss();
  // Shows, after the outcome, who joins the party, and then the rewards one by one, or the stars of a side story. A tap
  // shortens the show.
  Task Celebrate(Weak<ListView> rewards);
  void SetGiftsTouchable(bool isTouchable);
  void OnClickScreen();
  void ShowPartiesLeft();
  void CloseAndOpenMain();
  void LeaveForStageScreen();
  void OnClickNext();
  void OnClickRetry();
  void OnClickBattleReport();
  void OnClickFailShortcut(int index);

  Weak<Node> m_winObjects;
  Weak<Node> m_loseObjects;
  Weak<Node> m_chapterWinPanel;
  Weak<UISubCampaignChapterBattleResult> m_subChapterWinPanel;
  Weak<UIArenaBattleResultPanel> m_uiArenaBattleResultPanel;
  List<Weak<Node>> m_chapterEnableGos;      // hidden after an arena match, which cannot be tried again
  List<Weak<Node>> m_partyStageDisableGos;  // hidden until all of several parties have won
  Weak<Node> m_nextPartyGo;                 // stands in their place
  Weak<Label> m_textPartiesWon;
  Weak<Label> m_textNextParty;
  Weak<Node> m_rewardsGo;  // hidden after a victory that brought nothing
  UIRewardGridController m_uiRewardGridController;
  Weak<UIGuildHuntProgressBar> m_guildHuntProgressBar;
  Weak<UIBattleMissionLine> m_missionBlock;
  Weak<Label> m_textRewards;
  std::array<Weak<Label>, 2> m_textFailShortCut;
  std::array<Weak<Node>, 2> m_failMoveButtons;
  Weak<UIBattlePlace> m_place;
  Weak<Node> m_gifts;
  Weak<Label> m_textNewHero;
  Weak<ListView> m_rewardsToCome;
  TaskHandle m_celebration;
  Ref<battle::BattleLogger> m_battleLogger;
  List<Ref<protocol::ItemInfo>> m_autoDismantleItems;
};

}  // namespace game
