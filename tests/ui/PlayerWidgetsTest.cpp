/*
 * Fills the profile card, the deck panel and the party tabs with made-up players and reads back
 * what is seen. The widgets are spawned straight under the root, and each test fills one of them
 * more than once, so anything left over from the earlier content would show. The fixture supplies
 * the server time and the few design rows that the texts are made from.
 */
#include <vector>

#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "player/GuildManager.h"
#include "support/DesignData.h"
#include "support/UiTest.h"
#include "ui/widgets/UIPartyStageToggleBack.h"
#include "ui/widgets/UIPlayerDeckPanel.h"
#include "ui/widgets/UIProfilePanel.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;

namespace {

class PlayerWidgetsTest : public UiTest {
 protected:
  // The age of the last login is counted from this time: 90 minutes before it reads "1 h ago".
  PlayerWidgetsTest() { TimeUtility::SetServerBaseTime(Clock::UtcNow()); }
  // One test makes a GuildManager; without this its guild could last into the next test.
  ~PlayerWidgetsTest() override { GuildManager::Destroy(); }

  template <class Widget>
  static Widget& Make(std::string_view look) {
    return Blueprint<Widget>::Load(look).Spawn(engine::Frames().Root());
  }
  // "hidden" for a label that cannot be seen.
  std::string TextOf(std::string_view name) const {
    return person.Sees(name) ? person.Find(name).Get<Label>()->GetText() : "hidden";
  }

  static Ref<PlayerInfo> Marigold() {
    return MakeRef(PlayerInfo{.Nickname = "a<size=99>b",
                              .Stage = 10203,
                              .LastLogin = TimeUtility::ServerBaseUtcNow() - TimeSpan::FromMinutes(90),
                              .UID = "marigold",
                              .CSID = "77",
                              .CombatPower = 12345,
                              .Level = 17,
                              .Server = 4,
                              .GuildName = "Old name"});
  }

  // Stage 10203 lies in chapter 2 by this row and reads "Stage 2-3"; stage 99999 has no row and
  // reads "-".
  DesignData data{DesignData::Tables{{"StageInfoDataModified", "10203 ChapterNumber=2"},
                                     {"CharacterDataModified", "1 Icon=tock Realm=2\n 101 Icon=tamsin Realm=1"}}};
};

TEST_F(PlayerWidgetsTest, ACardShowsItsPlayerAndNothingOfTheOneBefore) {
  auto& card = Make<UIProfilePanel>("UIProfilePanel");
  const auto lines = [this] {
    std::vector<std::string> texts;
    for (const char* name :
         {"m_textNickName", "m_textStage", "m_textAttack", "m_textCSID", "m_textLastLoginTime", "m_textGuildName"}) {
      texts.push_back(TextOf(name));
    }
    return texts;
  };
  card.SetInfo(Marigold());
  EXPECT_THAT(lines(),
              ElementsAre("a<size=99>b", "Stage 2-3", "12.3K", "ID: 77 / Server: S005", "1 h ago", "Old name"));
  EXPECT_TRUE(person.Find("m_textNickName").Get<Label>()->Style().Plain);

  // This record is filled without ID, last login or guild, so those three labels have to go.
  card.SetInfo(MakeRef(UserBasicInfo{.CombatPower = 5, .Nickname = "Odo", .Stage = 99999}));
  EXPECT_THAT(lines(), ElementsAre("Odo", "-", "5", "hidden", "hidden", "hidden"));

  // Filled once more, so that the null player has something to clear.
  card.SetInfo(Marigold());
  card.SetInfo(Ref<PlayerInfo>());
  EXPECT_THAT(lines(), ElementsAre("Somebody", "-", "-", "hidden", "hidden", "hidden"));
  EXPECT_FALSE(person.Sees("m_guildEmblem"));
}

TEST_F(PlayerWidgetsTest, AMemberOfThePlayersGuildShowsItsPresentName) {
  auto& card = Make<UIProfilePanel>("UIProfilePanel");
  GuildManager::Create().GuildInfo = MakeRef(GuildInfo{.Name = "New name"});
  card.SetInfo(Marigold());
  EXPECT_EQ(TextOf("m_textGuildName"), "Old name");

  // The UID in the member list decides: from here on the name comes from the manager's guild, not
  // from the player's own record.
  GuildManager::Instance()->GuildInfo->MemberUIDs = {"marigold"};
  card.SetInfo(Marigold());
  EXPECT_EQ(TextOf("m_textGuildName"), "New name");
}

TEST_F(PlayerWidgetsTest, APartyLeavesOutWhoIsUnknownOrHasNoPlace) {
  const auto deckOf = [](DeckType type, std::initializer_list<std::pair<int, const char*>> members) {
    const auto deck = MakeRef(DeckInfo{.Type = type});
    for (const auto& [place, uid] : members) {
      deck->Deck.push_back(MakeRef(DeckGameCharacterInfo{.Position = place, .UID = uid}));
    }
    return deck;
  };
  // Only character "a" is in the list. Of the bounty members, "gone" is unknown, and 5 and -1 lie
  // outside the places 0 to 4, which leaves place 1.
  const PlayerInfo player{.Deck = deckOf(DeckType::Chapter, {{4, "a"}}),
                          .CharacterList = {MakeRef(GameCharacterInfo{.UID = "a", .DataID = 1})},
                          .DeckList = {deckOf(DeckType::Bounty, {{1, "a"}, {2, "gone"}, {5, "a"}, {-1, "a"}})}};
  auto& panel = Make<UIPlayerDeckPanel>("UIPlayerDeckPanel");
  const auto placesShown = [&](DeckType type) {
    panel.SetInfo(player, type, /*isMyDeck=*/false);
    std::vector<int> places;
    for (int place = 0; place < 5; ++place) {
      if (person.Sees(Format("m_characterItems[{0}]", place))) places.push_back(place);
    }
    return places;
  };
  EXPECT_THAT(placesShown(DeckType::Bounty), ElementsAre(1));
  // No deck of this type is in DeckList, so the player's own Deck is shown, with place 4.
  EXPECT_THAT(placesShown(DeckType::ChapterMultiParty01), ElementsAre(4));
}

TEST_F(PlayerWidgetsTest, TheTabOfAPartyThatHasWonTakesNoTap) {
  auto& tabs = Make<UIPartyStageToggleBack>("UIPartyStageToggleBack");
  std::vector<int> chosen;
  const auto choose = [&chosen](int party) { chosen.push_back(party); };
  tabs.Initialize(3, choose);
  tabs.Disable(0);
  person.NextFrame();
  person.Tap("Party 3");
  person.Tap("Party 1");
  // Labels count from 1, the callback from 0: "Party 3" gives 2, and the disabled "Party 1" gives
  // nothing.
  EXPECT_THAT(chosen, ElementsAre(2));
  EXPECT_TRUE(person.Sees("m_toggleOns[2]"));
  EXPECT_FALSE(person.Sees("Party 4"));

  // A new Initialize() lifts the earlier Disable(), and the same list goes on growing.
  tabs.Initialize(2, choose);
  person.NextFrame();
  person.Tap("Party 1");
  EXPECT_THAT(chosen, ElementsAre(2, 0));
}

}  // namespace
