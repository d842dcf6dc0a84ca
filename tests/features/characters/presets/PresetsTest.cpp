/*
 * Tests the party presets tab: which presets are listed, how the next one is unlocked and paid
 * for, and which names a preset may get. Each test first fills the player's deck list directly,
 * then opens the tab and acts on it by taps, and compares the rows shown with the requests the
 * server got.
 */
#include "features/characters/MenuTabsTest.h"
#include "features/characters/presets/UIDeckItem.h"
#include "ui/widgets/UICharacterItem.h"

using protocol::DeckType;
using ::testing::ElementsAre;

namespace {

class PresetsTest : public MenuTabsTest {
 protected:
  void Open() { OpenTab(UICharacterMenu::TapType::kOrganization); }
  // Adds presets with types counting up from 1001, so a single call per test keeps the types
  // distinct.
  static void Unlock(int count) {
    for (int i = 0; i < count; ++i) {
      EditPlayer().DeckList.push_back(MakeRef(protocol::DeckInfo{.Type = static_cast<DeckType>(1001 + i)}));
    }
  }
  // Puts a member into the first preset without any check, which lets a test store bad positions.
  // Unlock must have run before, or there is no first preset.
  static void Place(const char* uid, int position) {
    Player().DeckList[0]->Deck.push_back(MakeRef(protocol::DeckGameCharacterInfo{.Position = position, .UID = uid}));
  }
  static std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const auto* row : Shown<UIDeckItem>())
      names.push_back(row->GetNode().Find("m_textName")->Get<Label>()->GetText());
    return names;
  }
};

TEST_F(PresetsTest, ShowsTheUnlockedOnesAndTheNextWithTheMembersThatExist) {
  Unlock(2);
  Own("a", 1, 54, 2);
  Place("a", 3);
  Place("gone", 0);
  Place("a", 5);
  Place("a", -1);
  Open();
  EXPECT_THAT(Names(), ElementsAre("Party 1", "Party 2", "Party 3"));
  EXPECT_TRUE(Shown<UIDeckItem>()[2]->GetNode().Find("m_disableItem")->IsActive());
  // Of four stored members one is shown, "a" at position 3: "gone" is not an owned character, and
  // positions 5 and -1 get no picture.
  ASSERT_EQ(Shown<UICharacterItem>().size(), 1U);
  EXPECT_TRUE(person.Sees("m_uiCharacterItems[3]"));
}

TEST_F(PresetsTest, NothingIsLeftToUnlockAfterTheTenth) {
  Unlock(10);
  Open();
  EXPECT_EQ(Names().size(), 10U);
  EXPECT_FALSE(person.Sees("unlock"));
}

TEST_F(PresetsTest, TheFirstFiveAreFreeAndTheSixthHasItsPrice) {
  Unlock(4);
  Give(ItemID::Cash, 99);
  Open();
  person.Drag({0, -300}, {0, 300});
  person.Wait(1);
  // The fifth preset is unlocked for nothing, which makes the single request counted below. The
  // sixth costs 100, so with 99 the second OK sends no request and shows a message instead.
  for (int preset = 5; preset <= 6; ++preset) {
    Tap("unlock");  // the list has scrolled to it
    Tap("OK");
  }
  EXPECT_EQ(Server->Requests.size(), 1U);
  EXPECT_EQ(Player().Cash(), 99);
  EXPECT_TRUE(person.Sees(Says("mn_nom_shop_09")));

  // The refused popup is still open and has to be closed before another try. Now 130 - 100 leaves
  // 30, and the list has six unlocked presets and the next one.
  Give(ItemID::Cash, 130);
  Tap("UICloseButton");
  Tap("unlock");
  Tap("OK");
  EXPECT_EQ(LastRequest<protocol::DeckUnlockRequest>()->Type, DeckType::Preset06);
  EXPECT_EQ(Player().Cash(), 30);
  EXPECT_EQ(Names().size(), 7U);
}

TEST_F(PresetsTest, OnlyAValidNameIsSentAndTheMembersStay) {
  Unlock(1);
  Own("a", 1, 54, 2);
  Place("a", 2);
  Open();
  // One sign is too short, a space and angle brackets are not accepted, and 13 signs are one too
  // many; the 12 of "TwelveLetter" below still pass.
  for (const char* name : {"A", "a b", "<b>", "ThirteenSigns"}) {
    Tap("rename");
    EXPECT_TRUE(person.Sees("m_changeOff"));
    person.Tap("m_nickNameInput");
    person.Type(name);
    EXPECT_FALSE(person.Sees("m_changeOn")) << name;
    Tap("UICloseButton");
  }
  Tap("rename");
  person.Tap("m_nickNameInput");
  person.Type("TwelveLetter");
  Tap("m_changeOn");
  EXPECT_THAT(Names(), ElementsAre("TwelveLetter", "Party 2"));
  // Renaming goes out as a save of the whole preset, so the request must carry the members too.
  EXPECT_EQ(LastRequest<protocol::DeckSaveRequest>()->Decks[0]->Deck[0]->UID, "a");
  Tap("rename");
  EXPECT_TRUE(person.Sees("m_changeOff")) << "the field is empty again";
}

}  // namespace
