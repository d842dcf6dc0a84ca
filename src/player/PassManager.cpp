/*
 * Follows the gauges of the reward passes, notes which rewards were taken, and answers whether
 * something is left to take. The gauges and claim lists live in the player's PassList, while the
 * two dictionaries here are derived from the gauges. InitLogin therefore needs a filled PassList.
 * After that, IncreasePassGuage refreshes the derived values itself, but UpdateStagePass does not.
 */
#include "player/PassManager.h"

#include <algorithm>
#include <span>

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/PassData.h"
#include "player/ClientDataManager.h"
#include "protocol/battle/InfiniteDungeon.h"

namespace game {
namespace {

const List<Row<PassData>>& TiersOf(int passID) { return Data().PassDataStorage()->GetPassDataList(passID); }

// The row whose reward comes again and again once the gauge has passed its tier; empty for most passes.
Row<PassData> RepeatRowOf(int passID) { return FindIn(Data().PassDataStorage()->RepeatPassDict(), passID); }

// The gauge at which the next repeated reward is due.
int NextRepeat(const protocol::PassInfo& pass, const PassData& repeatRow) {
  // Zero means that no repeated reward was taken yet, so counting starts at the row's own tier.
  // With tier 100 and repeat 10 the first is due at 110, and once 110 is noted, the next at 120.
  const int taken = pass.ReceivedRepeatRewardGuage;
  return (taken == 0 ? repeatRow.passGaugeTier : taken) + repeatRow.repeat;
}

// One reward of the two is not enough: the tier stays open until its ID is in both lists.
bool IsTaken(const protocol::PassInfo& pass, int tierID) {
  return pass.ReceivedFreeRewardList.Contains(tierID) && pass.ReceivedPremiumRewardList.Contains(tierID);
}

enum class Tiers { kOpenReward, kAllTaken, kAhead };

// What is to be said of the first tier whose rewards are not all taken.
Tiers Look(const protocol::PassInfo& pass) {
  // Relies on tiers sorted by rising gauge, as the first one beyond the gauge ends the search.
  // With tiers 10, 20, 30 and gauge 25, the answer is kAhead once 10 and 20 are taken, and
  // kOpenReward before.
  for (const auto& tier : TiersOf(pass.PassID)) {
    if (tier->passGaugeTier > pass.Guage) return Tiers::kAhead;
    if (!IsTaken(pass, tier->ID)) return Tiers::kOpenReward;
  }
  return Tiers::kAllTaken;
}

int Progress(bool isChapter) {
  if (isChapter) return Player().CurrentChapter;
  const auto& towers = Player().InfiniteDungeonInfo->ClearInfoList;
  return towers.empty() ? 0 : Player().GetInfiniteDungeonLastClearStage(StageType::kInfinite) + 1;
}

}  // namespace

void PassManager::Initialize() {
  for (const int passID : passIDs) {
    CurrentPassIndexDict.Set(passID, 0);
    IsLastPassIndexDict.Set(passID, false);
  }
}

void PassManager::InitLogin() {
  // The reset comes first because UpdateCurrentPassIndex starts at the stored place and only moves
  // up; a place left from an earlier login would otherwise remain.
  Initialize();
  for (const int passID : passIDs) UpdateCurrentPassIndex(passID);
}

void PassManager::UpdateCurrentPassIndex(int passID) {
  const auto pass = GetPassInfo(passID);
  if (!pass) return;
  const auto repeatRow = RepeatRowOf(passID);
  if (repeatRow) IsLastPassIndexDict.Set(passID, pass->Guage >= repeatRow->passGaugeTier);
  const auto& tiers = TiersOf(passID);
  // A reference into the dictionary, so the loop's writes are kept when it returns early. With
  // tiers 10, 20, 30 and gauge 25 it ends at 1; with gauge 5 it stays at 0.
  int& index = CurrentPassIndexDict[passID];
  for (auto next = static_cast<std::size_t>(index); next < tiers.size(); ++next) {
    if (tiers[next]->passGaugeTier > pass->Guage) return;
    index = static_cast<int>(next);
  }
}

// Replaces the gauge instead of adding to it. Callers that need the place of the pass as well call
// UpdateCurrentPassIndex afterwards.
void PassManager::UpdateStagePass(int passID, int value) {
  const auto pass = Player().IsLoggedIn ? GetPassInfo(passID) : nullptr;
  if (pass) pass->Guage = value;
}

void PassManager::IncreasePassGuage(int passID, int amount) {
  const auto pass = GetPassInfo(passID);
  if (!pass) return;
  pass->Guage += amount;
  UpdateCurrentPassIndex(passID);
}

Ref<protocol::PassInfo> PassManager::GetPassInfo(int passID) const {
  return FindBy(Player().PassList, &protocol::PassInfo::PassID, passID);
}

bool PassManager::IsRepeatPass(int passID) const { return bool(RepeatRowOf(passID)); }

void PassManager::AddPassReward(int passID, int id, protocol::PassRewardType passRewardType) {
  const auto pass = GetPassInfo(passID);
  if (!pass) return;
  if (passRewardType == protocol::PassRewardType::kFree) pass->ReceivedFreeRewardList.push_back(id);
  if (passRewardType == protocol::PassRewardType::kPremium) pass->ReceivedPremiumRewardList.push_back(id);
}

void PassManager::AddAllPassRewards(int passID) {
  const auto pass = GetPassInfo(passID);
  if (!pass) return;
  for (const auto& tier : TiersOf(passID)) {
    if (tier->passGaugeTier > pass->Guage) continue;
    for (auto* received : {&pass->ReceivedFreeRewardList, &pass->ReceivedPremiumRewardList}) {
      // Tiers claimed one by one before are already listed and must not be entered twice.
      if (!received->Contains(tier->ID)) received->push_back(tier->ID);
    }
  }
  UpdateRepaetReward(passID, true);
}

void PassManager::UpdateRepaetReward(int passID, bool isAll) {
  const auto pass = GetPassInfo(passID);
  const auto repeatRow = RepeatRowOf(passID);
  if (!pass || !repeatRow) return;
  const int next = NextRepeat(*pass, *repeatRow);
  if (!isAll) {
    pass->ReceivedRepeatRewardGuage = next;
  } else if (pass->Guage >= next) {
    // Rounds down to the last step that the gauge has reached. With tier 100, repeat 10, gauge 137
    // and nothing taken, next is 110, the remainder 7, and 130 is noted, which makes 140 the next
    // one due. The remainder needs a repeat other than zero.
    pass->ReceivedRepeatRewardGuage = pass->Guage - (pass->Guage - next) % repeatRow->repeat;
  }
}

bool PassManager::IsRepeatRewardReady(int passID) const {
  const auto pass = GetPassInfo(passID);
  const auto repeatRow = RepeatRowOf(passID);
  return pass && repeatRow && pass->Guage >= NextRepeat(*pass, *repeatRow);
}

bool PassManager::UpdatePassGetItem(int passID) {
  const auto pass = Instance()->GetPassInfo(passID);
  return pass && Look(*pass) == Tiers::kOpenReward;
}

bool PassManager::UpdateRepeatPassGetItem(int passID) {
  const auto pass = Instance()->GetPassInfo(passID);
  if (!pass) return false;
  const Tiers tiers = Look(*pass);
  // Repeated rewards count only after the ordinary tiers are all taken; kAhead means that the
  // gauge has not even reached the last of those.
  return tiers == Tiers::kOpenReward || (tiers == Tiers::kAllTaken && Instance()->IsRepeatRewardReady(passID));
}

int PassManager::GetPassEnableIndex(bool isChapter) const {
  const std::span<const int> group = isChapter ? std::span<const int>(ChapterPassIDs) : InfinityPassIDs;
  const int progress = Progress(isChapter) % 1000;
  // Takes the first pass whose last tier is not yet behind the progress, so the group must list
  // its passes in rising order. With last tiers 20 and 40, progress 25 gives place 1. Progress 55
  // is beyond both and stays at the last place, also 1.
  const auto found = std::find_if(group.begin(), group.end(), [progress](int passID) {
    const auto& tiers = TiersOf(passID);
    return !tiers.empty() && tiers.back()->passGaugeTier >= progress;
  });
  return static_cast<int>(found == group.end() ? group.size() - 1 : found - group.begin());
}

}  // namespace game
