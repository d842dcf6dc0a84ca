#include "standin/server/Players.h"

#include <algorithm>

namespace game::server {

using protocol::DeckInfo;

namespace {

constexpr std::size_t kMostPlayers = 30;
constexpr std::size_t kSyncLevelSetters = 5;

// The account's own records hold no SyncLevel, which would grow stale; those in a slot are copied to tell it.
List<Ref<protocol::GameCharacterInfo>> CharactersWithSyncLevels(const protocol::UserLoginResultMessage& player) {
  auto characters = player.CharacterInfos;
  const std::int32_t syncLevel = SyncLevelOf(player);
  for (auto& character : characters) {
    if (!FindBy(player.LevelSyncList, &protocol::SyncCenterSlotInfo::CharacterUID, character->UID)) continue;
    character = MakeRef(protocol::GameCharacterInfo(*character));
    character->SyncLevel = syncLevel;
  }
  return characters;
}

}  // namespace

std::int32_t SyncLevelOf(const protocol::UserLoginResultMessage& player) {
  if (player.ResonatingLevelInfo) return player.ResonatingLevelInfo->Level;
  if (player.CharacterInfos.size() < kSyncLevelSetters) return 0;
  List<std::int32_t> levels;
  for (const auto& character : player.CharacterInfos) levels.push_back(character->Level);
  std::ranges::sort(levels, std::greater());
  return levels[kSyncLevelSetters - 1];
}

Ref<protocol::PlayerInfo> PlayerOf(const Account& account) {
  const protocol::UserLoginResultMessage& player = *account.Player;
  const auto deck = FindBy(player.DeckList, &DeckInfo::Type, protocol::DeckType::Chapter);
  const auto info = MakeRef(protocol::PlayerInfo{.Nickname = player.Nickname,
                                                 .Stage = player.LastClearedStage,
                                                 .LastLogin = player.ServerTime,
                                                 .UID = player.UID,
                                                 .CSID = player.CSID,
                                                 .ProfileImage = player.ProfileImage,
                                                 .CombatPower = static_cast<std::int32_t>(deck ? deck->CombatPower : 0),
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
  for (const auto& item : player.ItemInfos) {
    if (item->Equipment && !item->Equipment->EquipedCharacterUID.IsEmpty())
      info->EquipmentList.push_back(item->Equipment);
  }
  return info;
}

List<Ref<protocol::PlayerInfo>> PlayersOn(const Turn& turn, const std::string& list, const Accounts::Test& test) {
  const auto isWanted = [&](const Account& account) {
    return account.Player->UID != turn.Player.UID && (!test || test(account));
  };
  List<Ref<protocol::PlayerInfo>> players;
  for (const auto& account : turn.All().Top(list, kMostPlayers, isWanted)) players.push_back(PlayerOf(*account));
  return players;
}

}  // namespace game::server
