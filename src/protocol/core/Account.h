#pragma once

#include "protocol/Types.h"
#include "protocol/core/Envelope.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Platform.h"

namespace protocol {

struct UserJoinRequestMessage {
  static constexpr auto kMessageType = MessageType::kUserJoinRequest;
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
  static constexpr auto kMessageType = MessageType::kUserJoinResult;
};

struct UserReloginRequestMessage {
  static constexpr auto kMessageType = MessageType::kUserReloginRequest;
  using Result = struct UserReloginResultMessage;
  Text ID{};
  Text Password{};
  Text LastSessionKey{};
};

struct UserReloginResultMessage {
  static constexpr auto kMessageType = MessageType::kUserReloginResult;
  Text SessionKey{};
};

struct UserSetProfileRequestMessage {
  static constexpr auto kMessageType = MessageType::kUserSetProfileRequest;
  using Result = struct UserSetProfileResultMessage;
  Text Nickname{};
  Text ProfileImage{};
  bool IsPrivate{};
};

struct UserSetProfileResultMessage {
  static constexpr auto kMessageType = MessageType::kUserSetProfileResult;
};

struct UserDeleteRequestMessage {
  static constexpr auto kMessageType = MessageType::kUserDeleteRequest;
  using Result = struct UserDeleteResultMessage;
};

struct UserDeleteResultMessage {
  static constexpr auto kMessageType = MessageType::kUserDeleteResult;
};

struct PlatformJoinRequestMessage {
  static constexpr auto kMessageType = MessageType::kPlatformJoinRequest;
  using Result = struct PlatformJoinResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
  bool IsOverwrite{};
};

struct PlatformJoinResultMessage {
  static constexpr auto kMessageType = MessageType::kPlatformJoinResult;
};

struct PlatformLoadAccountRequestMessage {
  static constexpr auto kMessageType = MessageType::kPlatformLoadAccountRequest;
  using Result = struct PlatformLoadAccountResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
};

struct PlatformLoadAccountResultMessage {
  static constexpr auto kMessageType = MessageType::kPlatformLoadAccountResult;
  Text ID{};
  Text Password{};
  std::int32_t ServerIndex{};
};

struct PlatformSignOutRequestMessage {
  static constexpr auto kMessageType = MessageType::kPlatformSignOutRequest;
  using Result = struct PlatformSignOutResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
};

struct PlatformSignOutResultMessage {
  static constexpr auto kMessageType = MessageType::kPlatformSignOutResult;
};

struct PlatformChangeRequestMessage {
  static constexpr auto kMessageType = MessageType::kPlatformChangeRequest;
  using Result = struct PlatformChangeResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
  Ref<AuthenticationUserInfo> BaseAuthInfo{};
};

struct PlatformChangeResultMessage {
  static constexpr auto kMessageType = MessageType::kPlatformChangeResult;
};

struct PlatformCheckRequestMessage {
  static constexpr auto kMessageType = MessageType::kPlatformCheckRequest;
  using Result = struct PlatformCheckResultMessage;
  Ref<protocol::PlatformInfo> PlatformInfo{};
};

struct PlatformCheckResultMessage {
  static constexpr auto kMessageType = MessageType::kPlatformCheckResult;
  bool IsExists{};
  std::int32_t LastStage{};
  std::int32_t Gold{};
  Text Nickname{};
};

}  // namespace protocol
