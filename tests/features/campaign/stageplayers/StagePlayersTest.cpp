/*
 * Checks the popup that lists who has won or reached a stage, and the battle report behind a row.
 * Each test opens a route with made-up logs and players, then looks for texts and nodes as a
 * person would. Logs and players are matched by UID, and the log decides both the name shown and
 * whether there is a report.
 */
#include "support/DesignData.h"
#include "support/UiTest.h"
#include "ui/routes/PlayerRoutes.h"

using namespace game;
using namespace protocol;

namespace {

Ref<PlayerInfo> Named(const char* name) { return MakeRef(PlayerInfo{.Nickname = name, .UID = name}); }

Ref<PlayLogInfo> VictoryOf(const char* uid, int party) {
  // The name at the time of the victory differs from today's, so a test can tell which of the two
  // a row shows.
  const auto then = MakeRef(UserBasicInfo{.UserUID = uid, .Nickname = std::string("young ") + uid});
  return MakeRef(PlayLogInfo{.Player = MakeRef(PlayLogUserInfo{.BasicInfo = then}), .TypeID = party});
}

class StagePlayersTest : public UiTest {
 protected:
  StagePlayersTest() : UiTest({"src/features/campaign", "src/battleview"}) {
    Register({{UIType::kCampaignUserInfo, "CanvasPopup/UICampaignUserInfoPopup"},
              {UIType::kBattleReportPopup, "CanvasPopup/UIBattleReportPopup"}});
  }

  void Open(const auto& route) {
    Ui().Open(route);
    person.Wait(0.3f);
  }

  // The record gives only chapter 2, so the 3 of "2-3" comes from the ID 10203. Floor 45 of stage
  // 31045 has no record at all.
  DesignData data{DesignData::Tables{{"StageInfoDataModified", "10203 ChapterNumber=2"},
                                     {"CharacterDataModified", "101 Icon=tamsin Realm=1"}}};
};

TEST_F(StagePlayersTest, AWinnersReportHasHisOwnBattlesAndWhoHasNoneHasNoReport) {
  // The log without a player must be passed over, and cyd's must not get into ann's report.
  Open(StagePlayersRoute{
      .StageID = 10203,
      .PlayLogs = {VictoryOf("ann", 0), MakeRef<PlayLogInfo>(), VictoryOf("cyd", 0), VictoryOf("ann", 1)},
      .Players = {Named("ann"), Named("bob"), Named("cyd")}});
  EXPECT_EQ(TextOf("m_textTitle"), "2-3 won by");
  EXPECT_TRUE(person.Sees("young ann") && person.Sees("bob"));
  person.Tap("m_reportGo");  // the first row's
  person.Wait(0.3f);
  // ann has two logs, so her report has toggles 0 and 1 but no third.
  EXPECT_TRUE(person.Sees("m_toggleOffs[1]"));
  EXPECT_FALSE(person.Sees("m_toggleOffs[2]"));

  // The only log belongs to ann, who is not listed, so bob's row offers no report.
  Open(StagePlayersRoute{.StageID = 10203, .PlayLogs = {VictoryOf("ann", 0)}, .Players = {Named("bob")}});
  EXPECT_FALSE(person.Sees("m_reportGo"));
}

TEST_F(StagePlayersTest, AMarkersPlayersFollowAFloorThatNobodyHasWon) {
  Open(StagePlayersRoute{.Type = PlayType::InfiniteDungeon, .StageID = 31045, .PlayLogs = {}, .Players = {}});
  EXPECT_EQ(TextOf("m_textTitle"), "Floor 45 won by");
  EXPECT_TRUE(person.Sees("m_emptyGo"));

  EditPlayer().FriendPlayerInfos = {Named("bob")};
  Open(ApproachedPlayersRoute{10203, {Named("ann")}});
  EXPECT_EQ(TextOf("m_textTitle"), "2-3 cleared by");
  EXPECT_FALSE(person.Sees("m_friendLabel") || person.Sees("m_reportGo") || person.Sees("m_emptyGo"));
  Open(ApproachedPlayersRoute{10203, {Named("bob")}});
  EXPECT_TRUE(person.Sees("m_friendLabel"));
}

}  // namespace
