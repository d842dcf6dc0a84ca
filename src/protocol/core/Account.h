#pragma once

#include "protocol/Types.h"
#include "protocol/core/Envelope.h"
#include "protocol/core/Platform.h"

namespace protocol {

struct UserJoinRequestMessage {
  static constexpr MessageType kMessageType{101};
  using Result = struct UserJoinResultMessage;
  Text Id{};
  Text Password{};
  DevicePlatformType Platform{};
  Text DeviceID{};
  Text Region{};
  Text Version{};
  Text TrackingLink{};
  HalvenorServerType Server{};
  std::int32_t ServerIndex{};
};

struct UserJoinResultMessage {
  static constexpr MessageType kMessageType{102};
};

struct UserReloginRequestMessage {
  static constexpr MessageType kMessageType{105};
  using Result = struct UserReloginResultMessage;
  Text ID{};
  Text Password{};
  Text LastSessionKey{};
};

struct UserReloginResultMessage {
  static constexpr MessageType kMessageType{106};
  Text SessionKey{};
};

struct UserSetProfileRequestMessage {
  static constexpr MessageType kMessageType{107};
  using Result = struct UserSetProfileResultMessage;
  Text Nickname{};
  Text ProfileImage{};
  bool IsPrivate{};
};

struct UserSetProfileResultMessage {
  static constexpr MessageType kMessageType{108};
};

struct UserDeleteRequestMessage {
  static constexpr MessageType kMessageType{109};
  using Result = struct UserDeleteResultMessage;
};

struct UserDeleteResultMessage {
  static constexpr MessageType kMessageType{110};
};

struct PlatformJoinRequestMessage {
  static constexpr MessageType kMessageType{505};
  using Result = struct PlatformJoinResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
  bool IsOverwrite{};
};

struct PlatformJoinResultMessage {
  static constexpr MessageType kMessageType{506};
};

struct PlatformLoadAccountRequestMessage {
  static constexpr MessageType kMessageType{513};
  using Result = struct PlatformLoadAccountResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
};

struct PlatformLoadAccountResultMessage {
  static constexpr MessageType kMessageType{514};
  Text ID{};
  Text Password{};
  std::int32_t ServerIndex{};
};

struct PlatformSignOutRequestMessage {
  static constexpr MessageType kMessageType{515};
  using Result = struct PlatformSignOutResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
};

struct PlatformSignOutResultMessage {
  static constexpr MessageType kMessageType{516};
};

struct PlatformChangeRequestMessage {
  static constexpr MessageType kMessageType{521};
  using Result = struct PlatformChangeResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
  Ref<AuthenticationUserInfo> BaseAuthInfo{};
};

struct PlatformChangeResultMessage {
  static constexpr MessageType kMessageType{522};
};

struct PlatformCheckRequestMessage {
  static constexpr MessageType kMessageType{523};
  using Result = struct PlatformCheckResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
};

struct PlatformCheckResultMessage {
  static constexpr MessageType kMessageType{524};
  bool IsExists{};
  std::int32_t LastStage{};
  std::int32_t Gold{};
  Text Nickname{};
};

}  // namespace protocol
