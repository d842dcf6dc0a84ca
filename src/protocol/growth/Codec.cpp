/*
 * Passes PROTOCOL_COMPILE as the third argument only; the first two are skipped.
 */
#include "protocol/Growth.h"
#include "protocol/TypeList.h"
#include "protocol/Wire.h"

namespace protocol {

PROTOCOL_TYPES(PROTOCOL_SKIP, PROTOCOL_SKIP, PROTOCOL_COMPILE)

}  // namespace protocol
