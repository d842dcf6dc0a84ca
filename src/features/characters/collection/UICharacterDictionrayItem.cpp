/*
 * Draws one character's card in the collection from its table row and the player's encyclopedia
 * entry for it. Setup is the entry point: whether there is an entry decides the look of the
 * portrait, and the entry then drives the count bar and the reward that is due. It leaves
 * CharacterData and IsGetReward on the card, where whoever receives it through Clicked can read
 * them. The two static functions need no card and work out how far a character can grow.
 */
#include "features/characters/collection/UICharacterDictionrayItem.h"

#include "core/Format.h"
#include "features/characters/sheet/CharacterPreview.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/PackageData.h"
#include "player/ClientDataManager.h"
#include "player/EncyclopediaSteps.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UICharacterDictionrayItem> kClass;

// Reads only the first row of the package, and of that the lower bound; a package without rows
// counts as 0.
int FirstAmountOf(int packageID) {
  const auto& rewards = Data().PackageDataStorage()->GetPackageDataList(packageID);
  return rewards.empty() ? 0 : rewards.front()->MinValue;
}

}  // namespace

// Heroic characters go up to kMax and rare ones to a limit from the game constants; any other
// grade stays as it was born.
int UICharacterDictionrayItem::GetDictCharacterGrade(int bornGrade) {
  if (bornGrade == GradeEnum::kHeroic) return GradeEnum::kMax;
  return bornGrade == GradeEnum::kRare ? Player().GameConstants().RareCharacterMaxGrade : bornGrade;
}

// The level is the limit that belongs to the highest grade, not to the born one; without a row for
// that grade the preview falls back to level 1.
Ref<UICharacterItemData> UICharacterDictionrayItem::GetMaxCharacterInfo(const game::CharacterData& character) {
  const int grade = GetDictCharacterGrade(character.Grade);
  const auto row = Data().CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade);
  return MakePreview(character.ID, grade, row ? row->LevelLimit : 1);
}

void UICharacterDictionrayItem::Read(Attributes& in) {
  in("locked-ground", m_disableGroundColor)("locked-portrait", m_disableColor);
}

void UICharacterDictionrayItem::Bind(Binder& b) {
  b("m_gradeBackground", m_gradeBackground)("m_portrait", m_portrait)("m_realm", m_realm)("m_lockGo", m_lockGo);
  b("m_countBar", m_countBar)("m_textCount", m_textCount)("m_rewardGo", m_rewardGo)("m_textReward", m_textReward);
  b("m_rewardSprites", m_rewardSprites, 2).On("OnClick", &UICharacterDictionrayItem::OnClick);
}

// Without an entry the character counts as not obtained, and both the bar and the reward stay
// hidden.
void UICharacterDictionrayItem::Setup(Row<game::CharacterData> characterData) {
  CharacterData = characterData;
  const auto entry = Player().GetEncyclopediaInfo(characterData->ID);
  ShowPortrait(!!entry);
  // A character without steps has nothing to count towards, so the bar needs both an entry and
  // steps.
  m_countBar->SetActive(entry && !EncyclopediaStepsOf(characterData->ID).empty());
  if (m_countBar->IsActive()) ShowCount(*entry);
  const auto dueStep = entry ? DueEncyclopediaStep(*entry) : nullptr;
  IsGetReward = !!dueStep;
  m_rewardGo->SetActive(IsGetReward);
  if (dueStep) ShowReward(*dueStep);
}

// Sets each property for both cases, so a second Setup on the same card leaves nothing of the
// earlier look behind.
void UICharacterDictionrayItem::ShowPortrait(bool isObtained) {
  m_gradeBackground->SetPicture(Sprites().GetGradeBGSprite(isObtained ? CharacterData->Grade : 0));
  m_gradeBackground->SetTint(isObtained ? SpriteManager::GetIconGradeColor(CharacterData->Grade)
                                        : m_disableGroundColor);
  m_portrait->SetPicture(Sprites().GetCharacterPortrait(CharacterData->ID));
  m_portrait->SetGrey(!isObtained);
  m_portrait->SetTint(isObtained ? Color{} : m_disableColor);
  m_realm->SetPicture(Sprites().GetIconCharacterRealm(static_cast<int>(CharacterData->Realm)));
  m_lockGo->SetActive(!isObtained);
}

// With 3 copies and a next step at 5 the text reads 3/5; once no step is left, the bar gets 1 and
// a fixed text replaces the numbers.
void UICharacterDictionrayItem::ShowCount(const protocol::EncyclopediaCharacterInfo& entry) {
  const auto step = NextEncyclopediaStep(entry);
  m_countBar->SetValue(step ? Share(entry.Count, step->NextGetChracterNum) : 1);
  m_textCount->SetText(step ? Format("{0}/{1}", entry.Count, step->NextGetChracterNum)
                            : Format("<color=#FFD200>{0}</color>", Texts().GetString("mn_chr_Enc_08")));
}

// Experience goes first: the package is looked up only where the step's experience is 0. Index 1
// of the sprites is for experience, index 0 for a package.
void UICharacterDictionrayItem::ShowReward(const CharacterEncExpData& step) {
  const bool isExperience = step.RewardEncEXP != 0;
  ShowOnly(m_rewardSprites, isExperience ? 1 : 0);
  m_textReward->SetText(Format("{0:N0}", isExperience ? step.RewardEncEXP : FirstAmountOf(step.RewardPackageID)));
}

}  // namespace game
