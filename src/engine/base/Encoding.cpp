/*
 * Turns bytes into Base64, URL and hexadecimal text, and makes random values, mostly through
 * libsodium. NewGuid() is built from RandomBytes() and HashOf().
 */
#include "engine/base/Encoding.h"

#include <sodium.h>

#include <array>
#include <stdexcept>

namespace engine {

std::string ToBase64(std::string_view bytes) {
  // The length includes the zero that libsodium writes at the end: one byte needs 5, four
  // characters and the zero.
  std::string text(sodium_base64_encoded_len(bytes.size(), sodium_base64_VARIANT_ORIGINAL), '\0');
  sodium_bin2base64(text.data(), text.size(), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(),
                    sodium_base64_VARIANT_ORIGINAL);
  text.pop_back();  // the closing zero
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  // Three bytes for each full group of four characters, and three more for an incomplete one.
  std::string bytes(text.size() / 4 * 3 + 3, '\0');
  std::size_t size = 0;
  const char* end = nullptr;
  const int result = sodium_base642bin(reinterpret_cast<unsigned char*>(bytes.data()), bytes.size(), text.data(),
                                       text.size(), nullptr, &size, &end, sodium_base64_VARIANT_ORIGINAL);
  // Given an end pointer, libsodium may stop at a foreign character and still report success, so
  // the whole text must have been read.
  if (result != 0 || end != text.data() + text.size()) return std::nullopt;
  bytes.resize(size);
  return bytes;
}

std::string EscapeUrl(std::string_view text) {
  constexpr std::string_view kPlain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
  constexpr std::string_view kDigits = "0123456789ABCDEF";
  std::string escaped;
  for (const char c : text) {
    const auto byte = static_cast<unsigned char>(c);
    if (kPlain.find(c) != std::string_view::npos) {
      escaped += c;
    } else {
      // The unsigned byte keeps the indexes in range: 233 gives 14 and 9, thus "%E9".
      escaped += {'%', kDigits[byte / 16], kDigits[byte % 16]};
    }
  }
  return escaped;
}

std::string RandomBytes(std::size_t size) {
  // Calling it again is harmless: it then gives 1, and only a negative result is a failure.
  if (sodium_init() < 0) throw std::runtime_error("no secure random numbers on this device");
  std::string bytes(size, '\0');
  randombytes_buf(bytes.data(), size);
  return bytes;
}

std::string NewGuid() {
  std::string guid = HashOf(RandomBytes(32)).substr(0, 32);
  guid[12] = '4';                   // the version of random ones
  guid[16] = "89ab"[guid[16] % 4];  // and their variant
  // From back to front, so that a dash does not shift the places still to come.
  for (const std::size_t place : {20U, 16U, 12U, 8U}) guid.insert(place, "-");
  return guid;
}

std::string HashOf(std::string_view bytes) {
  std::array<unsigned char, crypto_hash_sha256_BYTES> hash{};
  crypto_hash_sha256(hash.data(), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
  std::string digits(hash.size() * 2 + 1, '\0');
  sodium_bin2hex(digits.data(), digits.size(), hash.data(), hash.size());
  digits.pop_back();
  return digits;
}

}  // namespace engine
