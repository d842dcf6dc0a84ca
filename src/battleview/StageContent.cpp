#include "battleview/StageContent.h"

#include <algorithm>
#include <iterator>

#include "player/StageManager.h"
#include "ui/UIManager.h"

namespace game {
namespace {

using Api = HalvenorNetworkManager;

constexpr StageContent kContents[] = {
    {StageType::kChapter, &Api::SendChapterFinishReqeust, UIType::kCampaign, true},
    {StageType::kBounty, &Api::SendBountyFinish, UIType::kBounty},
    {StageType::kInfinite, &Api::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
    {StageType::kHalvenor, &Api::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
    {StageType::kVoziv, &Api::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
    {StageType::kDaruzed, &Api::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
    {StageType::kOutlaw, &Api::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
};

}  // namespace

Row<StageContent> ContentOf(StageType type) {
  const auto* found = std::find_if(std::begin(kContents), std::end(kContents),
                                   [type](const StageContent& content) { return content.StageType == type; });
  return found == std::end(kContents) ? nullptr : found;
}

void OpenStageScreen() {
  const StageType type = Stage().StageType;
  const auto content = ContentOf(type);
  if (!content) return;
  const auto screen = Ui().Open(content->Screen);
  if (auto* owner = dynamic_cast<StageScreen*>(screen.Get())) owner->OnStageEnd(type);
}

}  // namespace game
