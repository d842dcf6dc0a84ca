/*
 * Plays guild hunts from the guild's panel through the battle to the reward, and checks the daily
 * attempts, the records and the judging of a reported battle. The fixture logs in and prepares the
 * player in its constructor, and a derived one goes on from there as founder of a guild of its
 * own. Tests then open the panel, choose heroes and fight, and read the outcome from the screen,
 * the client's play log and the requests the server has seen. Taking requests also empties their
 * record, so each check covers only what came after the last one.
 */
#include "app/GameTest.h"
#include "app/Verdicts.h"
#include "core/Format.h"
#include "core/Numbers.h"
#include "core/Records.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "protocol/Base64Url.h"
#include "protocol/Codec.h"
#include "protocol/core/MessageType.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using enum MessageType;

namespace {

// A player who has just cleared stage 1-7 with the first five heroes, at the level at which players do.
class Hunt : public GameTest {
 protected:
  static constexpr int kGuildToken = 46;

  // Logs in during construction, so that a derived fixture can already use the main scene in its
  // own constructor.
  explicit Hunt(World world = World::kWithSimulatedPlayers) : GameTest(world) {
    Start();
    ReachMainScene([](UserLoginResultMessage& player) {
      player.LastClearedStage = 10107;
      for (const auto& hero : player.CharacterInfos) hero->Level = 5;
      // The result is used at once, so the login answer must already hold an entry for this item.
      FindBy(player.ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Cash})->Count = 1000;
    });
  }

  void OpenHuntPanel() {
    Settle();
    Tap(kRealmTab);
    Tap("Guild");
    Tap("m_buttonHunt");
    // Drops what was sent on the way here, so that a test's first look at the requests starts from
    // the open panel.
    TakeRequests();
  }
  void JoinAndOpenHuntPanel() {
    Api().SendGuildJoinRequest("G101", [](bool) {});
    OpenHuntPanel();
  }
  void ChooseHeroes() {
    for (const int hero : {1, 2, 3, 4, 5}) Tap("m_characters/Content/" + std::to_string(hero));
  }
  void WaitForResult() {
    person->WaitFor("UIBattleResult", 120);
    person->Wait(0.7f);
  }
  // Reads the latest play log, so a battle must have ended first. The boss is the enemy's first
  // entry.
  static int BossDamageTaken() { return Player().PlayLog->Enemy->GameCharacterLogInfoList[0]->DamageTaken; }
};

TEST_F(Hunt, MovesTheGaugePaysItsStepAndIsRecorded) {
  JoinAndOpenHuntPanel();
  EXPECT_EQ(TextOf("m_textAttempts"), "Left today: 2/2");
  Tap("m_skillImages[2]");
  EXPECT_THAT(TextOf("m_textTooltip"), testing::StartsWith("Rude Awakening:"));
  Look("hunt-1-panel");
  Tap("Hunt!");
  EXPECT_EQ(TextOf("m_textChapterNum"), "Guild hunt");
  ChooseHeroes();
  Look("hunt-2-party");
  Tap(kFight);
  EXPECT_EQ(TextOf("m_currentGaugeText"), "0");
  // Waiting for the second stack takes the picture in mid-battle, after the gauge was seen at 0.
  person->WaitFor([this] { return TextOf("m_bossStackText") == "2"; }, 90);
  Look("hunt-3-battle");
  WaitForResult();
  Look("hunt-4-result");

  const auto& party = Player().PlayLog->Player->GameCharacterLogInfoList;
  // The whole party falls and the hunt is still won: the damage done decides the reward, not
  // survival.
  EXPECT_TRUE(std::ranges::all_of(party, [](const auto& hero) { return hero->IsDead; }));
  EXPECT_TRUE(person->Sees("Victory!"));
  EXPECT_TRUE(Player().PlayLog->IsPlayerWin);
  EXPECT_EQ(TextOf("m_currentGaugeText"), Format("{0:N0}", BossDamageTaken()));
  EXPECT_EQ(TextOf("m_rewardCountText"), "2") << "such a party passes the first step";
  EXPECT_EQ(Player().GetItemCount(kGuildToken), 20);

  TakeRequests();
  Tap(kOnwards);
  // The match is exact and ordered: going on from the result asks for the hunt's info and list
  // again and sends nothing else.
  EXPECT_THAT(TakeRequests(), ElementsAre(kGuildHuntInfoRequest, kGuildHuntListRequest));
  EXPECT_EQ(TextOf("m_textAttempts"), "Left today: 1/2");
  Tap("My hunts");
  EXPECT_EQ(TextOf("m_huntItems[0]/Damage/m_textDamage"), ToFormatString(BossDamageTaken()));
  EXPECT_FALSE(person->Sees("m_huntItems[1]"));
  Look("hunt-5-mine");
  Tap("m_huntItems[0]/m_buttonBattleLog");
  EXPECT_TRUE(person->Sees("UIBattleReportPopup"));
  Look("hunt-6-report");
  Back();
  Back();
  Tap("Best hunt");
  EXPECT_TRUE(person->Sees("m_rewardLayout"));
  Look("hunt-7-best");

  // A new login replaces the client's state, so the one used attempt and the 20 tokens must be
  // stored on the server, with the reward paid just once.
  LogInAgain();
  EXPECT_EQ(MyGuild().GetHuntCount(GuildManager::kBaseHuntID)->HuntCount, 1);
  EXPECT_EQ(Player().GetItemCount(kGuildToken), 20);
}

TEST_F(Hunt, CostsNoAttemptWhenItIsLeftAndNeedsOne) {
  JoinAndOpenHuntPanel();
  Tap("Hunt!");
  Back();
  EXPECT_TRUE(person->Sees("m_textBossName"));
  Tap("Hunt!");
  ChooseHeroes();
  Tap(kFight);
  person->Wait(5);
  Tap("m_pauseButton");
  Tap("m_pausePanelExitButton");
  // Only the start was sent, with no finish after it, and the panel still offers 2 of 2: starting
  // a hunt does not use up an attempt.
  EXPECT_THAT(TakeRequests(), ElementsAre(kGuildHuntStartRequest));
  EXPECT_EQ(TextOf("m_textAttempts"), "Left today: 2/2");
  // The panel has been returned to twice by now. More than one child would mean that each return
  // adds another figure.
  EXPECT_EQ(person->Find("m_bossPivot").Children().size(), 1U);

  // Changes the client's copy only. Leaving the panel and opening it again makes it read the
  // emptied list.
  MyGuild().GuildUserInfo()->GuildHuntCountInfos.clear();
  Back();
  Tap("m_buttonHunt");
  EXPECT_EQ(TextOf("m_textAttempts"), "Left today: 2/2") << "without a count no attempt is used";
  // Counts from no entry at all to 2, the whole day's allowance, without fighting two battles.
  MyGuild().IncreaseHuntCount();
  MyGuild().IncreaseHuntCount();
  Tap("Hunt!");
  EXPECT_TRUE(person->Sees("You have used up today's hunts."));
  EXPECT_FALSE(Ui().IsOpen(UIType::kCharacterSelect));
  Back();
  Tap("m_buttonHunt");
  EXPECT_TRUE(person->Sees("m_noAttemptGo"));
}

// Starts in the empty world and founds a guild instead of joining one, so there are no hunts by
// others to be listed.
class HuntAlone : public Hunt {
 protected:
  HuntAlone() : Hunt(World::kEmpty) {
    Api().SendGuildCreateRequest(1, "Owls", "Hoo", 1, GuildJoinType::Prevent, [] {});
    OpenHuntPanel();
  }
};

TEST_F(HuntAlone, HasNoRecordsBeforeTheFirstBattle) {
  EXPECT_TRUE(person->Sees("m_emptyGo"));
  Tap("Best hunt");
  // The path shows where the message appears: it must be a toast, while the reward screen stays
  // closed.
  EXPECT_THAT(person->Find(Texts().GetString("ui_guild_hunt_record_not_exist")).Path(), testing::HasSubstr("m_toast"));
  EXPECT_FALSE(Ui().IsOpen(UIType::kGuildHuntReward));
  Tap("My hunts");
  EXPECT_TRUE(person->Sees(Texts().GetString("ui_guild_hunt_mine_empty")));
}

TEST_F(HuntAlone, IsTrueForTheWorkerButNotWithTwiceTheDamage) {
  Tap("Hunt!");
  ChooseHeroes();
  Tap(kFight);
  // Empties the record after the start, so the first exchange found after the battle is the one
  // that carries it. With no battle in it, at() throws and the test fails.
  server.TakeExchanges();
  WaitForResult();
  const std::string honest = server.TakeExchanges().at(0).Battles.at(0);
  const auto battle = Decode<ValidationLogInfo>(FromBase64Url(honest));
  // Alters a decoded copy while the honest text stays as it was sent. The damage must not be 0, or
  // doubling it would change nothing.
  battle->User->Enemy->GameCharacterLogInfoList[0]->DamageTaken *= 2;

  // Both records are judged in one run and keep the same uid, as only the damage differs. The
  // first flag alone turns false for the altered one.
  const Judged judged = Judge({honest, ToBase64Url(Encode(*battle))});
  const std::string uid = battle->ValidationUID;
  EXPECT_THAT(judged.Verdicts,
              ElementsAre(ValidationService::Verdict{uid, true, true}, ValidationService::Verdict{uid, false, true}))
      << judged.Lines;
}

}  // namespace
