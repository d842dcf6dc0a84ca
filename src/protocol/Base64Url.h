#pragma once

#include <string>
#include <string_view>

namespace protocol {

// Base64 with "-" and "_" and without filling, the text form of messages in HTTP. FromBase64Url also reads the standard
// alphabet and filling; it throws WireError for anything else.
std::string ToBase64Url(std::string_view bytes);
std::string FromBase64Url(std::string_view text);

}  // namespace protocol
