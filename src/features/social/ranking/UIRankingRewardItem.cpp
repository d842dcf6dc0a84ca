/*
 * Shows one first achievement with the player who reached it and its reward, and has buttons to
 * claim the reward and to open that player's card. Setup keeps the achievement and the achiever,
 * and both buttons work from those, so it has to run before either is tapped.
 */
#include "features/social/ranking/UIRankingRewardItem.h"

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "features/social/ranking/Rankings.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "player/FirstAchievements.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIRankingRewardItem> kClass;

}  // namespace

void UIRankingRewardItem::Bind(Binder& b) {
  b("m_imageProfile", m_imageProfile)("m_textNickName", m_textNickName);
  b("m_textTitle", m_textTitle)("m_textTime", m_textTime);
  b("m_rewardIcon", m_rewardIcon)("m_receiveButton", m_receiveButton)("m_checkGo", m_checkGo);
  b.On("OnClickReceive", &UIRankingRewardItem::OnClickReceive).On("OnClickInfo", &UIRankingRewardItem::OnClickInfo);
}

void UIRankingRewardItem::Setup(const Ref<protocol::RankingFirstAchieveInfo>& achievement) {
  m_achievement = achievement;
  // The achievement names its player by UID alone; portrait and nickname come from the list of
  // first players.
  m_achiever = FindBy(Player().RankingFirstPlayerList, &protocol::PlayerInfo::UID, achievement->UID);
  ShowAchiever();
  m_textTitle->SetText(FirstAchieveTitle(*achievement));
  m_textTime->SetText(TimeUtility::TimeDifferenceApplied(achievement->ClearTime).ToString());
  // Once the reward is received, its icon is disabled and the check mark takes the place of the
  // button.
  const bool isReceived = IsFirstAchieveReceived(achievement);
  m_rewardIcon->Setup(ItemID::Cash, Player().GameConstants().FirstAchieveReward);
  m_rewardIcon->SetDisable(isReceived);
  ShowTwin(m_receiveButton, m_checkGo, !isReceived);
}

void UIRankingRewardItem::ShowAchiever() {
  m_imageProfile->SetPicture(Sprites().GetCharacterProfile(m_achiever ? m_achiever->ProfileImage : Text()));
  // An achiever who is not in the list gets the text for an unknown name.
  m_textNickName->SetText(m_achiever ? m_achiever->Nickname.Str() : Texts().GetString("ui_character_unknown_name"));
}

// Sending the claim is left to the owner, which has to set OnReceive.
void UIRankingRewardItem::OnClickReceive() { OnReceive(*m_achievement); }

void UIRankingRewardItem::OnClickInfo() { ShowRankedPlayer(m_achiever, m_achievement->RankingType); }

}  // namespace game
