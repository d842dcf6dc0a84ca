#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"
#include "protocol/growth/Encyclopedia.h"
#include "protocol/growth/Facility.h"

namespace protocol {

#define PLAY_TYPE_MEMBERS(MEMBER) \
  MEMBER(Chapter, 1)              \
  MEMBER(Bounty, 2)               \
  MEMBER(InfiniteDungeon, 3)      \
  MEMBER(SubCampaignChapter, 4)   \
  MEMBER(InstanceDungeon, 5)      \
  MEMBER(Arena, 6)                \
  MEMBER(GuildHunt, 8)
PROTOCOL_ENUM(PlayType, PLAY_TYPE_MEMBERS)

struct PlayLogGameCharacterInfo {
  Ref<GameCharacterInfo> GameCharacter{};
  std::int32_t DamageDealt{};
  std::int32_t DamageTaken{};
  std::int32_t Buff{};  // healing done
  std::int32_t RemainHP{};
  bool IsDead{};
};

struct PlayLogGameCharacterSkillUseInfo {
  std::int32_t Frame{};
  std::int32_t BattleID{};
};

struct PlayLogUserInfo {
  Ref<UserBasicInfo> BasicInfo{};
  List<Ref<PlayLogGameCharacterInfo>> GameCharacterLogInfoList{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
  List<Ref<EquipmentInfo>> EquipmentList{};
  List<Ref<EncyclopediaInfo>> EncyclopediaList{};  // only the first one counts
  List<Ref<FacilityInfo>> FacilityList{};
  float CombatPower{};
  List<Ref<DeckInfo>> DeckInfos{};  // defence parties of the global arena
};

// The record of a battle. The server makes it with the battle's identity and seed; the client adds the outcome and
// sends it back.
struct PlayLogInfo {
  Text PlayUID{};
  std::int32_t Seed{};
  Ref<PlayLogUserInfo> Player{};
  Ref<PlayLogUserInfo> Enemy{};
  Text LogicVersion{};
  Text BundleVersion{};
  bool IsPlayerWin{};
  PlayType Type{};
  std::int32_t Stage{};
  DateTime StartTime{};
  DateTime FinishTime{};
  std::int32_t TypeID{};                                       // party or round, from 0; in a guild hunt the hunt
  List<Ref<PlayLogGameCharacterSkillUseInfo>> SkillUseList{};  // manual uses only, in the order they happened
};

struct ValidationLogInfo {
  Text ValidationUID{};
  Ref<PlayLogInfo> Server{};
  Ref<PlayLogInfo> User{};
};

struct PlayLogRequest {
  static constexpr MessageType kMessageType{2801};
  using Result = struct PlayLogResult;
  PlayType Type{};
  std::int32_t Stage{};
};

struct PlayLogResult {
  static constexpr MessageType kMessageType{2802};
  List<Ref<PlayLogInfo>> PlayLogList{};
  List<Ref<PlayerInfo>> PlayerInfoList{};
};

struct PlayLogValidateRequest {
  static constexpr MessageType kMessageType{2803};
  using Result = struct PlayLogValidateResult;
  Text UID{};
};

struct PlayLogValidateResult {
  static constexpr MessageType kMessageType{2804};
  Ref<PlayLogInfo> PlayLog{};
};

}  // namespace protocol
