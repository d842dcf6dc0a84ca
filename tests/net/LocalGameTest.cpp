/*
 * Plays through a new account's first requests against the local server, from login to a cleared
 * stage and the menus around it. DOES sends one request and runs frames until the network is idle
 * or a popup shows up; then the callback must have run and the loading screen must be gone. The
 * order matters, because later requests use the characters, deck and IDs that earlier answers put
 * into Player.
 */
#include "net/LocalGame.h"
#include "protocol/core/Option.h"
#include "protocol/growth/Ranking.h"

namespace game {
namespace {

using namespace protocol;

// A request, told apart in messages by its place in the source.
#define DOES(...)                                                                                         \
  {                                                                                                       \
    bool isDone = false;                                                                                  \
    const auto done = [&isDone](const auto&...) { isDone = true; };                                       \
    Popup = {};                                                                                           \
    __VA_ARGS__;                                                                                          \
    while (!Network().IsIdle() && Popup.message.empty()) Frame();                                         \
    EXPECT_TRUE(isDone) << #__VA_ARGS__ << ": " << Popup.message << " " << Server.TakeExchanges().size(); \
    EXPECT_FALSE(IsLoading);                                                                              \
  }

TEST_F(LocalGame, ANewcomersFirstDay) {
  DOES(Api().initNetwork(done));
  DOES(Api().InitLogin(done, 0));
  // Stops the test here if there are no characters, since party[0] is used further down.
  ASSERT_FALSE(Player().TempCharacterInfos.empty());

  DOES(Api().GetDispatchInfo(false, done));
  DOES(Api().UpdateCharacterShopList(done));
  DOES(Api().SendFriendListRequest(done));
  DOES(Api().SendFriendAddRequestListRequest(false, done));
  DOES(Api().SendRankingFirstAchieveListReqeust(done));
  DOES(Api().SendGuildJoinUserListRequest(done));
  DOES(Api().GetPostData(done));

  List<Text> party;
  for (const auto& character : Player().TempCharacterInfos) party.push_back(character->UID());
  // Takes five characters at most, or fewer if the newcomer owns fewer.
  party.resize(std::min<std::size_t>(party.size(), 5));
  DOES(Api().SendDeckSave(DeckType::Chapter, party, {}, 100, done));
  // Read back after saving, so the stage is started with the deck the client now holds, not with
  // the list that was sent.
  const auto deck = Player().GetDeckInfo(DeckType::Chapter);
  EXPECT_EQ(deck->Deck.size(), party.size());

  DOES(Api().SendChapterStartReqeust(deck, done));
  DOES(Api().SendChapterFinishReqeust(true, done));
  // Winning the first stage has to show up in the player's own data without another login.
  EXPECT_EQ(Player().LastClearedStage, 10101);

  DOES(Api().SendChapterPlayStatus(1, done));
  DOES(Api().SendPlayLogRequest(PlayType::Chapter, 10101, done));
  // The player asks about himself, as his is the one ID sure to exist on a server without
  // simulated players.
  DOES(Api().SendPlayerInfoRequest({Player().UserUID}, done));
  DOES(Api().SendShopInfo(done));
  DOES(Api().SendUserSetProfile(Player().Nickname, "101", false, done));
  DOES(Api().UpdateOptionSetting({}, done));
  DOES(Api().SendCharacterLevelUp(party[0], 1, done));
  DOES(Api().SendRankingListRequest(RankingType::Chapter, done));
  DOES(Api().SendGuildUserInfoRequest(done));
  DOES(Api().SendFriendRecommendRequest(done));
  DOES(Api().SendFriendSearchReqeust(Player().CSID, done));
}

}  // namespace
}  // namespace game
