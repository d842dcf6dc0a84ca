/*
 * Shows a character's level and stats, and raises the level step by step while a button is held,
 * or by many levels at once through an offer. SetInfo draws it all and lets GrowthOf decide which
 * buttons and notes appear; as it runs again after each held level, it also ends a hold that
 * cannot go on. A hold begins in OnLevelUpbuttonDown, continues in OnUpdate and ends in EndHold,
 * which reports the levels counted in m_levelsTaken. The offer is worked out at the press and
 * waits in m_onceTargetLevel for its own button.
 */
#include "features/characters/equipment/UICharacterInfoEquipPanel.h"

#include <algorithm>

#include "core/Numbers.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "features/characters/sheet/CharacterSkills.h"
#include "features/characters/sheet/CharacterStatus.h"
#include "features/characters/sheet/LevelUp.h"
#include "features/characters/sheet/UICharacterInfo.h"
#include "features/characters/sheet/UICharacterStautsPopup.h"
#include "features/characters/sheet/UICountingText.h"
#include "features/characters/sheet/UISkillUpgradePopup.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "player/answers/Characters.h"
#include "ui/Story.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

const RegisterClass<UICharacterInfoEquipPanel> kClass;

constexpr float kSecondsPerLevel = 0.2F;
constexpr float kOfferSeconds = 5;
constexpr int kOnceLevelupDist = 20;  // whoever is further behind the strongest is offered many levels at once

// A grade without a row gives 0, so no level lies below the limit and GrowthOf answers kAtLimit.
int LevelLimitOf(const TempCharacterInfo& character) {
  const auto grade = Data().CharacterStrengthenDataStorage()->GetCharacterStrengthenData(character.Grade());
  return grade ? grade->LevelLimit : 0;
}

}  // namespace

void UICharacterInfoEquipPanel::Bind(Binder& b) {
  b("m_textLevel", m_textLevel)("m_textLife", m_textLife)("m_textAtk", m_textAtk);
  b("m_textBlowDef", m_textBlowDef)("m_textCutDef", m_textCutDef)("m_textCombatPower", m_textCombatPower);
  b("m_enableButtonLevelUp", m_enableButtonLevelUp)("m_disableButtonLevelUp", m_disableButtonLevelUp);
  b("m_buttonLevelSyncGo", m_buttonLevelSyncGo)("m_uiNeedCurrencyBar", m_uiNeedCurrencyBar);
  b("m_traineesDescriptionGo", m_traineesDescriptionGo)("m_unlimitLevelGo", m_unlimitLevelGo);
  b("m_accountLevelDescriptionGo", m_accountLevelDescriptionGo)("m_levelUpAnimator", m_levelUpAnimator);
  b("m_buttonLevelupOnce", m_buttonLevelupOnce)("m_textLevelupOnce", m_textLevelupOnce);
  b.On("OnLevelUpbuttonDown", &UICharacterInfoEquipPanel::OnLevelUpbuttonDown);
  b.On("OnLevelupButtonUp", &UICharacterInfoEquipPanel::EndHold);
  b.On("OnClickBlocked", &UICharacterInfoEquipPanel::OnClickBlocked);
  b.On("OnClickOnceLevelup", &UICharacterInfoEquipPanel::OnClickOnceLevelup);
  b.On("OnClickDetailInfo", &UICharacterInfoEquipPanel::OnClickDetailInfo);
  b.On("OnClickMoveLevelSync", &UICharacterInfoEquipPanel::OnClickMoveLevelSync);
}

// The panel has to sit below a UICharacterInfo in the node tree, since the result is dereferenced
// at once.
UICharacterInfo& UICharacterInfoEquipPanel::Sheet() const { return *GetNode().GetInParents<UICharacterInfo>(); }

// --- Drawing

void UICharacterInfoEquipPanel::SetInfo(const Ref<UICharacterItemData>& data, bool isLevelup, bool isShowing) {
  m_uiCharacterItemData = data;
  // After a level the effect has just been started by TakeNextLevel, so only other redraws hide
  // it.
  if (!isLevelup) m_levelUpAnimator->Hide();
  ShowStatus(isLevelup);
  ShowGrowth(isShowing ? Growth::kNone : GrowthOf(Character()));
}

void UICharacterInfoEquipPanel::ShowStatus(bool isLevelup) {
  const auto show = [isLevelup](UICountingText& text, float value, const std::string& finally) {
    isLevelup ? text.CountTo(value, finally) : text.Set(value, finally);
  };
  const TempCharacterInfo& character = Character();
  const Color tint = StatusTint(character);
  show(*m_textLevel, static_cast<float>(character.Level()), std::to_string(character.Level()));
  m_textLevel->SetTint(tint);
  for (const auto& [text, stat] : {std::pair(m_textLife, StatType::HP),
                                   {m_textAtk, StatType::Atk},
                                   {m_textBlowDef, StatType::BlowDef},
                                   {m_textCutDef, StatType::SlashDef}}) {
    show(*text, GetCharacterStatusValue(*m_uiCharacterItemData, stat),
         GetCharacterStatus(*m_uiCharacterItemData, stat, true));
    text->SetTint(tint);
  }
  const float power =
      IsInDungeon(*m_uiCharacterItemData) ? character.InstanceDungeonCombatPower() : character.CombatPower();
  show(*m_textCombatPower, power, ToFormatString(power));
}

// The order decides: the level-sync centre goes before everything, and a character with the common
// level is never kOpen, even when it is below its own limit.
UICharacterInfoEquipPanel::Growth UICharacterInfoEquipPanel::GrowthOf(const TempCharacterInfo& character) {
  const LevelSyncManager& sync = *LevelSyncManager::Instance();
  if (sync.IsExceedLevel || sync.IsExceedAble) return Growth::kInCentre;
  if (character.IsLevelSyncCharacter) return Growth::kFollows;
  return character.Level() < LevelLimitOf(character) ? Growth::kOpen : Growth::kAtLimit;
}

void UICharacterInfoEquipPanel::ShowGrowth(Growth growth) {
  m_uiNeedCurrencyBar->SetActive(growth == Growth::kOpen);
  // Sets the price before IsAble is read, so that the answer belongs to the present level.
  if (growth == Growth::kOpen) ShowNextLevel();
  const bool isOpen = growth == Growth::kOpen && m_uiNeedCurrencyBar->IsAble;
  const bool isInCentre = growth == Growth::kInCentre;
  m_enableButtonLevelUp->SetActive(isOpen);
  // Stands in for the level button when the price cannot be paid, at the limit and for a follower;
  // in the centre another button takes its place, and a character that is only looked at gets
  // none.
  m_disableButtonLevelUp->SetActive(!isOpen && !isInCentre && growth != Growth::kNone);
  m_buttonLevelSyncGo->SetActive(isInCentre);
  m_unlimitLevelGo->SetActive(isInCentre);
  m_traineesDescriptionGo->SetActive(growth == Growth::kFollows);
  m_accountLevelDescriptionGo->SetActive(growth == Growth::kAtLimit);
  // This stops a hold: when the last level reaches the limit or leaves too little for the next
  // one, the levels so far are sent at once.
  if (!isOpen) EndHold();
}

void UICharacterInfoEquipPanel::ShowNextLevel() {
  const int level = Character().Level();
  ShowPrice(*m_uiNeedCurrencyBar, level);
  const auto row = Data().CharacterLevelDataStorage()->GetCharacterLevelData(level);
  // Looks one level ahead: at level 19 it asks whether level 20 opens a skill. TakeNextLevel reads
  // the answer before it takes that level.
  m_isSkillLevelup = row->LevelUpSkillSlot != 0 && SkillOpenedAt(*m_uiCharacterItemData->CharacterData, level + 1);
}

void UICharacterInfoEquipPanel::PlayLevelUpAnimation() {
  m_levelUpAnimator->Hide();  // its sparks begin anew
  m_levelUpAnimator->Show();
  m_levelUpAnimator->Play("Action");
  if (const auto sounds = SoundManager::Instance()) sounds->PlayFX(SoundType::sfx_UI_character_info_levelup, true);
  Sheet().Cheer();
}

// --- The held button

void UICharacterInfoEquipPanel::OnLevelUpbuttonDown() {
  // A second press during a hold would take an extra level outside the rhythm.
  if (m_isButtonDown) return;
  m_isButtonDown = true;
  // Has to come before the first level is taken, because that step may open the skill popup, which
  // withdraws the offer; the other way round the offer would appear after it.
  OfferLevelupOnce();
  TakeNextLevel();
  m_buttonDuringTime -= engine::Frames().SecondsFor(GetNode());  // the present frame's time has passed before the press
}

void UICharacterInfoEquipPanel::OnUpdate(float seconds) {
  const auto& finger = *engine::Input::Instance();
  // Stands before the check for a hold, because the offer outlives the hold and a later tap must
  // still be able to hide it.
  if (finger.WasReleased()) HideOfferOnRelease();
  if (!m_isButtonDown) return;
  // Ends the hold even if the button itself never reports the release.
  if (!finger.IsHeld()) return EndHold();
  // Takes at most one level per frame. With frames of 0.07 seconds the time grows to 0.07, 0.14
  // and 0.21, so every third frame brings a level; the surplus is dropped.
  if (m_buttonDuringTime > kSecondsPerLevel) TakeNextLevel();
  m_buttonDuringTime += seconds;
}

void UICharacterInfoEquipPanel::TakeNextLevel() {
  if (m_isSkillLevelup) return OpenSkillPopup();
  m_buttonDuringTime = 0;
  // Must be counted before SetInfo runs, since SetInfo may end the hold and the request has to
  // include this level.
  ++m_levelsTaken;
  TakeLevel(Character());
  PlayLevelUpAnimation();
  SetInfo(m_uiCharacterItemData, true, false);  // ends the hold where it cannot go on
  // During a tutorial each press gives a single level.
  if (IsTutorialShowing()) EndHold();
}

// A level that opens a skill is taken in the popup of that skill.
void UICharacterInfoEquipPanel::OpenSkillPopup() {
  // Sends the levels gained so far before the popup can take the next one.
  EndHold();
  DisableLevelupOnceButton();
  Ui().Open<UISkillUpgradePopup>()->SetInfo(m_uiCharacterItemData);
  engine::Input::Create().SpareDoubleTap();  // its button takes the same level for the same price
}

void UICharacterInfoEquipPanel::EndHold() {
  m_isButtonDown = false;
  // Reading and clearing the count in one step makes repeated calls harmless: the button, OnUpdate
  // and ShowGrowth may all end the same hold, but only the first call finds levels to send.
  const int levels = std::exchange(m_levelsTaken, 0);
  if (levels == 0) return;
  Api().SendTakenLevels(Character().UID(), levels,
                        Alive(this, [this](bool isKept) { Sheet().SetCurrentCharacterInfo(isKept); }));
}

// Tells why the button is blocked, unless a note on the panel does.
void UICharacterInfoEquipPanel::OnClickBlocked() { Refuse(m_uiNeedCurrencyBar->IsActive() ? "mn_nom_shop_09" : ""); }

// --- Many levels at once, for those who are far behind the strongest

void UICharacterInfoEquipPanel::OfferLevelupOnce() {
  // Cleared first, so that an early return leaves 0, which OnClickOnceLevelup turns away.
  m_onceTargetLevel = 0;
  const int level = Character().Level();
  const int highest = LevelSyncManager::Instance()->CharacterHighLevel();
  // The gap must be more than 20: with the strongest at level 50, a character of level 29 gets the
  // offer and one of level 30 does not.
  if (highest - level <= kOnceLevelupDist) return;
  const int payable = Data().CharacterLevelDataStorage()->GetSkillLevelAbleConsume(
      level, highest - 1, Player().CharacterEXP(), Player().Gold(), Player().GetItemCount(ItemID::GrowthPill));
  // The grade still caps what the player can pay for: if the means reach level 45 but the limit is
  // 40, the offer is for 40.
  m_onceTargetLevel = std::min(LevelLimitOf(Character()), payable);
  if (m_onceTargetLevel < 2) return;
  m_textLevelupOnce->SetText(Texts().GetString("ui_main_42", m_onceTargetLevel));
  m_buttonLevelupOnce->Show();
  m_currentInputButtonLevelup = true;
  // A countdown left from an earlier press would hide the new offer too soon.
  m_levelupOnceCoroutine.Stop();
  m_levelupOnceCoroutine = Start(HideOfferLater());
}

Task UICharacterInfoEquipPanel::HideOfferLater() {
  co_await Seconds(kOfferSeconds);
  m_buttonLevelupOnce->Hide();
}

// The release of the press that brought the offer finds the flag set, clears it and lets the offer
// stay; the next release finds it clear and hides the offer.
void UICharacterInfoEquipPanel::HideOfferOnRelease() {
  if (!std::exchange(m_currentInputButtonLevelup, false)) DisableLevelupOnceButton();
}

void UICharacterInfoEquipPanel::DisableLevelupOnceButton() {
  m_levelupOnceCoroutine.Stop();
  m_buttonLevelupOnce->Hide();
}

void UICharacterInfoEquipPanel::OnClickOnceLevelup() {
  DisableLevelupOnceButton();
  const int level = Character().Level();
  if (m_onceTargetLevel <= level) return;  // a held button has passed that level meanwhile
  // Counts from the present level, as the hold may have moved it: with a target of 30 and a
  // character now at 15, it prices and requests 15 levels.
  const LevelUpNeed need = Data().CharacterLevelDataStorage()->GetLevelUpNeed(level, m_onceTargetLevel);
  // The means are checked again, because levels taken since the offer have been paid from them.
  if (!CanPay({ItemID::CharacterEXP, need.Exp}) || !CanPay({ItemID::Gold, need.Coin}) ||
      !CanPay({ItemID::GrowthPill, need.Pill})) {
    return Refuse("mn_nom_shop_09");
  }
  // Unlike a held level, nothing is raised here before the answer comes. The effect is played
  // after the redraw, since a plain SetInfo would hide it.
  Api().SendCharacterLevelUp(Character().UID(), m_onceTargetLevel - level, Alive(this, [this] {
                               Sheet().SetCurrentCharacterInfo(true);
                               PlayLevelUpAnimation();
                             }));
}

// --- Where it leads

void UICharacterInfoEquipPanel::OnClickDetailInfo() { UICharacterStautsPopup::OpenFor(*m_uiCharacterItemData); }

void UICharacterInfoEquipPanel::OnClickMoveLevelSync() {
  Ui().Close(UIType::kCharacterInfo);
  ShortcutManager::Create().OnClickShortCut(ShortcutType::Trainning);
}

}  // namespace game
