#include "ui/frame/UIContents.h"

#include <array>

#include "net/api/HalvenorNetworkManager.h"
#include "player/ArenaManager.h"
#include "player/InstanceDungeonManager.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

const RegisterClass<UIContents> kClass;

void FindDungeon(const Call<>& open) {
  const auto dungeons = InstanceDungeonManager::Instance();
  dungeons->UpdateInstanceDungeonList();
  dungeons->InstanceDungeonInfo ? open() : Ui().ShowToastMessage("ui_main_29");
}

// Without a season of the global arena the menu shows the winners of its last one.
void FetchArenas(const Call<>& open) {
  Api().SendArenaInfoRquest([open] {
    const bool isComplete = Arenas().GlobalArenaInfo || !Arenas().GlobalArenaWinnerPlayerInfos.empty();
    isComplete ? open() : Api().SendArenaGloblaWinner(open);
  });
}

constexpr std::array<Entry, 5> kEntries{{
    {ContentLimitDataType::kBounty, UIType::kBounty},
    {ContentLimitDataType::kInfinity, UIType::kInfinityDungeon},
    {ContentLimitDataType::kInstanceDungeon, UIType::kInstanceDungeon, FindDungeon},
    {ContentLimitDataType::kSubChapter, UIType::kSubCampaignChapter},
    {ContentLimitDataType::kPvP, UIType::kArena, FetchArenas},
}};

void Press(int entry) { Ui().Get<UIContents>()->OnClickEntry(entry); }

const RegisterShortcut kShortcuts[] = {
    {ShortcutType::Bounty, ShortcutType::Content, [] { Press(UIContents::kBounty); }},
    {ShortcutType::InstanceDungeon, ShortcutType::Content, [] { Press(UIContents::kInstance); }},
    {ShortcutType::SubCampaignChapter, ShortcutType::Content, [] { Press(UIContents::kSubCampaign); }},
    {ShortcutType::BattlePVP, ShortcutType::Content, [] { Press(UIContents::kArena); }},
};

}  // namespace

std::span<const Entry> UIContents::Entries() const { return kEntries; }

}  // namespace game
