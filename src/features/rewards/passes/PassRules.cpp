/*
 * Answers the questions that the pass screens ask about a tier: reached, current, claimable, and
 * how its marker looks. It keeps no state, so each call reads the tier table, the player and
 * PassManager anew. Most answers rest on IsReached, which compares the gauge of the pass with the
 * tier's own value.
 */
#include "features/rewards/passes/PassRules.h"

#include "gamedata/Data.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "player/ClientDataManager.h"
#include "player/PassManager.h"
#include "ui/kit/Show.h"

namespace game {
namespace {

// The way from a chapter's marker to the next one fills with the stages of the chapter after it.
PassMarker ChapterMarkerOf(const PassData& tier) {
  const int playing = Player().CurrentChapter;
  // The last chapter is still the current one after the campaign's last victory.
  if (playing <= tier.passGaugeTier) return {.IsOn = IsReached(tier)};
  const auto chapter = Data().ChapterInfoDataStorage()->GetChapterData(playing);
  // From two chapters on the way is full. A chapter without data also counts as full, since its
  // stages can't be counted.
  if (playing > tier.passGaugeTier + 1 || !chapter) return {.IsOn = true, .Fill = 1};
  // With the tier at chapter 3 and the player at stage 5 of 9 in chapter 4, this is 4 of 8, or
  // half.
  return {.IsOn = true, .Fill = Share(Player().CurrentStageNum - 1, chapter->StageNumber - 1)};
}

}  // namespace

const List<Row<PassData>>& TiersOf(int passID) { return Data().PassDataStorage()->GetPassDataList(passID); }

int GaugeOf(int passID) { return PassManager::Instance()->GetPassInfo(passID)->Guage; }

bool IsReached(const PassData& tier) { return GaugeOf(tier.passID) >= tier.passGaugeTier; }

bool IsCurrent(const PassData& tier, int index) {
  if (tier.passGaugeType == PassGuageType::kChapter) return GaugeOf(tier.passID) == tier.passGaugeTier;
  return IsReached(tier) && PassManager::Instance()->CurrentPassIndexDict.At(tier.passID) == index;
}

PassItemState StateOf(const PassData& tier, protocol::PassRewardType type) {
  if (!IsReached(tier)) return PassItemState::Disable;
  const auto pass = PassManager::Instance()->GetPassInfo(tier.passID);
  const bool isFree = type == protocol::PassRewardType::kFree;
  const auto& received = isFree ? pass->ReceivedFreeRewardList : pass->ReceivedPremiumRewardList;
  return received.Contains(tier.ID) ? PassItemState::Check : PassItemState::Enable;
}

PassMarker MarkerOf(const PassData& tier, int index) {
  if (tier.passGaugeType == PassGuageType::kChapter) return ChapterMarkerOf(tier);
  if (!IsReached(tier)) return {};
  const auto& tiers = TiersOf(tier.passID);
  const std::size_t next = static_cast<std::size_t>(index) + 1;
  if (next >= tiers.size()) return {.IsOn = true, .Fill = 1};
  const int start = tier.passGaugeTier;
  // Measured from this tier, not from zero: with tiers at 100 and 300 and a gauge of 150, it is 50
  // of 200, a quarter.
  return {.IsOn = true, .Fill = Share(GaugeOf(tier.passID) - start, tiers[next]->passGaugeTier - start)};
}

}  // namespace game
