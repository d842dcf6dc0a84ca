#pragma once

#include "protocol/Codec.h"
#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/Platform.h"
#include "protocol/core/RequestErrorType.h"
#include "protocol/growth/Mission.h"

namespace protocol {

#define AUTHENTICAION_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)                      \
  MEMBER(kNoAuth, 1)                       \
  MEMBER(kLogin, 2)                        \
  MEMBER(kSession, 3)                      \
  MEMBER(kSessionWithUserDoc, 4)
PROTOCOL_ENUM(AuthenticaionType, AUTHENTICAION_TYPE_MEMBERS)

struct MessagePacket {
  protocol::MessageType MessageType{};
  Bytes Payload{};  // the message, encoded
};

template <Message M>
Ref<MessagePacket> PackMessage(const M& message) {
  return game::MakeRef(MessagePacket{.MessageType = M::kMessageType, .Payload = Bytes(Encode(message))});
}

struct AuthenticationSessionInfo {
  Text UID{};
  Text SessionKey{};
  std::int32_t RequestNum{};
};

struct AuthenticationUserInfo {
  Text ID{};
  Text Password{};
};

struct AuthenticationInfo {
  AuthenticaionType AuthType{};
  Bytes Payload{};  // for kSession an AuthenticationSessionInfo
};

struct RequestPacket {
  static constexpr std::string_view DataFileds = "r";  // the HTTP form field that carries the packet
  Ref<MessagePacket> RequestMessage{};
  Ref<AuthenticationInfo> AuthInfo{};
  DevicePlatformType Platform{};  // kGoogle on every device
  Text DeviceID{};
  Text Region{};
  Text Version{};
};

struct UserUpdateInfo {
  List<Ref<MissionInfo>> MissionList{};
};

struct ResultPacket {
  bool IsSuccess{};  // not to be relied on: ErrorType decides
  RequestErrorType ErrorType{};
  Ref<MessagePacket> ResultMessage{};
  Ref<UserUpdateInfo> UpdateInfo{};
};

}  // namespace protocol
