/*
 * Starts game servers inside the test with a scenario file or a random source of the test's
 * choosing, and checks through a Guest how these shape a new account and a draw. The settings go
 * to the server's constructor, so each test fills them in first.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "core/Clock.h"
#include "gamedata/tables/CharacterShopData.h"
#include "gamedata/tables/PackageData.h"
#include "protocol/growth/CharacterShop.h"
#include "standin/Guest.h"
#include "standin/server/ServerTables.h"
#include "support/LogLines.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;

namespace {

// A server whose settings the test chooses before it starts.
class ServerSettings : public testing::Test {
 protected:
  // The held clock is shared by the whole process, so the destructor has to release it for the
  // tests that follow.
  ServerSettings() { Clock::Hold(DateTime::From(2030, 5, 1, 12)); }
  ~ServerSettings() override { Clock::Release(); }

  void SetScenario(const std::string& entries) {
    Settings.Scenario = m_folder.Path() / "scenario.plist";
    std::ofstream(Settings.Scenario) << "<plist><dict>" << entries << "</dict></plist>";
  }
  void SetScenarioHero(const std::string& entries) {
    SetScenario("<key>Heroes</key><array><dict><key>ID</key><integer>1</integer>" + entries + "</dict></array>");
  }

  GameServer::Settings Settings = SampleGame();

 private:
  TempFolder m_folder;
};

TEST_F(ServerSettings, AScenarioGivesItsHeroes) {
  SetScenarioHero("<key>Grade</key><integer>9</integer>");
  const GameServer server(Settings);
  Guest player(server);
  player.Join();
  const auto hero = player.Login()->CharacterInfos.back();
  EXPECT_EQ(hero->DataID, 1);
  EXPECT_EQ(hero->Grade, 9);
  EXPECT_EQ(hero->Level, 1);
}

// The fault shows only when somebody joins: the server itself starts with such a scenario. The
// login afterwards proves that the failed join left no half-made account.
TEST_F(ServerSettings, AMistypedKeyOfAHeroIsNamedAndMakesNoAccount) {
  SetScenarioHero("<key>Garde</key><integer>9</integer>");
  const GameServer server(Settings);
  Guest player(server);
  LogLines log;
  EXPECT_EQ(player.Ask(UserJoinRequestMessage{.Id = "guest", .Password = "secret"}),
            RequestErrorType::kUnknownLogicError);
  EXPECT_THAT(log.Take("the game server could not answer: "),
              testing::ElementsAre(testing::HasSubstr("has no field \"Garde\"")));
  EXPECT_EQ(player.Ask(UserLoginRequestMessage{.ID = "guest", .Password = "secret"}), RequestErrorType::kUserNotExists);
}

TEST_F(ServerSettings, TheRandomSourceDecidesWhichCharacterIsDrawn) {
  const server::ServerTables data(Settings.DesignData.string());
  const auto shop = data.CharacterShopDataStorage()->GetCharacterShopData(2);
  auto rows = data.PackageDataStorage()->GetPackageDataList(shop->Package);
  // Rows with a rate of 0 cannot be drawn. Without them the front and the back are what the lowest
  // and the highest random number lead to.
  std::erase_if(rows, [](const auto& row) { return row->Rate == 0; });
  SetScenario("<key>Items</key><dict><key>" + std::to_string(shop->CurrencyID) +
              "</key><integer>99999</integer></dict>");
  // The upper bound is exclusive. Calls 0, 2, 4 give the lowest number and calls 1, 3, 5 the
  // highest, so the draws alternate between the first and the last row as long as each takes one
  // number.
  Settings.RandomSource = [draws = 0](int min, int max) mutable { return draws++ % 2 == 0 ? min : max - 1; };

  const GameServer server(Settings);
  Guest player(server);
  player.Join();
  player.Login();
  const auto drawn =
      player.Get(CharacterShopBuyRequest{.CharacterShopID = 2, .IsTen = true})->RewardResult->CharacterInfos;
  ASSERT_EQ(drawn.size(), 10U);
  for (std::size_t i = 0; i < drawn.size(); ++i) {
    EXPECT_EQ(drawn[i]->DataID, (i % 2 == 0 ? rows.front() : rows.back())->ReceiveID) << i;
  }
}

}  // namespace
