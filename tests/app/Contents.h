/*
 * Ties each gate value to the screen behind it and to the one or two taps that reach that screen.
 * A row names a tab first; where a fourth value is given, it is the path of a second tap, made
 * once that tab is open. The tab paths are constants because several rows share them. Everything
 * is inline constexpr, so several test files can include the header and still share one table.
 */
#pragma once

#include <string>

#include "gamedata/Enums.h"
#include "ui/UIType.h"

// A content with a screen of its own, and the taps that lead there from the campaign screen.
struct ContentOnScreen {
  // Rows are filled by position, so the order of these fields must stay as it is unless every row
  // changes with it.
  game::ContentLimitDataType Gate;
  game::UIType Screen;
  const char* Tab;         // of the main screen
  const char* Entry = "";  // empty: the tab itself leads there
};

// The numbers are positions in the main screen's array of toggles, so a tab that is moved or
// inserted there shifts the paths after it.
inline constexpr const char* kHeroesTab = "m_toggles[0]";
inline constexpr const char* kContentsTab = "m_toggles[1]";
inline constexpr const char* kCampaignTab = "m_toggles[2]";
inline constexpr const char* kRealmTab = "m_toggles[3]";
inline constexpr const char* kShopTab = "m_toggles[4]";

// An entry path has a meaning only together with its tab: "m_entries[0]" is the bounty screen
// under kContentsTab but the in-game shop under kRealmTab. The tab therefore has to be tapped
// first, even if another tab has an entry of the same number.
inline constexpr ContentOnScreen kContentsOnScreen[] = {
    {game::ContentLimitDataType::kCharacterMenu, game::UIType::kCharacterMenu, kHeroesTab},
    {game::ContentLimitDataType::kCashShop, game::UIType::kShop, kShopTab},
    {game::ContentLimitDataType::kContent, game::UIType::kContents, kContentsTab},
    {game::ContentLimitDataType::kBounty, game::UIType::kBounty, kContentsTab, "m_entries[0]"},
    {game::ContentLimitDataType::kInfinity, game::UIType::kInfinityDungeon, kContentsTab, "m_entries[1]"},
    {game::ContentLimitDataType::kInstanceDungeon, game::UIType::kInstanceDungeon, kContentsTab, "m_entries[2]"},
    {game::ContentLimitDataType::kSubChapter, game::UIType::kSubCampaignChapter, kContentsTab, "m_entries[3]"},
    {game::ContentLimitDataType::kPvP, game::UIType::kArena, kContentsTab, "m_entries[4]"},
    {game::ContentLimitDataType::kVoziv, game::UIType::kVoziv, kRealmTab},
    {game::ContentLimitDataType::kIngameShop, game::UIType::kInGameShop, kRealmTab, "m_entries[0]"},
    {game::ContentLimitDataType::kTraining, game::UIType::kLevelSync, kRealmTab, "m_entries[1]"},
    {game::ContentLimitDataType::kFacility, game::UIType::kFacility, kRealmTab, "m_entries[2]"},
    {game::ContentLimitDataType::kRecycle, game::UIType::kRecycle, kRealmTab, "m_entries[3]"},
    {game::ContentLimitDataType::kGuild, game::UIType::kGuildJoin, kRealmTab, "m_entries[4]"},
    {game::ContentLimitDataType::kDispatch, game::UIType::kDispatch, kRealmTab, "m_entries[5]"},
    {game::ContentLimitDataType::kSideMenu, game::UIType::kInventory, kCampaignTab, "m_buttons[0]"},
    {game::ContentLimitDataType::kIconMission, game::UIType::kMission, kCampaignTab, "m_buttons[1]"},
    {game::ContentLimitDataType::kIconShop, game::UIType::kPremiumShop, kCampaignTab, "m_buttons[2]"},
    {game::ContentLimitDataType::kIconEvent, game::UIType::kEvent, kCampaignTab, "m_buttons[3]"},
};
