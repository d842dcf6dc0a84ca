#include <functional>
#include <map>
#include <random>
#include <span>

#include "core/Format.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/LevelSyncRules.h"
#include "gamedata/tables/AccountLevelData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/FacilityLevelData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/FriendHearts.h"
#include "standin/Guest.h"
#include "standin/OnlineTest.h"

using namespace game;
using namespace protocol;

namespace {

// The client changes its copy of the account as it plays; the server never sends it again before the next login. Both
// have to follow the same rules.
class Mirror : public OnlineTest {
 protected:
  static constexpr std::int32_t kCopied = 54;  // the player owns this character three times

  Mirror() {
    Change([](server::Account& account) {
      account.Player->LastClearedStage = 10109;
      for (const std::int32_t item : {1, 3, 4, 5, 6, 7, 8, 14}) {
        FindOrAdd(account.Player->ItemInfos, &ItemInfo::ItemID, item)->Count = 250;
      }
      FindBy(account.Player->ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Gold})->Count = 100'000;
      for (const std::int32_t level : {1, 2, 3}) {
        account.Player->CharacterInfos.push_back(MakeRef(
            GameCharacterInfo{.UID = "copy " + std::to_string(level), .DataID = kCopied, .Grade = 2, .Level = level}));
      }
      account.Player->EncyclopediaInfo->CharacterEncInfoList.push_back(
          MakeRef(EncyclopediaCharacterInfo{.CharacterDataID = kCopied, .Count = 3}));
    });
    EnterAgain();
  }

  using Parts = std::map<std::string, std::string>;
  template <class T>
  static std::string Bytes(const List<Ref<T>>& records) {
    std::vector<std::string> all;  // in any order
    for (const auto& record : records) all.push_back(Encode(*record));
    std::sort(all.begin(), all.end());
    std::string bytes;
    for (const std::string& record : all) bytes += record + ";";
    return bytes;
  }
  // The two sides note the end of a waiting time a moment apart.
  static std::string Slots(const List<Ref<SyncCenterSlotInfo>>& slots) {
    std::string text;
    for (const auto& slot : slots) {
      const auto hours = std::max<std::int64_t>(0, ((slot->DelayTime - Clock::UtcNow()).TotalMinutes() + 30) / 60);
      text += Format("{0}: {1}, waits {2}; ", slot->Slot, slot->CharacterUID.Str(), hours);
    }
    return text;
  }
  static Parts Account() {
    const ClientDataManager& player = Player();
    Parts parts{{"progress", std::to_string(player.LastClearedStage) + " level " + std::to_string(player.Level)},
                {"parties", Bytes(player.DeckList)},
                {"bounties", Encode(*player.BountyInfo)},
                {"tower", Encode(*player.InfiniteDungeonInfo)},
                {"side story", Bytes(player.SubCampaignChapterInfoList)},
                {"buildings", Bytes(player.FacilityList)},
                {"collection", Encode(*player.EncyclopediaInfo)},
                {"passes", Bytes(player.PassList)},
                {"attendance", Bytes(player.AttendanceList)},
                {"pulls", Bytes(player.CharacterShopMileageList)},
                {"profile", player.Nickname + " " + player.ProfileImage},
                {"nickname changes", std::to_string(player.NicknameChangeCount)},
                {"hearts",
                 Format("{0} sent, {1} received", player.LifeSendInfo->SendCount, player.LifeReceiveCountInfo->Count) +
                     Bytes(player.LifeSendInfo->LifeSendFriendInfos)},
                {"first ones", Bytes(player.RankingFirstAchieveRewardRecevedList)}};
    for (const auto& group : player.MissionGroupInfoList) {
      const std::string name = "missions " + std::to_string(static_cast<int>(group->Type));
      parts[name] = Bytes(group->MissionList) + std::to_string(group->MissionPoint->Point);
      for (const std::int32_t tier : group->ReceivedRewardTier) parts[name] += " " + std::to_string(tier);
    }
    for (const auto& item : player.Items) {
      if (item->Count() != 0)
        parts["item " + std::to_string(item->ItemID()) + item->UID()] = std::to_string(item->Count());
    }
    for (const auto& hero : player.TempCharacterInfos) {
      parts["hero " + hero->UID()] = Format("grade {0} level {1}", hero->Grade(), hero->GameCharacterInfo->Level);
    }
    parts["slots"] = Slots(player.LevelSyncList);
    parts["slot unlocks"] = Format("{0} {1}", player.SyncCenterCardUnlcokCount, player.SyncCenterCashUnlockCount);
    if (player.ResonatingLevelInfo) parts["resonance"] = Encode(*player.ResonatingLevelInfo);
    for (const std::int32_t tier : player.ReceivedMileageReward) parts["mileage"] += std::to_string(tier);
    return parts;
  }

  // What the screens do with a battle's reward, and with the account's new levels.
  static Call<RewardResult> Take() {
    return [](const RewardResult& reward) {
      Player().GiveReward(reward, false, true);
      for (const auto& level : std::exchange(Player().LevelUpRewards, {})) {
        const auto data = Data().AccountLevelDataStorage()->GetAccountLevelData(Player().Level++);
        Player().DecreaseItem(ItemID::AccountEXP, data->NextAccountLevelExp, true);
        Player().GiveReward(level, false, true);
      }
    };
  }
  // The party screen keeps the party under the battle's type before it starts. Here it is one character alone.
  static Ref<DeckInfo> Party(DeckType type = DeckType::Chapter) {
    const auto member = MakeRef(DeckGameCharacterInfo{.Position = 1, .UID = Player().TempCharacterInfos[2]->UID()});
    const auto deck = MakeRef(DeckInfo{.Type = type, .Deck = {member}});
    Player().SetDeckInfo(deck, false);
    return deck;
  }
  static void Fight(StageType type, int stage, int subType = 0) {
    Stage().SetCurrentStage(type, stage, subType, false);
  }
  static void Pay(int itemID, int count) { Player().DecreaseItem(itemID, count, true); }

  // A login, and what the main scene does with it.
  void EnterAgain() {
    LoginAgain();
    Travel();
    LevelSyncManager::Instance()->InitCharacterSyncLevel();
  }

  struct Play {
    const char* Name;
    std::function<void()> Run;
  };
  // After each play, a new login must tell what the client believes.
  void ExpectMirrored(std::span<const Play> plays) {
    for (const auto& [name, play] : plays) {
      SCOPED_TRACE(name);
      const Parts before = Account();
      play();
      Travel();
      const Parts believed = Account();
      EXPECT_NE(believed, before) << "nothing happened: " << Seen();
      EnterAgain();
      const Parts told = Account();
      for (const auto& [part, content] : told) {
        const auto mine = believed.find(part);
        EXPECT_EQ(mine == believed.end() ? "" : mine->second, content) << part;
      }
      EXPECT_EQ(believed.size(), told.size());
    }
  }
};

TEST_F(Mirror, TheClientFollowsTheRulesOfTheServer) {
  Guest other(Game);
  other.Join();
  const List<Text> others{other.Login()->UID};
  const Play plays[] = {
      {"the last stage of a chapter",
       [] { Api().SendChapterStartReqeust(Party(), [](int) { Api().SendChapterFinishReqeust(true, Take()); }); }},
      {"the idle reward",
       [] {
         Clock::Advance(TimeSpan::FromHours(3));
         Api().SendChapterAutoBattleReward(false, [](const RewardResult&, const List<RewardResult>& levels) {
           Player().LevelUpRewards = levels;
           Take()({});
         });
       }},
      {"a guide mission",
       [] {
         Api().SendMissionReward({910001, 910005}, [](auto) {
           Player().ClearMissionList(MissionType::Achievement, {910001, 910005});
         });
       }},
      {"letters",
       [] {
         Api().SendCharacterShopBuy(1, false, false, CharacterShopBuyType::Currency,
                                    [](auto) { Pay(ItemID::Cash, 150); });
       }},
      {"letters to a featured hero, with invitations",
       [] { Api().SendCharacterShopBuy(7, false, true, CharacterShopBuyType::SubCurrency, [](auto) { Pay(6, 10); }); }},
      {"mileage", [] { Api().SendMileageReward(1, [](auto) { Player().ReceivedMileageReward.push_back(1); }); }},
      {"a step of the collection", [] { Api().SendEncyclopediaReward(kCopied, [](auto) {}); }},
      {"a step of the collection that pays a package", [] { Api().SendEncyclopediaReward(kCopied, [](auto) {}); }},
      {"a promotion that uses up a character with levels",
       [] {
         Api().SendCharacterStrengthen("copy 1", {"copy 2", "copy 3"}, [](auto) {
           Player().StrengthenCharacter("copy 1", 1);
           for (const char* material : {"copy 2", "copy 3"}) Player().RemoveCharacter(material);
         });
       }},
      {"the collection", [] { Api().SendEncyclopediaReward(0, [](auto) {}); }},
      {"a building",
       [] {
         Api().SendFacilityLevelUp(FacilityType::Farm, [] {
           const auto level = Data().FacilityLevelDataStorage()->GetFacilityLevelData(2, 0);
           Pay(level->FeeIndex1, level->FeeAmount1);
           Pay(level->FeeIndex2, level->FeeAmount2);
         });
       }},
      {"a bounty",
       [] {
         Fight(StageType::kBounty, 20101, 1);
         Api().SendBountyStart(1, 20101, Party(DeckType::Bounty), [](int) { Api().SendBountyFinish(true, Take()); });
       }},
      {"a floor of the tower",
       [] {
         Fight(StageType::kInfinite, 30001);
         Api().SendInfiniteDungeonStart(30, 30001, Party(DeckType::InfiniteNormal),
                                        [](int) { Api().SendInfiniteDungeonFinish(true, Take()); });
       }},
      {"a floor of a realm's tower",
       [] {
         Fight(StageType::kVoziv, 32001);
         Api().SendInfiniteDungeonStart(32, 32001, Party(DeckType::InfiniteVoziv),
                                        [](int) { Api().SendInfiniteDungeonFinish(true, Take()); });
       }},
      {"a side story",
       [] {
         Fight(StageType::kSubCampaignChapter, 40101);
         Api().SendSubCampaignChapterStart(1, 40101, Party(DeckType::SubCampaignChapter), [](int) {
           Player().PlayLog->Player = MakeRef(PlayLogUserInfo{
               .GameCharacterLogInfoList = {MakeRef<PlayLogGameCharacterInfo>(), MakeRef<PlayLogGameCharacterInfo>(),
                                            MakeRef<PlayLogGameCharacterInfo>()}});
           Api().SendSubCampaignChapterFinish(true, Take());
         });
       }},
      {"a pass",
       [] {
         Api().SendPassRewardRequest(1, 101, PassRewardType::kFree, [](const RewardResult& reward) {
           Player().GiveReward(reward, true, true);
           PassManager::Instance()->AddPassReward(1, 101, PassRewardType::kFree);
         });
       }},
      {"attendance", [] { Api().SendAttendanceGetRewardMessage(1, 1, [](auto) {}); }},
      {"the first one to finish a chapter",
       [] {
         Api().SendRankingFirstAchieveListReqeust([] {
           Api().SendRankingRewardRequest(RankingType::Chapter, 0,
                                          [](const RewardResult& reward) { Player().GiveReward(reward, true, true); });
         });
       }},
      {"a heart to a new friend",
       [&] {
         other.Get(FriendAddRequest{Player().UserUID});
         Api().SendFriendAcceptRequest(others, true, [](auto) {});
         Api().SendFriendSendLifeRequest(others, [&] { UpdateSendLifeInfo(others); });
       }},
      {"a heart from that friend",
       [&] {
         other.Get(FriendSendLifeRequest{{Player().UserUID}});
         Api().SendFriendReceiveLifeRequest(others, [&] { UpdateReceiveHeartInfo(others); });
       }},
      {"another portrait", [] { Api().SendUserSetProfile(Player().Nickname, "1", false, [] {}); }},
      {"another nickname",
       [] {
         Api().SendUserSetProfile("Marigold", Player().ProfileImage, false,
                                  [] { Pay(ItemID::Cash, Player().GameConstants().ChangeNicknamePrice); });
       }},
      {"a party's new name", [] { Api().SendDeckSave(DeckType::Chapter, "The Choir", [] {}); }},
      {"another preset", [] { Api().SendDeckUnlock(DeckType::Preset01, [] {}); }},
  };
  ExpectMirrored(plays);
}

// The other half of each request is what the screens of the farewell house and the level-sync centre do.
class GrownMirror : public Mirror {
 protected:
  GrownMirror() {
    Change([](server::Account& account) {
      auto& heroes = account.Player->CharacterInfos;
      RemoveBy(heroes, &GameCharacterInfo::DataID, kCopied);
      for (const auto& hero : heroes) hero->Grade = GradeEnum::kMyth;
      heroes.push_back(MakeRef(GameCharacterInfo{.UID = "common", .DataID = 19, .Grade = 1, .Level = 3}));
      for (const char* uid : {"0", "a", "b"}) {
        heroes.push_back(MakeRef(GameCharacterInfo{.UID = uid, .DataID = 8, .Grade = 9, .Level = 1}));
      }
      for (const std::int32_t item : {1, 4, 5, 21, 29}) {
        FindOrAdd(account.Player->ItemInfos, &ItemInfo::ItemID, item)->Count = 2'000'000'000;
      }
    });
    EnterAgain();
  }
  static LevelSyncManager& Sync() { return *LevelSyncManager::Instance(); }
  static const GameConstantsData& Constants() { return Player().GameConstants(); }

  static void PayLevels(int from, int to) {
    const LevelUpNeed need = Data().CharacterLevelDataStorage()->GetLevelUpNeed(from, to);
    Pay(ItemID::CharacterEXP, need.Exp);
    Pay(ItemID::Gold, need.Coin);
    Pay(ItemID::GrowthPill, need.Pill);
  }
  static void LevelUp(const Ref<TempCharacterInfo>& hero, int levels) {
    const auto take = [=] {
      PayLevels(hero->Level(), hero->Level() + levels);
      hero->SetLevel(hero->Level() + levels);
      Sync().LevelUpCheck(hero->UID());
    };
    Api().SendCharacterLevelUp(hero->UID(), levels, take, {});
  }
  static void Reset(const Ref<TempCharacterInfo>& hero) {
    Api().SendCharacterReset(hero->UID(), [hero] {
      hero->SetLevel(1);
      Pay(ItemID::Cash, Constants().CharcterResetPrice);
      Sync().UpdateHighLevelCharacterInfos(hero->UID());
    });
  }
  static void RemoveDelay() {
    Api().SendSlotDelayRemove(1, [] {
      Pay(ItemID::Cash, Constants().SyncCenterSlotCooldownInitPrice);
      Player().LevelSyncList[0]->DelayTime = DateTime::Min();
    });
  }
  static void UnlockSlot(bool isCash) {
    Api().SendUnlockSyncSlot(static_cast<int>(Player().LevelSyncList.size()) + 1, isCash, [isCash] {
      int& count = isCash ? Player().SyncCenterCashUnlockCount : Player().SyncCenterCardUnlcokCount;
      Pay(isCash ? ItemID::Cash : ItemID::SyncCard, SyncSlotPrice(Constants(), count++, isCash));
    });
  }
};

TEST_F(GrownMirror, TheClientFollowsTheRulesOfFarewellAndLevelSync) {
  const auto addPoint = [] { Api().SendSyncCenterLevelUpRequest(1, [] { PayLevels(260, 261); }); };
  const Play plays[] = {
      {"levels",
       [] {
         for (const auto& hero : Player().TempCharacterInfos) {
           if (hero->Grade() == GradeEnum::kMyth) LevelUp(hero, 259);
         }
         LevelUp(Player().GetCharacterInfo("a"), 11);
       }},
      {"a level reset", [] { Reset(Player().GetCharacterInfo("a")); }},
      {"a grade revert",
       [] {
         Api().SendCharacterRevertRquest({"b"}, [](const RewardResult& reward) {
           Player().GiveReward(reward, false, true);
           Player().GetCharacterInfo("b")->SetGrade(5);
           Pay(ItemID::Cash, Constants().CharcterRevertPrice);
         });
       }},
      {"a slot for cards", [] { UnlockSlot(false); }},
      {"a slot for cash", [] { UnlockSlot(true); }},
      {"a hero into a slot", [] { Api().SendSyncCenterRequest(1, "a", [] {}); }},
      {"and out again", [] { Api().SendSyncCenterRequest(1, {}, [] {}); }},
      {"the end of the waiting", RemoveDelay},
      {"the farewell of a hero in a slot",
       [] { Api().SendSyncCenterRequest(1, "common", [] { Api().SendChracterDismantle({"common"}, [](auto) {}); }); }},
      {"the unlock of the resonance", [] { Api().SendSyncCenterUnlockLevelLimitRequest(Take()); }},
      {"a point of the resonance", addPoint},
      {"the points that complete its level",
       [addPoint] {
         for (int point = 0; point < 3; ++point) addPoint();
       }},
  };
  ExpectMirrored(plays);
}

// Levels stay low, so that the fifth and the sixth strongest are equal most of the time.
TEST_F(GrownMirror, TheServerAllowsWhatTheClientAllowsAmongHeroesOfOneLevel) {
  std::mt19937 random(7);
  for (int step = 0; step < 400; ++step) {
    const auto hero = Player().TempCharacterInfos[random() % Player().TempCharacterInfos.size()];
    const auto slot = Player().LevelSyncList[0];
    if (step % 100 == 99) {
      EnterAgain();
    } else if (hero->IsLevelSyncCharacter) {
      Api().SendSyncCenterRequest(1, {}, RemoveDelay);
    } else if (slot->CharacterUID.IsEmpty() && Sync().IsSyncAbleCharacter(hero->UID())) {
      Api().SendSyncCenterRequest(1, hero->UID(), [] {});
    } else if (hero->Level() > 2 || (hero->Level() == 2 && random() % 2 == 0)) {
      Reset(hero);
    } else {
      LevelUp(hero, 1);
    }
    Travel();
    for (const auto& exchange : Game.TakeExchanges()) ASSERT_EQ(exchange.Answer, RequestErrorType::kNoError) << step;
    std::string onServer;
    Change([&](server::Account& account) { onServer = Slots(account.Player->LevelSyncList); });
    ASSERT_EQ(onServer, Slots(Player().LevelSyncList)) << step;
  }
}

}  // namespace
