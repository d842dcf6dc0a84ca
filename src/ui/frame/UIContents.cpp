/*
 * Registers the hub of side battles, the entries its cards lead to and the shortcuts that press
 * them. An entry may carry a step that fetches data first and calls `open` when the screen can be
 * shown.
 */
#include "ui/frame/UIContents.h"

#include "net/api/HalvenorNetworkManager.h"
#include "player/ArenaManager.h"
#include "player/InstanceDungeonManager.h"
#include "ui/frame/Entry.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

const RegisterClass<UIContents> kClass;

// The list is updated at every entry, even if one is held. Without a dungeon afterwards the player
// gets a message and `open` is not called.
void FindDungeon(const Call<>& open) {
  const auto dungeons = InstanceDungeonManager::Instance();
  dungeons->UpdateInstanceDungeonList();
  dungeons->InstanceDungeonInfo ? open() : Ui().ShowToastMessage("ui_main_29");
}

// Without a season of the global arena the menu shows the winners of its last one.
void FetchArenas(const Call<>& open) {
  Api().SendArenaInfoRquest([open] {
    // The second request is made only when there is neither a season nor a list of winners; the
    // screen then opens with its answer.
    const bool isComplete = Arenas().GlobalArenaInfo || !Arenas().GlobalArenaWinnerPlayerInfos.empty();
    isComplete ? open() : Api().SendArenaGloblaWinner(open);
  });
}

const RegisterEntry kEntries[] = {
    {"Bounty", {ContentLimitDataType::kBounty, UIType::kBounty}},
    {"InfinityDungeon", {ContentLimitDataType::kInfinity, UIType::kInfinityDungeon}},
    {"InstanceDungeon", {ContentLimitDataType::kInstanceDungeon, UIType::kInstanceDungeon, FindDungeon}},
    {"SubCampaignChapter", {ContentLimitDataType::kSubChapter, UIType::kSubCampaignChapter}},
    {"Arena", {ContentLimitDataType::kPvP, UIType::kArena, FetchArenas}},
};

const RegisterShortcut kShortcuts[] = {
    {ShortcutType::Bounty, ShortcutType::Content, [] { FindEntry("Bounty")->Enter(); }},
    {ShortcutType::InstanceDungeon, ShortcutType::Content, [] { FindEntry("InstanceDungeon")->Enter(); }},
    {ShortcutType::SubCampaignChapter, ShortcutType::Content, [] { FindEntry("SubCampaignChapter")->Enter(); }},
    {ShortcutType::BattlePVP, ShortcutType::Content, [] { FindEntry("Arena")->Enter(); }},
};

}  // namespace

}  // namespace game
