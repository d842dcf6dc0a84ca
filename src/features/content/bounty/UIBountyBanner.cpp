/*
 * Fills a banner from a bounty's table row. Name, picture and reward follow from the row itself,
 * while the portrait is found through other tables: the first level stage leads to its first
 * monster, and that monster to a character.
 */
#include "features/content/bounty/UIBountyBanner.h"

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIBountyBanner> kClass;

// The first opponent of the first step.
int WantedCharacterOf(const BountyData& bounty) {
  // Needs a bounty with at least one level stage, and a table row for both that stage and its
  // first monster.
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(bounty.LevelStages[0]);
  return Data().StageMonsterDataStorage()->GetStageMonsterData(stage->MonsterID_01)->CharacterID;
}

}  // namespace

void UIBountyBanner::Bind(Binder& b) {
  b("m_bountyImage", m_bountyImage)("m_wantedImage", m_wantedImage)("m_textTitle", m_textTitle);
  b("m_rewardImage", m_rewardImage)("m_textRewardText", m_textRewardText);
}

void UIBountyBanner::SetInfo(const BountyData& bounty) {
  m_bountyImage->SetPicture(Sprites().Get("BountyBanners", bounty.ID));
  m_wantedImage->SetPicture(Sprites().GetCharacterPortrait(WantedCharacterOf(bounty)));
  // The ID is padded to two digits, so bounty 3 uses the key "mn_bounty_title_03".
  m_textTitle->SetText(Texts().GetString(Format("mn_bounty_title_{0:D2}", bounty.ID)));
  m_rewardImage->SetPicture(Sprites().GetItemSmallSprite(bounty.RewardDisplay));
  m_textRewardText->SetText(Texts().GetString("mn_bounty_list_05", Texts().GetItemIDString(bounty.RewardDisplay)));
}

}  // namespace game
