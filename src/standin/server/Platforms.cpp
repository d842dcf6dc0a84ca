/*
 * Links accounts to sign-in platforms. A sign-in is boiled down to one text that joins platform
 * and player id, and accounts are looked up by that text; checking a sign-in and loading the
 * account behind it both go this way.
 */
#include "standin/server/Platforms.h"

#include "core/Records.h"
#include "gamedata/Enums.h"
#include "protocol/Codec.h"
#include "standin/server/Turn.h"

namespace game::server {

std::string PlatformName(const Ref<protocol::PlatformInfo>& info) {
  if (!info || info->Payload.IsEmpty()) return {};
  // The records of all platforms begin with the player's id. The token is for the platform to judge.
  const auto identity = protocol::Decode<protocol::GoogleInfo>(info->Payload.Str());
  if (identity->GoogleID.IsEmpty()) return {};
  // The platform number in front keeps equal ids on two platforms apart.
  return std::to_string(static_cast<int>(info->PlatformType)) + ":" + identity->GoogleID.Str();
}

Ref<const Account> FindByPlatform(const Accounts& accounts, const std::string& name) {
  return accounts.First(lists::WithPlatform(name));
}

protocol::PlatformCheckResultMessage CheckPlatform(const Accounts& accounts,
                                                   const protocol::PlatformCheckRequestMessage& request) {
  const auto account = FindByPlatform(accounts, PlatformName(request.PlatformInfo));
  if (!account) return {};
  const protocol::UserLoginResultMessage& player = *account->Player;
  // The bag may hold no entry for gold, which then counts as 0.
  const auto gold = FindBy(player.ItemInfos, &protocol::ItemInfo::ItemID, std::int32_t{ItemID::Gold});
  return {.IsExists = true,
          .LastStage = player.LastClearedStage,
          .Gold = static_cast<std::int32_t>(gold ? gold->Count : 0),
          .Nickname = player.Nickname};
}

protocol::PlatformLoadAccountResultMessage LoadAccount(const Accounts& accounts,
                                                       const protocol::PlatformLoadAccountRequestMessage& request) {
  const auto account = FindByPlatform(accounts, PlatformName(request.PlatformInfo));
  // CheckPlatform answers an unknown sign-in with an empty message; here it is refused, since
  // there is no id or password to return.
  Require(!!account, Reason::kPlatformBaseUserNotFind);
  return {.ID = account->ID, .Password = account->Password, .ServerIndex = account->Player->ServerIndex};
}

}  // namespace game::server
