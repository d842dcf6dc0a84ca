/*
 * Converts between bytes and base64 text. Both directions push their input into the low end of a
 * 32-bit buffer and take finished groups from above the bits still waiting, 6 at a time for
 * letters and 8 for bytes. Old bits run off the top of the buffer unnoticed, as they have been
 * used by then.
 */
#include "protocol/Base64Url.h"

#include <array>
#include <cstdint>

#include "protocol/Codec.h"

namespace protocol {

namespace {

constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";

// Maps each possible byte to its 6-bit value, with -1 for what is no letter. The last two
// assignments let the standard alphabet's signs share the values of "-" and "_".
constexpr auto kValues = [] {
  std::array<std::int8_t, 256> values{};
  values.fill(-1);
  for (std::size_t i = 0; i < kAlphabet.size(); ++i) {
    values[static_cast<unsigned char>(kAlphabet[i])] = static_cast<std::int8_t>(i);
  }
  values['+'] = values['-'];
  values['/'] = values['_'];
  return values;
}();

std::string_view WithoutFilling(std::string_view text) {
  // Stops at a length of 4n+1, which no valid text has, so that FromBase64Url still sees and
  // refuses it. "QQ==" becomes "QQ", but "AAAA=" keeps its sign and fails.
  for (int i = 0; i < 2 && text.size() % 4 != 1 && text.ends_with('='); ++i) text.remove_suffix(1);
  return text;
}

}  // namespace

std::string ToBase64Url(std::string_view bytes) {
  std::string text;
  // The exact length, rounded up: 1 byte gives 2 letters, 2 give 3, and 3 give 4.
  text.reserve((bytes.size() * 4 + 2) / 3);
  std::uint32_t bits = 0;
  int count = 0;
  for (const char byte : bytes) {
    bits = bits << 8 | static_cast<unsigned char>(byte);
    for (count += 8; count >= 6; count -= 6) text += kAlphabet[bits >> (count - 6) & 63];
  }
  // Fills the last 2 or 4 bits up with zeros on the right. The byte 65 gives 16 from its upper six
  // bits, then 1 shifted by 4, again 16: "QQ".
  if (count > 0) text += kAlphabet[bits << (6 - count) & 63];
  return text;
}

std::string FromBase64Url(std::string_view text) {
  text = WithoutFilling(text);
  if (text.size() % 4 == 1) throw WireError("no base64 text has this length: " + std::to_string(text.size()));
  std::string bytes;
  bytes.reserve(text.size() * 3 / 4);
  std::uint32_t bits = 0;
  int count = 0;
  for (const char letter : text) {
    // The cast keeps codes above 127 from becoming negative indexes where char is signed.
    const int value = kValues[static_cast<unsigned char>(letter)];
    if (value < 0) throw WireError("no letter of base64: code " + std::to_string(static_cast<unsigned char>(letter)));
    bits = bits << 6 | static_cast<std::uint32_t>(value);
    count += 6;
    if (count >= 8) {
      count -= 8;
      bytes += static_cast<char>(bits >> count);
    }
  }
  return bytes;
}

}  // namespace protocol
