/*
 * Keeps the player's dungeon runs up to date and draws the offers made inside them.
 * RenewDungeonRuns works on the stored list in a fixed order: it corrects end times, clears what
 * an expired run left in decks and battles, erases the run, and then begins runs for open dungeons
 * without one, so an expired run is replaced in the same call. A new run gets its battles and
 * their enemies at once from the design tables. The two draw functions only read the run and
 * return new objects.
 */
#include "standin/server/dungeon/DungeonRuns.h"

#include <algorithm>

#include "gamedata/tables/InstanceDungeonData.h"
#include "gamedata/tables/InstanceItemData.h"
#include "gamedata/tables/InstanceStageData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"

namespace game::server {

using namespace protocol;

namespace {

constexpr std::int32_t kItemsOnOffer = 3;

// The ids of a dungeon's rows in the stage table (docs/design_data.md).
std::int32_t StageOfBattle(std::int32_t dungeonID, std::int32_t battle) { return 50000 + dungeonID * 100 + battle; }
// Battles are numbered among battles only, camps by their slot: in dungeon 3 the second battle is
// 50302 and the camp in slot 4 is 50354. The two ranges stay apart while a dungeon has fewer than
// 50 battles.
std::int32_t StageOfCamp(std::int32_t dungeonID, std::int32_t slot) { return 50050 + dungeonID * 100 + slot; }

// A new run

List<Ref<InstanceCharacterInfo>> EnemiesOf(Turn& turn, std::int32_t stageID) {
  List<Ref<InstanceCharacterInfo>> enemies;
  const auto stage = turn.Data.StageInfoDataStorage()->GetStageInfoData(stageID);
  // A stage without a row yields a battle without enemies, not a failure.
  if (!stage) return enemies;
  std::int32_t pos = 0;
  for (const std::int32_t monsterID : stage->MonsterIDs) {
    const auto monster = turn.Data.StageMonsterDataStorage()->GetStageMonsterData(monsterID);
    if (monster) enemies.push_back(MakeRef(InstanceCharacterInfo{turn.NewUid(), monster->CharacterID, stageID, pos}));
    // Counted for a missing monster too, so the others keep their places: if the second of three
    // has no row, the positions are 0 and 2.
    ++pos;
  }
  return enemies;
}

List<Ref<InstanceStageInfo>> BattlesOf(Turn& turn, std::int32_t dungeonID) {
  const auto slots = turn.Data.InstanceStageDataStorage();
  List<Ref<InstanceStageInfo>> battles;
  for (std::int32_t slot = 1; slot <= slots->GetInstanceLastSlot(dungeonID); ++slot) {
    const auto row = slots->GetInstanceStageData(dungeonID, slot);
    if (!row || row->StageType != InstanceDungeonStageType::kStage) continue;
    // With a battle in slot 1, a camp in slot 2 and a battle in slot 3, slot 3 holds battle number
    // 2. The stage ID follows that number, while the info keeps the slot.
    const std::int32_t stageID = StageOfBattle(dungeonID, static_cast<std::int32_t>(battles.size()) + 1);
    battles.push_back(MakeRef(InstanceStageInfo{slot, EnemiesOf(turn, stageID), stageID}));
  }
  return battles;
}

// A run ends at a daily reset, when the client has to log in again anyway.
DateTime EndOfNewRun(const Turn& turn, const InstanceDungeonData& dungeon) {
  // A period of 1 ends at the next reset and a period of 7 six days after it. Zero or less counts
  // as 1, and no run outlives its dungeon.
  return std::min(turn.NextDay() + TimeSpan::FromDays(std::max(dungeon.ResetPeriod, 1) - 1), dungeon.EndTime);
}

Ref<InstanceDungeonInfo> NewRun(Turn& turn, const InstanceDungeonData& dungeon) {
  // RenewDungeonRuns later compares LastCheckTime with the clock to notice that the clock has gone
  // back.
  return MakeRef(InstanceDungeonInfo{.LastCheckTime = turn.Now,
                                     .ExpireTime = EndOfNewRun(turn, dungeon),
                                     .InstanceDungeonID = dungeon.ID,
                                     .InstanceStageList = BattlesOf(turn, dungeon.ID),
                                     .StartHP = 1});
}

// The run's recruits leave the stored party, and a battle that was begun in it cannot be reported for the next run.
void ForgetRun(Turn& turn, const InstanceDungeonInfo& run) {
  for (const auto& recruit : run.CampCharacterList) {
    for (const auto& deck : turn.Player.DeckList) RemoveBy(deck->Deck, &DeckGameCharacterInfo::UID, recruit->UID);
  }
  RemoveBy(turn.Mine.Battles, &PlayLogInfo::Type, PlayType::InstanceDungeon);
}

// Offers

// The values of the column ApplySubject for items that help only some characters. The target of each offer is drawn
// from `Count` consecutive ones. An item with any other value helps everybody.
struct Subject {
  std::int32_t ApplySubject;
  InstanceItemTargetType First;
  std::int32_t Count;
};
constexpr Subject kSubjects[] = {
    {300, InstanceItemTargetType::kHalvenor, 4}, {310, InstanceItemTargetType::kAttacker, 5},
    {320, InstanceItemTargetType::kHit, 2},      {331, InstanceItemTargetType::kFront, 1},
    {332, InstanceItemTargetType::kRear, 1},
};

InstanceItemnInfo OfferOf(Turn& turn, const InstanceItemData& item) {
  const auto* subject = std::ranges::find(kSubjects, item.ApplySubject, &Subject::ApplySubject);
  if (subject == std::end(kSubjects)) {
    return {item.ID, InstanceItemApplyType::kAllLive, InstanceItemTargetType::kAllLive};
  }
  // The upper bound is exclusive: 310 adds 0 to 4 to kAttacker, and 331 can only add 0, which
  // gives kFront. The targets of one row must therefore have consecutive enum values.
  const std::int32_t target = static_cast<std::int32_t>(subject->First) + turn.RandomSource(0, subject->Count);
  return {item.ID, InstanceItemApplyType::kTargetRandom, static_cast<InstanceItemTargetType>(target)};
}

// A limit of 0 means no limit. With a limit of 2, an item held twice in this run is out, since 2 <
// 2 fails.
bool MayAppear(const InstanceItemData& item, const InstanceDungeonInfo& run) {
  const auto isIt = [&item](const auto& held) { return held->InstanceItemID == item.ID; };
  return item.AppearLimit == 0 || std::ranges::count_if(run.InstanceItemList, isIt) < item.AppearLimit;
}

}  // namespace

void RenewDungeonRuns(Turn& turn) {
  auto& runs = turn.Player.InstanceDungeonList;
  const auto isExpired = [&turn](const auto& run) { return run->ExpireTime <= turn.Now; };
  for (const auto& run : runs) {
    const auto dungeon = turn.Data.InstanceDungeonDataStorage()->GetInstanceDungeonData(run->InstanceDungeonID);
    // The clock was ahead when the run began, unless it is far behind now.
    const bool wasClockAhead = turn.Now < run->LastCheckTime && turn.Player.JoinDate <= turn.Now;
    // A run begun on day 20 by a wrong clock would last until day 21. Once the clock says day 10,
    // a period of 1 shortens that to day 11. The minimum keeps day 11 in later calls, so the end
    // does not move on with each new day.
    if (dungeon && wasClockAhead) run->ExpireTime = std::min(run->ExpireTime, EndOfNewRun(turn, *dungeon));
    // Has to come before the erasing, because ForgetRun reads the recruits from the run itself.
    if (isExpired(run)) ForgetRun(turn, *run);
  }
  std::erase_if(runs, isExpired);
  for (const auto& [id, dungeon] : turn.Data.InstanceDungeonDataStorage()->InstanceDungeonDataDict()) {
    // The dungeon is already closed at EndTime itself, so capping a new run there cannot make it
    // expired from the start.
    const bool isOpen = dungeon.StartTime <= turn.Now && turn.Now < dungeon.EndTime;
    if (isOpen && !FindBy(runs, &InstanceDungeonInfo::InstanceDungeonID, id)) runs.push_back(NewRun(turn, dungeon));
  }
}

List<Ref<InstanceItemnInfo>> DrawItemOffer(Turn& turn, const InstanceDungeonInfo& run) {
  List<Row<InstanceItemData>> candidates;
  for (const auto& [id, item] : turn.Data.InstanceItemDataStorage()->InstanceItemDataDict()) {
    // Items at their limit are left out before the draw, so they do not take up one of the places
    // on offer.
    if (MayAppear(item, run)) candidates.push_back(&item);
  }
  const auto weight = [](const auto& item) { return item->Ratio; };
  List<Ref<InstanceItemnInfo>> offer;
  for (const auto& item : RandomUtility::PickWeighted(candidates, kItemsOnOffer, weight, turn.RandomSource)) {
    offer.push_back(MakeRef(OfferOf(turn, *item)));
  }
  return offer;
}

// Recruit n gets the level, grade and equipment of monster n in the camp's stage row.
List<Ref<InstanceCharacterInfo>> DrawRecruitOffer(Turn& turn, const InstanceDungeonInfo& run) {
  List<Ref<InstanceCharacterInfo>> offer;
  const std::int32_t slot = run.LastClearedStage + 1;
  const auto camp = turn.Data.InstanceStageDataStorage()->GetInstanceStageData(run.InstanceDungeonID, slot);
  // There is no row after the last slot, and then nobody is offered.
  if (!camp) return offer;
  for (const auto& candidates : camp->CharacterArrangeList) {
    if (candidates.empty()) continue;
    const auto drawn = static_cast<std::size_t>(turn.RandomSource(0, static_cast<std::int32_t>(candidates.size())));
    offer.push_back(MakeRef(InstanceCharacterInfo{.UID = turn.NewUid(),
                                                  .DataID = candidates[drawn],
                                                  .StageInfoDataID = StageOfCamp(run.InstanceDungeonID, slot),
                                                  .Pos = static_cast<std::int32_t>(offer.size())}));
  }
  return offer;
}

}  // namespace game::server
