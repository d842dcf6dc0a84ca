#pragma once

#include "features/characters/levelsync/UILevelSyncItem.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"

namespace game {

class UICurrency;
class UINeedCurrencyBar;
class UISyncCenterCharacterPlacement;

// The level-sync centre. Above the grid of slots it shows the five characters who set the level, or the resonance once
// that is unlocked.
class UILevelSync : public Screen<UIType::kLevelSync> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;
  bool IsAnimating() const override { return m_unlockShow->IsActive(); }

  // Builds the grid anew, after a slot was added or the level has changed.
  void UpdateSlotDatas();
  // Redraws the grid after a change of this slot. The entries keep their order.
  void UpdateSelectedSyncCharacter(int slotNum);
  // Redraws the resonance.
  void UpdateLevelup();
  // Plays the unlock of the resonance, and gives the reward at its end.
  void ShowUnlock(const Ref<protocol::RewardResultInfo>& reward);

 protected:
  void OnOpen() override;

 private:
  void SetInfo();
  void ShowLeaders();
  void ShowSlotCount();
  void ShowSorted(List<Ref<UILevelSyncData>> entries);
  void ShowTotalPower();
  Task PlayUnlock();
  Ref<protocol::RewardResultInfo> EndUnlock();

  void OnClickSort();
  void OnLimitLevelInfo();
  void OnClickUnlockExceedLevel();
  void OnClickExceedLevelup();
  void OnClickBlockedLevelup();
  void OnClickExceedLevelInfo();

  Weak<UICurrency> m_currency;
  Weak<Node> m_placementsGo;
  List<Weak<UISyncCenterCharacterPlacement>> m_placements;
  Weak<Node> m_unlockExceedButton;
  Weak<Label> m_textSlotCount;
  Weak<Label> m_textSort;
  UILevelSyncGridController m_grid;

  Weak<Node> m_exceedGo;
  Weak<Label> m_textExceedLevel;
  Weak<Gauge> m_expGauge;
  Weak<Label> m_textCombatPower;
  Weak<UINeedCurrencyBar> m_costBar;
  List<Weak<Node>> m_levelupButtons;  // the grey one, then the usable one
  List<Weak<Label>> m_textLevelups;
  Weak<Animator> m_unlockShow;  // covers the screen and takes all touches while it is shown

  SyncSortType m_sortType = SyncSortType::SlotNum;
  Ref<protocol::RewardResultInfo> m_unlockReward;  // waits for the end of the show
};

}  // namespace game
