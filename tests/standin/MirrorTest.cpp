#include <functional>
#include <map>

#include "core/Format.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/AccountLevelData.h"
#include "gamedata/tables/FacilityLevelData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "model/Facilities.h"
#include "player/FriendHearts.h"
#include "standin/Guest.h"
#include "standin/OnlineTest.h"
#include "standin/StaffDispatch.h"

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
      account.Dispatch->ClearCount = 4;
      for (const std::int32_t item : {1, 3, 4, 5, 6, 7, 8, 9, 14}) {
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
    FetchAccount();
  }

  // The errands are not part of the login's answer.
  void FetchAccount() {
    LoginAgain();
    Travel();
    Api().GetDispatchInfo(false, [] {});
    Travel();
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
  static Parts Account() {
    const ClientDataManager& player = Player();
    Parts parts{{"progress", std::to_string(player.LastClearedStage) + " level " + std::to_string(player.Level)},
                {"parties", Bytes(player.DeckList)},
                {"bounties", Encode(*player.BountyInfo)},
                {"tower", Encode(*player.InfiniteDungeonInfo)},
                {"side story", Bytes(player.SubCampaignChapterInfoList)},
                {"buildings", Bytes(player.FacilityList)},
                {"errands", Encode(*player.DispatchInfo)},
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
    for (const auto& hero : player.TempCharacterInfos) parts["hero " + hero->UID()] = std::to_string(hero->Grade());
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
};

TEST_F(Mirror, TheClientFollowsTheRulesOfTheServer) {
  Guest other(Game);
  other.Join();
  const List<Text> others{other.Login()->UID};
  const struct {
    const char* Name;
    std::function<void()> Play;
  } plays[] = {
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
      {"a perk",
       [] {
         Api().SendFacilityPerkLevelUp(FacilityType::Farm, 11, [] {
           const auto perk = FacilityPerkOf(Data(), FacilityType::Farm, 11, 0);
           Pay(perk->LevelupItemIndex01, perk->LevelupItemAmount01);
           Pay(perk->LevelupItemIndex02, perk->LevelupItemAmount02);
         });
       }},
      {"new errands", [] { Api().GetDispatchInfo(true, [] { Pay(ItemID::Cash, 20); }); }},
      {"an errand that raises the grade",
       [] {
         const auto mission = Player().DispatchInfo->MissionList[0];
         List<Ref<GameCharacterInfo>> characters;
         for (const auto& character : Player().TempCharacterInfos) characters.push_back(character->GameCharacterInfo);
         StaffDispatch(*mission, characters, Data());
         Api().SendDispatchStart({mission}, [mission] {
           Clock::Advance(
               TimeSpan::FromMinutes(Data().DispatchDataStorage()->GetDispatchData(mission->DispatchID)->Duration));
           Api().SendDispatchFinish({mission->MissionUID}, [](bool isGradeUp) { EXPECT_TRUE(isGradeUp); });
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
  for (const auto& [name, play] : plays) {
    SCOPED_TRACE(name);
    const Parts before = Account();
    play();
    Travel();
    const Parts believed = Account();
    EXPECT_NE(believed, before) << "nothing happened: " << Seen();
    FetchAccount();
    const Parts told = Account();
    for (const auto& [part, content] : told) {
      const auto mine = believed.find(part);
      EXPECT_EQ(mine == believed.end() ? "" : mine->second, content) << part;
    }
    EXPECT_EQ(believed.size(), told.size());
  }
}

}  // namespace
