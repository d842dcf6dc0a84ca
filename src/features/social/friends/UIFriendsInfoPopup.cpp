/*
 * Writes the limits of GameConstants into four labels each time the popup opens, so the texts
 * follow the constants as they are at that moment.
 */
#include "features/social/friends/UIFriendsInfoPopup.h"

#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIFriendsInfoPopup> kClass;

}  // namespace

void UIFriendsInfoPopup::Bind(Binder& b) {
  b("m_textFriendsMax", m_textFriendsMax)("m_textDailyMax", m_textDailyMax);
  b("m_textResetTime", m_textResetTime)("m_textHoldMax", m_textHoldMax);
}

void UIFriendsInfoPopup::Open() {
  UIPopupInPopup::Open();
  const GameConstantsData& limits = Player().GameConstants();
  m_textFriendsMax->SetText(Texts().GetString("mn_friend_info_desc_01", limits.FriendsMax));
  // The order of the arguments matters, since the text takes them by position: first the daily
  // limit for sending, then the one for receiving.
  m_textDailyMax->SetText(
      Texts().GetString("mn_friend_info_desc_05", limits.FriendsLifeSendDailyMax, limits.FriendsLifeReceiveDailyMax));
  m_textResetTime->SetText(Texts().GetString("mn_friend_info_desc_06", limits.DailyRefreshTime));
  m_textHoldMax->SetText(Texts().GetString("mn_friend_info_desc_07", limits.FriendsLifeHoldMax));
}

// The confirming feedback sits in Close itself, so whoever calls Close gets it without a handler
// of its own.
void UIFriendsInfoPopup::Close() {
  Accept();
  UIPopupInPopup::Close();
}

}  // namespace game
