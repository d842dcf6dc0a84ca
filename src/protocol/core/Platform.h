/*
 * Names the device platforms and the sign-in platforms, and holds the sign-in data of an account.
 * PlatformInfo is the envelope: its PlatformType says which of the records below is packed into
 * its Payload bytes. The two platform enumerations are numbered independently and must not be
 * converted into each other by value.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"

namespace protocol {

// Numbers differ from those of PlatformType even where the names agree: kGoogle is 1 here and 4
// there, kApple is 2 here and 5 there. A cast between the two would turn kGoogle here into kGuest
// there.
#define DEVICE_PLATFORM_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)                        \
  MEMBER(kGoogle, 1)                         \
  MEMBER(kApple, 2)                          \
  MEMBER(kStoreAndroid, 11)                  \
  MEMBER(kMessengerGoogle, 21)               \
  MEMBER(kMessengerApple, 22)
PROTOCOL_ENUM(DevicePlatformType, DEVICE_PLATFORM_TYPE_MEMBERS)

#define PLATFORM_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)                 \
  MEMBER(kGuest, 1)                   \
  MEMBER(kFacebook, 2)                \
  MEMBER(kMessenger, 3)               \
  MEMBER(kGoogle, 4)                  \
  MEMBER(kApple, 5)
PROTOCOL_ENUM(PlatformType, PLATFORM_TYPE_MEMBERS)

// One member, so a field of this type never travels.
#define HALVENOR_SERVER_TYPE_MEMBERS(MEMBER) MEMBER(kHalvenor, 0)
PROTOCOL_ENUM(HalvenorServerType, HALVENOR_SERVER_TYPE_MEMBERS)

struct PlatformInfo {
  // Read this before Payload, since raw bytes do not say which record they hold: kFacebook goes
  // with FacebookInfo, kGoogle with GoogleInfo, kApple with AppleInfo. The type is written with
  // protocol:: because the field takes the same name inside the struct.
  protocol::PlatformType PlatformType{};
  Bytes Payload{};  // the FacebookInfo, GoogleInfo or AppleInfo; absent for a guest
};

struct FacebookInfo {
  Text FBID{};
  Text AccessToken{};
};

struct GoogleInfo {
  Text GoogleID{};
  Text AccessToken{};
};

struct AppleInfo {
  Text PlayerID{};
  // Stands where the Facebook and Google records have an AccessToken, so code that handles all
  // three cannot rely on one common field name.
  Text JWT{};
};

}  // namespace protocol
