#include <algorithm>
#include <array>
#include <map>

#include "app/Contents.h"
#include "features/characters/CampaignPlayer.h"
#include "features/characters/collection/Collection.h"
#include "features/characters/farewell/Farewell.h"
#include "features/characters/strengthen/Strengthening.h"
#include "features/content/bounty/Bounties.h"
#include "features/content/dispatch/DispatchRules.h"
#include "features/content/facilities/FacilityRules.h"
#include "features/rewards/mail/MailRules.h"
#include "features/rewards/missions/MissionRules.h"
#include "features/rewards/shop/ShopGoods.h"
#include "features/rewards/summon/GachaRules.h"
#include "gamedata/Towers.h"
#include "gamedata/tables/AutoBattleQuickPriceData.h"
#include "gamedata/tables/ContentLimitData.h"
#include "gamedata/tables/DialogueData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "model/QuickReward.h"
#include "player/LocalChanges.h"
#include "protocol/battle/Bounty.h"
#include "protocol/battle/InfiniteDungeon.h"
#include "protocol/growth/Attendance.h"
#include "ui/Story.h"
#include "ui/kit/Tap.h"

using namespace game;

namespace {

constexpr int kChapters = 3;

// What a player makes of his heroes.
struct Habits {
  bool Levels = true;       // more than the one level of the lesson
  bool BuildsParty = true;  // with better heroes, gear and promotions
  bool StandsWell = true;   // the sturdy in front; others learn it from a defeat, and forget it after the victory
};
constexpr Habits kFollowsLessons{.Levels = false, .BuildsParty = false};
constexpr Habits kOnlyLevels{.BuildsParty = false};
constexpr Habits kStandsBadly{.StandsWell = false};

// A player who uses each thing that the game offers, as soon as it opens, and reads what he taps. After a defeat he
// takes the steps that he had put off. The tables of the design data decide how long his evening is.
class EveningBalance : public CampaignPlayer, public ::testing::WithParamInterface<int> {
 protected:
  // How many seconds a player needs, without the battles themselves.
  static constexpr int kLine = 4;         // of a dialogue
  static constexpr int kBattleTaps = 20;  // the way to a battle, the party, the result
  static constexpr int kClaim = 5;        // a reward that is looked at
  static constexpr int kChoice = 10;      // what asks for a look at heroes, gear or goods first
  static constexpr int kNewContent = 20;  // the first look at it, with its lesson

  EveningBalance() : CampaignPlayer(Luck(GetParam())) {
    ContentLimitDataStorage::SetServices({.LastClearedStage = [] { return Player().LastClearedStage; }});
    // A test of the whole game may have left its screens here.
    Screens::ShowReward = [](const auto&, const auto&) {};
    Screens::DispatchGradeUp = [](int, int) {};
  }
  ~EveningBalance() override { ContentLimitDataStorage::SetServices({}); }

  template <class Request>
  void DoIn(int seconds, Request request) {
    Do(request);
    Spend(seconds);
  }
  void Spend(int seconds) { Clock::Advance(TimeSpan::FromSeconds(seconds)); }

  struct Report {
    std::array<double, kChapters> Minutes{};  // of each chapter
    double Beside = 0;                        // the fights outside the campaign
    std::vector<int> Seconds;                 // of each battle of the campaign
    std::map<int, int> Defeats;               // by stage

    int AllDefeats() const {
      int all = 0;
      for (const auto& [stage, defeats] : Defeats) all += defeats;
      return all;
    }
    int MostDefeats() const {
      int most = 0;
      for (const auto& [stage, defeats] : Defeats) most = std::max(most, defeats);
      return most;
    }
    int MedianSeconds() {
      const auto middle = Seconds.begin() + std::ssize(Seconds) / 2;
      std::ranges::nth_element(Seconds, middle);
      return *middle;
    }
  };
  // Ends with the campaign, or at a stage that he has lost too often.
  Report PlayTheEvening(const Habits& habits = {}) {
    constexpr int kPatience = 8;
    m_habits = habits;
    Report report;
    for (int fight = 1;
         Player().LastClearedStage < Player().GameConstants().CampaignStageLimit && report.MostDefeats() < kPatience;
         ++fight) {
      const DateTime start = Clock::UtcNow();
      const int stage = Player().GetCurrentStageID();
      const auto data = Data().StageInfoDataStorage()->GetStageInfoData(stage);
      m_hasLost = report.Defeats.contains(stage);
      UseWhatIsOffered();
      LineUp();
      const DateTime battle = Clock::UtcNow();
      const bool isWon = Fight(fight * 7919, true);
      report.Seconds.push_back(static_cast<int>((Clock::UtcNow() - battle).TotalSeconds()));
      Spend(kBattleTaps);
      if (isWon) ReadDialogues(stage);
      TakeAccountLevels();
      if (!isWon) ++report.Defeats[stage];
      const double beside = std::exchange(m_secondsBeside, 0) / 60.0;
      report.Beside += beside;
      report.Minutes[static_cast<std::size_t>(data->ChapterNumber - 1)] +=
          (Clock::UtcNow() - start).TotalSeconds() / 60.0 - beside;
      std::cout << stage << (isWon ? " won" : " lost") << " in " << report.Seconds.back() << " s, minutes";
      for (const double minutes : report.Minutes) std::cout << " " << static_cast<int>(minutes);
      std::cout << " and " << static_cast<int>(report.Beside) << ", levels";
      for (const auto& hero : Mine) std::cout << " " << hero->Level();
      std::cout << ", gold " << Player().Gold() << ", exp " << Player().CharacterEXP() << "\n";
    }
    return report;
  }
  // The order of the jobs is a good one: attacker and defender in front.
  void LineUp() {
    std::ranges::sort(Mine, {}, JobOf);
    if (m_habits.StandsWell || m_hasLost) return;
    std::swap(Mine[0], Mine[3]);
    std::swap(Mine[1], Mine[2]);
  }
  // Returns the seconds that it took.
  int ReadDialogues(int stage) {
    int seconds = 0;
    const auto& table = *Data().DialogueDataStorage();
    for (int moment = 200; moment <= 303; ++moment) {
      for (auto line = table.GetStartDialogueData(moment, stage); line;
           line = table.GetDialogueData(line->NextDialogue)) {
        seconds += kLine * static_cast<int>(line->SpeechText.size());
      }
    }
    Spend(seconds);
    return seconds;
  }
  void TakeAccountLevels() {
    EditPlayer().Level += static_cast<int>(Player().LevelUpRewards.size());
    for (const auto& reward : std::exchange(EditPlayer().LevelUpRewards, {})) {
      EditPlayer().GiveReward(reward, false, true);
      Spend(kClaim);
    }
  }

  void UseWhatIsOffered() {
    LookAtNewContents();
    CollectRewards();
    if (!IsLocked(ContentLimitDataType::kIconQuickAutoBattleReward)) TakeQuickRewards();
    if (!IsLocked(ContentLimitDataType::kCashShop)) WriteLetters();
    if (!IsLocked(ContentLimitDataType::kDispatch)) SendErrands();
    if (!IsLocked(ContentLimitDataType::kBounty)) HuntBounties();
    if (!IsLocked(ContentLimitDataType::kSubChapter)) PlaySideStories();
    if (!IsLocked(ContentLimitDataType::kInfinity)) ClimbTheTower();
    if (!IsLocked(ContentLimitDataType::kFacility)) Build();
    if (MayImprove() && !IsLocked(ContentLimitDataType::kStrengthen)) Promote();
    if (IsLocked(ContentLimitDataType::kCharacterMenu)) return;
    if (m_habits.BuildsParty) {
      for (const auto& hero : Fighters(Player().TempCharacterInfos)) Consider(hero);
      PutOnTheBest();
    }
    const int before = Strength();
    if (m_habits.Levels) {
      Grow();
    } else if (Mine[0]->Level() == 1) {
      Do([this](const Call<>& done) { Api().SendCharacterLevelUp(Mine[0]->UID(), 1, done); });
    }
    Spend(Strength() - before);  // a second for each level
    if (!IsLocked(ContentLimitDataType::kIngameShop)) GoShopping();
    if (MayImprove()) ImproveGear();
  }
  bool MayImprove() const { return m_habits.BuildsParty && m_hasLost; }
  // Arena, guild, cellars and friends get this look and nothing more, so a real evening is longer.
  void LookAtNewContents() {
    for (const ContentOnScreen& content : kContentsOnScreen) {
      if (!IsLocked(content.Gate) && m_seen.insert(content.Screen).second) Spend(kNewContent);
    }
  }

  void CollectRewards() {
    Collect();
    Spend(kClaim);
    if (!IsLocked(ContentLimitDataType::kIconMission)) ClaimMissions();
    Do([](const Call<>& done) { Api().GetPostData(done); });
    List<Text> mails;
    for (const auto& mail : Player().PostInfos) {
      if (!mail->IsReceived) mails.push_back(mail->UID);
    }
    if (!mails.empty()) DoIn(kChoice, [&](const Call<RewardResult>& done) { Api().SendPostReceive(mails, done); });
    if (!IsLocked(ContentLimitDataType::kIconEvent)) {
      for (const auto& attendance : Player().AttendanceList) {
        for (int day = 1; day <= attendance->Day; ++day) {
          if (attendance->ReceivedRewardList.Contains(day)) continue;
          DoIn(kChoice, [&](const Call<RewardResult>& done) {
            Api().SendAttendanceGetRewardMessage(attendance->AttendanceID, day, done);
          });
        }
      }
    }
    for (const int useful : {51, 52, 53}) {
      const int count = static_cast<int>(Player().GetItemCount(useful));
      if (count > 0) DoIn(kClaim, [&](const Call<RewardResult>& done) { Api().SendItemUse(useful, count, done); });
    }
    if (HasCollectionReward()) {
      DoIn(kChoice, [](const Call<RewardResult>& done) { Api().SendEncyclopediaReward(0, done); });
      EditPlayer().UpdateEncyclopediaBuffValueDict();
    }
  }
  void ClaimMissions() {
    for (const auto& group : Player().MissionGroupInfoList) {
      const List<int> ids = CompleteMissionIDs(*group);
      if (!ids.empty()) {
        DoIn(kClaim, [&](const Call<RewardResult>& done) { Api().SendMissionReward(ids, done); });
        EditPlayer().ClearMissionList(group->Type, ids);
      }
      const List<int> tiers = ReachedTiers(*group);
      if (tiers.empty()) continue;
      DoIn(kClaim, [&](const Call<RewardResult>& done) { Api().SendMissionProgressReward(group->Type, 0, done); });
      EditPlayer().UpdateMissionProgressReward(group->Type, tiers);
    }
  }
  // The free one and the one for an advert, and after a defeat the one that has a price.
  void TakeQuickRewards() {
    const int& uses = Player().AutoBattleQuickCountInfo->Count;
    while (uses < 2) TakeQuickReward();
    if (!m_hasLost || uses == QuickUsesADay(Data(), Player().Level, Player().VipLevel)) return;
    const auto price = Data().AutoBattleQuickPriceDataStorage()->GetAutoBattleQuickPriceData(uses + 1);
    if (CanPay({price->PriceIndex, price->PriceAmount})) TakeQuickReward();
  }
  void TakeQuickReward() {
    Do([](const Call<>& done) { Api().SendChapterAutoBattleReward(true, [done](const auto&...) { done(); }); });
    TakeAccountLevels();
    Spend(kChoice);
  }

  // --- Heroes
  void WriteLetters() {
    Do([](const Call<>& done) { Api().UpdateCharacterShopList(done); });
    int letters = 0;
    for (const int shop : {1, 2, 3, 4, 5}) {
      const auto row = Data().CharacterShopDataStorage()->GetCharacterShopData(shop);
      for (;;) {
        const DrawPrice price = PriceOfDraws(*row, 1, Player().GetItemCount(row->SubCurrencyID));
        const bool isTicket = price.Pay.ItemID == row->SubCurrencyID;
        if (!CanPay(price.Pay) || (!isTicket && shop != 1)) break;
        DoIn(letters++ == 0 ? kChoice : kClaim, [&](const Call<RewardResult>& done) {
          Api().SendCharacterShopBuy(shop, false, false, price.BuyType, done);
        });
      }
    }
  }
  // Takes the place of the one who has the same job, if it was born better and can catch up with the others at once.
  // The farewell house gives back what the other's levels have cost.
  void Consider(const Ref<TempCharacterInfo>& newcomer) {
    const auto same = std::ranges::find(Mine, JobOf(newcomer), JobOf);
    const auto isTwin = [&](const auto& hero) { return hero->DataID() == newcomer->DataID(); };
    if (same == Mine.end() || (*same)->Grade() >= newcomer->Grade() || std::ranges::any_of(Mine, isTwin)) return;
    const auto need = Data().CharacterLevelDataStorage()->GetLevelUpNeed(newcomer->Level(), (*same)->Level());
    if (!IsLocked(ContentLimitDataType::kRecycle) && (*same)->Level() > 1 &&
        CanPay({ItemID::Cash, Player().GameConstants().CharcterResetPrice})) {
      DoIn(kChoice, [&](const Call<>& done) { Api().SendCharacterReset((*same)->UID(), done); });
    } else if (Player().CharacterEXP() < need.Exp || Player().Gold() < need.Coin) {
      return;
    }
    Welcome(newcomer);
  }
  void Promote() {
    for (const auto& hero : Mine) {
      while (!IsAtHighestGrade(*hero)) {
        List<Text> materials;
        for (const auto& other : Player().TempCharacterInfos) {
          if (std::ssize(materials) == MaterialRuleOf(*hero).Count) break;
          if (!Mine.Contains(other) && other->Level() == 1 && IsMaterialFor(*other, *hero))
            materials.emplace_back(other->UID());
        }
        if (std::ssize(materials) < MaterialRuleOf(*hero).Count) break;
        DoIn(kChoice + kClaim,
             [&](const Call<RewardResult>& done) { Api().SendCharacterStrengthen(hero->UID(), materials, done); });
      }
    }
  }
  void ImproveGear() {
    for (const auto& hero : Mine) {
      for (const auto& piece : Player().GetEquipItem(hero->UID())) {
        const auto cost = piece->NextStrengthen();
        if (!cost || !CanPay({cost->MaterialID01, cost->MaterialNum01}) ||
            !CanPay({cost->MaterialID02, cost->MaterialNum02}))
          continue;
        DoIn(kClaim, [&](const Call<>& done) { Api().SendEquipmentStrengthen(piece->UID(), done); });
      }
    }
  }

  // --- Beside the campaign
  // Fights with the campaign's party, after the start and before the finish that the content has.
  template <class Start, class Finish>
  bool FightBeside(StageType type, int stage, int subType, const Fighters& party, Start start, Finish finish) {
    Stage().SetCurrentStage(type, stage, subType, false);
    Do([&](const Call<int>& done) { start(done); });
    const StageFight fight(stage, party, ++m_seed * 104729, true);
    Spend(fight.Seconds() + kBattleTaps);
    m_secondsBeside += fight.Seconds() + kBattleTaps;
    Do([&](const Call<>& done) { finish(fight.IsWon(), TakeReward(done)); });
    return fight.IsWon();
  }
  void HuntBounties() {
    RefreshBountyInfoCount();
    for (const auto& bounty : BountiesOn(BountyToday())) {
      while (Player().BountyInfo->Ticket > 0) {
        int step = 0;
        while (step + 1 < std::ssize(bounty->LevelStages) &&
               Player().GetBountyStageState(bounty->ID, step) == BountyStageState::kCleared)
          ++step;
        const int stage = bounty->LevelStages[static_cast<std::size_t>(step)];
        if (m_lost[stage] == Strength()) break;
        const bool isWon = FightBeside(
            StageType::kBounty, stage, bounty->ID, Mine,
            [&](const Call<int>& done) { Api().SendBountyStart(bounty->ID, stage, Deck(), done); },
            [](bool won, const Call<RewardResult>& done) { Api().SendBountyFinish(won, done); });
        if (!isWon) m_lost[stage] = Strength();
      }
    }
  }
  void PlaySideStories() {
    for (const auto& [id, story] : Data().SubCampaignChapterDataStorage()->SubCampaignChapterDataDict()) {
      if (Player().LastClearedStage < story.LimitStage) continue;
      for (const int stage : story.StageList) {
        if (m_told.contains(stage)) continue;
        if (m_lost[stage] == Strength()) break;
        const bool isWon = FightBeside(
            StageType::kSubCampaignChapter, stage, id, WithGuest(Mine, stage),
            [&](const Call<int>& done) { Api().SendSubCampaignChapterStart(id, stage, Deck(), done); },
            [](bool won, const Call<RewardResult>& done) { Api().SendSubCampaignChapterFinish(won, done); });
        m_secondsBeside += ReadDialogues(stage);
        if (isWon && m_told.insert(stage).second) continue;
        m_lost[stage] = Strength();
        break;
      }
    }
  }
  // Until somebody up there is stronger. After that only a party that has grown tries again.
  void ClimbTheTower() {
    for (const auto& floor : Data().StageInfoDataStorage()->GetTypeStages(TowerOf(RealmType::None))) {
      const int tower = static_cast<int>(floor->StageType);
      if (floor->ID <= Player().GetInfiniteDungeonLastClearStage(floor->StageType)) continue;
      if (m_lost[floor->ID] >= Strength() - 5) return;
      const bool isWon = FightBeside(
          floor->StageType, floor->ID, 0, Mine,
          [&](const Call<int>& done) { Api().SendInfiniteDungeonStart(tower, floor->ID, Deck(), done); },
          [](bool won, const Call<RewardResult>& done) { Api().SendInfiniteDungeonFinish(won, done); });
      if (isWon) continue;
      m_lost[floor->ID] = Strength();
      return;
    }
  }
  int Strength() const {
    int levels = 0;
    for (const auto& hero : Mine) levels += hero->Level();
    return levels;
  }
  void SendErrands() {
    if (!m_hasErrands) Do([](const Call<>& done) { Api().GetDispatchInfo(false, done); });
    m_hasErrands = true;
    List<Text> finished;
    for (const auto& team : DispatchMissions()) {
      const auto& mission = *team.Mission();
      if (mission.State == protocol::DispatchMissionState::ONGOING &&
          mission.FinishTime <= TimeUtility::ServerBaseUtcNow())
        finished.push_back(mission.MissionUID);
    }
    if (!finished.empty()) {
      DoIn(kClaim, [&](const Call<>& done) { Api().SendDispatchFinish(finished, [done](bool) { done(); }); });
    }
    const auto teams = StaffReadyMissions();
    if (!teams.empty()) DoIn(kChoice, [&](const Call<>& done) { StartDispatch(teams, done); });
  }
  void Build() {
    for (const FacilityType type :
         {FacilityType::Facility, FacilityType::Farm, FacilityType::Industry, FacilityType::Research}) {
      const auto row = FacilityLevelRow(type);
      if (IsLocked(FacilityGate(type)) || !row || !HasFacilityNotice(type)) continue;
      DoIn(kChoice, [&](const Call<>& done) { Api().SendFacilityLevelUp(type, done); });
    }
    const auto raise = [this](FacilityType facility, int type) {
      const Perk perk = Perk::OfPlayer(facility, type);
      if (FacilityLevel(facility) == 0 || !perk.PerkData() || !perk.HasNotice()) return;
      DoIn(kChoice, [&](const Call<>& done) { Api().SendFacilityPerkLevelUp(facility, type, done); });
    };
    for (const FarmPerkGroup& group : FarmPerkGroups()) {
      for (const int type : group.PerkTypes) raise(FacilityType::Farm, type);
    }
    for (const auto& hero : Mine) raise(FacilityType::Research, JobOf(hero));
  }
  // Buys for gold what the heroes do not need for their next level.
  void GoShopping() {
    Do([](const Call<>& done) { Api().SendShopInfo(done); });
    for (const auto& shop : *Player().ShopList) {
      for (const auto& slot : shop->SlotList) {
        const Cost price = PriceOf(*slot);
        if (shop->ShopID != 11 || slot->BuyCount > 0 || price.ItemID != ItemID::Gold ||
            price.Amount > Player().Gold() / 2)
          continue;
        DoIn(kChoice, [&](const Call<RewardResult>& done) { Api().SendShopBuy(shop->ShopID, slot->Slot, done); });
      }
    }
  }

 private:
  Habits m_habits;
  bool m_hasLost = false;  // the stage that comes next
  std::set<UIType> m_seen;
  std::set<int> m_told;       // stages of the side stories
  std::map<int, int> m_lost;  // stage to the party's strength when it lost there
  int m_seed = 0;
  int m_secondsBeside = 0;
  bool m_hasErrands = false;
};

TEST_P(EveningBalance, APlayerWhoUsesWhatIsOfferedHasAnEveningOfItAndMeetsNoWall) {
  Report report = PlayTheEvening();
  EXPECT_GE(Player().LastClearedStage, Player().GameConstants().CampaignStageLimit);
  EXPECT_GE(report.Minutes[0], 15);
  EXPECT_LE(report.Minutes[0], 30);
  EXPECT_GE(report.Minutes[0] + report.Minutes[1] + report.Minutes[2] + report.Beside, 90);
  EXPECT_GE(report.AllDefeats(), 1);
  EXPECT_LE(report.AllDefeats(), 6);
  EXPECT_LE(report.MostDefeats(), 3);
  EXPECT_GE(report.MedianSeconds(), 15);
  EXPECT_LE(report.MedianSeconds(), 30);
}

TEST_P(EveningBalance, APlayerWhoOnlyFollowsTheLessonsIsStoppedInTheFirstChapter) {
  PlayTheEvening(kFollowsLessons);
  EXPECT_EQ(Player().LastClearedStage, 10104);
}

TEST_P(EveningBalance, APlayerWhoOnlyLevelsLosesNowAndThenAndIsStoppedInTheSecondChapter) {
  const Report report = PlayTheEvening(kOnlyLevels);
  EXPECT_GE(report.Defeats.begin()->first, 10107);
  EXPECT_LE(report.Defeats.begin()->first, 10110);
  EXPECT_GE(Player().LastClearedStage, 10110);
  EXPECT_LT(Player().LastClearedStage, 10210);
}

// One in ten beats a boss all the same. Those who stand well lose to neither of them in two evenings of three.
TEST_P(EveningBalance, APlayerWhoStandsBadlyLosesToABossAndBeatsItInGoodOrder) {
  const Report report = PlayTheEvening(kStandsBadly);
  EXPECT_TRUE(report.Defeats.contains(10210) || report.Defeats.contains(10310));
  EXPECT_GE(Player().LastClearedStage, Player().GameConstants().CampaignStageLimit);
}

// Evenings of ordinary luck with the letters. With much or little of it a player loses no fight, or up to nine.
INSTANTIATE_TEST_SUITE_P(Luck, EveningBalance, ::testing::Range(10, 15));

}  // namespace
