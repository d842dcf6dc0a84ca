/*
 * Turns each row of the simulated players into a full account, with characters, equipment,
 * collection and research that suit the campaign stage the row names. AddAccount checks the row
 * first and then builds the account in a fixed order, since the equipment goes to a party that is
 * formed from the characters. All accounts and their guilds share one transaction, which is
 * committed at the very end, so a faulty row stops the run before anything is committed.
 */
#include "standin/server/simulated/SimulatedAccounts.h"

#include <algorithm>
#include <span>

#include "core/Format.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/EncyclopediaData.h"
#include "gamedata/tables/FacilityResearchData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "model/EquipmentType.h"
#include "standin/server/Newcomer.h"
#include "standin/server/Reward.h"
#include "standin/server/simulated/SimulatedGuilds.h"
#include "standin/server/simulated/SimulatedParties.h"
#include "standin/server/simulated/SimulatedProgress.h"

namespace game::server {

using namespace protocol;

namespace {

// As large a part of `whole` as the player has cleared of the campaign.
std::int32_t ByProgress(const Turn& turn, const SimulatedPlayerData& row, std::int32_t whole) {
  // Counts by stage ID, so every campaign stage with an ID up to the row's Stage is taken as
  // cleared.
  const auto& campaign = turn.Data.StageInfoDataStorage()->GetTypeStages(StageType::kChapter);
  const auto cleared = std::ranges::count_if(campaign, [&](const auto& stage) { return stage->ID <= row.Stage; });
  // Multiplies before dividing, since the fraction alone would round down to zero. With a whole of
  // 3 and 40 of 100 stages cleared, this gives 120 / 100 = 1; the full value needs the whole
  // campaign.
  return static_cast<std::int32_t>(whole * cleared / std::ssize(campaign));
}

// Real players win a stage at about half the level of its monsters.
std::int32_t LevelFor(const Turn& turn, const StageInfoData& stage) {
  // Level 1 remains when no monster of the stage is found. Monsters of levels 15 and 24 give 7 and
  // 12, and the higher one counts.
  std::int32_t level = 1;
  for (const std::int32_t id : stage.MonsterIDs) {
    const auto monster = turn.Data.StageMonsterDataStorage()->GetStageMonsterData(id);
    if (monster) level = std::max(level, monster->Level / 2);
  }
  return level;
}

// Those outside the campaign party have three quarters of its level.
void GiveCharacters(Turn& turn, const SimulatedPlayerData& row) {
  // The stage is used without a check, because RequireSound has already found it.
  const std::int32_t level = LevelFor(turn, *turn.Data.StageInfoDataStorage()->GetStageInfoData(row.Stage));
  auto& characters = turn.Player.CharacterInfos;
  for (const std::int32_t id : row.Characters) {
    Reward(turn).Character(id);
    // The size includes the character just added, so the first kPartySize characters of the row
    // get the full level. At level 30 the others get 30 - 7 = 23.
    characters.back()->Level = characters.size() <= kPartySize ? level : level - level / 4;
  }
}

// The piece of the lowest grade that the character can wear in this slot.
Row<ItemData> PlainestEquipment(const Turn& turn, const CharacterData& wearer, EquipmentType slot) {
  Row<ItemData> plainest;
  for (const auto& [id, item] : turn.Data.ItemDataStorage()->ItemDataDict()) {
    // Among pieces of equal grade the first one in the table stays.
    if (Fits(item, wearer, slot) && (!plainest || item.ItemGrade < plainest->ItemGrade)) plainest = &item;
  }
  return plainest;
}

// The campaign party has a weapon from the start, and fills the other slots as the player comes further.
void GiveEquipment(Turn& turn, const SimulatedPlayerData& row) {
  // One slot is always filled and progress opens the rest. If there were four slots, a player
  // halfway through would have 1 + 3 * 50 / 100 = 2 of them filled.
  const std::int32_t filled = 1 + ByProgress(turn, row, static_cast<std::int32_t>(kEquipmentSlots.size()) - 1);
  const PartyMembers party = FormParties(turn, 1)[0];
  for (const auto& place : party) {
    const auto wearer = turn.Data.CharacterDataStorage()->GetCharacterData(turn.Character(place->UID)->DataID);
    for (const EquipmentType slot : std::span(kEquipmentSlots).first(static_cast<std::size_t>(filled))) {
      const auto item = PlainestEquipment(turn, *wearer, slot);
      // A slot for which no piece fits stays empty.
      if (!item) continue;
      Reward(turn).Info({.RewardType = RewardType::Item, .TypeID = item->Index, .Amount = 1});
      // The reward has just put the piece at the end of the list, so it must be fitted to its
      // wearer before the next one is given.
      turn.Player.ItemInfos.back()->Equipment->EquipedCharacterUID = place->UID;
    }
  }
}

// A player at the campaign's end has about half of the collection's levels.
void GiveCollection(Turn& turn, const SimulatedPlayerData& row) {
  const auto levels = static_cast<std::int32_t>(turn.Data.EncyclopediaDataStorage()->Size());
  // Starts at 1 even without progress. Of 100 levels, a player halfway through the campaign has 1
  // + 25 = 26.
  turn.Player.EncyclopediaInfo->Level = 1 + ByProgress(turn, row, levels / 2);
}

void GiveResearch(Turn& turn, const SimulatedPlayerData& row) {
  constexpr std::int32_t kLevelAtTheEnd = 3;
  const auto research = FindOrAdd(turn.Player.FacilityList, &FacilityInfo::FacilityType, FacilityType::Research);
  // Level 3 needs the whole campaign; two thirds of it give level 2, and less than one third gives
  // 0.
  research->Level = ByProgress(turn, row, kLevelAtTheEnd);
  for (const auto& [id, perk] : turn.Data.FacilityResearchDataStorage()->FacilityResearchDataDict()) {
    // Takes only the perks of exactly this level and skips those of lower ones.
    if (perk.PerkLevel != research->Level) continue;
    research->PerkList.push_back(MakeRef(FacilityPerkInfo{.PerkType = perk.JobType, .Level = perk.PerkLevel}));
  }
}

// Runs before the account is made. The functions that fill the account use the stage and the
// characters without checking them, and the party needs kPartySize characters.
void RequireSound(const ServerTables& data, const SimulatedPlayerData& row) {
  const auto fail = [&](const std::string& problem) {
    throw DataError(Format("SimulatedPlayerData, row {0}: {1}", row.ID, problem));
  };
  const auto stage = data.StageInfoDataStorage()->GetStageInfoData(row.Stage);
  if (!stage || stage->StageType != StageType::kChapter) fail(Format("{0} is no campaign stage", row.Stage));
  if (row.Characters.size() < kPartySize) fail("there are too few characters for a party");
  for (const std::int32_t id : row.Characters) {
    if (!data.CharacterDataStorage()->GetCharacterData(id)) fail(Format("there is no character {0}", id));
  }
}

void AddAccount(const ServerTables& data, Transaction& records, const SimulatedPlayerData& row,
                std::set<std::int32_t>& wonFloors) {
  RequireSound(data, row);
  // The row's ID, written as text, identifies the account. Other code finds a simulated player by
  // the same text.
  Turn turn(data, records, MakeBlankAccount(data, records, std::to_string(row.ID)).Player->UID);
  turn.Player.Nickname = row.Nickname;
  turn.Player.ProfileImage = std::to_string(row.ProfileImage);
  turn.Player.Level = row.Level;
  turn.Player.JoinDate = turn.Now - TimeSpan::FromDays(row.Days);
  GiveCharacters(turn, row);
  GiveEquipment(turn, row);
  GiveCollection(turn, row);
  GiveResearch(turn, row);
  StoreParties(turn);
  PlayCampaign(turn, row);
  ClimbTowers(turn, row, wonFloors);
}

}  // namespace

void AddSimulatedAccounts(const ServerTables& data, Store& store) {
  Transaction records(store);
  // One set serves all accounts of this run, and it starts empty each time.
  std::set<std::int32_t> wonFloors;
  for (const auto& [id, row] : data.SimulatedPlayers.SimulatedPlayerDataDict()) {
    // An account that is already stored is left as it is, so later changes to its row do not reach
    // it.
    if (!store.OfKind(Account::kKind).contains(std::to_string(id))) AddAccount(data, records, row, wonFloors);
  }
  // The guilds come after the accounts, because founding looks up the account of every member in
  // these same records.
  AddSimulatedGuilds(data, records);
  records.Commit();
}

}  // namespace game::server
