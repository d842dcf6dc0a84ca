/*
 * Builds the picture of a player that other players get to see, with battle power worked out
 * afresh. PlayerOf copies the account's fields, puts the sync level on characters in a slot,
 * collects the worn equipment, and only then computes the power of each character, from which the
 * total and the power of the listed decks follow. The account itself is left unchanged: its lists
 * are copied, and a shared record is copied before it is altered. PlayersOn does the same for the
 * players of a list.
 */
#include "standin/server/Players.h"

#include <algorithm>

#include "battle/SynergyBuffs.h"
#include "core/Clock.h"
#include "core/Numbers.h"
#include "gamedata/LevelSyncRules.h"
#include "gamedata/tables/CharacterData.h"
#include "model/CombatPower.h"
#include "model/Item.h"
#include "model/ItemFactory.h"
#include "standin/server/simulated/SimulatedPlayers.h"

namespace game::server {

using protocol::DeckInfo;

namespace {

constexpr std::size_t kMostPlayers = 30;

// The level at which the characters in the level-sync centre count: that of the resonance, or until it is unlocked that
// of the fifth strongest character. It is 0 for a player with fewer than five.
std::int32_t SyncLevelOf(const protocol::UserLoginResultMessage& player) {
  if (player.ResonatingLevelInfo) return player.ResonatingLevelInfo->Level;
  if (player.CharacterInfos.size() < kSyncLeaderCount) return 0;
  List<std::int32_t> levels;
  for (const auto& character : player.CharacterInfos) levels.push_back(character->Level);
  // Sorted from the highest down, levels 50, 40, 30, 20, 10 and 5 give 10, the fifth.
  std::ranges::sort(levels, std::greater());
  return levels[kSyncLeaderCount - 1];
}

// The account's own records hold no SyncLevel, which would grow stale; those in a slot are copied to tell it.
List<Ref<protocol::GameCharacterInfo>> CharactersWithSyncLevels(const protocol::UserLoginResultMessage& player) {
  // Copying the list copies only the references. A character in a slot therefore gets a record of
  // its own before SyncLevel is set, or the account would change too.
  auto characters = player.CharacterInfos;
  const std::int32_t syncLevel = SyncLevelOf(player);
  for (auto& character : characters) {
    if (!FindBy(player.LevelSyncList, &protocol::SyncCenterSlotInfo::CharacterUID, character->UID)) continue;
    character = MakeRef(protocol::GameCharacterInfo(*character));
    character->SyncLevel = syncLevel;
  }
  return characters;
}

// Expects the list that PlayerOf has already narrowed to worn pieces, and picks those of one
// character.
List<Ref<Item>> EquipmentOf(const ServerTables& data, const protocol::PlayerInfo& player, const Text& characterUid) {
  List<Ref<Item>> items;
  for (const auto& piece : player.EquipmentList) {
    if (piece->EquipedCharacterUID != characterUid) continue;
    items.push_back(
        ItemFactory::Create(MakeRef(protocol::ItemInfo{.ItemID = piece->DataID, .Equipment = piece}), data));
  }
  return items;
}

using PowerByUid = OrderedMap<std::string, float>;

PowerByUid CharacterPowers(const ServerTables& data, const protocol::PlayerInfo& player) {
  const BuffAmounts collection = battle::CreateEncyclopediaBuffValueDict(data, player.Encyclopedia->Level);
  PowerByUid powers;
  for (const auto& character : player.CharacterList) {
    const auto row = data.CharacterDataStorage()->GetCharacterData(character->DataID);
    // A character without a row gets no entry and so adds nothing to the total or to a deck.
    if (!row) continue;
    // SyncLevel is 0 outside a slot and also when SyncLevelOf finds too few characters; the
    // character's own level counts then.
    const float power = CombatPowerOf(
        data, {.CharacterID = row->ID,
               .Level = character->SyncLevel > 0 ? character->SyncLevel : character->Level,
               .Grade = character->Grade,
               .Equipment = EquipmentOf(data, player, character->UID),
               .CollectionBuffs = collection,
               .FacilityBuffs = battle::CreateFacilityBuffValueDict(data, player.FacilityList, row->Job)});
    powers.Set(character->UID, power);
  }
  return powers;
}

// The power in a stored deck is what the client said when it saved the deck, if it said any. The copy has today's.
Ref<DeckInfo> WithPower(const DeckInfo& stored, const PowerByUid& powers) {
  const auto deck = MakeRef(DeckInfo(stored));
  deck->CombatPower = 0;
  for (const auto& member : deck->Deck) {
    // A member without an entry, such as a character the player no longer has, adds nothing.
    if (const float* power = powers.Find(member->UID.Str())) deck->CombatPower += *power;
  }
  return deck;
}

}  // namespace

Ref<protocol::PlayerInfo> PlayerOf(const ServerTables& data, const Account& account) {
  const protocol::UserLoginResultMessage& player = *account.Player;
  const auto deck = FindBy(player.DeckList, &DeckInfo::Type, protocol::DeckType::Chapter);
  const auto simulated = SimulatedPlayerOf(data, account);
  // For a simulated player the last login is derived from the current time instead of being read
  // from the record.
  const DateTime lastLogin = simulated ? LastLoginOf(*simulated, Clock::UtcNow()) : player.ServerTime;
  const auto info = MakeRef(protocol::PlayerInfo{.Nickname = player.Nickname,
                                                 .Stage = player.LastClearedStage,
                                                 .LastLogin = lastLogin,
                                                 .UID = player.UID,
                                                 .CSID = player.CSID,
                                                 .ProfileImage = player.ProfileImage,
                                                 .Level = player.Level,
                                                 .Deck = deck,
                                                 .CharacterList = CharactersWithSyncLevels(player),
                                                 .DeckList = player.DeckList,
                                                 .Removed = account.IsDeleted,
                                                 .Encyclopedia = player.EncyclopediaInfo,
                                                 .FacilityList = player.FacilityList,
                                                 .Server = player.ServerIndex,
                                                 .GuildName = player.GuildName,
                                                 .GuildEmblemIndex = player.GuildEmblemIndex});
  // Has to come before CharacterPowers, which takes the equipment from info; otherwise every
  // character would count as wearing nothing.
  for (const auto& item : player.ItemInfos) {
    if (item->Equipment && !item->Equipment->EquipedCharacterUID.IsEmpty())
      info->EquipmentList.push_back(item->Equipment);
  }
  const PowerByUid powers = CharacterPowers(data, *info);
  float total = 0;
  for (const auto& [uid, power] : powers) total += power;
  // The fraction is dropped once, from the sum: 100.6 and 200.6 make 301, not 300.
  info->CombatPower = Truncate(total);
  for (auto& stored : info->DeckList) stored = WithPower(*stored, powers);
  return info;
}

List<Ref<protocol::PlayerInfo>> PlayersOn(const Turn& turn, const std::string& list, const Accounts::Test& test) {
  // The player asking is left out, and an empty test lets everyone else through.
  const auto isWanted = [&](const Account& account) {
    return account.Player->UID != turn.Player.UID && (!test || test(account));
  };
  List<Ref<protocol::PlayerInfo>> players;
  for (const auto& account : turn.All().Top(list, kMostPlayers, isWanted)) {
    players.push_back(PlayerOf(turn.Data, *account));
  }
  return players;
}

}  // namespace game::server
