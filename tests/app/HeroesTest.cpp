/*
 * Plays the hero screens through the user interface and compares what the client holds with the
 * server's copy of the account. One test spends the first stage's reward on levels and wins again.
 * The other plants a hero id that the tables lack in the login answer and plays on around it.
 */
#include "app/GameTest.h"
#include "player/ClientDataManager.h"
#include "protocol/Codec.h"
#include "protocol/Growth.h"

using namespace game;

namespace {

using Heroes = GameTest;

constexpr int kNotInTheTables = 199;

TEST_F(Heroes, GrowByTheFirstRewardAndWinTheNextStage) {
  Start();
  ReachMainScene();
  WinNextStage("heroes-1-won");
  Look("heroes-2-home");

  Tap(kHeroesTab);
  Look("heroes-3-menu");
  Tap("UICharacterManagementItem");
  Look("heroes-4-sheet");
  // Empties the server's record, so the single request expected below can only come from the hold.
  server.TakeExchanges();
  person->Hold("m_enableButtonLevelUp", 0.9f);
  Look("heroes-5-grown");
  person->Wait(0.5f);
  const auto requests = server.TakeExchanges();
  ASSERT_EQ(requests.size(), 1U);
  // One hold gains two levels but sends one request: a count of 2 takes the hero from level 1 to
  // 3.
  EXPECT_EQ(protocol::Decode<protocol::CharacterLevelUpReqeust>(requests[0].Payload)->LevelUpCount, 2);
  ChangeAccount([](const protocol::UserLoginResultMessage& player) {
    EXPECT_EQ(player.CharacterInfos[0]->Level, 3);
    for (const auto& item : player.ItemInfos) EXPECT_EQ(item->Count, Player().GetItemCount(item->ItemID));
  });

  person->Back();
  person->Wait(0.5f);
  Look("heroes-6-back");
  Tap(kCampaignTab);
  WinNextStage("heroes-7-won-again");
  EXPECT_EQ(Player().LastClearedStage, 10102);
}

// The server is newer than the client's tables.
TEST_F(Heroes, WhomTheTablesLackStandInNobodysWay) {
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) {
    player.CharacterInfos[1]->DataID = kNotInTheTables;
    player.ProfileImage = std::to_string(kNotInTheTables);
  });
  WinNextStage("unknown-hero-won");
  Tap(kHeroesTab);
  Look("unknown-hero-roster");
  // The hero with the unknown id is left out of this count, though the server keeps it.
  EXPECT_THAT(TextOf("m_textCount"), testing::StartsWith("4/"));
  ChangeAccount([](const protocol::UserLoginResultMessage& player) {
    EXPECT_EQ(player.CharacterInfos[1]->DataID, kNotInTheTables) << "the player still owns the hero";
  });
}

}  // namespace
