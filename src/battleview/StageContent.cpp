#include "battleview/StageContent.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "player/StageManager.h"
#include "ui/UIManager.h"

namespace game {
namespace {

using Deck = Ref<protocol::DeckInfo>;
using Net = HalvenorNetworkManager;

void StartChapter(const Deck& deck, Call<int> onSeed) { Api().SendChapterStartReqeust(deck, std::move(onSeed)); }
void StartBounty(const Deck& deck, Call<int> onSeed) {
  Api().SendBountyStart(Stage().SubTypeID, Stage().StageID, deck, std::move(onSeed));
}
void StartTower(const Deck& deck, Call<int> onSeed) {
  Api().SendInfiniteDungeonStart(static_cast<int>(Stage().StageType), Stage().StageID, deck, std::move(onSeed));
}

constexpr StageContent kContents[] = {
    {StageType::kChapter, StartChapter, &Net::SendChapterFinishReqeust, UIType::kCampaign, true},
    {StageType::kBounty, StartBounty, &Net::SendBountyFinish, UIType::kBounty},
    {StageType::kInfinite, StartTower, &Net::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
    {StageType::kHalvenor, StartTower, &Net::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
    {StageType::kVoziv, StartTower, &Net::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
    {StageType::kDaruzed, StartTower, &Net::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
    {StageType::kOutlaw, StartTower, &Net::SendInfiniteDungeonFinish, UIType::kInfinityDungeon},
};

}  // namespace

void ReturnTo(UIType screen) {
  const auto opened = Ui().Open(screen);
  if (auto* origin = dynamic_cast<StageScreen*>(opened.Get())) origin->OnStageEnd(Stage().StageType);
}

Row<StageContent> ContentOf(StageType type) {
  const auto* found = std::find_if(std::begin(kContents), std::end(kContents),
                                   [type](const StageContent& content) { return content.StageType == type; });
  return found == std::end(kContents) ? nullptr : found;
}

void OpenStageScreen() {
  if (const auto content = ContentOf(Stage().StageType)) ReturnTo(content->Screen);
}

void OpenPartyScreen() { ReturnTo(UIType::kCharacterSelect); }

}  // namespace game
