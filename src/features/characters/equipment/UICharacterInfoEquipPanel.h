#pragma once

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterInfo;
class UICountingText;
class UINeedCurrencyBar;

// A character's level and stats. Holding the button raises it level by level, each paid at once; when the finger goes,
// one request carries them all.
class UICharacterInfoEquipPanel : public Component {
 public:
  void Bind(Binder& b) override;
  void OnUpdate(float seconds) override;
  void OnHide() override { DisableLevelupOnceButton(); }

  // With isLevelup the numbers run to their new values, and the effect of the level goes on.
  void SetInfo(const Ref<UICharacterItemData>& data, bool isLevelup, bool isShowing);
  // Ends a running hold, and sends the levels that it has gained.
  void EndHold();
  void DisableLevelupOnceButton();
  void PlayLevelUpAnimation();

 private:
  enum class Growth {
    kNone,      // the character can only be looked at
    kOpen,      // levels can be taken one by one
    kAtLimit,   // the grade allows no further level
    kFollows,   // the character has the common level
    kInCentre,  // levels rise in the level-sync centre only
  };

  static Growth GrowthOf(const TempCharacterInfo& character);
  void ShowStatus(bool isLevelup);
  void ShowGrowth(Growth growth);
  void ShowNextLevel();
  void OnLevelUpbuttonDown();
  void OnClickBlocked();
  void OnClickOnceLevelup();
  void OnClickDetailInfo();
  void OnClickMoveLevelSync();
  void OfferLevelupOnce();
  void HideOfferOnRelease();
  void TakeNextLevel();
  void OpenSkillPopup();
  Task HideOfferLater();
  UICharacterInfo& Sheet() const;
  TempCharacterInfo& Character() const { return *m_uiCharacterItemData->TempCharacterInfo; }

  Weak<UICountingText> m_textLevel;
  Weak<UICountingText> m_textLife;
  Weak<UICountingText> m_textAtk;
  Weak<UICountingText> m_textBlowDef;
  Weak<UICountingText> m_textCutDef;
  Weak<UICountingText> m_textCombatPower;
  Weak<Node> m_enableButtonLevelUp;
  Weak<Node> m_disableButtonLevelUp;
  Weak<Node> m_buttonLevelSyncGo;
  Weak<UINeedCurrencyBar> m_uiNeedCurrencyBar;
  Weak<Node> m_accountLevelDescriptionGo;  // at the limit
  Weak<Node> m_traineesDescriptionGo;      // follows
  Weak<Node> m_unlimitLevelGo;             // in the centre
  Weak<Animator> m_levelUpAnimator;
  Weak<Node> m_buttonLevelupOnce;
  Weak<Label> m_textLevelupOnce;

  Ref<UICharacterItemData> m_uiCharacterItemData;
  bool m_isSkillLevelup = false;  // the next level opens a skill level

  bool m_isButtonDown = false;
  float m_buttonDuringTime = 0;  // seconds since the last level
  int m_levelsTaken = 0;         // taken by this hold and not yet reported to the server

  int m_onceTargetLevel = 0;
  bool m_currentInputButtonLevelup = false;  // the finger that brought the offer is still down
  TaskHandle m_levelupOnceCoroutine;
};

}  // namespace game
