/*
 * Opens the guild screens with the data they need, fetched from the server or set in the client
 * alone. Most samples go through OpenGuild(), which joins a guild if the player has none, loads
 * its members, puts the guild screen in the place of the home screens and hands it to a callback.
 * The callback then picks a panel, asks for hunt data or opens a popup above. What depends on a
 * server's answer stands inside the callback of that request, so the nesting is the order of the
 * steps.
 */
#include "app/gallery/GallerySamples.h"
#include "core/Records.h"
#include "features/social/guild/UIGuild.h"
#include "features/social/guild/UIGuildInfoPopup.h"
#include "features/social/guild/UIGuildLeaderBoardPanel.h"
#include "features/social/guild/UIGuildPopup.h"
#include "features/social/hunt/UIGuildHuntRewardPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "ui/routes/GuildRoutes.h"

namespace game {
namespace {

using Panel = UIGuild::GuildPanelEnum;
using protocol::GuildPosition;

// The route carries the guilds, so the screen can open only once the server has answered.
void ShowJoinScreen() {
  Api().SendGuildRecommendRequest([](const Guilds& guilds) { Ui().Open(GuildJoinRoute{.Recommended = guilds}); });
}

void ShowRecommendedGuild() {
  Api().SendGuildRecommendRequest([](const Guilds& guilds) {
    Ui().Open(GuildJoinRoute{.Recommended = guilds});
    // The popup opens above the join screen and shows the first recommended guild, so the server
    // must recommend at least one.
    UIGuildInfoPopup::OpenFor(guilds[0]);
  });
}

void JoinOpenGuild(const Call<>& then) {
  Api().SendGuildRecommendRequest([then](const Guilds& guilds) {
    // One of the recommended guilds must have the join type Nocondition, since its UID is used at
    // once.
    const auto open = FindBy(guilds, &protocol::GuildInfo::JoinType, protocol::GuildJoinType::Nocondition);
    Api().SendGuildJoinRequest(open->UID, [then](bool) {
      Api().SendGuildAddMessageRequest("Hello, everybody! Thank you for having me.", then);
    });
  });
}

// Closing the guild screen opens the town, which must not show in later pictures.
void ReturnToCampaign() {
  Ui().Close(UIType::kVoziv);
  Ui().Open(UIType::kCampaign);
}

// The first sample that needs a guild joins one of the server's own, and the player stays in it.
void OpenGuild(const Call<UIGuild&>& then) {
  // The player has a guild once JoinOpenGuild() is done, so the second call goes on below instead
  // of joining again.
  if (!MyGuild().HasGuild()) return JoinOpenGuild([then] { OpenGuild(then); });
  Api().SendGuildUserInfoListRequest(MyGuild().GuildInfo->UID, [then] {
    LeaveHome();
    UIGuild& screen = *Ui().Open<UIGuild>();
    WhenClosed(UIType::kGuild, ReturnToCampaign);
    then(screen);
  });
}

// Only builds the function. kSamples is filled before main(), when there is no game or server yet,
// so nothing may be opened or requested here.
Call<> ShowingPanel(Panel panel) {
  return [panel] { OpenGuild([panel](UIGuild& screen) { screen.OnClickPanel(panel); }); };
}

void ShowMemberRanking() {
  OpenGuild([](UIGuild& screen) {
    // The screen is held by reference until the answer comes. It is still open then, because
    // Take() waits for the network to come to rest before GoBackTo() closes anything.
    Api().SendGuildHuntInfoRequest([&screen] {
      screen.OnPanel(Panel::kLeaderBoard);
      screen.GetNode().GetAllBelow<UIGuildLeaderBoardPanel>()[0]->OnToggleChange(
          UIGuildLeaderBoardPanel::ToggleEnum::GuildUserRank);
    });
  });
}

// Only the client takes the player for the leader, and other players for applicants, until the screen is closed.
Call<> ShowingAsLeader(const Call<>& then) {
  // The position and the applicants are set before the panel is shown, so that it can be drawn
  // with them. With an empty `then` the panel itself is the picture; otherwise a popup opens above
  // it.
  const auto show = [then](UIGuild& screen) {
    MyGuild().GuildUserInfo()->GuildPosition = GuildPosition::Leader;
    MyGuild().JoinRquestPlayerList = Player().FriendPlayerInfos;
    Append(MyGuild().JoinRquestPlayerList, Player().FriendRequestList);
    WhenClosed(UIType::kGuild, [] {
      MyGuild().GuildUserInfo()->GuildPosition = GuildPosition::Member;
      MyGuild().JoinRquestPlayerList.clear();
    });
    screen.OnPanel(Panel::kInfo);
    if (then) then();
  };
  return [show] { OpenGuild(show); };
}

UIGuildPopup& OpenManagement() {
  UIGuildPopup& popup = *Ui().Open<UIGuildPopup>();
  popup.ShowManagement();
  return popup;
}

void ShowOwnGuild() {
  OpenGuild([](UIGuild&) { UIGuildInfoPopup::OpenFor(MyGuild().GuildInfo); });
}

// `then` runs when the hunt info has come, with the guild screen already open below.
void WithHunt(const Call<>& then) {
  OpenGuild([then](UIGuild&) { Api().SendGuildHuntInfoRequest(then); });
}

void ShowBestHunt() {
  WithHunt([] {
    Api().SendGuildHuntBestUserRequest(
        [](const auto& play, const auto& player) { Ui().Open<UIGuildHuntRewardPopup>()->SetInfo(play, *player); });
  });
}

// Only the client knows of these hunts, until it next asks the server.
void ShowOwnHunts() {
  WithHunt([] {
    // The rows are added after the hunt info has come, so that its answer cannot replace them. All
    // three carry the player's own UID.
    auto& plays = MyGuild().MyGuildHuntInfoDict[GuildManager::kBaseHuntID];
    for (const int damage : {23180, 21944, 9870}) {
      plays.push_back(
          MakeRef(protocol::GuildHuntPlayInfo{.UID = Player().UserUID, .PlayUID = "sample", .Damage = damage}));
    }
    Ui().Open(UIType::kGuildMyHuntLog);
  });
}

// Within one screen the samples run in this order; between screens the scene table decides.
const RegisterSamples kSamples{
    {.Screen = UIType::kGuildJoin, .Open = ShowJoinScreen},
    {.Screen = UIType::kGuildJoin, .Variant = "guild", .Open = ShowRecommendedGuild},
    {.Screen = UIType::kGuild, .Open = ShowingPanel(Panel::kMain)},
    {.Screen = UIType::kGuild, .Variant = "members", .Open = ShowingPanel(Panel::kInfo)},
    {.Screen = UIType::kGuild, .Variant = "leader", .Open = ShowingAsLeader({})},
    {.Screen = UIType::kGuild, .Variant = "hunt", .Open = ShowingPanel(Panel::kHunt)},
    {.Screen = UIType::kGuildHuntReward, .Open = ShowBestHunt},
    {.Screen = UIType::kGuildMyHuntLog, .Open = ShowOwnHunts},
    {.Screen = UIType::kGuild, .Variant = "board", .Open = ShowingPanel(Panel::kMessageBoard)},
    {.Screen = UIType::kGuild, .Variant = "ranking", .Open = ShowingPanel(Panel::kLeaderBoard)},
    {.Screen = UIType::kGuild, .Variant = "member-ranking", .Open = ShowMemberRanking},
    {.Screen = UIType::kGuildManagement, .Open = ShowingAsLeader([] { OpenManagement(); })},
    {.Screen = UIType::kGuildManagement,
     .Variant = "create",
     .Open = [] { Ui().Open<UIGuildPopup>()->ShowCreation(); }},
    {.Screen = UIType::kGuildManagement, .Variant = "name", .Open = ShowingAsLeader([] {
                                                              OpenManagement().OnClickName();
                                                            })},
    {.Screen = UIType::kGuildManagement, .Variant = "notice", .Open = ShowingAsLeader([] {
                                                                OpenManagement().OnClickNotice();
                                                              })},
    {.Screen = UIType::kGuildManagement, .Variant = "emblem", .Open = ShowingAsLeader([] {
                                                                OpenManagement().OnClickEmblem();
                                                              })},
    {.Screen = UIType::kGuildInfo, .Open = ShowOwnGuild},
    {.Screen = UIType::kGuildJoinList, .Open = ShowingAsLeader([] { Ui().Open(UIType::kGuildJoinList); })},
};

}  // namespace
}  // namespace game
