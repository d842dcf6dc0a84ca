#include "ui/frame/UIContents.h"

#include <array>

#include "engine/Blueprint.h"
#include "player/InstanceDungeonManager.h"
#include "ui/UIManager.h"

namespace game {
namespace {

const engine::RegisterClass<UIContents> kClass;

void FindDungeon(const Call<>& open) {
  const auto dungeons = InstanceDungeonManager::Instance();
  dungeons->UpdateInstanceDungeonList();
  dungeons->InstanceDungeonInfo ? open() : Ui().ShowToastMessage("ui_main_29");
}

constexpr std::array<Entry, 5> kEntries{{
    {ContentLimitDataType::kBounty, UIType::kBounty},
    {ContentLimitDataType::kInfinity, UIType::kInfinityDungeon},
    {ContentLimitDataType::kInstanceDungeon, UIType::kInstanceDungeon, FindDungeon},
    {ContentLimitDataType::kSubChapter, UIType::kSubCampaignChapter},
    {ContentLimitDataType::kPvP, UIType::kArena},
}};

}  // namespace

std::span<const Entry> UIContents::Entries() const { return kEntries; }

}  // namespace game
