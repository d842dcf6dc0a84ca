#pragma once

#include "core/Ref.h"
#include "engine/Component.h"
#include "engine/Weak.h"
#include "engine/animation/Animator.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "player/UICharacterItemData.h"

namespace game {

class UICharacterInfo;
class UICountingText;
class UINeedCurrencyBar;

// A character's level and stats. Holding the button raises it level by level, each paid at once; when the finger goes,
// one request carries them all.
class UICharacterInfoEquipPanel : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void OnUpdate(float seconds) override;
  void OnHide() override { DisableLevelupOnceButton(); }

  // isLevelup: its numbers run to their new values, and the effect of the level goes on.
  void SetInfo(const Ref<UICharacterItemData>& data, bool isLevelup, bool isShowing);
  // Sends what a running hold has gained.
  void EndHold();
  void DisableLevelupOnceButton();
  void PlayLevelUpAnimation();

 private:
  enum class Growth {
    kNone,     // it can only be looked at
    kOpen,     // level by level
    kAtLimit,  // of its grade
    kFollows,  // the common level
    kShared,   // all characters have one level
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
  engine::Task HideOfferLater();
  UICharacterInfo& Sheet() const;
  TempCharacterInfo& Character() const { return *m_uiCharacterItemData->TempCharacterInfo; }

  engine::Weak<UICountingText> m_textLevel;
  engine::Weak<UICountingText> m_textLife;
  engine::Weak<UICountingText> m_textAtk;
  engine::Weak<UICountingText> m_textBlowDef;
  engine::Weak<UICountingText> m_textCutDef;
  engine::Weak<UICountingText> m_textCombatPower;
  engine::Weak<engine::Node> m_enableButtonLevelUp;
  engine::Weak<engine::Node> m_disableButtonLevelUp;
  engine::Weak<engine::Node> m_buttonLevelSyncGo;
  engine::Weak<UINeedCurrencyBar> m_uiNeedCurrencyBar;
  engine::Weak<engine::Node> m_accountLevelDescriptionGo;  // at the limit
  engine::Weak<engine::Node> m_trainessDescriptionGo;      // follows
  engine::Weak<engine::Node> m_unlimitLevelGo;             // shared
  engine::Weak<engine::Animator> m_levelUpAnimator;
  engine::Weak<engine::Node> m_buttonLevelupOnce;
  engine::Weak<engine::Label> m_textLevelupOnce;

  Ref<UICharacterItemData> m_uiCharacterItemData;
  bool m_isSkillLevelup = false;  // the next level opens a skill level

  bool m_isButtonDown = false;
  float m_buttonDuringTime = 0;  // seconds since the last level
  int m_levelsTaken = 0;         // by this hold, still unknown to the server

  int m_onceTargetLevel = 0;
  bool m_currentInputButtonLevelup = false;  // the finger that brought the offer is still down
  engine::TaskHandle m_levelupOnceCoroutine;
};

}  // namespace game
