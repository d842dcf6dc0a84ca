#pragma once

#include <cstdint>

#include "core/Bytes.h"
#include "core/DateTime.h"
#include "core/List.h"
#include "core/Ref.h"
#include "core/Text.h"

// The messages and records of the wire are plain structs: the place of a field is its number, so a field is never
// moved or removed, and a new one goes last. Names are spelt as the server spells them. A message also knows its number
// and, when it is a request, its result. A new type also takes a line in TypeList.h, a new message one in
// core/MessageType.h too.
namespace protocol {

using game::Bytes;
using game::DateTime;
using game::List;
using game::Ref;
using game::Text;

// The number of a message. core/MessageType.h names them all.
enum class MessageType : std::int32_t;

// Takes up the number of a field that this client does not use: never written, and skipped when it arrives.
struct Unnamed {};

}  // namespace protocol
