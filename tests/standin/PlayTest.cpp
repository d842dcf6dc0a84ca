/*
 * Plays requests against a GameServer that the fixture owns and checks the answers, the error
 * codes and the account left behind. Every test starts with a new server, one guest who has joined
 * and logged in, and a clock held at noon. Get is used where the answer is read or a step must
 * succeed, Ask where the error code is the point. Change edits the stored account directly, to
 * reach a state without playing up to it. Me is the answer of one login and grows stale with each
 * later request, so tests log in again before they read it.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <functional>
#include <set>

#include "core/Clock.h"
#include "core/Folders.h"
#include "core/Records.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterShopData.h"
#include "gamedata/tables/DispatchData.h"
#include "gamedata/tables/FacilityFarmData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "protocol/Battle.h"
#include "protocol/Growth.h"
#include "standin/Guest.h"
#include "standin/StaffDispatch.h"
#include "standin/server/Account.h"
#include "standin/server/ServerTables.h"

using namespace game;
using namespace protocol;
using Reason = RequestErrorType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

// A player on the sample data. What things cost is read from there too, so that people may change it.
class Play : public ::testing::Test {
 protected:
  // Data, Server and Player are already built when this body runs. The clock is held before Join
  // and Login, so that all times of the new account count from the same noon.
  Play() {
    Clock::Hold(DateTime::From(2030, 5, 1, 12));  // a Wednesday
    Player.Join();
    Me = Player.Login();
  }
  // The clock is held through static calls, so the hold would outlive this object and reach the
  // next test.
  ~Play() override { Clock::Release(); }

  // Sets the count and does not add to it: Give(ItemID::Cash, 0) empties the purse, and a second
  // Give of the same item replaces the first. An item that the account lacks is added.
  void Give(std::int32_t itemID, std::int64_t count) {
    Change([&](server::Account& account) {
      FindOrAdd(account.Player->ItemInfos, &ItemInfo::ItemID, itemID)->Count = count;
    });
  }
  // Edits the account named "guest", which is the one Player uses. Me does not show the edit until
  // the next login.
  void Change(const std::function<void(server::Account&)>& change) { Server.Change("guest", change); }
  // Logs in again and replaces Me, so checks that follow a Count may read Me as fresh. An item
  // that is not in the list counts as 0.
  std::int64_t Count(std::int32_t itemID) {
    Me = Player.Login();
    const auto item = FindBy(Me->ItemInfos, &ItemInfo::ItemID, itemID);
    return item ? item->Count : 0;
  }
  // The reward must exist, as it is dereferenced. Where an answer may carry none, the tests check
  // the pointer itself instead.
  static std::int64_t Given(const Ref<RewardResultInfo>& reward, std::int32_t itemID) {
    const auto item = FindBy(reward->ItemInfos, &ItemInfo::ItemID, itemID);
    return item ? item->Count : 0;
  }
  // Starts a battle of chapter 1 and finishes it with the same log, in which only the result is
  // changed. The stage must be open. Me stays as it was.
  ChapterFinishResult Fight(std::int32_t stage, bool isWon) {
    const auto log = Player.Get(ChapterStartReqeust{.Chapter = 1, .Stage = stage})->PlayLog;
    log->IsPlayerWin = isWon;
    return *Player.Get(ChapterFinishRequest{log});
  }
  // Takes the UID from the last login kept in Me, so a place is counted in the list as it was
  // then.
  Text Hero(std::size_t place = 0) const { return Me->CharacterInfos[place]->UID; }

  const server::ServerTables Data{ProjectPath("content/LogicData")};
  // Server has to stay declared before Player: members are built in this order and destroyed in
  // reverse, and the guest is built on the server.
  GameServer Server{SampleGame()};
  Guest Player{Server};
  Ref<UserLoginResultMessage> Me;
};

TEST_F(Play, ANewPlayerHasAPartyAndAllThatTheClientReads) {
  EXPECT_EQ(Me->CharacterInfos.size(), 5U);
  EXPECT_EQ(FindBy(Me->DeckList, &DeckInfo::Type, DeckType::Chapter)->Deck.size(), 5U);
  EXPECT_TRUE(Me->AutoBattleQuickCountInfo && Me->BountyInfo && Me->EncyclopediaInfo && Me->InfiniteDungeonInfo);
  EXPECT_EQ(Me->GuildUserInfo->GuildPosition, GuildPosition::Member);
  EXPECT_EQ(Me->MissionGroupInfoList.size(), 3U);
  EXPECT_EQ(Me->PassList.size(), 6U);
  // Exact equality holds only because the clock stands still between the login and this line.
  EXPECT_EQ(Me->ServerTime, Clock::UtcNow());
}

// A stage opens when the one before it is won. Both a stage too far ahead and one already won are
// refused with the same code.
TEST_F(Play, StagesOpenOneAfterTheOther) {
  EXPECT_EQ(Player.Ask(ChapterStartReqeust{.Chapter = 1, .Stage = 10102}), Reason::kChapterStageNotOpened);
  EXPECT_THAT(Fight(10101, false).RewardResult->ItemInfos, IsEmpty());
  // 300 is the gold a new player starts with, so an unchanged sum shows that the defeat paid
  // nothing.
  EXPECT_EQ(Count(ItemID::Gold), 300) << "nothing for a lost battle";

  const std::int64_t gold = Given(Fight(10101, true).RewardResult, ItemID::Gold);
  EXPECT_GT(gold, 0);
  // Count also refreshes Me, which the check of the last cleared stage below needs.
  EXPECT_EQ(Count(ItemID::Gold), 300 + gold);
  EXPECT_EQ(Me->LastClearedStage, 10101);
  EXPECT_EQ(Player.Ask(ChapterStartReqeust{.Chapter = 1, .Stage = 10101}), Reason::kChapterStageNotOpened);
  // This is the stage that was refused at the start of the test; now the battle must run through.
  Fight(10102, true);
}

TEST_F(Play, ABattleCountsOnceAndAsWhatItBegan) {
  const auto log = Player.Get(ChapterStartReqeust{.Chapter = 1, .Stage = 10101})->PlayLog;
  log->IsPlayerWin = true;
  // A copy, so that changing its stage leaves the true log fit to be sent afterwards.
  PlayLogInfo other = *log;
  other.Stage = 10105;
  EXPECT_EQ(Player.Ask(ChapterFinishRequest{MakeRef(std::move(other))}), Reason::kPlayLogNotMatched);
  // The refused report has not used up the battle, so the true log still counts. After that the
  // battle is gone, and the same log finds nothing to finish.
  EXPECT_EQ(Player.Ask(ChapterFinishRequest{log}), Reason::kNoError);
  EXPECT_EQ(Player.Ask(ChapterFinishRequest{log}), Reason::kPlayLogNotExists);
}

TEST_F(Play, AListedVictoryNamesItsWinnerAsTheServerKnowsThem) {
  Fight(10101, true);
  const auto log = Player.Get(ChapterStartReqeust{.Chapter = 1, .Stage = 10102})->PlayLog;
  log->IsPlayerWin = true;
  // The client claims a false name and one character. The server must replace the first and keep
  // the second.
  log->Player = MakeRef(PlayLogUserInfo{.BasicInfo = MakeRef(UserBasicInfo{.Nickname = "somebody else"}),
                                        .GameCharacterLogInfoList = {MakeRef<PlayLogGameCharacterInfo>()}});
  Player.Get(ChapterFinishRequest{log});

  const auto winner = Player.Get(PlayLogRequest{PlayType::Chapter, 10102})->PlayLogList[0]->Player;
  EXPECT_EQ(winner->BasicInfo->UserUID, Me->UID);
  EXPECT_EQ(winner->BasicInfo->Nickname, Me->Nickname);
  // Stage 10102 has been won by now, yet the listed winner still stands at 10101, the last stage
  // cleared before this victory.
  EXPECT_EQ(winner->BasicInfo->Stage, 10101);
  EXPECT_EQ(winner->GameCharacterLogInfoList.size(), 1U) << "the battle itself is the client's report";
}

TEST_F(Play, ALevelSyncedCharacterCountsWithTheSyncLevelInBattlesAndForOthers) {
  Change([](server::Account& account) {
    auto& characters = account.Player->CharacterInfos;
    // The five starting characters get levels 12 to 16. The sixth stays at level 1 and sits in a
    // sync slot, so it should count with 12, the lowest of the five.
    for (std::size_t i = 0; i < characters.size(); ++i) characters[i]->Level = 12 + static_cast<int>(i);
    characters.push_back(MakeRef(GameCharacterInfo{.UID = "synced", .DataID = 1, .Level = 1}));
    account.Player->LevelSyncList = {MakeRef(SyncCenterSlotInfo{.Slot = 1, .CharacterUID = "synced"})};
  });
  // Reads the sync levels as another player would be told them, in the order of the character
  // list. Characters outside a slot show 0.
  const auto syncLevelsTold = [this] {
    std::vector<int> levels;
    const auto player = Player.Get(PlayerInfoRequest{{Me->UID}})->PlayInfoList[0];
    for (const auto& character : player->CharacterList) levels.push_back(character->SyncLevel);
    return levels;
  };
  EXPECT_THAT(syncLevelsTold(), ElementsAre(0, 0, 0, 0, 0, 12));

  // The battle is only started. Its record stays open on the server, where the next step looks at
  // it.
  Player.Get(
      ChapterStartReqeust{.Chapter = 1, .Stage = 10101, .Deck = {MakeRef(DeckGameCharacterInfo{.UID = "synced"})}});
  Change([](server::Account& account) {
    EXPECT_EQ(account.Battles.back()->Player->GameCharacterLogInfoList[0]->GameCharacter->SyncLevel, 12);
    // The sync level is worked out for the battle record and for the answer; the stored character
    // keeps 0.
    EXPECT_EQ(account.Player->CharacterInfos.back()->SyncLevel, 0);
    // With a resonating level set, that level counts in place of the lowest of the five: 263 and
    // no longer 12.
    account.Player->ResonatingLevelInfo = MakeRef(SyncCenterResonatingLevelInfo{.Level = 263});
  });
  EXPECT_THAT(syncLevelsTold(), ElementsAre(0, 0, 0, 0, 0, 263));
}

TEST_F(Play, AWholeChapterBringsMissionsLevelsAndPasses) {
  std::size_t levels = 0;
  // One battle may bring no level or several, so the entries are summed over all ten stages.
  for (int stage = 10101; stage <= 10110; ++stage) levels += Fight(stage, true).LevelUpRewardResultList.size();
  Me = Player.Login();
  EXPECT_GT(levels, 0U);
  // Players begin at level 1, so each entry of the level-up lists must stand for exactly one
  // level.
  EXPECT_EQ(Me->Level, static_cast<int>(levels) + 1);
  // Ten stages were won but only one chapter ended, and this pass counts chapters.
  EXPECT_EQ(FindBy(Me->PassList, &PassInfo::PassID, 1)->Guage, 1) << "finished chapters";
  const auto first = Player.Get(RankingFirstAchieveListReqeust())->AchieveList;
  ASSERT_EQ(first.size(), 1U);
  // The achievement is listed under the last stage of the chapter, and its reward can be taken
  // once.
  EXPECT_EQ(first[0]->RankingIndex, 10110);
  EXPECT_EQ(Given(Player.Get(RankingRewardRequest{RankingType::Chapter})->RewardResult, ItemID::Cash), 100);
  EXPECT_EQ(Player.Ask(RankingRewardRequest{RankingType::Chapter}), Reason::kRankingFirstAchieveRewardAlreadyReceived);
}

TEST_F(Play, LevelsCostWhatTheTableSays) {
  // The need is summed from level 1 to level 4, which matches the request for 3 levels below.
  const LevelUpNeed need = Data.CharacterLevelDataStorage()->GetLevelUpNeed(1, 4);
  Give(ItemID::CharacterEXP, need.Exp);
  // The 7 gold on top must be left over, which shows that exactly the table's price was taken.
  Give(ItemID::Gold, need.Coin + 7);
  Player.Get(CharacterLevelUpReqeust{Hero(), 3});
  EXPECT_EQ(Count(ItemID::Gold), 7);
  EXPECT_EQ(Count(ItemID::CharacterEXP), 0);
  // Me is fresh here because both Count calls have logged in again.
  EXPECT_EQ(Me->CharacterInfos[0]->Level, 4);

  // Now 7 gold and no experience are left. The missing experience is reported first; once there is
  // plenty of it, the gold is what falls short.
  EXPECT_EQ(Player.Ask(CharacterLevelUpReqeust{Hero(), 1}), Reason::kItemNotEnough);
  Give(ItemID::CharacterEXP, 1'000'000);
  EXPECT_EQ(Player.Ask(CharacterLevelUpReqeust{Hero(), 1}), Reason::kUserGoldNotEnough);
  EXPECT_EQ(Count(ItemID::CharacterEXP), 1'000'000) << "a refused request takes nothing";
  // With 7 gold this could not be paid either, so the level is checked before the price.
  EXPECT_EQ(Player.Ask(CharacterLevelUpReqeust{Hero(), 500}), Reason::kCharacterLevelInvalid);

  Give(ItemID::Cash, 1000);
  const auto back = Player.Get(CharacterResetReqeust{{Hero()}})->RewardResult;
  // A reset returns all that the three levels cost.
  EXPECT_EQ(Given(back, ItemID::Gold), need.Coin);
  EXPECT_EQ(Given(back, ItemID::CharacterEXP), need.Exp);
}

TEST_F(Play, HeroesGrowByThoseOfTheirRealm) {
  Change([&](server::Account& account) {
    // Three more of the first hero's kind at the same grade: "a" is to grow, "b" and "c" are the
    // material.
    for (const char* uid : {"a", "b", "c"}) {
      account.Player->CharacterInfos.push_back(
          MakeRef(GameCharacterInfo{.UID = uid, .DataID = Me->CharacterInfos[0]->DataID, .Grade = 2, .Level = 1}));
    }
  });
  const auto grow = [&](List<Text> materials) {
    return Player.Ask(CharacterStrengthenReqeust{{MakeRef(TargetMaterialInfo{"a", std::move(materials), 1})}});
  };
  // One material is too few for this grade.
  EXPECT_EQ(grow({"b"}), Reason::kCharacterMaterialCountInvalid);
  // The hero who grows cannot be its own material.
  EXPECT_EQ(grow({"b", "a"}), Reason::kCharacterMaterialCharacterInvalid);
  EXPECT_EQ(grow({"b", "b"}), Reason::kCharacterNotExists) << "nobody counts twice";
  // Works only if the three refusals before it have left "b" and "c" untouched.
  EXPECT_EQ(grow({"b", "c"}), Reason::kNoError);
  Me = Player.Login();
  // 5 characters and 3 more make 8, less the 2 used up makes 6. "a" was added before the
  // materials, so with them gone it is the last, and its grade has gone from 2 to 3.
  EXPECT_EQ(Me->CharacterInfos.size(), 6U);
  EXPECT_EQ(Me->CharacterInfos.back()->Grade, 3);
}

TEST_F(Play, EquipmentIsWornStrengthenedAndTakenApart) {
  Change([](server::Account& account) {
    for (const char* uid : {"old", "new"}) {
      // Both pieces have the same DataID and so compete for the same place on the hero.
      const auto piece = MakeRef(EquipmentInfo{.UID = uid, .DataID = 10101, .Grade = 2});
      account.Player->ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = 10101, .Count = 1, .Equipment = piece}));
    }
  });
  const auto wear = [&](const char* piece) {
    Player.Get(EquipmentEquipReqeust{{MakeRef(EquipmentEquipInfo{Hero(), piece})}});
  };
  // Logs in again and lists the UIDs of the pieces that the first hero wears, in item order.
  const auto worn = [&] {
    std::vector<std::string> pieces;
    Me = Player.Login();
    for (const auto& item : Me->ItemInfos) {
      if (item->Equipment && item->Equipment->EquipedCharacterUID == Hero()) pieces.push_back(item->Equipment->UID);
    }
    return pieces;
  };
  wear("old");
  wear("new");
  EXPECT_THAT(worn(), ElementsAre("new")) << "one piece in each place";

  const auto price = Data.ItemStrengthenDataStorage()->GetItemStrengthenData(2, 1);
  // Exactly the price is given, so a count of 0 afterwards shows that all of it was taken.
  Give(price->MaterialID01, price->MaterialNum01);
  Give(price->MaterialID02, price->MaterialNum02);
  Player.Get(EquipmentStrengthenReqeust{"new"});
  EXPECT_EQ(Count(price->MaterialID01), 0);
  EXPECT_EQ(Player.Ask(EquipmentDismantleReqeust{{"old", "new"}}), Reason::kItemInvalidUseType) << "one is worn";
  // "old" can still be taken apart, so the refused request before has destroyed neither piece.
  EXPECT_GT(Given(Player.Get(EquipmentDismantleReqeust{{"old"}})->RewardResult, ItemID::EquipmentEXP), 0);
  EXPECT_THAT(worn(), ElementsAre("new"));
}

// The first hero has weapon class 1 and job 1. Item 10151 is for that job, but for the second accessory slot.
TEST_F(Play, EquipmentThatDoesNotFitIsRefusedWithAllOfItsRequest) {
  Change([](server::Account& account) {
    for (const std::int32_t id : {10101, 10102, 10142, 10151}) {
      // The UID is the item's number as text, so the requests below can name a piece by its
      // number.
      const auto piece = MakeRef(EquipmentInfo{.UID = std::to_string(id), .DataID = id, .Grade = 2});
      account.Player->ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = id, .Count = 1, .Equipment = piece}));
    }
  });
  // This piece fits and stands first in each request. If the server put on pieces as it checked
  // them, this one would stay on after the refusal.
  const auto fitting = MakeRef(EquipmentEquipInfo{Hero(), "10101"});
  for (const char* piece : {"10102", "10142", "10151"}) {
    const EquipmentEquipReqeust request{{fitting, MakeRef(EquipmentEquipInfo{Hero(), piece})}};
    EXPECT_EQ(Player.Ask(request), Reason::kItemInvalidUseType) << piece;
  }
  // One login after all three refusals is enough, as a piece put on by any of them would still be
  // worn.
  Me = Player.Login();
  for (const auto& item : Me->ItemInfos) {
    EXPECT_TRUE(!item->Equipment || item->Equipment->EquipedCharacterUID.IsEmpty()) << item->ItemID;
  }
}

TEST_F(Play, TheIdleBattlePaysByTimeUpToItsLimit) {
  Fight(10101, true);
  // The answer comes without a reward object and is no error.
  EXPECT_FALSE(Player.Get(ChapterAutoBattleRewardRequest())->RewardResult) << "not yet a minute";
  Clock::Advance(TimeSpan::FromMinutes(10));
  const std::int64_t ten = Given(Player.Get(ChapterAutoBattleRewardRequest())->RewardResult, ItemID::Gold);
  EXPECT_GT(ten, 0);
  // The time counts from the last collection, and 20 days are 28,800 minutes, meant to lie far
  // beyond the limit.
  Clock::Advance(TimeSpan::FromDays(20));
  const std::int64_t most = Given(Player.Get(ChapterAutoBattleRewardRequest())->RewardResult, ItemID::Gold);
  // ten / 10 is the gold of one minute and the limit is in minutes. The check is exact only while
  // the gold of ten minutes divides by 10.
  EXPECT_EQ(most, ten / 10 * Data.GameConstantsDataStorage()->GameConstantsData().AutoBattleMaxTimeDefault);
}

TEST_F(Play, AClockThatWasAheadHoldsNothingUpOnceItIsSetRight) {
  Fight(10101, true);
  const DateTime now = Clock::UtcNow();
  Clock::Hold(now + TimeSpan::FromDays(40));
  // The login and the collection store times that lie 40 days ahead once the clock goes back.
  Player.Login();
  Player.Get(ChapterAutoBattleRewardRequest());
  Clock::Hold(now);
  const auto daily =
      FindBy(Player.Login()->MissionGroupInfoList, &protocol::MissionGroupInfo::Type, MissionType::Daily);
  // The daily missions must have been set anew. With the time from the wrong clock they would stay
  // the same for more than a month.
  EXPECT_LE(daily->ExpireTime, now + TimeSpan::FromDays(1));
  Clock::Advance(TimeSpan::FromMinutes(10));
  // The last collection lies in the future here, and still ten minutes must pay.
  EXPECT_GT(Given(Player.Get(ChapterAutoBattleRewardRequest())->RewardResult, ItemID::Gold), 0);
}

TEST_F(Play, AQuickRewardIsFreeThenForAnAdvertThenForAPrice) {
  Change([](server::Account& account) {
    account.Player->LastClearedStage = 10105;
    account.Player->Level = 10;
  });
  // With no cash the second quick reward cannot be a paid one, so its success shows that the
  // advert paid.
  Give(ItemID::Cash, 0);
  const ChapterAutoBattleRewardRequest quick{.IsQuick = true};
  EXPECT_GT(Given(Player.Get(quick)->RewardResult, ItemID::Gold), 0);
  EXPECT_EQ(Player.Ask(quick), Reason::kNoError);
  EXPECT_EQ(Player.Login()->ADCountInfos.size(), 1U);
  // 60 is the whole price of the third, which leaves 0.
  Give(ItemID::Cash, 60);
  EXPECT_EQ(Player.Ask(quick), Reason::kNoError);
  EXPECT_EQ(Count(ItemID::Cash), 0);
  // The purse is empty too, but the limit of the day is what gets reported.
  EXPECT_EQ(Player.Ask(quick), Reason::kItemInvalidUseCount);

  Clock::Advance(TimeSpan::FromDays(1));
  // Marks today's adverts as used up, with a count of 99. The day's free reward still works, and
  // the next one goes straight to the price, for which there is no cash.
  Change([](server::Account& account) {
    *account.Player->ADCountInfos[0] = {ADType::FastAutoBattle, Clock::UtcNow(), 99};
  });
  EXPECT_EQ(Player.Ask(quick), Reason::kNoError);
  EXPECT_EQ(Player.Ask(quick), Reason::kUserCashNotEnough);
}

TEST_F(Play, AnHourglassHoldsTwoHoursOfTheIdleBattle) {
  constexpr std::int32_t kHourglass = 51;
  Change([](server::Account& account) { account.Player->LastClearedStage = 10103; });
  Give(kHourglass, 3);
  // Four hours of idle battle match the two hourglasses used below, 2 x 2 hours, so both must pay
  // the same gold.
  Clock::Advance(TimeSpan::FromHours(4));
  const std::int64_t idle = Given(Player.Get(ChapterAutoBattleRewardRequest())->RewardResult, ItemID::Gold);
  EXPECT_EQ(Given(Player.Get(ItemUseRequest{kHourglass, 2})->RewardResult, ItemID::Gold), idle);
  // 3 less 2 leaves 1, so asking for 2 again is refused.
  EXPECT_EQ(Count(kHourglass), 1);
  EXPECT_EQ(Player.Ask(ItemUseRequest{kHourglass, 2}), Reason::kItemNotEnough);
  // Gold is owned but is no item to be used.
  EXPECT_EQ(Player.Ask(ItemUseRequest{ItemID::Gold, 2}), Reason::kItemInvalidUseCount);
}

TEST_F(Play, TheFarmRaisesWhatItIsBuiltFor) {
  Change([](server::Account& account) { account.Player->LastClearedStage = 10105; });
  // Lets one hour pass and collects, so the rewards before and after the perk cover the same time.
  const auto hour = [&] {
    Clock::Advance(TimeSpan::FromHours(1));
    return Player.Get(ChapterAutoBattleRewardRequest())->RewardResult;
  };
  const auto before = hour();
  // Plenty of each, so that the refusals below come from the farm's state and not from the price.
  for (const std::int32_t item : {4, 8, 9}) Give(item, 1'000'000);
  const FacilityFarmData& perk = Data.FacilityFarmDataStorage()->FacilityFarmDataDict().EntryAt(0).second;
  // The farm has not been built yet, so it has no perk to raise.
  EXPECT_EQ(Player.Ask(FacilityPerkLevelUpRequest{FacilityType::Farm, perk.PerkType}), Reason::kFacilityInvalidType);
  Player.Get(FacilityLevelUpRequest{FacilityType::Farm});
  Player.Get(FacilityPerkLevelUpRequest{FacilityType::Farm, perk.PerkType});
  // The farm is at level 1 and so is the perk, which may not outgrow the farm.
  EXPECT_EQ(Player.Ask(FacilityPerkLevelUpRequest{FacilityType::Farm, perk.PerkType}), Reason::kFacilityLevelNotEnough);
  const auto raised = Data.FacilityFarmDataStorage()->GetFacilityFarmData(perk.PerkType, 1);
  const std::int64_t usual = Given(before, raised->AddRewardType);
  // The ratio is in per cent and the division drops the rest: 250 an hour with a ratio of 5 would
  // give 250 + 1250 / 100 = 262.
  EXPECT_EQ(Given(hour(), raised->AddRewardType), usual + usual * raised->AddRewardRatio / 100);
}

TEST_F(Play, PointsOfTheDayOpenBoxes) {
  // Three battles complete mission 101, which is worth 40 points.
  for (int stage = 10101; stage <= 10103; ++stage) Fight(stage, true);
  const auto points = Player.Get(MissionRewardRequest{{101}})->MissionPoint;
  EXPECT_EQ(points->Type, MissionType::Daily);
  EXPECT_EQ(points->Point, 40);
  // One request opens every box that the points reach, here tiers 1 and 2. The second request is
  // accepted but brings no reward.
  EXPECT_THAT(Player.Get(MissionProgressRewardRequest{MissionType::Daily})->RewardResult->ItemInfos, Not(IsEmpty()));
  EXPECT_FALSE(Player.Get(MissionProgressRewardRequest{MissionType::Daily})->RewardResult);
  const auto daily = FindBy(Player.Login()->MissionGroupInfoList, &MissionGroupInfo::Type, MissionType::Daily);
  EXPECT_THAT(daily->ReceivedRewardTier, ElementsAre(1, 2));
}

TEST_F(Play, ADayBringsNewMissionsAndAttendance) {
  Fight(10101, true);
  const auto guide = Player.Get(MissionRewardRequest{{910001}});
  EXPECT_THAT(guide->RewardResult->ItemInfos, Not(IsEmpty()));
  // A mission of this kind is gone once its reward is taken, while 101 is still there but
  // unfinished after a single battle.
  EXPECT_EQ(Player.Ask(MissionRewardRequest{{910001}}), Reason::kMissionNotExists);
  EXPECT_EQ(Player.Ask(MissionRewardRequest{{101}}), Reason::kMissionNotCompleted);

  Player.Get(AttendanceRewardRequest{1, 1});
  EXPECT_EQ(Player.Ask(AttendanceRewardRequest{1, 1}), Reason::kAttendanceRewardAlreadyReceived);
  // The second day can be claimed only when it has come, as at the end of this test.
  EXPECT_EQ(Player.Ask(AttendanceRewardRequest{1, 2}), Reason::kAttendanceRewardNotTime);
  // Reads the progress of mission 101 through a new login, which shows the missions of the current
  // day.
  const auto fights = [&] {
    const auto daily = FindBy(Player.Login()->MissionGroupInfoList, &MissionGroupInfo::Type, MissionType::Daily);
    return FindBy(daily->MissionList, &MissionInfo::MissionID, 101)->Count;
  };
  EXPECT_EQ(fights(), 1);
  Clock::Advance(TimeSpan::FromDays(1));
  EXPECT_EQ(fights(), 0);
  Player.Get(AttendanceRewardRequest{1, 2});
}

TEST_F(Play, TheMonthlyPassesBeginAnewOnTheFirstDay) {
  Change([](server::Account& account) {
    for (const auto& pass : account.Player->PassList) pass->Guage = 450;
  });
  // Takes rewards first, so that there are lists of received ones for the new month to clear or to
  // keep.
  for (const int pass : {1, 2, 4}) Player.Get(PassRewardRequest{pass, 0, PassRewardType::kAll});
  // Moves the clock, logs in and returns the gauges in the order of PassList. Me is left at that
  // login for the checks that follow.
  const auto gaugesAt = [this](DateTime time) {
    Clock::Hold(time);
    Me = Player.Login();
    std::vector<int> gauges;
    for (const auto& pass : Me->PassList) gauges.push_back(pass->Guage);
    return gauges;
  };
  // One hour before the month ends nothing may change.
  EXPECT_THAT(gaugesAt(DateTime::From(2030, 5, 31, 23)), ElementsAre(450, 450, 450, 450, 450, 450));
  // Only the second and the fourth pass begin anew; the others keep their 450.
  EXPECT_THAT(gaugesAt(DateTime::From(2030, 6, 1)), ElementsAre(450, 0, 450, 0, 450, 450));
  // A pass that goes on keeps its received rewards, while one that begins anew loses them together
  // with its gauge.
  EXPECT_THAT(Me->PassList[0]->ReceivedFreeRewardList, Not(IsEmpty()));
  EXPECT_THAT(Me->PassList[1]->ReceivedFreeRewardList, IsEmpty());
  EXPECT_EQ(Me->PassList[1]->ReceivedRepeatRewardGuage, 0);
  // A gauge earned after the reset must survive the next login in the same month.
  Change([](server::Account& account) { account.Player->PassList[1]->Guage = 7; });
  EXPECT_EQ(gaugesAt(DateTime::From(2030, 6, 2, 12))[1], 7) << "once a month";
}

TEST_F(Play, AnEventPaysItsRewardOnce) {
  EXPECT_GT(Given(Player.Get(EventRewardRequest{2})->RewardResult, ItemID::Cash), 0);
  EXPECT_EQ(Player.Ask(EventRewardRequest{2}), Reason::kEventRewardAlreadyReceived);
  // Event 1 exists but is of a type that pays no such reward; event 77 does not exist.
  EXPECT_EQ(Player.Ask(EventRewardRequest{1}), Reason::kEventInvalidType);
  EXPECT_EQ(Player.Ask(EventRewardRequest{77}), Reason::kEventInvalidID);
}

TEST_F(Play, ErrandsTakeTheirTime) {
  const auto errand = Player.Get(DispatchInfoRequest())->DispatchInfo->MissionList[0];
  // The errand needs its characters before it is sent back to the server as the one to start.
  StaffDispatch(*errand, Me->CharacterInfos, Data);
  Player.Get(DispatchStartRequest{{errand}});
  EXPECT_EQ(Player.Ask(DispatchFinishRequest{{errand->MissionUID}}), Reason::kMissionNotCompleted);
  const auto data = Data.DispatchDataStorage()->GetDispatchData(errand->DispatchID);
  // The duration is in minutes, and the errand is done at the very minute it ends.
  Clock::Advance(TimeSpan::FromMinutes(data->Duration));
  const auto result = Player.Get(DispatchFinishRequest{{errand->MissionUID}});
  EXPECT_EQ(Given(result->RewardResult, data->RewardIndex), data->RewardAmount);
  EXPECT_FALSE(result->IsGradeUp);
}

TEST_F(Play, ShopsTakeThePriceOnce) {
  // 150 is the price of one letter, so the second purchase finds too little cash.
  Give(ItemID::Cash, 150);
  const auto letter = Player.Get(CharacterShopBuyRequest{.CharacterShopID = 1})->RewardResult;
  EXPECT_EQ(letter->CharacterInfos.size(), 1U);
  EXPECT_EQ(Player.Ask(CharacterShopBuyRequest{.CharacterShopID = 1}), Reason::kUserCashNotEnough);
  // Me is still the login from before the purchase, so the difference is the one character bought.
  EXPECT_EQ(Me->CharacterInfos.size() + 1, Player.Login()->CharacterInfos.size());

  const auto shop = Player.Get(ShopInfoRequest())->ShopList[0];
  // Far more than one purchase needs, so the second is refused for its count and not for the
  // price.
  Give(shop->SlotList[0]->PriceType, 100'000);
  Player.Get(ShopBuyRequest{shop->ShopID, 0});
  EXPECT_EQ(Player.Ask(ShopBuyRequest{shop->ShopID, 0}), Reason::kShopBuyCountNotAvailable);
  Clock::Advance(TimeSpan::FromDays(1));
  // The shop was read yesterday, and its offer does not outlast the day.
  EXPECT_EQ(Player.Ask(ShopBuyRequest{shop->ShopID, 0}), Reason::kShopExpired);
}

TEST_F(Play, NewHeroesAnswerWhileThePlayerHasMetFew) {
  std::set<std::int32_t> met;
  for (const auto& hero : Me->CharacterInfos) met.insert(hero->DataID);
  // Below this number of different heroes each letter has to bring one that the player has not
  // met.
  const auto few = static_cast<std::size_t>(Data.CharacterShopDataStorage()->GetCharacterShopData(1)->MinCount);
  ASSERT_LT(met.size(), few);
  // At 150 a letter this is more than enough, as the heroes of the party count as met.
  Give(ItemID::Cash, 150 * static_cast<std::int64_t>(few));
  while (met.size() < few) {
    const auto letter = Player.Get(CharacterShopBuyRequest{.CharacterShopID = 1})->RewardResult;
    // insert reports false for a hero already met, which ends the test at once. Each round
    // therefore adds one hero, and the loop must end.
    ASSERT_TRUE(met.insert(letter->CharacterInfos[0]->DataID).second);
  }
}

TEST_F(Play, ALimitedCharacterShopEndsAtTheResetAndIsOfferedAnew) {
  // Asks for the shops anew on each call, so the expiry time is always the current one.
  const auto offer = [this](std::int32_t id) {
    return FindBy(Player.Get(CharacterShopInfoRequest())->ShopList, &CharacterShopInfo::CharacterShopID, id);
  };
  EXPECT_FALSE(offer(1)->BonusInfo);
  EXPECT_THAT(offer(4)->BonusInfo->BonusCharacterList, ElementsAre(11, 12, 14));
  // It is noon on 1 May, so the offer ends at the coming midnight, and a day later one midnight
  // further on.
  EXPECT_EQ(offer(4)->ExpireTime, DateTime::From(2030, 5, 2));
  Clock::Advance(TimeSpan::FromDays(1));
  Player.Login();
  EXPECT_EQ(offer(4)->ExpireTime, DateTime::From(2030, 5, 3));
}

TEST_F(Play, AnAdvertPaysOnlyOneDrawOfAShopThatOffersIt) {
  // Shop 2 takes no adverts at all. Shop 1 does, but not for ten draws.
  EXPECT_EQ(Player.Ask(CharacterShopBuyRequest{.CharacterShopID = 2, .IsAD = true}), Reason::kADRequestInvalidType);
  EXPECT_EQ(Player.Ask(CharacterShopBuyRequest{.CharacterShopID = 1, .IsTen = true, .IsAD = true}),
            Reason::kADRequestInvalidType);
  EXPECT_EQ(Player.Ask(CharacterShopBuyRequest{.CharacterShopID = 1, .IsAD = true}), Reason::kNoError);
  // Shop 6 has no second currency to pay with.
  EXPECT_EQ(Player.Ask(CharacterShopBuyRequest{.CharacterShopID = 6, .BuyType = CharacterShopBuyType::SubCurrency}),
            Reason::kItemInvalidID);
}

TEST_F(Play, SalesAreWholePerCent) {
  const auto shops = Player.Get(ShopInfoRequest())->ShopList;
  ASSERT_THAT(shops, Not(IsEmpty()));
  for (const auto& shop : shops) {
    // The rate is a float fraction, so 0.3 times 100 need not be exactly 30; hence the small
    // tolerance.
    const float percent = shop->SlotList[0]->SaleRate * 100;
    EXPECT_NEAR(percent, std::round(percent), 0.001);
    EXPECT_THAT(std::round(percent), testing::AllOf(testing::Ge(20), testing::Le(50)));
  }
}

TEST_F(Play, BountiesAndTheTowerHaveTheirOwnLadders) {
  const auto bounty = Player.Get(BountyStartReqeust{.BountyID = 1, .Stage = 20101})->PlayLog;
  bounty->IsPlayerWin = true;
  // Stage 20101 has been begun but not yet won, which does not open the next.
  EXPECT_EQ(Player.Ask(BountyStartReqeust{.BountyID = 1, .Stage = 20102}), Reason::kBountyStageNotOpened);
  EXPECT_THAT(Player.Get(BountyFinishRequest{bounty})->RewardResult->ItemInfos, Not(IsEmpty()));
  // The victory has used a ticket, and 2 are left.
  EXPECT_EQ(Player.Login()->BountyInfo->Ticket, 2);
  EXPECT_EQ(Player.Ask(BountyStartReqeust{.BountyID = 1, .Stage = 20102}), Reason::kNoError);
  List<Ref<PlayLogInfo>> begun;
  for (int i = 0; i < 3; ++i) {
    // Three battles are begun with only 2 tickets: starting one takes none. A bounty stage may
    // also be fought again after it was won, unlike a chapter stage.
    begun.push_back(Player.Get(BountyStartReqeust{.BountyID = 1, .Stage = 20101})->PlayLog);
    begun.back()->IsPlayerWin = true;
  }
  for (int i = 0; i < 2; ++i) Player.Get(BountyFinishRequest{begun[i]});
  // Tickets are taken at the finish, so the third victory is the one that finds none left.
  EXPECT_EQ(Player.Ask(BountyFinishRequest{begun[2]}), Reason::kBountyTicketNotEnough);
}

TEST_F(Play, ARealmsTowerRefusesCharactersOfOtherRealms) {
  const auto start = [this](std::size_t character) {
    const auto member = MakeRef(DeckGameCharacterInfo{0, Me->CharacterInfos[character]->UID});
    return Player.Ask(InfiniteDungeonStartReqeust{.InfiniteDungeonID = 32, .Stage = 32001, .Deck = {member}});
  };
  // Places in the starting party, which decide the realm of the character sent.
  constexpr std::size_t kOfHalvenor = 0;
  constexpr std::size_t kOfVoziv = 2;
  EXPECT_EQ(start(kOfHalvenor), Reason::kInfiniteDungeonInvalid);
  EXPECT_EQ(start(kOfVoziv), Reason::kNoError);
}

TEST_F(Play, FriendsSendEachOtherHearts) {
  // Needs a name of its own, as Player already has the default one.
  Guest other(Server, "other");
  other.Join();
  const auto friendID = other.Login()->UID;
  EXPECT_EQ(Player.Get(FriendRecommendRequest())->RecommendList.size(), 1U);
  Player.Get(FriendAddRequest{friendID});
  EXPECT_EQ(Player.Ask(FriendAddRequest{friendID}), Reason::kFriendsAlreadyAddRequest);
  EXPECT_EQ(other.Get(FriendAddRequestListRequest())->FriendInfoList[0]->UID, Me->UID);
  EXPECT_THAT(other.Get(FriendAcceptRequest{{Me->UID}, true})->FailedList, IsEmpty());
  // One friendship gives two entries in this list.
  EXPECT_EQ(Player.Get(FriendListRequest())->RelationshipList.size(), 2U);

  other.Get(FriendSendLifeRequest{{Me->UID}});
  EXPECT_EQ(other.Ask(FriendSendLifeRequest{{Me->UID}}), Reason::kFriendsLifeSendAlready);
  EXPECT_EQ(Given(Player.Get(FriendReceiveLifeRequest{{friendID}})->RewardResult, ItemID::FriendPoint), 1);
  // The heart has been taken, so there is none left to receive from this friend.
  EXPECT_EQ(Player.Ask(FriendReceiveLifeRequest{{friendID}}), Reason::kFriendsNotRelationship);
  Clock::Advance(TimeSpan::FromDays(1));
  other.Get(FriendSendLifeRequest{{Me->UID}});
  EXPECT_EQ(Player.Ask(FriendReceiveLifeRequest{{friendID}}), Reason::kNoError) << "every day anew";
  Player.Get(FriendRemoveRequest{friendID});
  // Removing a friend on one side also ends it on the other.
  EXPECT_THAT(other.Get(FriendListRequest())->FriendList, IsEmpty());
}

TEST_F(Play, ANewPlayerFindsThreeMailsOnce) {
  // The fixture has logged in once already. This second login must not send the mails again.
  Player.Login();
  const auto mails = Player.Get(PostDataRequestMessage())->PostList;
  ASSERT_EQ(mails.size(), 3U);
  // The list was read once, so the places stay fixed while mails are collected.
  const auto collect = [&](std::size_t i) {
    return Player.Get(PostReceiveRequestMessage{{mails[i]->UID}})->RewardResult;
  };
  EXPECT_EQ(collect(0)->CharacterInfos.size(), 1U);
  EXPECT_GT(collect(1)->ItemInfos.size(), 5U);
  // The third mail has no reward of its own but carries a coupon key in its description, which
  // must be valid.
  EXPECT_FALSE(collect(2));
  EXPECT_EQ(Player.Ask(CouponUseRequest{mails[2]->Description->StringParam}), Reason::kNoError);
}

TEST_F(Play, ACouponComesByMail) {
  EXPECT_EQ(Player.Ask(CouponUseRequest{"nonsense"}), Reason::kCouponInvalidKey);
  Player.Get(CouponUseRequest{"BELLWETHER"});
  EXPECT_EQ(Player.Ask(CouponUseRequest{"BELLWETHER"}), Reason::kCouponAlreadyUsedKey);
  // The coupon's answer does not hold the reward; it lies in the newest mail, the last of the
  // list.
  const auto mail = Player.Get(PostDataRequestMessage())->PostList.back();
  EXPECT_THAT(Player.Get(PostReceiveRequestMessage{{mail->UID}})->RewardResult->ItemInfos, Not(IsEmpty()));
  EXPECT_EQ(Player.Ask(PostReceiveRequestMessage{{mail->UID}}), Reason::kPostAlreadyReceived);
}

TEST_F(Play, ASignInLeadsToItsAccountOnAnotherDevice) {
  const auto identity = MakeRef(
      PlatformInfo{.PlatformType = PlatformType::kGoogle, .Payload = Bytes(Encode(GoogleInfo{"odo", "token"}))});
  Guest device(Server, "device");
  // The device asks before it has joined, so the check needs no account.
  EXPECT_FALSE(device.Get(PlatformCheckRequestMessage{identity})->IsExists);
  Player.Get(PlatformJoinRequestMessage{identity});
  EXPECT_TRUE(device.Get(PlatformCheckRequestMessage{identity})->IsExists);
  // The device is told the ID of Player's account, to which the identity was joined.
  EXPECT_EQ(device.Get(PlatformLoadAccountRequestMessage{identity})->ID, "guest");
  device.Join();
  device.Login();
  // The device now has an account of its own, but an identity belongs to one account only.
  EXPECT_EQ(device.Ask(PlatformJoinRequestMessage{identity}), Reason::kPlatformAlreadyJoined);
}

}  // namespace
