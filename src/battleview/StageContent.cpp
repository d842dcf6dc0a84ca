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

void Return(UIType type) {
  const auto screen = Ui().Open(type);
  if (auto* origin = dynamic_cast<StageScreen*>(screen.Get())) origin->OnStageEnd(Stage().StageType);
}

}  // namespace

Row<StageContent> ContentOf(StageType type) {
  const auto* found = std::find_if(std::begin(kContents), std::end(kContents),
                                   [type](const StageContent& content) { return content.StageType == type; });
  return found == std::end(kContents) ? nullptr : found;
}

void OpenStageScreen() {
  if (const auto content = ContentOf(Stage().StageType)) Return(content->Screen);
}

void OpenPartyScreen() { Return(UIType::kCharacterSelect); }

}  // namespace game
