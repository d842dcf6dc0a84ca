/*
 * Drives the character list through the main screen and the character menu: its order and realm
 * filters, buying more room, taking off all equipment, and tabs that are still locked. Characters
 * and items are given to the player directly, while the results are read from the texts on screen,
 * the player's data and the requests that reached the fake server.
 */
#include "features/characters/CharactersTest.h"

using ::testing::IsEmpty;

namespace {

class RosterTest : public CharactersTest {
 protected:
  void OpenMenu() {
    Ui().Open(UIType::kMain);
    Ui().Open(UIType::kCharacterMenu);
    person.Wait(0.2F);
  }
  std::string FirstLevel() { return engine::ReadTags(TextOf("UICharacterManagementItem/m_textLevel")).Letters; }
  // Counts over all requests the server has kept, so a second call includes what the first one
  // counted.
  int Asked(protocol::MessageType type) {
    return static_cast<int>(std::ranges::count(Server->Requests, type, &FakeServer::Request::Type));
  }
};

TEST_F(RosterTest, ShowsTheStrongestFirstAndOneRealmAlone) {
  Own("weak", 3);
  Own("strong", 9, 2);
  OpenMenu();
  EXPECT_EQ(FirstLevel(), "Lv.9");
  person.Tap("filter-1");
  person.NextFrame();
  EXPECT_EQ(FirstLevel(), "Lv.3");
  person.Tap("filter-3");
  person.NextFrame();
  EXPECT_TRUE(person.Sees(Says("mn_character_nobody")));
}

TEST_F(RosterTest, WhoHasGrownMovesUp) {
  Own("a", 5);
  Own("b", 6);
  OpenMenu();
  // The first item is "b" at level 6, and "next" leads on to "a". Half a second of holding takes
  // "a" from 5 to 8, past "b", so the list must be sorted anew on the way back.
  person.Tap("UICharacterManagementItem");
  person.Wait(0.2F);
  person.Tap("next");
  person.Hold("m_enableButtonLevelUp", 0.5F);
  person.Wait(0.2F);
  person.Back();
  person.Wait(0.2F);
  EXPECT_TRUE(Ui().IsOpen(UIType::kMain));
  EXPECT_EQ(FirstLevel(), "Lv.8");
}

TEST_F(RosterTest, MoreRoomCostsChimes) {
  for (int i = 0; i < 52; ++i) Own(std::to_string(i).c_str());
  EditPlayer().CharacterInven = 50;
  Give(ItemID::Cash, 99);
  OpenMenu();
  // With 52 characters in 50 places the count is red; after the purchase 52 fit into 55 and the
  // colour is gone.
  EXPECT_EQ(TextOf("m_textCount"), "<color=#FF502E>52</color>/50");
  person.Tap("m_textCount");
  person.Wait(0.5F);
  person.Tap("OK");
  person.NextFrame();
  EXPECT_TRUE(person.Sees(Says("mn_nom_shop_09")));
  EXPECT_EQ(Asked(protocol::MessageType::kCharacterInvenIncreaseRequest), 0);

  // The popup has stayed open after the failed try, so OK can be tapped again without reopening
  // it. The price is 100: 250 falls to 150.
  Give(ItemID::Cash, 250);
  person.Tap("OK");
  person.Wait(0.5F);
  EXPECT_EQ(Asked(protocol::MessageType::kCharacterInvenIncreaseRequest), 1);
  EXPECT_EQ(Player().Cash(), 150);
  EXPECT_EQ(TextOf("m_textCount"), "52/55");
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(RosterTest, AllEquipmentComesOffAtOnce) {
  Own("a");
  OpenMenu();
  person.Tap("take-off");
  person.NextFrame();
  EXPECT_TRUE(person.Sees(Says("mn_gear_nobody_wears_any")));

  Wear("a", "ladle");
  Wear("a", "boots");
  person.Tap("take-off");
  person.Wait(0.5F);
  person.Tap("OK");
  person.Wait(0.5F);
  ASSERT_EQ(Asked(protocol::MessageType::kEquipmentEquipRequest), 1);
  // Both pieces travel in one request with two entries, not in a request per piece.
  EXPECT_EQ(protocol::Decode<protocol::EquipmentEquipReqeust>(Server->Requests.back().Message)->EquipRequestList.size(),
            2U);
  EXPECT_THAT(Player().GetEquipItem("a"), IsEmpty());
}

TEST_F(RosterTest, TabsThatAreNotOpenSaySo) {
  Own("a");
  OpenMenu();
  EXPECT_FALSE(person.Sees("m_topGo")) << "the menu has its own things there";
  for (const char* tab : {"mn_character_tab_promote", "mn_character_tab_parties"}) {
    person.Tap(Says(tab));
    person.NextFrame();
    EXPECT_TRUE(person.Sees(Says("ui_main_29"))) << tab;
    EXPECT_TRUE(person.Sees("UICharacterManagementItem"));
    // Lets the message go away; otherwise the one from the first tab could still be on screen and
    // satisfy the check for the second.
    person.Wait(4);
  }
  Ui().Close(UIType::kCharacterMenu);
  EXPECT_TRUE(person.Sees("m_topGo"));
}

}  // namespace
