/*
 * Carries the player's option settings to the server as a list of option and value pairs. The
 * client sends OptionSettingRequest, and the reply, OptionSettingResult, has no fields of its own.
 * The Result alias ties the request to its reply type at compile time.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"

namespace protocol {

// No member is 0: an option that was never set does not travel.
#define OPTION_TYPE_MEMBERS(MEMBER)    \
  MEMBER(None, 100)                    \
  MEMBER(AutoDismantleItemGrade1, 101) \
  MEMBER(AutoDismantleItemGrade2, 102) \
  MEMBER(AutoDismantleItemGrade3, 103) \
  MEMBER(AutoDismantleItemGrade4, 104) \
  MEMBER(AutoDismantleItemGrade5, 105) \
  MEMBER(AutoDismantleItemGrade6, 106) \
  MEMBER(AutoDismantleItemGrade7, 107) \
  MEMBER(AutoDismantleCharacterGrade0, 200)
// For items the number is 100 plus the grade, so grade 3 is 103 and grade 7 is 107; the character
// option for grade 0 is 200.
PROTOCOL_ENUM(OptionType, OPTION_TYPE_MEMBERS)

struct OptionInfo {
  // Starts at 0, which is no member of OptionType; None is 100 and so counts as a value that was
  // set. Assign a member before the record goes into a request.
  OptionType Option{};
  std::int32_t Setting{};
};

// The alias below also declares OptionSettingResult in the protocol namespace, which is why it can
// name a struct that is defined only further down. The names must stay the same in both places, or
// Result refers to a type that is never completed.
struct OptionSettingRequest {
  static constexpr MessageType kMessageType{701};
  using Result = struct OptionSettingResult;
  List<Ref<OptionInfo>> OptionList{};
};

struct OptionSettingResult {
  // One above the request's number, 701.
  static constexpr MessageType kMessageType{702};
};

}  // namespace protocol
