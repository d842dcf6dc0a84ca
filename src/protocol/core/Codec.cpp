#include "protocol/Core.h"
#include "protocol/TypeList.h"
#include "protocol/Wire.h"
#include "protocol/core/MessageType.h"

namespace protocol {

PROTOCOL_TYPES(PROTOCOL_COMPILE, PROTOCOL_SKIP, PROTOCOL_SKIP)

}  // namespace protocol
