/*
 * Turns what the client holds about the player into a map from a part's name to a text, so that
 * two snapshots can be compared part by part. Take gathers the parts, and the small helpers turn
 * lists and records into text first. Where the two sides may differ by a moment, the helpers clear
 * or round the times before anything is encoded, and they clear them on copies so that taking a
 * snapshot leaves the player as it was. Many values hold raw encoded bytes, so they are fit for
 * comparing and less so for reading.
 */
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "core/Clock.h"
#include "core/Format.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "player/LevelSyncManager.h"
#include "protocol/Codec.h"
#include "protocol/CopyData.h"
#include "protocol/growth/Friend.h"
#include "protocol/growth/Mission.h"
#include "protocol/growth/SyncCenter.h"

namespace game {

// What the client believes of the player, by name. Taken before and after a new login, it shows where the client's copy
// and the server's record have parted.
struct PlayerParts : std::map<std::string, std::string> {
  using map::map;
  // Encodes each record, sorts the encodings and joins them, so two lists with the same records in
  // another order give the same text. A record that is held twice still differs from one held
  // once, and an empty list gives an empty text.
  template <class T>
  static std::string Bytes(const List<Ref<T>>& records) {
    std::vector<std::string> all;  // in any order
    for (const auto& record : records) all.push_back(Encode(*record));
    std::sort(all.begin(), all.end());
    std::string bytes;
    for (const std::string& record : all) bytes += record + ";";
    return bytes;
  }
  // The two sides note the end of a waiting time a moment apart.
  static std::string Slots(const List<Ref<protocol::SyncCenterSlotInfo>>& slots) {
    std::string text;
    for (const auto& slot : slots) {
      // Rounds to the nearest hour: 89 minutes left give 119 / 60, which is 1, and 90 give 120 /
      // 60, which is 2. A wait that is over would come out negative, so it counts as 0 however
      // long ago it ended.
      const auto hours = std::max<std::int64_t>(0, ((slot->DelayTime - Clock::UtcNow()).TotalMinutes() + 30) / 60);
      text += Format("{0}: {1}, waits {2}; ", slot->Slot, slot->CharacterUID.Str(), hours);
    }
    return text;
  }
  // The membership without its times, which the two sides note a moment apart, and what is known of the guild.
  static std::string Guild() {
    // Copied by value, so that clearing the two times below does not reach the player's own
    // membership.
    protocol::GuildUserInfo membership = *Player().GuildUserInfo;
    membership.JoinDateTime = membership.LastCheckTime = {};
    return Format("{0} {1} ", Player().GuildName, Player().GuildEmblemIndex) + Encode(membership) +
           (MyGuild().GuildInfo ? Encode(*MyGuild().GuildInfo) : "");
  }
  // The errands without the times of their ends, which each side counts from when it hears of the start.
  static std::string Errands() {
    // The board refers to its missions by Ref, so a plain copy would share them and the loop below
    // would clear the end times of the player's running errands.
    const Ref<protocol::DispatchInfo> board = CopyData(*Player().DispatchInfo);
    for (const auto& mission : board->MissionList) mission->FinishTime = {};
    return Encode(*board);
  }
  // The parts with fixed names come first; then each item, piece, hero and mission group gets an
  // entry with its id or type in the name, so that a difference points at the thing itself.
  static PlayerParts Take() {
    const ClientDataManager& player = Player();
    PlayerParts parts{{"progress", std::to_string(player.LastClearedStage) + " level " + std::to_string(player.Level)},
                      {"room", std::to_string(player.CharacterInven)},
                      {"parties", Bytes(player.DeckList)},
                      {"options", Bytes(player.OptionInfos)},
                      {"bounties", Encode(*player.BountyInfo)},
                      {"tower", Encode(*player.InfiniteDungeonInfo)},
                      {"dungeon", Bytes(player.InstanceDungeonList)},
                      {"side story", Bytes(player.SubCampaignChapterInfoList)},
                      {"buildings", Bytes(player.FacilityList)},
                      {"errands", Errands()},
                      {"collection", Encode(*player.EncyclopediaInfo)},
                      {"passes", Bytes(player.PassList)},
                      {"attendance", Bytes(player.AttendanceList)},
                      {"events", Bytes(player.EventList)},
                      {"pulls", Bytes(player.CharacterShopMileageList)},
                      {"profile", player.Nickname + " " + player.ProfileImage},
                      {"guild", Guild()},
                      {"nickname changes", std::to_string(player.NicknameChangeCount)},
                      {"hearts", Format("{0} sent, {1} received", player.LifeSendInfo->SendCount,
                                        player.LifeReceiveCountInfo->Count) +
                                     Bytes(player.LifeSendInfo->LifeSendFriendInfos)},
                      {"first ones", Bytes(player.RankingFirstAchieveRewardRecevedList)}};
    for (const auto& group : player.MissionGroupInfoList) {
      const std::string name = "missions " + std::to_string(static_cast<int>(group->Type));
      parts[name] = Bytes(group->MissionList) + std::to_string(group->MissionPoint->Point);
      // The tiers are appended in the order of the list, so the same tiers in another order count
      // as a difference.
      for (const std::int32_t tier : group->ReceivedRewardTier) parts[name] += " " + std::to_string(tier);
    }
    for (const auto& item : player.Items) {
      // An item with a count of 0 gets no entry, so it compares equal to an item that the other
      // snapshot does not list at all.
      if (item->Count() != 0)
        parts["item " + std::to_string(item->ItemID()) + item->UID()] = std::to_string(item->Count());
    }
    for (const auto& item : player.Items) {
      const auto& piece = item->ItemInfo->Equipment;
      // Items that are no equipment have no such record and are passed over here; their counts are
      // noted above.
      if (piece)
        parts["piece " + item->UID()] = piece->EquipedCharacterUID.Str() + " +" + std::to_string(piece->Strengthen);
    }
    for (const auto& views : player.ADCountInfos) {
      const int count = Player().GetADCountInfo(views->ADType)->Count;  // 0 when it was yesterday's
      if (count != 0) parts["adverts " + std::to_string(static_cast<int>(views->ADType))] = std::to_string(count);
    }
    for (const auto& hero : player.TempCharacterInfos) {
      // Find gives null for a hero without a confirmed level, which is then written as 0.
      const int* confirmed = player.LastCheckedCharacterLevelDict.Find(hero->UID());
      parts["hero " + hero->UID()] = Format("grade {0} level {1} confirmed {2}", hero->Grade(),
                                            hero->GameCharacterInfo->Level, confirmed ? *confirmed : 0);
    }
    parts["slots"] = Slots(player.LevelSyncList);
    parts["slot unlocks"] = Format("{0} {1}", player.SyncCenterCardUnlcokCount, player.SyncCenterCashUnlockCount);
    // Without a resonance both entries stay away, so its first appearance shows up as two new
    // parts.
    if (player.ResonatingLevelInfo) {
      parts["resonance"] = Encode(*player.ResonatingLevelInfo);
      parts["its cap"] = std::to_string(LevelSyncManager::Instance()->SyncExceedMaxLevel);
    }
    // The entry comes into being with the first tier, so a player without such rewards has no part
    // of this name.
    for (const std::int32_t tier : player.ReceivedMileageReward) parts["mileage"] += std::to_string(tier);
    return parts;
  }
};

}  // namespace game
