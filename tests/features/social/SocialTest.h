/*
 * Sets up what the tests of the social screens share: managers, a player, the scene and a fake
 * server. A test queues answers on Server, opens a screen or taps on it through the helpers, and
 * then compares the visible texts and the recorded requests with what it expects. Answers have to
 * be queued before the tap that asks for them. Server->Requests grows until TakeRequests empties
 * it, so both request helpers depend on when it was last called.
 */
#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "net/NetworkTest.h"
#include "player/GuildManager.h"
#include "protocol/battle/InfiniteDungeon.h"
#include "protocol/growth/Friend.h"
#include "support/UiTest.h"

using namespace game;
using namespace protocol;

// The player "me" in front of the friends, ranking, profile and guild screens, with a server that answers as it is
// told. The player may have 5 friends, send and collect 10 hearts a day and hold 50. It is noon, and the day began
// at 5.
class SocialTest : public UiTest {
 protected:
  // The members are initialised before this body runs, so the tables in data are there when the
  // managers are created. The time base is set before MakePlayer, which stamps the player's
  // records with Now().
  SocialTest() : UiTest({"src/features/social"}) {
    TimeUtility::SetServerBaseTime(Clock::UtcNow());
    UserManager::Create();
    GuildManager::Create();
    HalvenorNetworkManager::Create();
    auto server = std::make_unique<FakeServer>();
    // The plain pointer is kept because the next line moves the ownership to the network, and the
    // tests go on talking to the server through it.
    Server = server.get();
    Network().SetTransport(std::move(server));
    Network().SetSessionData("me", "key");
    MakePlayer();
    EnterScene();
  }
  ~SocialTest() override {
    NetworkManager::Destroy();
    // These three go in the reverse of the order in which the constructor created them.
    HalvenorNetworkManager::Destroy();
    GuildManager::Destroy();
    UserManager::Destroy();
  }

  static DateTime Now() { return TimeUtility::ServerBaseUtcNow(); }
  // The uid is the nickname too.
  static Ref<PlayerInfo> Somebody(const std::string& uid) {
    return MakeRef(PlayerInfo{.Nickname = uid, .LastLogin = Now(), .UID = uid});
  }
  static Players Everybody(const std::vector<std::string>& uids) {
    Players players;
    for (const std::string& uid : uids) players.push_back(Somebody(uid));
    return players;
  }
  static void Give(int itemID, int count) {
    // Adds to what the player already holds: 49 hearts and then 1 more make 50.
    EditPlayer().GiveItemInfos(MakeRef(ItemInfo{.ItemID = itemID, .Count = count}));
  }

  // These wait for the answers and the animations that follow.
  void Open(UIType type) {
    Ui().Open(type);
    person.Wait(0.5F);
  }
  void Tap(std::string_view what) {
    person.Tap(what);
    person.Wait(0.5F);
  }
  void Back() {
    person.Back();
    person.Wait(0.5F);
  }

  bool SeesText(const char* key) { return person.Sees(Texts().GetString(key)); }
  // The texts of all visible labels of this name, from the top of the screen down.
  static std::vector<std::string> TextsOf(std::string_view name) {
    auto labels = engine::Frames().Root().GetAllBelow<engine::Label>();
    // The name has to match in full, and hidden labels are dropped so that unused rows don't
    // count.
    std::erase_if(labels, [name](auto* one) { return !one->GetNode().IsVisible() || one->GetNode().Name() != name; });
    // World Y grows upwards, so the greatest comes first. The sort isn't stable: labels at the
    // same height may come out in either order, so a test should compare names that stand in
    // different rows.
    std::ranges::sort(labels, std::greater(), [](auto* one) { return one->GetNode().WorldRect().Center().Y; });
    std::vector<std::string> texts;
    for (const engine::Label* label : labels) texts.push_back(label->GetText());
    return texts;
  }

  // What was asked since the last look.
  std::vector<MessageType> TakeRequests() {
    std::vector<MessageType> types;
    // The exchange leaves an empty list behind. Sent reads the same list, so a test that needs the
    // content of a request has to call Sent before this.
    for (const auto& request : std::exchange(Server->Requests, {})) types.push_back(request.Type);
    return types;
  }
  // The last request of this kind.
  template <class Request>
  Ref<Request> Sent() const {
    // Stays null when no such request was made since the last TakeRequests. Later matches
    // overwrite earlier ones, which is why the loop doesn't stop at the first.
    Ref<Request> last;
    for (const auto& request : Server->Requests) {
      if (request.Type == Request::kMessageType) last = Decode<Request>(request.Message);
    }
    return last;
  }

  // The limits here are the numbers the tests count with, so changing one changes expected texts
  // and counts. The third guild level has no ExpRequired, which makes it the top level, and the
  // restriction levels 1, 5 and 9 are the choices in the guild settings.
  DesignData data{
      {"GameConstants",
       "DailyRefreshTime=5 FriendsMax=5 FriendsLifeSendDailyMax=10 FriendsLifeReceiveDailyMax=10 FriendsLifeHoldMax=50 "
       "FirstAchieveReward=100 ChangeNicknamePrice=200 GuildJoinWaitTime=24 GuildCreatePrice=300 "
       "GuildNameChangePrice=100 "
       "GuildRestrictionAccountLevel=[1,5,9] GuildJoinRequestDailyMax=2 GuildBoardDailyMax=2 GuildBoardExpiredDay=7 "
       "GuildPostDailyMax=1"},
      {"GuildLevelData",
       "1 ExpRequired=500 EmblemEnabled=3 MemberLimit=5\n2 ExpRequired=900 EmblemEnabled=5 MemberLimit=6\n"
       "3 EmblemEnabled=8 MemberLimit=7"},
      {"ItemDataModified", "5 Name=chimes\n14 Name=hearts"},
      {"CharacterDataModified", "1 Icon=tock Realm=2\n2 Icon=odo Realm=1\n101 Icon=tamsin Realm=1"},
      {"StageInfoDataModified",
       "10110 ChapterNumber=1\n10210 ChapterNumber=2\n10305 ChapterNumber=3\n30002 StageSubType=2\n"
       "32010 StageSubType=10"},
  };
  // Not owned: the object belongs to the network's transport.
  FakeServer* Server = nullptr;

 private:
  static void MakePlayer() {
    EditPlayer().UserUID = "me";
    EditPlayer().Nickname = "Me";
    // The records are stamped with the present, so a count that a test writes into them is one of
    // the current day.
    EditPlayer().LifeSendInfo = MakeRef(LifeSendInfo{.LastSendTime = Now()});
    EditPlayer().LifeReceiveCountInfo = MakeRef(CountInfo{.LastCheckTime = Now()});
    EditPlayer().FriendRequestCountInfo = MakeRef<CountInfo>();
    EditPlayer().InfiniteDungeonInfo = MakeRef<InfiniteDungeonInfo>();
    EditPlayer().EncyclopediaInfo = MakeRef<EncyclopediaInfo>();
  }
  void EnterScene() {
    Register({{UIType::kMain, "Canvas/UIMain"},
              {UIType::kSideMenu, "Canvas/UISideMenu"},
              {UIType::kRankingBoard, "Canvas/UIRankingBoard"},
              {UIType::kGuildJoin, "Canvas/UIGuildJoin"},
              {UIType::kGuild, "Canvas/UIGuild"},
              {UIType::kGuildManagement, "CanvasPopup/UIGuildPopup"},
              {UIType::kGuildInfo, "CanvasPopup/UIGuildInfoPopup"},
              {UIType::kGuildJoinList, "CanvasPopup/UIGuildJoinListPopup"},
              {UIType::kGuildHuntReward, "CanvasPopup/UIGuildHuntRewardPopup"},
              {UIType::kGuildPost, "CanvasPopup/UIGuildPostPopup"},
              {UIType::kGuildBoardMessage, "CanvasPopup/UIGuildBoardMessagePopup"},
              {UIType::kRankingReward, "CanvasPopup/UIRankingRewardPopup"},
              {UIType::kFriends, "CanvasPopup/UIFriendsPopup"},
              {UIType::kProfile, "CanvasPopup/UIProfilePopup"},
              {UIType::kPlayerInfo, "CanvasPopup/UIPlayerInfoPopup"},
              {UIType::kMessagePopup, "CanvasPopup/UIMessagePopup"}});
  }
};
