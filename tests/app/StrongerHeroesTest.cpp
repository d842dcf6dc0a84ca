/*
 * Plays the steps by which heroes grow stronger: the album pays for collected copies, three copies
 * are promoted into one, and a party is saved as a named preset. FinishFirstChapter builds the
 * starting account from the game's own reward tables, so the later steps have real copies to work
 * with. The steps run in this order on one account, and at the end Holdings is compared before and
 * after a new login, to show that the server has kept what the screen showed.
 */
#include <algorithm>

#include "app/GameTest.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/PackageData.h"
#include "player/ClientDataManager.h"
#include "protocol/Codec.h"
#include "protocol/core/NotSent.h"
#include "ui/TutorialHooks.h"
#include "ui/UIManager.h"

using namespace game;
using ::testing::ElementsAre;

namespace {

class StrongerHeroes : public GameTest {
 protected:
  static constexpr int kMaterialLevel = 3;

  // The first chapter is won, and the player holds the characters that its stages pay. All copies for the first
  // promotion have a few levels.
  static void FinishFirstChapter(protocol::UserLoginResultMessage& player) {
    player.LastClearedStage = 10110;
    // Goes through the ten stages 10101 to 10110 and uses the stage number as the index of the
    // reward package.
    for (int stage = 10101; stage <= player.LastClearedStage; ++stage) {
      for (const auto& reward : Data().PackageDataStorage()->GetPackageDataList(stage)) {
        if (reward->ReceiveType != static_cast<int>(protocol::PackageReceiveType::Character)) continue;
        for (int copy = 0; copy < reward->MinValue; ++copy) AddCharacter(player, reward->ReceiveID);
      }
    }
  }
  static void AddCharacter(protocol::UserLoginResultMessage& player, int id) {
    // The UID takes the current length of the list, so it differs for each character added here.
    player.CharacterInfos.push_back(
        MakeRef(protocol::GameCharacterInfo{.UID = "won " + std::to_string(player.CharacterInfos.size()),
                                            .DataID = id,
                                            .Grade = Data().CharacterDataStorage()->GetCharacterData(id)->Grade,
                                            .Level = id == kStrengthenChracterID ? kMaterialLevel : 1}));
    auto& collected = player.EncyclopediaInfo->CharacterEncInfoList;
    // The album keeps its own count per kind. It has to grow with the characters, or there would
    // be nothing to claim.
    ++FindOrAdd(collected, &protocol::EncyclopediaCharacterInfo::CharacterDataID, id)->Count;
  }
  static std::vector<int> GradesOf(int id) {
    std::vector<int> grades;
    for (const auto& character : Player().TempCharacterInfos) {
      if (character->DataID() == id) grades.push_back(character->Grade());
    }
    return grades;
  }
  // All that the story changes.
  static std::vector<std::string> Holdings() {
    // Encodes each part as text, so that one comparison covers the fields that are sent.
    std::vector<std::string> all{protocol::Encode(*Player().EncyclopediaInfo)};
    for (const auto& character : Player().TempCharacterInfos)
      all.push_back(protocol::Encode(*character->GameCharacterInfo));
    for (const auto& deck : Player().DeckList) all.push_back(protocol::Encode(*deck));
    for (const int item : {ItemID::CharacterEXP, ItemID::Gold, ItemID::Cash}) {
      all.push_back(Format("{0}: {1}", item, Player().GetItemCount(item)));
    }
    // A login may bring the lists in another order, which is no loss. Sorting keeps it from
    // failing the test.
    std::ranges::sort(all);
    return all;
  }

  void ClaimTheCollection() {
    const auto cash = Player().Cash();
    Tap("Album");
    Look("stronger-1-album");
    Tap("Take all");
    Look("stronger-2-claimed");
    Tap(kOk);
    Look("stronger-3-album-level");
    Tap(kOk);
    Look("stronger-4-album");
    EXPECT_EQ(Player().EncyclopediaInfo->Level, 2);
    EXPECT_GT(Player().Cash(), cash) << "three copies pay a package";
  }

  void Promote() {
    // Promotion needs three copies of grade 2. If the rewards in the tables change, the test stops
    // here and not at a button that is missing.
    ASSERT_THAT(GradesOf(kStrengthenChracterID), ElementsAre(2, 2, 2));
    const auto gold = Player().Gold();
    Tap("Promote");
    for (const char* copy : {"StrengthenTutorial_0", "StrengthenTutorial_1", "StrengthenTutorial_2"}) Tap(copy);
    Look("stronger-5-chosen");
    Tap("m_strengthenButton");
    Tap("strengthen");
    person->Wait(0.5f);
    Look("stronger-6-promoted");
    Tap(kOk);
    Look("stronger-7-returned");
    Tap(kOk);
    // One copy rises to grade 3 and the other two are used up, so a single one is left.
    EXPECT_THAT(GradesOf(kStrengthenChracterID), ElementsAre(3));
    // The two copies used up give back the gold for their levels: twice the cost from level 1 to
    // kMaterialLevel, which is 3. The equality also shows that promoting costs no gold.
    EXPECT_EQ(Player().Gold() - gold, 2 * Data().CharacterLevelDataStorage()->GetLevelUpNeed(1, kMaterialLevel).Coin);
    // The party for the chapter still has five members, although copies have vanished.
    EXPECT_EQ(Player().GetDeckInfo(protocol::DeckType::Chapter)->Deck.size(), 5U);
  }

  void SaveAndNameAPreset() {
    Tap("Parties");
    Tap("unlock");
    Look("stronger-8-unlock");
    Tap(kOk);
    Tap("edit");
    Tap("m_characters/Content/54");
    Look("stronger-9-party");
    Tap("m_formingEnableObjects[0]");
    Look("stronger-10-back");
    EXPECT_TRUE(Ui().IsOpen(UIType::kMain));
    EXPECT_FALSE(person->Sees("m_topGo"));
    Tap("rename");
    person->Tap("m_nickNameInput");
    person->Type("Beekeepers");
    Tap("m_changeOn");
    EXPECT_TRUE(person->Sees("Beekeepers"));
    // Only one hero was tapped for the preset, so its deck holds one, while the party for the
    // chapter is a deck of its own.
    EXPECT_EQ(Player().GetDeckInfo(protocol::DeckType::Preset01)->Deck.size(), 1U);
  }
};

TEST_F(StrongerHeroes, TheCollectionAPromotionAndAPresetOutliveALogin) {
  Start();
  ReachMainScene(FinishFirstChapter);
  Tap(kHeroesTab);
  ClaimTheCollection();
  Promote();
  SaveAndNameAPreset();
  Tap(kCampaignTab);
  Look("stronger-11-home");

  // Taken before the login, because Player() is filled anew from the server's answer.
  const auto left = Holdings();
  LogInAgain();
  EXPECT_EQ(Holdings(), left);
}

}  // namespace
