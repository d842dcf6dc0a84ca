/*
 * Compiles Encode and DecodeInto for the battle family only.
 */
#include "protocol/Battle.h"
#include "protocol/TypeList.h"
#include "protocol/Wire.h"

namespace protocol {

PROTOCOL_TYPES(PROTOCOL_SKIP, PROTOCOL_COMPILE, PROTOCOL_SKIP)

}  // namespace protocol
