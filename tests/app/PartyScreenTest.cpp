/*
 * Checks how a party is put together by dragging and tapping, and what may be taken into a battle.
 * The constructor brings each test to the party screen with a known line-up. Tests then act on
 * places or hero tiles, and Places reads the result from the screen's party, not from its
 * pictures. Some tests change the client's data, the server's or both, to see that the two are
 * compared or kept in step.
 */
#include "app/GameTest.h"
#include "core/Records.h"
#include "features/campaign/party/UICharacterSelect.h"
#include "player/ClientDataManager.h"
#include "ui/routes/BattleRoutes.h"

using namespace game;
using ::testing::ElementsAre;

namespace {

// Before the first battle: five heroes, a sixth, and one more of Tamsin's kind.
class PartyScreen : public GameTest {
 protected:
  PartyScreen() {
    Start();
    ReachMainScene([](protocol::UserLoginResultMessage& player) {
      for (const int kind : {1, 6}) {
        player.CharacterInfos.push_back(MakeRef(
            protocol::GameCharacterInfo{.UID = "new " + std::to_string(kind), .DataID = kind, .Grade = 4, .Level = 2}));
      }
    });
    Tap(kPlay);
    // Two members swap places by a drag; after this one the party stands as 1, 2, 3, 4, 5, which
    // the tests take as their start.
    Drag(1, 3);  // as the lesson does
  }
  // Who stands where, by the number of his kind.
  static std::vector<int> Places() {
    const Party& party = Ui().Get<UICharacterSelect>()->Party();
    std::vector<int> places;
    for (int slot = 0; slot < Party::kSize; ++slot) places.push_back(party.At(slot) ? party.At(slot)->DataID() : 0);
    return places;
  }
  engine::Vec2 Place(int slot) {
    return person->Find("m_battlePreviewPlacements[" + std::to_string(slot) + "]").WorldRect().Center();
  }
  void Drag(int from, int to) { person->Drag(Place(from), Place(to)); }
};

TEST_F(PartyScreen, MembersAreMovedByTheFinger) {
  EXPECT_THAT(Places(), ElementsAre(1, 2, 3, 4, 5));
  Drag(0, 3);
  EXPECT_THAT(Places(), ElementsAre(4, 2, 3, 1, 5));
  // The target is a fixed point, not an offset. Let go outside the places, the member returns to
  // where it was.
  person->Drag(Place(1), {0, -300});
  EXPECT_THAT(Places(), ElementsAre(4, 2, 3, 1, 5)) << "that is no place";

  // In a straight line this move is about 5.32 long and the next about 4.92. The longer one is a
  // drag that ends on its own place; the shorter one still counts as a tap and takes the member
  // out.
  person->Drag(Place(1), Place(1) + engine::Vec2{3.5f, 4});
  EXPECT_THAT(Places(), ElementsAre(4, 2, 3, 1, 5)) << "further than a tap";
  person->Drag(Place(1), Place(1) + engine::Vec2{3, 3.9f});
  EXPECT_THAT(Places(), ElementsAre(4, 0, 3, 1, 5));
  // A drag to an empty place moves the member and leaves its old place empty.
  Drag(4, 1);
  EXPECT_THAT(Places(), ElementsAre(4, 5, 3, 1, 0));
}

TEST_F(PartyScreen, OneOfEachKindMayJoinWhileThereIsRoom) {
  const auto toast = [this](const char* key) { return person->Sees(Texts().GetString(key)); };
  Tap("m_characters/Content/6");
  EXPECT_TRUE(toast("mn_chr_forming_21")) << "all places are taken";
  // Tapping a member takes it out. With place 1 free, the next refusal must be due to the kind and
  // not to a lack of room.
  Tap("m_characters/Content/2");
  Tap("m_characters/Content/1");
  Look("party");
  EXPECT_TRUE(toast("mn_chr_forming_20")) << "the other Tamsin, who is the stronger one";
  EXPECT_THAT(Places(), ElementsAre(1, 0, 3, 4, 5));
  Tap("m_characters/Content/6");
  EXPECT_THAT(Places(), ElementsAre(1, 6, 3, 4, 5));
}

TEST_F(PartyScreen, NobodyFightsAlone) {
  Tap("m_clearAllButton");
  EXPECT_THAT(Places(), ElementsAre(0, 0, 0, 0, 0));
  // Empties the record, so that whatever is found below was sent by the tap on the fight button.
  server.TakeExchanges();
  Tap(kFight);
  EXPECT_TRUE(person->Sees(Texts().GetString("mn_chr_forming_22")));
  EXPECT_TRUE(server.TakeExchanges().empty());
}

// The client has missed something: nobody may fight on a level that the server does not know.
TEST_F(PartyScreen, AnotherLevelThanTheServersLeadsToANewLogin) {
  const std::string& uid = Ui().Get<UICharacterSelect>()->Party().At(0)->UID();
  // Changed in the client alone, so its level no longer matches the server's.
  EditPlayer().LastCheckedCharacterLevelDict.Set(uid, 9);
  Tap(kFight);
  EXPECT_FALSE(Ui().IsOpen(UIType::kBattle));
  Tap(kOk);
  person->WaitFor([] { return Scenes().CurrentScene() == SceneType::kLogin; });
}

TEST_F(PartyScreen, ASavedPartyIsChanged) {
  const auto member = MakeRef(protocol::DeckGameCharacterInfo{.Position = 3, .UID = "new 6"});
  const auto saved = MakeRef(protocol::DeckInfo{.Type = protocol::DeckType::Preset03, .Deck = {member}});
  // The party is given to both sides: the server must have it to store the change, and the client
  // to open it.
  ChangeAccount([&](protocol::UserLoginResultMessage& player) { player.DeckList.push_back(saved); });
  EditPlayer().DeckList.push_back(saved);
  Ui().Open(PartyRoute{.List = PartyRoute::ListType::DeckEdit, .Deck = saved->Type, .ReturnTo = UIType::kCampaign});
  person->Wait(0.5f);
  EXPECT_THAT(Places(), ElementsAre(0, 0, 0, 6, 0));
  Tap("m_characters/Content/2");
  Look("preset");
  EXPECT_TRUE(person->Sees("Party 3"));
  EXPECT_FALSE(person->Sees("VS"));
  Tap("Save");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign));
  ChangeAccount([&](protocol::UserLoginResultMessage& player) {
    // Read from the server's account: the hero saved before and the one just added make two.
    EXPECT_EQ(FindBy(player.DeckList, &protocol::DeckInfo::Type, saved->Type)->Deck.size(), 2U);
  });
}

TEST_F(PartyScreen, IsLeftForWhereItWasOpened) {
  person->Back();
  person->Wait(0.5f);
  // Both must be open, as the campaign screen is shown together with the main one.
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign) && Ui().IsOpen(UIType::kMain));
  EXPECT_FALSE(Ui().IsOpen(UIType::kCharacterSelect));
}

}  // namespace
