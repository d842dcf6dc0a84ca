/*
 * Pictures two inner popups of the player's own profile, and another player's info in three forms.
 * The three use one route and the same player; which other fields of the route are set makes the
 * difference.
 */
#include "app/gallery/GallerySamples.h"
#include "features/social/profile/UIProfilePopup.h"
#include "player/ClientDataManager.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

UIProfilePopup& OpenProfile() { return *Ui().Open<UIProfilePopup>(); }

// One of the server's own players.
Ref<protocol::PlayerInfo> OtherPlayer() { return Player().RankingFirstPlayerList[0]; }

void ShowFriend() { Ui().Open(PlayerInfoRoute{.Player = OtherPlayer(), .IsFriend = true}); }

void ShowTowerParty() {
  Ui().Open(PlayerInfoRoute{.Player = OtherPlayer(), .Deck = protocol::DeckType::InfiniteNormal});
}

void ShowGuildMember() {
  // Only the position is filled in here; who the member is comes from the route's Player.
  const auto member = MakeRef(protocol::GuildUserInfo{.GuildPosition = protocol::GuildPosition::Member});
  Ui().Open(PlayerInfoRoute{.Player = OtherPlayer(), .GuildMember = member});
}

// kProfile has only variants here, so SamplesOf() adds the plain profile before them.
const RegisterSamples kSamples{
    {.Screen = UIType::kProfile, .Variant = "portrait", .Open = [] { OpenProfile().OnClickPortrait(); }},
    {.Screen = UIType::kProfile, .Variant = "nickname", .Open = [] { OpenProfile().OnClickNickname(); }},
    {.Screen = UIType::kPlayerInfo, .Open = ShowFriend},
    {.Screen = UIType::kPlayerInfo, .Variant = "tower", .Open = ShowTowerParty},
    {.Screen = UIType::kPlayerInfo, .Variant = "guild-member", .Open = ShowGuildMember},
};

}  // namespace
}  // namespace game
