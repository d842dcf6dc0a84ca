/*
 * Answers the requests of the campaign, idle rewards, bounties, the side story and the towers. A
 * battle takes two requests: the start checks that the stage is open, stores the deck and begins a
 * play log, and the finish ends that log and goes on to progress and rewards only after a win.
 * What may have changed in between, such as the next stage or the tickets, is checked again at the
 * finish. Progress lives in the player's data, which the start functions read and the finish
 * functions move on.
 */
#include <algorithm>

#include "gamedata/Towers.h"
#include "gamedata/tables/AutoBattleQuickPriceData.h"
#include "gamedata/tables/BountyData.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "model/BountyDay.h"
#include "model/QuickReward.h"
#include "model/StarRules.h"
#include "protocol/Battle.h"
#include "standin/server/Answers.h"
#include "standin/server/Decks.h"
#include "standin/server/Idle.h"
#include "standin/server/Milestones.h"
#include "standin/server/Missions.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/Players.h"
#include "standin/server/Reward.h"
#include "standin/server/Tickets.h"

namespace game::server {

using namespace protocol;

namespace {

constexpr std::size_t kMostListedLogs = 10;

// The party stays the player's choice for this kind of battle, as it does on the client.
Ref<PlayLogInfo> BeginStage(Turn& turn, PlayType type, const DeckInfo& deck, std::int32_t stageID,
                            std::int32_t partyIndex = 0) {
  StoreDeck(turn, deck);
  // TypeID carries the party index, by which RequireWinOfEachParty later tells the logs of a large
  // stage apart. Other battles leave it at 0.
  return BeginBattle(
      turn, {.Player = PartyOf(turn.Data, turn.Mine, deck.Deck), .Type = type, .Stage = stageID, .TypeID = partyIndex});
}

// Campaign

std::int32_t NextStage(const Turn& turn) {
  // Progress is a single stage ID, and the stage that may be fought next is derived from it. At
  // the limit the answer is 0, for no further stage.
  return turn.Player.LastClearedStage >= turn.Constants.CampaignStageLimit
             ? 0
             : turn.Data.StageInfoDataStorage()->GetNextStageID(turn.Player.LastClearedStage);
}

// A large stage is fought by several parties, one after the other.
bool IsOneOfSeveral(DeckType deck) {
  return deck >= DeckType::ChapterMultiParty01 && deck <= DeckType::ChapterMultiParty05;
}

// ChapterMultiParty01 gives 0 and ChapterMultiParty05 gives 4, as long as the enum values between
// them stay consecutive. A deck outside the range counts as party 0.
std::int32_t PartyIndex(DeckType deck) {
  if (!IsOneOfSeveral(deck)) return 0;
  return static_cast<std::int32_t>(deck) - static_cast<std::int32_t>(DeckType::ChapterMultiParty01);
}

ChapterStartResult ChapterStart(Turn& turn, const ChapterStartReqeust& request) {
  const auto stage = StageOf(turn, request.Stage, Reason::kChapterStageInvalid);
  // Admits just the one stage after the last cleared one, so a cleared stage cannot be started
  // again.
  Require(request.Stage == NextStage(turn), Reason::kChapterStageNotOpened);
  // A deck type outside the multi-party range becomes the plain chapter deck, so that this request
  // cannot overwrite the deck of another kind of battle.
  const DeckType deck = IsOneOfSeveral(request.DeckType) ? request.DeckType : DeckType::Chapter;
  if (stage->PartyCount > 1) Achieve(turn, Feat::kCampaignBattle);  // nobody reports the defeats of several parties
  return {.PlayLog = BeginStage(turn, PlayType::Chapter, {deck, request.Deck}, request.Stage, PartyIndex(deck))};
}

void ClearStage(Turn& turn, const StageInfoData& stage) {
  // Moved first, so that the calls below run with the new progress in place.
  turn.Player.LastClearedStage = stage.ID;
  CountChapters(turn);
  RecordClear(turn, stage, turn.Now);
  Achieve(turn, Feat::kStage);
}

// A log's TypeID is its party.
void RequireWinOfEachParty(const StageInfoData& stage, const List<Ref<PlayLogInfo>>& logs) {
  // A PartyCount of 0 still asks for one log.
  const std::int32_t parties = std::max(stage.PartyCount, 1);
  Require(static_cast<std::int32_t>(logs.size()) == parties, Reason::kChapterStageInvalidPartyCount);
  for (std::int32_t party = 0; party < parties; ++party) {
    // As the number of logs equals the number of parties, finding each index once also rules out
    // duplicates: for three parties, logs with the indices 0, 1 and 1 fail at party 2.
    const auto log = FindBy(logs, &PlayLogInfo::TypeID, party);
    Require(log && log->IsPlayerWin && log->Stage == stage.ID, Reason::kChapterStageInvalidPartyCount);
  }
}

void EndStageBattles(Turn& turn, const List<Ref<PlayLogInfo>>& logs) {
  // WinStage reads logs[0], so an empty list must be refused before it gets there.
  Require(!logs.empty(), Reason::KPlayLogInvalid);
  for (const auto& log : logs) EndBattle(turn, log, PlayType::Chapter);
}

ChapterFinishResult WinStage(Turn& turn, const List<Ref<PlayLogInfo>>& logs) {
  const auto stage = StageOf(turn, logs[0]->Stage, Reason::kChapterStageInvalid);
  RequireWinOfEachParty(*stage, logs);
  // Progress may have moved since the start. When two battles on the same stage were begun, the
  // first win moves the next stage on and the second is refused here.
  Require(stage->ID == NextStage(turn), Reason::kChapterStageNotOpened);
  ClearStage(turn, *stage);
  const auto reward = ClearReward(turn, *stage);
  // The level is raised after the reward has been given, so that what the reward added is there to
  // be counted.
  return {.RewardResult = reward, .LevelUpRewardResultList = RaiseAccountLevel(turn)};
}

ChapterFinishResult ChapterFinish(Turn& turn, const ChapterFinishRequest& request) {
  EndStageBattles(turn, {request.PlayLog});
  // Stands before the check for a win because a defeat counts too. Stages with several parties
  // were counted at their start.
  Achieve(turn, Feat::kCampaignBattle);
  if (!request.PlayLog->IsPlayerWin) return {.RewardResult = MakeRef<RewardResultInfo>()};
  return WinStage(turn, {request.PlayLog});
}

ChapterMultiPartyFinishResult ChapterMultiPartyFinish(Turn& turn, const ChapterMultiPartyFinishRequest& request) {
  EndStageBattles(turn, request.PlayLogList);
  // There is no branch for a defeat: one lost party makes RequireWinOfEachParty refuse the
  // request.
  const ChapterFinishResult result = WinStage(turn, request.PlayLogList);
  return {.RewardResult = result.RewardResult, .LevelUpRewardResultList = result.LevelUpRewardResultList};
}

ChapterPlayStatusResult ChapterPlayStatus(Turn& turn, const ChapterPlayStatusRequest& request) {
  return {.PlayInfoList = PlayersOn(turn, lists::InChapter(request.Chapter))};
}

// The list has the player's own victories too.
PlayLogResult PlayLog(Turn& turn, const PlayLogRequest& request) {
  PlayLogResult result;
  for (const auto& account : turn.All().Top(lists::WithVictory(request.Type, request.Stage), kMostListedLogs)) {
    for (const auto& log : account->Victories) {
      if (log->Type == request.Type && log->Stage == request.Stage) result.PlayLogList.push_back(log);
    }
    result.PlayerInfoList.push_back(PlayerOf(turn.Data, *account));
    // Checked between accounts, so the logs of one account stay together and the list may pass the
    // limit: 9 logs and an account with 3 more make 12.
    if (result.PlayLogList.size() >= kMostListedLogs) break;
  }
  return result;
}

// Idle rewards

// The first quick reward of a day is free, and the next one may be paid with an advert.
void PayQuickReward(Turn& turn) {
  CountInfo& uses = *turn.Player.AutoBattleQuickCountInfo;
  // Replaces the whole record, so the count starts afresh along with the new time.
  if (turn.IsNewDay(uses.LastCheckTime)) uses = {.LastCheckTime = turn.Now};
  constexpr int kVipLevel = 0;  // no account has another
  // Tested before the use is added: with a limit of 3, a count of 2 passes and becomes 3, and the
  // next request is refused.
  Require(uses.Count < QuickUsesADay(turn.Data, turn.Player.Level, kVipLevel), Reason::kItemInvalidUseCount);
  ++uses.Count;
  // The count includes the present use, so the first one of a day asks with 1. The same number
  // selects the price row below.
  const QuickPayment payment = PaymentOfQuickUse(uses.Count, turn.MayWatchAdvert(ADType::FastAutoBattle));
  if (payment == QuickPayment::kAdvert) turn.WatchAdvert(ADType::FastAutoBattle);
  if (payment != QuickPayment::kPrice) return;
  const auto price = turn.Data.AutoBattleQuickPriceDataStorage()->GetAutoBattleQuickPriceData(uses.Count);
  if (price) turn.Pay(price->PriceIndex, price->PriceAmount);
}

ChapterAutoBattleRewardResult ChapterAutoBattleReward(Turn& turn, const ChapterAutoBattleRewardRequest& request) {
  // A quick reward is worth this fixed time and leaves the claim time alone, so the ordinary idle
  // reward keeps growing beside it.
  std::int64_t minutes = turn.Constants.QuickAutoBattleMinute;
  if (request.IsQuick) {
    PayQuickReward(turn);
  } else {
    const std::int64_t passed = (turn.Now - turn.Player.LastAutoBattleRewardClaimTime).TotalMinutes();
    // Time beyond the maximum is lost: with a maximum of 720, a wait of 800 minutes pays for 720,
    // and the claim time still moves to now.
    minutes = std::min<std::int64_t>(passed, turn.Constants.AutoBattleMaxTimeDefault);
    // Returns before the claim time is moved, so claiming within the first minute does not restart
    // the wait.
    if (minutes <= 0) return {};
    turn.Player.LastAutoBattleRewardClaimTime = turn.Now;
    Achieve(turn, Feat::kIdleClaim);
  }
  Reward reward(turn);
  for (const auto& [itemID, count] : IdleRewards(turn, minutes)) reward.Item(itemID, count);
  return {.RewardResult = reward.Result(), .LevelUpRewardResultList = RaiseAccountLevel(turn)};
}

// Bounties

BountyStartResult BountyStart(Turn& turn, const BountyStartReqeust& request) {
  const BountyInfo& mine = Bounties(turn);
  const auto bounty = turn.Data.BountyDataStorage()->GetBountyData(request.BountyID);
  Require(!!bounty, Reason::kBountyInvalid);
  const int step = bounty->LevelStages.IndexOf(request.Stage);
  Require(step >= 0, Reason::kBountyStageInvalid);
  const auto cleared = FindBy(mine.ClearInfoList, &BountyClearInfo::BountyID, request.BountyID);
  // Steps count from 0. Without a clear only step 0 is open; a last cleared index of 2 opens steps
  // 0 to 3, so cleared ones may be fought again.
  Require(step <= (cleared ? cleared->LastClearedStageIndex + 1 : 0), Reason::kBountyStageNotOpened);
  Require(bounty->EntryDay.Contains(BountyDayAt(turn.Now, turn.Constants.DailyRefreshTime)),
          Reason::kBountyNotEntryDay);
  // The ticket is only checked here. BountyFinish takes it after a win, so a defeat costs none.
  Require(mine.Ticket > 0, Reason::kBountyTicketNotEnough);
  return {.PlayLog = BeginStage(turn, PlayType::Bounty, {DeckType::Bounty, request.Deck}, request.Stage)};
}

void ClearBounty(Turn& turn, BountyInfo& mine, std::int32_t stageID) {
  // The play log names the stage but not the bounty, so the bounties are searched for it, and each
  // one that has the stage is moved on.
  for (const auto& [id, bounty] : turn.Data.BountyDataStorage()->BountyDataDict()) {
    const int step = bounty.LevelStages.IndexOf(stageID);
    if (step < 0) continue;
    const auto cleared = FindOrAdd(mine.ClearInfoList, &BountyClearInfo::BountyID, id);
    // Winning an earlier step again must not lower the progress.
    cleared->LastClearedStageIndex = std::max(cleared->LastClearedStageIndex, step);
  }
}

BountyFinishResult BountyFinish(Turn& turn, const BountyFinishRequest& request) {
  EndBattle(turn, request.PlayLog, PlayType::Bounty);
  if (!request.PlayLog->IsPlayerWin) return {.RewardResult = MakeRef<RewardResultInfo>()};
  BountyInfo& mine = Bounties(turn);
  // Another bounty battle may have used the last ticket since the start; without this check the
  // number could drop below zero.
  Require(mine.Ticket > 0, Reason::kBountyTicketNotEnough);
  --mine.Ticket;
  ClearBounty(turn, mine, request.PlayLog->Stage);
  Achieve(turn, Feat::kBountyWin);
  return {.RewardResult = ClearReward(turn, *StageOf(turn, request.PlayLog->Stage, Reason::kBountyStageInvalid))};
}

BountyBuyTicketResult BountyBuyTicket(Turn& turn, const BountyBuyTicketRequest& request) {
  BountyInfo& mine = Bounties(turn);
  if (request.isAD) {
    turn.WatchAdvert(ADType::BountyCount);
    // An advert adds one ticket and leaves the number of purchases as it is, so the next price
    // does not rise.
    ++mine.Ticket;
    return {};
  }
  const List<std::int32_t>& prices = turn.Constants.BountyPrice;
  // The length of the price list is also the number of purchases allowed: with prices 50 and 100,
  // the third is refused. This also keeps the index below in range.
  Require(mine.TicketBuyCount < static_cast<std::int32_t>(prices.size()), Reason::kBountyTicketNotEnough);
  turn.PayCash(prices[static_cast<std::size_t>(mine.TicketBuyCount)]);
  ++mine.TicketBuyCount;
  // Sets the number to the daily entry instead of adding to what is left.
  mine.Ticket = turn.Constants.BountyDailyEntry;
  return {};
}

// Side story

Row<SubCampaignChapterData> SideChapter(const Turn& turn, std::int32_t chapterID) {
  const auto chapter = turn.Data.SubCampaignChapterDataStorage()->GetSubCampaignChapterData(chapterID);
  Require(!!chapter, Reason::kSubCampaignChapterInvalid);
  return chapter;
}

bool IsSideStageCleared(const Turn& turn, std::int32_t chapterID, std::int32_t stageID) {
  const auto chapter = FindBy(turn.Player.SubCampaignChapterInfoList, &SubCampaignChapterInfo::ChapterID, chapterID);
  // An entry is enough, whatever its stars: SubCampaignChapterFinish adds one for every win.
  return chapter && FindBy(chapter->ClearInfoList, &SubCampaignChapterClearInfo::StageID, stageID);
}

SubCampaignChapterStartResult SubCampaignChapterStart(Turn& turn, const SubCampaignChapterStartReqeust& request) {
  const auto chapter = SideChapter(turn, request.SubCampaignChapterID);
  Require(chapter->StageList.Contains(request.Stage), Reason::kSubCampaignChapterStageInvalid);
  const std::int32_t before =
      StageOf(turn, request.Stage, Reason::kSubCampaignChapterStageInvalid)->ConditionStageIndex;
  // The stage before counts only if it belongs to this chapter. A stage whose condition lies
  // elsewhere is open as soon as the campaign has reached LimitStage.
  Require(turn.Player.LastClearedStage >= chapter->LimitStage &&
              (!chapter->StageList.Contains(before) || IsSideStageCleared(turn, chapter->ID, before)),
          Reason::kSubCampaignChapterStageNotOpened);
  return {.PlayLog = BeginStage(turn, PlayType::SubCampaignChapter, {DeckType::SubCampaignChapter, request.Deck},
                                request.Stage)};
}

// Each star pays its package once, when it is first earned.
SubCampaignChapterFinishResult SubCampaignChapterFinish(Turn& turn, const SubCampaignChapterFinishRequest& request) {
  EndBattle(turn, request.PlayLog, PlayType::SubCampaignChapter);
  if (!request.PlayLog->IsPlayerWin) return {.RewardResult = MakeRef<RewardResultInfo>()};
  const auto stage = StageOf(turn, request.PlayLog->Stage, Reason::kSubCampaignChapterStageInvalid);
  const auto chapter =
      FindOrAdd(turn.Player.SubCampaignChapterInfoList, &SubCampaignChapterInfo::ChapterID, stage->ChapterNumber);
  // A reference into the player's data, so raising it below also records the new best result.
  std::int32_t& star = FindOrAdd(chapter->ClearInfoList, &SubCampaignChapterClearInfo::StageID, stage->ID)->Star;
  const auto packages = StarPackagesOf(*stage);
  const std::int32_t earned = std::min(StarsOfBattle(turn.Constants, *request.PlayLog), kStarMax);
  Reward reward(turn);
  // Goes on from the stored stars: with 1 stored and 3 earned it pays packages[1] and packages[2].
  // A result that is no better pays nothing and lowers nothing.
  for (; star < earned; ++star) reward.Package(packages[static_cast<std::size_t>(star)]);
  return {.RewardResult = reward.Result()};
}

SubCampaignClaimStarCollectRewardResult SubCampaignClaimStarCollectReward(
    Turn& turn, const SubCampaignClaimStarCollectRewardRequest& request) {
  const auto data = SideChapter(turn, request.SubCampaignChapterID);
  const auto chapter = FindBy(turn.Player.SubCampaignChapterInfoList, &SubCampaignChapterInfo::ChapterID, data->ID);
  // Tiers count from 1. Tier 0 becomes a huge unsigned number, which the size checks below refuse.
  const auto tier = static_cast<std::size_t>(request.RewardTier - 1);
  const auto& thresholds = turn.Constants.SubCampaignStarThreshold;
  // Both lists are indexed by tier further down, so it must fit both. A chapter without a win has
  // no entry and is refused as short of stars.
  Require(chapter && tier < data->StarCollectReward.size() && tier < thresholds.size(),
          Reason::kSubCampaignChapterNotEnoughStar);
  Require(!chapter->ReceivedRewardTierList.Contains(request.RewardTier),
          Reason::kSubCampaignChapterRewardAlreadyReceived);
  std::int32_t stars = 0;
  for (const auto& stage : chapter->ClearInfoList) stars += stage->Star;
  Require(stars >= thresholds[tier], Reason::kSubCampaignChapterNotEnoughStar);
  chapter->ReceivedRewardTierList.push_back(request.RewardTier);
  return {.RewardResult = Reward(turn).Package(data->StarCollectReward[tier]).Result()};
}

// Tower

constexpr StageType kCommonTower = StageType::kInfinite;  // the others belong to a realm each

// Shared by start and finish, so both apply the same rule: the floor must be the next one, and a
// tower other than the common one needs a ticket.
void RequireFloor(const InfiniteDungeonInfo& mine, const StageInfoData& floor) {
  Require(IsNextFloor(mine, floor), Reason::kInfiniteDungeonStageNotOpened);
  Require(floor.StageType == kCommonTower || mine.Ticket > 0, Reason::kInfiniteDungeonTicketNotEnough);
}

InfiniteDungeonStartResult InfiniteDungeonStart(Turn& turn, const InfiniteDungeonStartReqeust& request) {
  const auto floor = StageOf(turn, request.Stage, Reason::kInfiniteDungeonStageInvalid);
  Require(static_cast<std::int32_t>(floor->StageType) == request.InfiniteDungeonID, Reason::kInfiniteDungeonInvalid);
  RequireFloor(Towers(turn), *floor);
  for (const auto& member : request.Deck) {
    // The realm comes from the game data of the player's own character, found by its UID, and not
    // from the request's deck entry.
    const auto character = turn.Data.CharacterDataStorage()->GetCharacterData(turn.Character(member->UID)->DataID);
    Require(AdmitsRealm(floor->StageType, character->Realm), Reason::kInfiniteDungeonInvalid);
  }
  // The stage type serves as deck type here and as tower number in the checks and the clear list,
  // so the values of these enums must keep matching.
  const auto deck = static_cast<DeckType>(floor->StageType);
  return {.PlayLog = BeginStage(turn, PlayType::InfiniteDungeon, {deck, request.Deck}, request.Stage)};
}

InfiniteDungeonFinishResult InfiniteDungeonFinish(Turn& turn, const InfiniteDungeonFinishRequest& request) {
  EndBattle(turn, request.PlayLog, PlayType::InfiniteDungeon);
  if (!request.PlayLog->IsPlayerWin) return {.RewardResult = MakeRef<RewardResultInfo>()};
  const auto floor = StageOf(turn, request.PlayLog->Stage, Reason::kInfiniteDungeonStageInvalid);
  InfiniteDungeonInfo& mine = Towers(turn);
  // Once a floor is won it is no longer the next one, so a second battle begun on it earlier
  // cannot pay again.
  RequireFloor(mine, *floor);
  const auto tower = static_cast<std::int32_t>(floor->StageType);
  // Plain assignment is enough, since RequireFloor has admitted only the next floor and progress
  // cannot go back.
  FindOrAdd(mine.ClearInfoList, &InfiniteDungeonClearInfo::InfiniteDungeonID, tower)->LastClearedStage = floor->ID;
  if (floor->StageType == kCommonTower) {
    SetGauge(turn, {3, 6}, floor->StageSubType);
  } else {
    // RequireFloor has made sure that a ticket is left. As with bounties, only a win uses it up.
    --mine.Ticket;
  }
  Achieve(turn, Feat::kTowerFloor);
  RecordClear(turn, *floor, turn.Now);
  return {.RewardResult = ClearReward(turn, *floor)};
}

// A new function must be listed here too; otherwise its request falls through to the empty success
// in Answers::To.
const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(ChapterStart);
  answers.On(ChapterFinish);
  answers.On(ChapterMultiPartyFinish);
  answers.On(ChapterPlayStatus);
  answers.On(PlayLog);
  answers.On(ChapterAutoBattleReward);
  answers.On(BountyStart);
  answers.On(BountyFinish);
  answers.On(BountyBuyTicket);
  answers.On(SubCampaignChapterStart);
  answers.On(SubCampaignChapterFinish);
  answers.On(SubCampaignClaimStarCollectReward);
  answers.On(InfiniteDungeonStart);
  answers.On(InfiniteDungeonFinish);
});

}  // namespace
}  // namespace game::server
