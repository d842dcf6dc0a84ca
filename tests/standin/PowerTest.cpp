/*
 * Compares the combat power that the server tells another player with the one the client works out
 * for its own card. The account is first given what may raise power: a synced character, a
 * strengthened weapon, an encyclopedia level and a research perk.
 */
#include "core/Records.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "standin/Guest.h"
#include "standin/OnlineTest.h"

using namespace game;
using namespace protocol;

namespace {

using Power = OnlineTest;

TEST_F(Power, ThatOthersSeeIsTheOneOnThePlayersOwnCard) {
  Change([](server::Account& account) {
    UserLoginResultMessage& player = *account.Player;
    for (const auto& character : player.CharacterInfos) character->Level = 9;
    // Level 1 among characters of level 9, so a side that ignored the sync level would come out
    // lower.
    player.CharacterInfos.push_back(MakeRef(GameCharacterInfo{.UID = "synced", .DataID = 6, .Grade = 5, .Level = 1}));
    player.LevelSyncList[0]->CharacterUID = "synced";
    const auto weapon = MakeRef(EquipmentInfo{.UID = "weapon",
                                              .DataID = 10101,
                                              .EquipedCharacterUID = player.CharacterInfos[0]->UID,
                                              .Grade = 2,
                                              .Strengthen = 1});
    player.ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = weapon->DataID, .Count = 1, .Equipment = weapon}));
    player.EncyclopediaInfo->Level = 4;
    const auto perk = MakeRef(FacilityPerkInfo{.PerkType = 1, .Level = 2});
    player.FacilityList = {
        MakeRef(FacilityInfo{.FacilityType = FacilityType::Research, .Level = 2, .PerkList = {perk}})};
  });
  LoginAgain();
  Travel();
  // The sync levels must be set before the player's own card is worked out from them.
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
  Player().UpdateMyPlayerInfo();

  Guest other(Game);
  other.Join();
  other.Login();
  const auto card = other.Get(PlayerInfoRequest{{Player().UserUID}})->PlayInfoList[0];
  EXPECT_GT(card->CombatPower, 0);
  // Both sides do their own sums, so a difference of up to 1 is allowed.
  EXPECT_NEAR(card->CombatPower, Player().MyPlayerInfo()->CombatPower, 1);
}

}  // namespace
