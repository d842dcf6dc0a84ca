/*
 * Puts a logged-in player over a few small design tables and a clock that stands still, so that
 * dates and amounts come out the same in each run. Tables is filled first; the constructor then
 * stops the clock, creates the managers and logs in, and the destructor takes the managers and the
 * held clock away again. Both are reached through static functions, so what a test left in them
 * could leak into the next one. Tests bring the player into the state they need with Login and the
 * small builders.
 */
#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "player/PlayerManagers.h"
#include "protocol/core/Login.h"
#include "support/DesignData.h"

// One small world for all tests of the player's state, at noon of a Wednesday; days begin at 5. A character's power is
// a hundred times its level.
class PlayerTest : public testing::Test {
 protected:
  // Members are built before this body runs, so the rows of Tables are there when the managers are
  // created. The time must be set before Login, which asks for the server's time.
  PlayerTest() {
    game::Clock::Hold(kNoon);
    game::TimeUtility::SetServerBaseTime(kNoon);
    game::PlayerManagers::Create();
    Login({.UID = "me"});
  }
  // This body runs before the members are destroyed, so the managers go while Tables still stands.
  ~PlayerTest() override {
    game::PlayerManagers::Destroy();
    game::Clock::Release();
  }

  // Fills in ServerTime on a copy; left unset it would be the earliest date there is. A test may
  // log in a second time to bring its own characters and decks, since the constructor's login has
  // none.
  static void Login(const protocol::UserLoginResultMessage& answer) {
    auto complete = answer;
    complete.ServerTime = game::TimeUtility::ServerBaseUtcNow();
    game::EditPlayer().ApplyLogin(complete);
    game::EditPlayer().IsLoggedIn = true;
  }
  static game::Ref<protocol::GameCharacterInfo> Character(const char* uid, int level, int grade = 1,
                                                          int dataId = 1203) {
    return game::MakeRef(protocol::GameCharacterInfo{.UID = uid, .DataID = dataId, .Grade = grade, .Level = level});
  }
  static game::Ref<protocol::ItemInfo> Stack(int id, std::int64_t count) {
    return game::MakeRef(protocol::ItemInfo{.ItemID = id, .Count = count});
  }
  // The position is the size of the deck before the character joins it: {"c", "a"} puts c at 0 and
  // a at 1.
  static game::Ref<protocol::DeckInfo> Deck(protocol::DeckType type, std::initializer_list<const char*> uids) {
    auto deck = game::MakeRef(protocol::DeckInfo{.Type = type});
    for (const char* uid : uids) {
      const auto position = static_cast<std::int32_t>(deck->Deck.size());
      deck->Deck.push_back(game::MakeRef(protocol::DeckGameCharacterInfo{.Position = position, .UID = uid}));
    }
    return deck;
  }
  static game::Ref<game::TempCharacterInfo> Owned(const char* uid) { return game::Player().GetCharacterInfo(uid); }

  // The next daily reset is on 7 March at 5:00 and the next Monday is 11 March; tests jump to
  // both.
  inline static const game::DateTime kNoon = game::DateTime::From(2024, 3, 6, 12);

  // Pairs of a table's name and its rows, one row to a line: the number in front is the row's key,
  // the rest are its columns. Expected values in the tests follow from these numbers, so a change
  // here can break tests far away. For example, missions 1 and 2 reward 30 and 25, which fills a
  // pass to 55.
  DesignData Tables{{
      {"GameConstants",
       "DailyRefreshTime=5 LastChapter=5 CampaignStageLimit=10510 BountyDailyEntry=3 InfinityDungeonClearLimit=2 "
       "SubCampaignCharacterSurvive=[1,3,5] GuildContributionDailyMax=100 SyncCenterSlotCooldownTime=60 AttCombat=1.0"},
      {"StageInfoDataModified", R"(
          10107 ConditionStageIndex=10106 StageType=1 ChapterNumber=1 PartyCount=3
          10110 ConditionStageIndex=10109 StageType=1 ChapterNumber=1 PartyCount=1 MonsterID_02=7
          10305 ConditionStageIndex=10304 StageType=1 ChapterNumber=3 PartyCount=1
          10510 ConditionStageIndex=10509 StageType=1 ChapterNumber=5 PartyCount=1
          20307 StageType=2 PartyCount=1
          20407 StageType=2 PartyCount=1
          30012 StageType=30 StageSubType=12 PartyCount=1)"},
      {"ChapterInfoData", "1 StageNumber=10\n 3 StageNumber=10\n 5 StageNumber=10"},
      {"StageMonsterDataModified", "7 CharacterID=1203 Grade=1 Level=2 WeaponID=501"},
      {"CharacterDataModified", "1203 Grade=5 Job=1 Realm=2 EquipType=4\n 1204 Grade=5 Job=5 Realm=1\n 7\n 8"},
      {"StatusDataModified", "1203 ATKCoef=1.0 AtkSpeed=1.0\n 1204 ATKCoef=1.0 AtkSpeed=1.0"},
      {"CharacterLevelDataModified",
       "1 Atk=100.0 ConsumeCount=3\n 2 Atk=200.0 ConsumeCount=3\n 3 Atk=300.0\n 260 ConsumeCount=2"},
      {"CharacterStrengthenDataModified", "1 GradeStatCoefficient=1.0\n 2 GradeStatCoefficient=2.0"},
      {"BuffData", "9 StatType=3"},
      {"ItemDataModified", R"(
          501 MainCategory=1 ItemGrade=3 EquipType=1
          504 MainCategory=1 ItemGrade=3 EquipType=4
          600 MainCategory=1 ItemGrade=1 BuffID1=9 ItemStatusID1=1)"},
      {"ItemStatusDataModified", "1 AtkBase=20.0"},
      {"ItemStrengthenDataModified", "1 ItemGrade=1 Strengthen=1 StatIncrease=0.5"},
      {"FacilityResearchData", "1 JobType=1 PerkLevel=2 BuffIndex01=9 BuffValue01=7.0"},
      {"CharacterShopData", R"(
          1 StartTime="2024-01-01" EndTime="2025-01-01"
          2 StartTime="2024-01-01" EndTime="2025-01-01"
          3 StartTime="2023-01-01" EndTime="2024-01-01"
          5 StartTime="2024-01-01" EndTime="2025-01-01")"},
      {"ShopInfoData", "1 ShopType=1\n 2 ShopType=1\n 3 ShopType=1\n 5 ShopType=100"},
      {"PassData", R"(
          11 passID=1 passGaugeTier=1
          12 passID=1 passGaugeTier=10
          51 passID=5 passGaugeTier=20
          21 passID=2 passGaugeTier=50
          22 passID=2 passGaugeTier=100 repeat=20)"},
      {"MissionData",
       "1 Type=1 ClearIndex=4 RewardAmount=30\n 2 Type=1 ClearIndex=4 RewardAmount=25\n"
       "3 Type=3 ClearIndex=4 RewardAmount=9"},
      {"EncyclopediaData", "1 NextEncExp=10\n 2 NextEncExp=10 Buff1=9 BuffValue1=50.0\n 3 NextEncExp=0"},
      {"CharacterEncExpData", R"(
          1 Grade=5 NextGetChracterNum=1 RewardEncEXP=6
          2 Grade=5 NextGetChracterNum=5 RewardEncEXP=7
          3 Grade=5 NextGetChracterNum=10 RewardEncEXP=9)"},
      {"BountyData", "8 LevelStages=[801,802,803]"},
      {"ADPolicy", "5 refreshType=1 count=3 interval=600\n 3 refreshType=3 count=1\n 2 refreshType=2 count=1"},
      {"InstanceItemData", "1 BuffIndex=9 BuffValue=1.5\n 2 BuffIndex=0 BuffValue=1.5"},
      {"GuildLevelData", "1 ExpRequired=50\n 2 ExpRequired=1"},
      {"AttendanceData", "12 StartTime=\"2024-01-01\" EndTime=\"2025-01-01\" PackageIndex=[1,2,3]"},
  }};
};
