/*
 * Plays through the client's calls and checks after each that the client's own copy of the account
 * equals what the server tells at a new login. The base fixture prepares a rich account, and
 * ExpectMirrored takes the client's parts before a play, after it and after logging in again.
 * Derived fixtures add an arena opponent or strong heroes. A test is mostly a list of plays that
 * run in order on one account, so later plays use what earlier ones left. Two tests differ: one
 * checks battles that end after a reset, the other walks at random through the level sync rules.
 */
#include <functional>
#include <map>
#include <random>
#include <span>

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ArenaManager.h"
#include "player/GuildManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/answers/Battles.h"
#include "player/answers/Characters.h"
#include "standin/Guest.h"
#include "standin/OnlineTest.h"
#include "standin/StaffDispatch.h"
#include "support/PlayerParts.h"

using namespace game;
using namespace protocol;

namespace {

// The client changes its copy of the account as it plays; the server never sends it again before the next login. Both
// have to follow the same rules.
class Mirror : public OnlineTest {
 protected:
  static constexpr std::int32_t kCopied = 54;  // the player owns this character three times

  // Gives the account what the plays spend or claim. Change reaches the server's side alone, so
  // the login at the end is needed to bring the client to the same state.
  Mirror() {
    Change([](server::Account& account) {
      // Makes the next stage the last one of its chapter, which the second play of the long list
      // needs.
      account.Player->LastClearedStage = 10109;
      // With four errands already finished, the single one in the list of plays raises the grade,
      // and that play expects it.
      account.Dispatch->ClearCount = 4;
      for (const std::int32_t item : {1, 3, 4, 5, 6, 7, 8, 9, 14}) {
        FindOrAdd(account.Player->ItemInfos, &ItemInfo::ItemID, item)->Count = 250;
      }
      FindBy(account.Player->ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Gold})->Count = 100'000;
      FindBy(account.Player->ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Cash})->Count = 1000;
      account.Player->CharacterShopMileageList = {MakeRef(CharacterShopMileageInfo{.CharacterShopID = 7, .Count = 95})};
      for (const std::int32_t item : {51, 53, 71}) {
        FindOrAdd(account.Player->ItemInfos, &ItemInfo::ItemID, item)->Count = 10;
      }
      // Two pieces of one kind, so that the plays can put one on each of two heroes and then swap
      // them.
      for (const char* uid : {"first", "second"}) {
        const auto piece = MakeRef(EquipmentInfo{.UID = uid, .DataID = 10101, .Grade = 2});
        account.Player->ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = 10101, .Count = 1, .Equipment = piece}));
      }
      // The promotion play keeps copy 1 and uses up copies 2 and 3, whose levels 2 and 3 make it
      // the case of materials with levels.
      for (const std::int32_t level : {1, 2, 3}) {
        account.Player->CharacterInfos.push_back(MakeRef(
            GameCharacterInfo{.UID = "copy " + std::to_string(level), .DataID = kCopied, .Grade = 2, .Level = level}));
      }
      // The copies were put straight into the account, so the collection has to be told of them
      // here. Its count of 3 is what the two claims for this character draw on.
      account.Player->EncyclopediaInfo->CharacterEncInfoList.push_back(
          MakeRef(EncyclopediaCharacterInfo{.CharacterDataID = kCopied, .Count = 3}));
    });
    Change(PrepareClaims);
    EnterAgain();
  }

  // A complete daily mission, a mission pass far beyond its last tier, and every day of the long attendance.
  static void PrepareClaims(server::Account& account) {
    const auto daily = FindBy(account.Player->MissionGroupInfoList, &MissionGroupInfo::Type, MissionType::Daily);
    // Set by hand because no play completes this mission. The plays for the daily mission and for
    // mission points claim it.
    FindBy(daily->MissionList, &MissionInfo::MissionID, 102)->Count = 2;
    FindBy(account.Player->PassList, &PassInfo::PassID, 2)->Guage = 650;
    const auto fortnight = FindBy(account.Player->AttendanceList, &AttendanceInfo::AttendanceID, 12);
    fortnight->Day = 14;
    // With all fourteen days marked as received, what remains to claim is the bonus, which the
    // play asks for as day 0.
    for (int day = 1; day <= 14; ++day) fortnight->ReceivedRewardList.push_back(day);
  }

  using Parts = PlayerParts;
  // What the screens call when they show a reward, and the account's new levels after it.
  static Call<RewardResult> Take() {
    // The order matters: the reward may bring the experience that raises the account's level, and
    // the rewards for new levels can be given only after the level has been raised.
    return [](const RewardResult& reward) {
      EditPlayer().GiveReward(reward, false, true);
      RaiseAccountLevel();
      GiveLevelUpRewards();
    };
  }
  // The party screen keeps the party under the battle's type before it starts. Here it is one character alone.
  static Ref<DeckInfo> Party(DeckType type = DeckType::Chapter) {
    // He is of Voziv, so that realm's tower lets him in too.
    const auto character = std::ranges::find(Player().TempCharacterInfos, RealmType::Voziv,
                                             [](const auto& one) { return one->RealmType(); });
    // The iterator is used without a check, so the account must own at least one hero of this
    // realm.
    const auto member = MakeRef(DeckGameCharacterInfo{.Position = 1, .UID = (*character)->UID()});
    const auto deck = MakeRef(DeckInfo{.Type = type, .Deck = {member}});
    // Stored on the client under the battle's own type, so that the party the client keeps is the
    // one sent with the start request.
    EditPlayer().SetDeckInfo(deck, false);
    return deck;
  }
  // Tells the client which stage it is about to play. Battles outside the current chapter call it
  // before their start request.
  static void Fight(StageType type, int stage, int subType = 0) {
    Stage().SetCurrentStage(type, stage, subType, false);
  }
  // A hunt is not really fought here. This is the enemy's side of its log, a single boss with a
  // fixed amount of damage taken.
  static Ref<PlayLogUserInfo> Hunted() {
    const auto boss = MakeRef(PlayLogGameCharacterInfo{.DamageTaken = 12345});
    return MakeRef(PlayLogUserInfo{.GameCharacterLogInfoList = {boss}});
  }
  // The heroes 1 and 2 have the same weapon class.
  static std::string Hero(std::int32_t id) {
    // The id must belong to a hero the player owns, since the result of the search is used without
    // a check.
    return (*std::ranges::find(Player().TempCharacterInfos, id, [](const auto& hero) { return hero->DataID(); }))
        ->UID();
  }

  // A login, and what the main scene does with it.
  void EnterAgain() {
    // The login has to be answered before the lines below read the player. The second Travel then
    // lets the errands and the guild's record arrive, or a caller would compare parts that are
    // still missing.
    LoginAgain();
    Travel();
    LevelSyncManager::Instance()->InitCharacterSyncLevel();
    Dungeon().UpdateInstanceDungeonList();
    Api().GetDispatchInfo(false, [] {});  // the errands are not part of the login's answer
    Api().SendGuildInfoRequest([] {});    // nor is the guild's record
    Travel();
  }

  // One step of a list: Run acts as the client, and Name appears in the message if a check in it
  // fails.
  struct Play {
    const char* Name;
    std::function<void()> Run;
  };
  // After the play, a new login must tell what the client believes.
  void ExpectMirrored(const std::function<void()>& play) {
    // Three states are taken: before the play, after it as the client believes, and after a new
    // login as the server tells. Travel comes before the second one so that the play's answers
    // have arrived.
    const Parts before = PlayerParts::Take();
    play();
    Travel();
    const Parts believed = PlayerParts::Take();
    // A play that was refused would leave both sides equal and pass unnoticed. This check makes
    // such a play fail and shows what the player saw.
    EXPECT_NE(believed, before) << "nothing happened: " << Seen();
    EnterAgain();
    const Parts told = PlayerParts::Take();
    for (const auto& [part, content] : told) {
      const auto mine = believed.find(part);
      // A part the client lacks counts as empty text, so the failure shows the part's name and the
      // server's content instead of ending the test.
      EXPECT_EQ(mine == believed.end() ? "" : mine->second, content) << part;
    }
    // The loop goes through the server's parts alone. The sizes reveal a part that only the client
    // has.
    EXPECT_EQ(believed.size(), told.size());
  }
  // Runs the plays in their order on one account. Each ends with a new login, so the next one
  // starts from the server's state and does not inherit a difference.
  void ExpectEachMirrored(std::span<const Play> plays) {
    for (const auto& [name, play] : plays) {
      SCOPED_TRACE(name);
      ExpectMirrored(play);
    }
  }
};

TEST_F(Mirror, TheClientFollowsTheRulesOfTheServer) {
  // A second player on the same server, needed by the two plays about hearts. His requests go
  // straight to the server and bypass the client under test.
  Guest other(Game);
  other.Join();
  const List<Text> others{other.Login()->UID};
  const Play plays[] = {
      {"a switch that dismantles the equipment of the next stage at once",
       [] {
         Api().UpdateOptionSetting({{protocol::OptionType::AutoDismantleItemGrade3, 1}}, [] {});
       }},
      {"the last stage of a chapter",
       [] { Api().SendChapterStartReqeust(Party(), [](int) { Api().SendChapterFinishReqeust(true, Take()); }); }},
      {"the idle reward",
       [] {
         // The idle reward grows with time, so the clock has to move before it is collected.
         Clock::Advance(TimeSpan::FromHours(3));
         Api().SendChapterAutoBattleReward(false, [](const auto&...) { Take()({}); });
       }},
      {"the day's quick rewards: the free one, the one for an advert, and one that is paid",
       [this] {
         Change([](server::Account& account) { account.Player->Level = 5; });  // which brings the third one
         // Change does not touch the client's copy. Without this line the client would still count
         // with the old level and the two sides would differ.
         EditPlayer().Level = 5;
         for (int use = 1; use <= 3; ++use) {
           Api().SendChapterAutoBattleReward(true, [](const auto&...) { Take()({}); });
         }
       }},
      {"putting equipment on",
       [] {
         // One piece goes to each hero. The swap in the next play works because both heroes have
         // the same weapon class.
         Api().SendEquipmentEquip({"first"}, Hero(1), {}, [] {});
         Api().SendEquipmentEquip({"second"}, Hero(2), {}, [] {});
       }},
      {"swapping equipment",
       [] {
         // Afterwards hero 2 wears the first piece and hero 1 the second. The plays below
         // strengthen the first, then take the second off before dismantling it.
         Api().SendChangeEquipmentEquip({"first", "second"}, {Hero(2), Hero(1)}, [] {});
       }},
      {"strengthening equipment", [] { Api().SendEquipmentStrengthen("first", [] {}); }},
      {"taking equipment off", [] { Api().SendEquipmentEquip({}, {}, {"second"}, [] {}); }},
      {"dismantling equipment", [] { Api().SendDismantle({"second"}, [](auto) {}); }},
      {"hourglasses", [] { Api().SendItemUse(51, 3, [](auto) {}); }},
      {"parcels", [] { Api().SendItemUse(53, 2, [](auto) {}); }},
      {"character pieces", [] { Api().SendItemUse(71, 10, [](auto) {}); }},
      {"another stage, while the missions of earlier stages are complete but not claimed",
       [] { Api().SendChapterStartReqeust(Party(), [](int) { Api().SendChapterFinishReqeust(true, Take()); }); }},
      {"a guide mission",
       [] {
         Api().SendMissionReward({910001, 910005}, [](auto) {});
       }},
      {"letters", [] { Api().SendCharacterShopBuy(1, false, false, CharacterShopBuyType::Currency, [](auto) {}); }},
      {"letters to a featured hero, with invitations",
       [] { Api().SendCharacterShopBuy(7, false, true, CharacterShopBuyType::SubCurrency, [](auto) {}); }},
      {"mileage", [] { Api().SendMileageReward(1, [](auto) {}); }},
      {"a letter for an advert",
       [] { Api().SendCharacterShopBuy(1, true, false, CharacterShopBuyType::Currency, [](auto) {}); }},
      {"the featured hero's mileage", [] { Api().SendCharacterShopMileageReward(7, [](auto) {}); }},
      {"the last tier of the mileage", [] { Api().SendMileageReward(3, [](auto) {}); }},
      {"goods on sale",
       [] {
         // The purchase waits for the shop's answer, because ShopList is read from it. The slot
         // comes from the list too, so the play does not depend on which goods are offered.
         Api().SendShopInfo([] { Api().SendShopBuy(11, (*Player().ShopList)[0]->SlotList[0]->Slot, [](auto) {}); });
       }},
      {"new goods", [] { Api().RefreshShopInfo(11, [] {}); }},
      {"a step of the collection", [] { Api().SendEncyclopediaReward(kCopied, [](auto) {}); }},
      {"a step of the collection that pays a package", [] { Api().SendEncyclopediaReward(kCopied, [](auto) {}); }},
      {"a promotion that uses up a character with levels",
       [] {
         Api().SendCharacterStrengthen("copy 1", {"copy 2", "copy 3"}, [](auto) {});
       }},
      {"the collection", [] { Api().SendEncyclopediaReward(0, [](auto) {}); }},
      {"a building", [] { Api().SendFacilityLevelUp(FacilityType::Farm, [] {}); }},
      {"a perk", [] { Api().SendFacilityPerkLevelUp(FacilityType::Farm, 11, [] {}); }},
      {"new errands", [] { Api().GetDispatchInfo(true, [] {}); }},
      {"an errand that raises the grade",
       [] {
         // Takes the first errand on offer, after the play before this one has asked for new ones.
         const auto mission = Player().DispatchInfo->MissionList[0];
         List<Ref<GameCharacterInfo>> characters;
         for (const auto& character : Player().TempCharacterInfos) characters.push_back(character->GameCharacterInfo);
         // Chooses from all the player's heroes and staffs the errand itself, so this must come
         // before the errand is sent.
         StaffDispatch(*mission, characters, Data());
         Api().SendDispatchStart({mission}, [mission] {
           // The errand can be finished only when its time is over. The clock moves by its
           // duration inside the callback, that is, after the server has recorded the start.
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
         // A realm's tower admits only heroes of its realm, which is why Party picks one of Voziv.
         Fight(StageType::kVoziv, 32001);
         Api().SendInfiniteDungeonStart(32, 32001, Party(DeckType::InfiniteVoziv),
                                        [](int) { Api().SendInfiniteDungeonFinish(true, Take()); });
       }},
      {"a side story",
       [] {
         Fight(StageType::kSubCampaignChapter, 40101);
         Api().SendSubCampaignChapterStart(1, 40101, Party(DeckType::SubCampaignChapter), [](int) {
           // No battle runs here, so the log is written by hand with three empty entries. It has
           // to be in place before the finish is sent.
           Player().PlayLog->Player = MakeRef(PlayLogUserInfo{
               .GameCharacterLogInfoList = {MakeRef<PlayLogGameCharacterInfo>(), MakeRef<PlayLogGameCharacterInfo>(),
                                            MakeRef<PlayLogGameCharacterInfo>()}});
           Api().SendSubCampaignChapterFinish(true, Take());
         });
       }},
      {"a side story's chest",
       [this] {
         // The same edit is made on the account and on the client's copy, so both sides agree on
         // the stars before the chest is claimed.
         const auto haveThreeStars = [](const auto& stories) { stories[0]->ClearInfoList[0]->Star = 3; };
         Change([&](server::Account& account) { haveThreeStars(account.Player->SubCampaignChapterInfoList); });
         haveThreeStars(Player().SubCampaignChapterInfoList);
         Api().SendSubCampaignClaimStarCollectReward(1, 1, [](auto) {});
       }},
      {"a pass", [] { Api().SendPassRewardRequest(1, 101, PassRewardType::kFree, [](auto) {}); }},
      {"all that is open of a pass", [] { Api().SendPassRewardRequest(1, 0, PassRewardType::kAll, [](auto) {}); }},
      {"a daily mission", [] { Api().SendMissionReward({102}, [](auto) {}); }},
      {"a box of the mission track", [] { Api().SendMissionProgressReward(MissionType::Daily, 0, [](auto) {}); }},
      {"a pass's repeated reward", [] { Api().SendPassRewardRequest(2, 299, PassRewardType::kPremium, [](auto) {}); }},
      {"all rewards of a pass", [] { Api().SendPassRewardRequest(2, 0, PassRewardType::kAll, [](auto) {}); }},
      {"attendance", [] { Api().SendAttendanceGetRewardMessage(1, 1, [](auto) {}); }},
      {"an attendance's bonus", [] { Api().SendAttendanceGetRewardMessage(12, 0, [](auto) {}); }},
      {"an event's reward", [] { Api().SendEventRewardRequest(2, [](auto) {}); }},
      {"a mail", [] { Api().GetPostData([] { Api().SendPostReceive({Player().PostInfos[0]->UID}, [](auto) {}); }); }},
      {"the first one to finish a chapter",
       [] {
         // The list is asked for first, and the claim is sent from its callback, once the client
         // knows who was first.
         Api().SendRankingFirstAchieveListReqeust(
             [] { Api().SendRankingRewardRequest(RankingType::Chapter, 0, [](auto) {}); });
       }},
      {"a heart to a new friend",
       [&] {
         // The friendship starts with a request from the other player, which has to reach the
         // server before it can be accepted.
         other.Get(FriendAddRequest{Player().UserUID});
         Api().SendFriendAcceptRequest(others, true, [](auto) {});
         Api().SendFriendSendLifeRequest(others, [] {});
       }},
      {"a heart from that friend",
       [&] {
         // Relies on the friendship made in the play before this one.
         other.Get(FriendSendLifeRequest{{Player().UserUID}});
         Api().SendFriendReceiveLifeRequest(others, [] {});
       }},
      {"another portrait", [] { Api().SendUserSetProfile(Player().Nickname, "1", false, [] {}); }},
      {"another nickname", [] { Api().SendUserSetProfile("Marigold", Player().ProfileImage, false, [] {}); }},
      {"room for more characters", [] { Api().SendCharacterInvenIncrease([] {}); }},
      {"a bounty ticket for an advert", [] { Api().BuyBountyTicket(true, [] {}); }},
      {"the day's bounty tickets once more", [] { Api().BuyBountyTicket(false, [] {}); }},
      {"a party's new name", [] { Api().SendDeckSave(DeckType::Chapter, "The Choir", [] {}); }},
      {"another preset", [] { Api().SendDeckUnlock(DeckType::Preset01, [] {}); }},
  };
  ExpectEachMirrored(plays);
}

TEST_F(Mirror, TheClientFollowsTheServerThroughAStageOfSeveralParties) {
  // Puts the player just before stage 10209, which is fought by two parties. The login after it
  // carries the change to the client.
  Change([](server::Account& account) { account.Player->LastClearedStage = 10208; });
  EnterAgain();
  ExpectMirrored([this] {
    Fight(StageType::kChapter, 10209);
    for (const DeckType deck : {DeckType::ChapterMultiParty01, DeckType::ChapterMultiParty02}) {
      // Each party starts on its own, and its log is noted as cleared when the answer comes. The
      // Travel in the loop has the first party recorded before the second one starts.
      Api().SendChapterStartReqeust(Player().GetDeckInfo(deck),
                                    [](int) { Stage().SetClearPartyStage(Player().PlayLog); });
      Travel();
    }
    // One finish request closes the stage for both parties.
    Api().SendChapterMultiPartyFinishReqeust(Take());
  });
  // Equal sides alone do not show that the stage was won, so its number is checked as well.
  EXPECT_EQ(Player().LastClearedStage, 10209);
}

TEST_F(Mirror, TheClientFollowsTheServerThroughTheDungeon) {
  // Looks the run up at each call instead of keeping a reference, because there is a new login
  // after every play.
  const auto run = []() -> InstanceDungeonInfo& { return *Dungeon().InstanceDungeonInfo; };
  const auto fight = [run](bool isWin) {
    // The stage after the last cleared one. A defeat clears nothing, so the victory after it is
    // fought on the same stage.
    Dungeon().SetCurrentStage(run().LastClearedStage + 1);
    const auto party = Party(DeckType::InstanceDungeon);
    // The hero ends with 0.5 and 0.25 rather than full values, which leaves the items that heal or
    // fill the rage something to change.
    List<Ref<InstanceCharacterPlayInfo>> states{MakeRef(InstanceCharacterPlayInfo{party->Deck[0]->UID, 0.5F, 0.25F})};
    const Text enemy = Dungeon().InstanceStageInfo->EnemyList[0]->UID;
    // After a defeat an enemy is still standing, so its state is recorded next to the hero's.
    if (!isWin) states.push_back(MakeRef(InstanceCharacterPlayInfo{enemy, 0.75F}));
    // Captures copies, because the answer can arrive when fight has already returned and its local
    // variables are gone. The states are set before the finish is sent.
    Api().SendInstanceDungeonStart(party, [=](int) {
      Dungeon().SetInstanceCharacterPlayInfo(states);
      Api().SendInstanceDungeonFinish(isWin, Take());
    });
  };
  const auto take = [this, run](int itemID) {
    Change([itemID](server::Account& account) {
      // Puts the wanted item on offer, on the server here and on the client below. Otherwise the
      // choice would depend on what the server happened to offer.
      account.Player->InstanceDungeonList[0]->InstanceItemSelectList[0]->InstanceItemID = itemID;
    });
    run().InstanceItemSelectList[0]->InstanceItemID = itemID;
    Api().SendInstanceSelectItemRequest(1, run().LastClearedStage, itemID, [] {});
  };
  // The order follows the run: a victory leads to the choice of an item or a recruit, and the next
  // battle comes after that choice.
  const Play plays[] = {
      {"a defeat", [&] { fight(false); }},
      {"a victory", [&] { fight(true); }},
      {"the item that heals", [&] { take(100); }},
      {"the victory before the camp", [&] { fight(true); }},
      {"an item that lasts", [&] { take(2); }},
      {"a recruit", [&] { Api().SendInstanceSelectCharacterRequest(run().CampCharacterSelectList[1]->UID, [] {}); }},
      {"the third victory", [&] { fight(true); }},
      {"the item that fills the rage", [&] { take(101); }},
      {"the fourth victory", [&] { fight(true); }},
      {"a revive", [] { Api().SendInstanceReviveCharacterRequest([] {}); }},
      {"a chest", [] { Api().SendInstanceDungeonRewardRequest(1, 6, [](auto) {}); }},
  };
  ExpectEachMirrored(plays);
}

class ArenaMirror : public Mirror {
 protected:
  static constexpr std::int32_t kNormal = 1;

  // Saves a defence party for the opponent, so that the arena holds another player who can be
  // matched and fought. One hero is enough for that.
  ArenaMirror() {
    m_opponent.Join();
    const auto character = m_opponent.Login()->CharacterInfos[0];
    const auto member = MakeRef(DeckGameCharacterInfo{.UID = character->UID});
    m_opponent.Get(DeckSaveRequest{{MakeRef(DeckInfo{.Type = DeckType::ArenaDefence, .Deck = {member}})}});
  }

  // Enters the normal arena and asks for opponents.
  void Enter() {
    // The matching request is sent from the callback because it needs the arena's record, which
    // the first answer brings.
    Api().SendArenaInfoRquest([] {
      Arenas().SetCurrentArenaInfo(Arenas().NormalArenaInfo);
      Api().SendArenaMatchingRequest(Arenas().CurrentArenaInfo, false, [] {});
    });
    Travel();
  }
  // Starts a match and writes its log but does not finish it, so that a test can move the clock in
  // between. Match adds the finish.
  void BeginMatch(ArenaPriceType price, bool isWin) {
    Enter();
    // Sets the opponent directly by UID, so the match does not depend on whom the matching
    // proposes.
    Arenas().SetCurrentArenaMatch(ArenaStartType::kMatching, m_opponent.Session.UID, price);
    Api().SendArenaBattleStartReqeust({Party(DeckType::ArenaAttack)}, [] {});
    Travel();
    PlayLogInfo& log = *Arenas().PlayLogs[0];
    // Both sides share one empty log, as no battle is fought. The entry in PlayLogs exists only
    // after the start has been answered, hence the Travel above.
    log.Player = log.Enemy = MakeRef<PlayLogUserInfo>();
    log.IsPlayerWin = isWin;
  }
  void Match(ArenaPriceType price, bool isWin) {
    BeginMatch(price, isWin);
    Api().SendArenaBattleFinishReqeust(isWin, [](int, int, int, int, const RewardResult& reward) {
      Take()(reward);
      // The callback gets numbers and a reward but no arena record, so the record is asked for
      // again before the two sides are compared.
      Api().SendArenaInfoRquest([] {});
    });
  }

 private:
  // Built after the base class, whose Game it needs, and before the constructor's body, which lets
  // it join.
  Guest m_opponent{Game};
};

TEST_F(ArenaMirror, TheClientFollowsTheRulesOfTheArena) {
  const Play plays[] = {
      {"a free match, whose party becomes the defence", [this] { Match(ArenaPriceType::KFree, true); }},
      {"buying a ticket", [] { Api().SendBuyArenaTicket(kNormal, [] {}); }},
      {"a lost match for a ticket", [this] { Match(ArenaPriceType::kTicket, false); }},
      {"a free challenge for an advert", [] { Api().SendArenaFreeTicketByAD(kNormal, ADType::PVPNormal, [] {}); }},
      {"one more refresh than is free",
       [this] {
         Enter();
         const auto arena = Arenas().CurrentArenaInfo;
         // Uses up the free refreshes. The Travel in each turn is needed for the loop to end,
         // since the count falls only when an answer arrives.
         while (arena->MatchingResetCount > 0) {
           Api().SendArenaMatchingRequest(arena, true, [] {});
           Travel();
         }
         // Sent with the count at 0, so this is the refresh beyond the free ones.
         Api().SendArenaMatchingRequest(arena, true, [] {});
       }},
  };
  ExpectEachMirrored(plays);
}

TEST_F(ArenaMirror, WhatIsWonAfterTheDailyResetCounts) {
  // More than a full day, so a daily reset falls between start and finish at whatever hour the
  // test begins.
  const auto aDayLater = [] { Clock::Advance(TimeSpan::FromHours(25)); };
  const Call<RewardResult> won = [this](const RewardResult&) { Note("won"); };
  // Calls between after each of the two parties. With aDayLater, the second party starts on a new
  // day and the finish is sent on yet another one.
  const auto withParties = [this](const std::function<void()>& between) {
    Change([](server::Account& account) { account.Player->LastClearedStage = 10208; });
    EnterAgain();
    Fight(StageType::kChapter, 10209);
    for (const DeckType deck : {DeckType::ChapterMultiParty01, DeckType::ChapterMultiParty02}) {
      Api().SendChapterStartReqeust(Player().GetDeckInfo(deck),
                                    [](int) { Stage().SetClearPartyStage(Player().PlayLog); });
      Travel();
      between();
    }
  };
  const Play battles[] = {
      {"a match in a season that has ended",
       [&] {
         BeginMatch(ArenaPriceType::KFree, true);
         // Stops the clock at the very moment the season expires, after the match has begun.
         Clock::Hold(Arenas().CurrentArenaInfo->ExpireTime);
         Api().SendArenaBattleFinishReqeust(true, [won](int, int, int, int, const RewardResult& reward) {
           // Checks more than the other battles do: the reward must also hold items, even though
           // the season is over.
           EXPECT_FALSE(reward->ItemInfos.empty());
           won(reward);
         });
       }},
      {"a stage",
       [&] {
         // The callback copies aDayLater and won, as it may run after this play has returned.
         Api().SendChapterStartReqeust(Party(), [=](int) {
           aDayLater();
           Api().SendChapterFinishReqeust(true, won);
         });
       }},
      {"a stage whose last party starts on the new day",
       [&] {
         withParties(aDayLater);
         Api().SendChapterMultiPartyFinishReqeust(won);
       }},
      {"a bounty",
       [&] {
         Fight(StageType::kBounty, 20101, 1);
         Api().SendBountyStart(1, 20101, Party(DeckType::Bounty), [=](int) {
           aDayLater();
           Api().SendBountyFinish(true, won);
         });
       }},
      {"a floor of a tower",
       [&] {
         Fight(StageType::kVoziv, 32001);
         Api().SendInfiniteDungeonStart(32, 32001, Party(DeckType::InfiniteVoziv), [=](int) {
           aDayLater();
           Api().SendInfiniteDungeonFinish(true, won);
         });
       }},
      {"a side story",
       [&] {
         Fight(StageType::kSubCampaignChapter, 40101);
         Api().SendSubCampaignChapterStart(1, 40101, Party(DeckType::SubCampaignChapter), [=](int) {
           aDayLater();
           Api().SendSubCampaignChapterFinish(true, won);
         });
       }},
      {"a battle in a run of the dungeon that has ended",
       [&] {
         Dungeon().SetCurrentStage(1);
         Api().SendInstanceDungeonStart(Party(DeckType::InstanceDungeon), [=](int) {
           // The run's end is the limit here and not the day's, so the clock is held at the moment
           // it expires.
           Clock::Hold(Dungeon().InstanceDungeonInfo->ExpireTime);
           Api().SendInstanceDungeonFinish(true, won);
         });
       }},
      {"a hunt",
       [&] {
         // A guild can be founded only after this waiting time. The login then brings the client
         // to the new day, so that the only reset left in this play is the one during the hunt.
         Clock::Advance(TimeSpan::FromHours(Player().GameConstants().GuildJoinWaitTime));
         EnterAgain();
         Api().SendGuildCreateRequest(2, "Owls", "Hoo", 1, GuildJoinType::Approve, [] {});
         Api().SendGuildHuntInfoRequest([] {});
         Api().SendGuildHuntStartRequest(Party(DeckType::GuildHunt), GuildManager::kBaseHuntID, [=](int) {
           aDayLater();
           Player().PlayLog->Enemy = Hunted();
           Api().SendGuildHuntFinishReqeust(true, won);
         });
       }},
  };
  for (const auto& [name, battle] : battles) {
    SCOPED_TRACE(name);
    // Each battle leaves the client on an old day. The login makes the next one start on the
    // current day.
    EnterAgain();
    battle();
    Travel();
    // Kept in a variable because Seen hands its notes out once; the call further down returns only
    // what has been added since.
    const std::string seen = Seen();
    EXPECT_TRUE(seen.ends_with("won")) << seen;
    // The counterpart to the finished battle: an ordinary claim after the reset gets the message
    // about the new day. So the exception holds for battles that had already begun.
    Api().SendMissionReward({102}, [](auto) {});
    EXPECT_EQ(Seen(), "on off error_message_newday");
    // Closes the message before the next battle.
    PressOk();
  }
}

TEST_F(Mirror, TheClientFollowsTheRulesOfGuilds) {
  Guest other(Game);
  other.Join();
  const Text otherUid = other.Login()->UID;
  // Used for both foundings. The wait is needed the second time too, after the first guild has
  // been disbanded.
  const auto found = [] {
    Clock::Advance(TimeSpan::FromHours(Player().GameConstants().GuildJoinWaitTime));
    Api().SendGuildCreateRequest(2, "Owls", "Hoo", 1, GuildJoinType::Approve, [] {});
  };
  // Reads the guild's UID when it runs, so it works for the second guild as well. The other
  // player's request has to reach the server before it can be accepted.
  const auto acceptOther = [&] {
    other.Get(GuildJoinRequest{MyGuild().GuildInfo->UID});
    Api().SendGuildJoinAcceptRequest({otherUid}, true, [] {});
  };
  const auto hunt = [this] {
    Api().SendGuildHuntInfoRequest([] {});
    Api().SendGuildHuntListRequest(GuildManager::kBaseHuntID, [] {});
    Api().SendGuildHuntStartRequest(Party(DeckType::GuildHunt), GuildManager::kBaseHuntID, [](int) {});
    // The start must be answered before the log is filled in, and the finish comes after both.
    Travel();
    Player().PlayLog->Enemy = Hunted();
    Api().SendGuildHuntFinishReqeust(true, Take());
  };
  const auto claim = [](int mission) { Api().SendMissionReward({mission}, [](auto) {}); };
  // Lives outside the plays because one stores it and a later one needs it: leaving writes it,
  // joining reads it.
  Text guildUid;
  const Play plays[] = {
      {"founding", found},
      {"a new member", acceptOther},
      {"other settings", [] { Api().SendGuildInfoChangeRequest(3, "Owls", "Whoo", 3, GuildJoinType::Prevent, [] {}); }},
      {"another name", [] { Api().SendGuildInfoChangeRequest(3, "Larks", "Whoo", 3, GuildJoinType::Prevent, [] {}); }},
      {"a board message", [] { Api().SendGuildAddMessageRequest("Hello", [] {}); }},
      {"a guild mail", [] { Api().SendGuildSendPostRequest("Hello", [] {}); }},
      {"a hunt", hunt},
      {"mission points", [&] { claim(102); }},
      {"mission points beyond the daily limit",
       [&] {
         // Three points below the daily limit, so that the next claim passes it and both sides
         // have to cut the points off alike. The value is set on the account and on the client.
         const int nearlyAll = Player().GameConstants().GuildContributionDailyMax - 3;
         Change([=](server::Account& account) { account.Player->GuildUserInfo->DailyContribution = nearlyAll; });
         Player().GuildUserInfo->DailyContribution = nearlyAll;
         claim(110);
       }},
      {"sending a member away", [&] { Api().SendGuildUserKickRequest(otherUid, [] {}); }},
      {"disbanding", [] { Api().SendGuildDisbandRequest([] {}); }},
      {"founding again", found},
      {"the member again", acceptOther},
      {"handing over the lead", [&] { Api().SendGuildLeaderDelegateRequest(otherUid, [] {}); }},
      {"leaving",
       [&] {
         // Has to be read before leaving, while the client still belongs to the guild.
         guildUid = MyGuild().GuildInfo->UID;
         Api().SendGuildLeaveRequest([] {});
       }},
      {"joining",
       [&] {
         // The other player has led the guild since the lead was handed over, so the change of
         // settings is his. With no condition for joining, the player gets in without being
         // accepted.
         other.Get(GuildInfoChangeRequest{3, "Owls", "Hoo", 1, GuildJoinType::Nocondition});
         Clock::Advance(TimeSpan::FromHours(Player().GameConstants().GuildJoinWaitTime));
         Api().SendGuildJoinRequest(guildUid, [](bool) {});
       }},
  };
  ExpectEachMirrored(plays);
}

class GrownMirror : public Mirror {
 protected:
  // The Mirror constructor has already logged in by now, so the changes made here need a further
  // login at the end.
  GrownMirror() {
    Change([](server::Account& account) {
      auto& heroes = account.Player->CharacterInfos;
      RemoveBy(heroes, &GameCharacterInfo::DataID, kCopied);
      // Applies to the heroes who were there before. Those added below keep their own grades: one
      // for the farewell, three equals, and one as material for the last promotion.
      for (const auto& hero : heroes) hero->Grade = GradeEnum::kMyth;
      heroes.push_back(MakeRef(GameCharacterInfo{.UID = "common", .DataID = 19, .Grade = 1, .Level = 3}));
      for (const char* uid : {"0", "a", "b"}) {
        heroes.push_back(MakeRef(GameCharacterInfo{.UID = uid, .DataID = 8, .Grade = 9, .Level = 1}));
      }
      heroes.push_back(MakeRef(GameCharacterInfo{.UID = "material", .DataID = 1, .Grade = 6, .Level = 1}));
      for (const std::int32_t item : {1, 4, 5, 21, 29}) {
        // Enough for all the levels the plays buy, and still below 2'147'483'647, the largest
        // signed number of 32 bits.
        FindOrAdd(account.Player->ItemInfos, &ItemInfo::ItemID, item)->Count = 2'000'000'000;
      }
    });
    EnterAgain();
  }
  static LevelSyncManager& Sync() { return *LevelSyncManager::Instance(); }

  static void LevelUp(const Ref<TempCharacterInfo>& hero, int levels) {
    Api().SendCharacterLevelUp(hero->UID(), levels, [] {});
  }
  static void UnlockSlot(bool isCash) {
    // Slots open in order, so with three in the list this asks for the fourth.
    Api().SendUnlockSyncSlot(static_cast<int>(Player().LevelSyncList.size()) + 1, isCash, [] {});
  }
};

TEST_F(GrownMirror, TheClientFollowsTheRulesOfFarewellAndLevelSync) {
  const auto addPoint = [] { Api().SendSyncCenterLevelUpRequest(1, [] {}); };
  const Play plays[] = {
      {"levels",
       [] {
         for (const auto& hero : Player().TempCharacterInfos) {
           // 259 levels on top of level 1 make 260, which the unlock of the resonance needs later
           // in the list.
           if (hero->Grade() == GradeEnum::kMyth) LevelUp(hero, 259);
         }
         // Hero a reaches only level 12 and stays behind the leaders, so he can go into a slot
         // later.
         LevelUp(Player().GetCharacterInfo("a"), 11);
       }},
      {"levels that are taken while the button is held",
       [] {
         // Raises the level on the client alone, twice. The request below tells the server of both
         // at once, and true means that the levels are kept.
         for (int level = 0; level < 2; ++level) TakeLevel(*Player().GetCharacterInfo("a"));
         Api().SendTakenLevels("a", 2, [](bool isKept) { EXPECT_TRUE(isKept); });
       }},
      {"a level reset", [] { Api().SendCharacterReset("a", [] {}); }},
      {"a grade revert", [] { Api().SendCharacterRevertRquest({"b"}, [](auto) {}); }},
      {"a slot for cards", [] { UnlockSlot(false); }},
      {"a slot for cash", [] { UnlockSlot(true); }},
      {"a hero into a slot", [] { Api().SendSyncCenterRequest(1, "a", [] {}); }},
      {"and out again", [] { Api().SendSyncCenterRequest(1, {}, [] {}); }},
      {"the end of the waiting", [] { Api().SendSlotDelayRemove(1, [] {}); }},
      {"the farewell of a hero in a slot",
       [] {
         // Puts the hero into a party first, so that his farewell has to clear both the party and
         // the slot.
         Api().SendDeckSave(DeckType::Chapter, {"common"}, "", 0, [] {});
         // Dismantles from the callback, when the hero is known to be in the slot.
         Api().SendSyncCenterRequest(1, "common", [] { Api().SendChracterDismantle({"common"}, [](auto) {}); });
       }},
      {"the unlock of the resonance", [] { Api().SendSyncCenterUnlockLevelLimitRequest(Take()); }},
      {"a point of the resonance", addPoint},
      {"the points that complete its level",
       [addPoint] {
         // With the point from the play before, these three make the four that complete the level.
         for (int point = 0; point < 3; ++point) addPoint();
       }},
      {"a promotion to another kind of myth hero",
       [] { Api().SendCharacterStrengthen("a", {"material"}, [](auto) {}); }},
  };
  ExpectEachMirrored(plays);
}

// Levels stay low, so that the fifth and the sixth strongest are equal most of the time.
TEST_F(GrownMirror, TheServerAllowsWhatTheClientAllowsAmongHeroesOfOneLevel) {
  // The seed is fixed, so a failure can be repeated, and the step in its message points to the
  // same moment in each run.
  std::mt19937 random(7);
  for (int step = 0; step < 400; ++step) {
    const auto hero = Player().TempCharacterInfos[random() % Player().TempCharacterInfos.size()];
    const auto slot = Player().LevelSyncList[0];
    // A login at steps 99, 199, 299 and 399 checks that play goes on from the server's state as
    // well.
    if (step % 100 == 99) {
      EnterAgain();
    } else if (hero->IsLevelSyncCharacter) {
      // Takes the hero out and removes the wait at once, so that the slot can be filled again in a
      // later step.
      Api().SendSyncCenterRequest(1, {}, [] { Api().SendSlotDelayRemove(1, [] {}); });
    } else if (slot->CharacterUID.IsEmpty() && Sync().IsSyncAbleCharacter(hero->UID())) {
      Api().SendSyncCenterRequest(1, hero->UID(), [] {});
    } else if (hero->Level() > 2 || (hero->Level() == 2 && random() % 2 == 0)) {
      // Resets a hero above level 2, and one at level 2 about half the time. Everyone else gains a
      // level, so heroes keep moving between 1 and 3.
      Api().SendCharacterReset(hero->UID(), [] {});
    } else {
      LevelUp(hero, 1);
    }
    Travel();
    // Every request of this step must have been accepted. TakeExchanges empties the record, so a
    // failure belongs to the step that is named.
    for (const auto& exchange : Game.TakeExchanges()) ASSERT_EQ(exchange.Answer, RequestErrorType::kNoError) << step;
    std::string onServer;
    // Compares the slots in each step without a new login, which would overwrite the client's view
    // and hide a difference.
    Change([&](server::Account& account) { onServer = PlayerParts::Slots(account.Player->LevelSyncList); });
    ASSERT_EQ(onServer, PlayerParts::Slots(Player().LevelSyncList)) << step;
  }
}

}  // namespace
