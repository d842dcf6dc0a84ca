/*
 * Works the developer popup as a user would, and checks both what reaches the server and what the
 * player then owns. GrantPopup holds the shared steps and runs in an empty world; DeveloperTools
 * runs the same steps in the world for developers, where grants succeed. OpenPopup comes first in
 * the tests that type or tap in the popup, and it clears the recorded exchanges, so those read
 * later come from the test itself. One test carries a fought battle on to the operator's screen,
 * which needs the game to be stopped first.
 */
#include <algorithm>

#include "app/GameTest.h"
#include "core/Records.h"
#include "player/ClientDataManager.h"
#include "protocol/Codec.h"
#include "protocol/core/TestSetting.h"
#include "standin/ValidationService.h"
#include "tools/operator/OperatorScreen.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

constexpr int kGrantedHero = 101;

class GrantPopup : public GameTest {
 protected:
  // The default argument lets TEST_F build this fixture without arguments, while a derived fixture
  // can still pick another world.
  explicit GrantPopup(World world = World::kEmpty) : GameTest(world) {}

  // The setting is in place before Start, so the button is there to be tapped once the main scene
  // is reached.
  void OpenPopup() {
    engine::Settings::Set("developer", "1");
    Start();
    ReachMainScene();
    Tap("m_developerButton");
    // Drops what the login and the way here exchanged; otherwise a test that expects exactly two
    // exchanges would count those too.
    server.TakeExchanges();
  }
  // Empties the field before typing, so a second call replaces the first text: m_itemGradeInput
  // goes from "x" to "3" and not to "x3".
  void Write(const std::string& field, const std::string& text) {
    person->Find(field).Get<InputField>()->SetText("");
    person->Tap(field);
    person->Type(text);
  }
  static std::int64_t Gold() { return Player().GetItem(ItemID::Gold)->Count(); }
};

class DeveloperTools : public GrantPopup {
 protected:
  DeveloperTools() : GrantPopup(World::kForDevelopers) {}

  std::string Pose() const { return person->Find("m_mascot").Get<Animator>()->Current(); }
  // Replaces the running game with the operator's screen and lets it judge one recorded battle.
  // The order matters: the service holds the battle, and the environment variable and the settings
  // file are written, before OperatorScreen is built from that file. The service is a local
  // variable and so lives until the last check.
  void JudgeOnTheOperatorsScreen(const std::string& battle) {
    Stop();
    ValidationService service("key");
    service.HandOut(battle);
    setenv("VALIDATE_API_KEY", "key", 1);
    engine::WriteFile(files.Path() / "judge.txt", service.SettingsText());
    engine::Settings::Set("server", "");
    // Builds a new person in place of the one who played, so nothing found through the old one may
    // be used after this.
    person.emplace();
    const OperatorScreen screen(files.Path() / "judge.txt");
    person->NextFrame();
    person->Tap("m_detailCheck");
    person->Tap("Switch on");
    // The mascot's animation tells when the judging is over, so the log is read only after it
    // changes.
    person->WaitFor([this] { return Pose() == "Victory"; }, 30);
    const auto& lines = person->Find("m_log").Get<OperatorLog>()->Lines();
    ASSERT_EQ(lines.size(), 1U);
    EXPECT_THAT(lines[0]->GetText(), ::testing::EndsWith("[Chapter] - SUCCESS"));
    EXPECT_EQ(lines[0]->Tint(), (Color{0, 255, 0, 255}));
    EXPECT_TRUE(person->Sees("m_resultSuccess"));
    person->Tap("Switch off");
    person->WaitFor([this] { return Pose() == "Idle"; }, 30);
  }
};

TEST_F(DeveloperTools, AGrantedHeroWinsAStageAndTheOperatorFindsTheReportTrue) {
  OpenPopup();
  Write("m_characterInput", std::to_string(kGrantedHero));
  Write("m_characterGradeInput", "10");
  Tap("GrantCharacter");
  Write("m_itemInput9", std::to_string(ItemID::Gold));
  Tap("GrantStackable");
  // The player begins with 300 gold, and one grant of a stackable item adds 99'999.
  EXPECT_EQ(Gold(), 300 + 99'999);
  Look("granted");
  Back();
  Look("developer-button");

  Tap(kPlay);
  Tap("m_characters/Content/2");  // The party is full, so one has to make room.
  Tap("m_characters/Content/" + std::to_string(kGrantedHero));
  person->Tap(kFight);
  person->WaitFor("Victory!", 120);
  Settle();
  Look("granted-hero");
  Tap(kOnwards);
  std::string battle;
  for (const auto& exchange : server.TakeExchanges()) {
    // Takes the first battle of the last exchange that carries one; the others leave the text as
    // it was.
    if (!exchange.Battles.empty()) battle = exchange.Battles[0];
  }
  // Noted after the win, so it includes the stage's pay, and compared after a new login to show
  // that the server kept the same amount.
  const std::int64_t gold = Gold();

  LogInAgain();
  EXPECT_EQ(Gold(), gold);
  const auto& heroes = Player().TempCharacterInfos;
  const auto found = std::ranges::find(heroes, kGrantedHero, [](const auto& one) { return one->DataID(); });
  ASSERT_NE(found, heroes.end());
  const Ref<TempCharacterInfo> hero = *found;
  EXPECT_EQ(hero->Grade(), 10);
  const auto deck = FindBy(Player().DeckList, &DeckInfo::Type, DeckType::Chapter);
  // The deck names its heroes by UID and not by data ID, so the granted hero has to be looked up
  // first.
  EXPECT_TRUE(FindBy(deck->Deck, &DeckGameCharacterInfo::UID, Text(hero->UID())));

  JudgeOnTheOperatorsScreen(battle);
}

TEST_F(DeveloperTools, EachRowSendsItsOwnFieldsAndOnlyWholeNumbers) {
  OpenPopup();
  Write("m_itemInput", "10101");
  Write("m_itemGradeInput", "x");
  // None of the three rows can be sent yet: the equipment's grade is no number, and nothing has
  // been typed for the other two.
  for (const char* button : {"GrantEquipment", "GrantCharacter", "GrantStackable"}) Tap(button);
  EXPECT_TRUE(person->Sees(Texts().GetString("ui_developer_no_number")));
  EXPECT_THAT(TakeRequests(), IsEmpty());

  Write("m_itemInput9", "8");
  Tap("GrantStackable");
  Write("m_itemGradeInput", "3");
  Tap("GrantEquipment");
  // Exchanges come in the order of the taps, so the stackable item is first and the equipment
  // second.
  const auto sent = server.TakeExchanges();
  ASSERT_EQ(sent.size(), 2U);
  // The first payload is held against literal bytes and the second against the codec's own output.
  // A change in the encoding would go unnoticed by the second check alone, since both of its sides
  // would change.
  EXPECT_EQ(sent[0].Payload, "\x0A\x08\x08\x01\x10\x08\x18\x9F\x8D\x06");
  EXPECT_EQ(sent[1].Payload, Encode(TestSettingRequest{{MakeRef(RewardInfo{RewardType::Item, 10101, 1, 3})}}));
  EXPECT_EQ(Player().GetItem(10101)->ItemGrade(), 3);
}

TEST_F(DeveloperTools, TheDailyResetLeadsToTheLogin) {
  OpenPopup();
  Tap("Play the daily reset");
  person->Tap(kOk);
  person->WaitFor([] { return Scenes().CurrentScene() == SceneType::kLogin; });
}

// Runs in the empty world, whose server refuses the grant. Besides the unchanged gold, it checks
// that neither a popup nor the loading cover is left in the player's way.
TEST_F(GrantPopup, AnOrdinaryServerRefusesAndThePlayerStays) {
  OpenPopup();
  Write("m_itemInput9", std::to_string(ItemID::Gold));
  Tap("GrantStackable");
  EXPECT_TRUE(person->Sees("kInvalidRequestMessage"));
  EXPECT_EQ(Gold(), 300);
  EXPECT_FALSE(person->Sees("UIMessagePopup") || person->Sees("m_loading"));
}

TEST_F(GrantPopup, TheGamesOwnServerAndTheButtonFollowTheSetting) {
  // Calls the API directly instead of the button, so the server's own answer is tested even while
  // the button is hidden: 300 stays 300 without the setting and becomes 305 with it.
  const auto grantGold = [this] {
    Api().SendTestSettingRequest({RewardType::Item, ItemID::Gold, 5}, [](RequestErrorType) {});
    Settle();
  };
  engine::Settings::Set("server", "");
  Start();
  ReachMainScene();
  EXPECT_FALSE(person->Sees("m_developerButton"));
  grantGold();
  EXPECT_EQ(Gold(), 300);

  engine::Settings::Set("server", "");
  engine::Settings::Set("developer", "1");
  LogInAgain();
  EXPECT_TRUE(person->Sees("m_developerButton"));
  grantGold();
  EXPECT_EQ(Gold(), 305);
}

TEST_F(GrantPopup, TheSettingResetUserDataMakesEachStartAFirstOne) {
  // The first start leaves a user behind; the second, with the setting on, must have an empty user
  // ID and ask for the terms again.
  Start();
  ReachMainScene();
  engine::Settings::Set("reset-user-data", "1");
  Start();
  EXPECT_TRUE(UserManager::Instance()->User().userID.IsEmpty());
  person->WaitFor("UITermPopup", 30);
}

}  // namespace
