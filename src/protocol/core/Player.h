#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/core/Records.h"
#include "protocol/growth/Encyclopedia.h"
#include "protocol/growth/Facility.h"

namespace protocol {

struct PlayerInfo {
  Text Nickname{};
  std::int32_t Stage{};  // last cleared campaign stage
  DateTime LastLogin{};
  Text UID{};
  Text CSID{};          // the public id that players give each other
  Text ProfileImage{};  // character row as text; empty or "0": the default portrait
  std::int32_t CombatPower{};
  std::int32_t Level{};
  Ref<DeckInfo> Deck{};
  List<Ref<GameCharacterInfo>> CharacterList{};
  List<Ref<DeckInfo>> DeckList{};
  bool Removed{};
  Ref<EncyclopediaInfo> Encyclopedia{};
  List<Ref<FacilityInfo>> FacilityList{};
  List<Ref<EquipmentInfo>> EquipmentList{};
  std::int32_t Server{};
  Text GuildName{};
  std::int32_t GuildEmblemIndex{};
};

struct PlayerInfoRequest {
  static constexpr MessageType kMessageType{2701};
  using Result = struct PlayerInfoResult;
  List<Text> UIDList{};
};

struct PlayerInfoResult {
  static constexpr MessageType kMessageType{2702};
  List<Ref<PlayerInfo>> PlayInfoList{};
};

}  // namespace protocol
