/*
 * Seals secrets with libsodium's secretbox under a random key kept in a file. Protect() makes that
 * key when there is none of the right size, while Unprotect() only reads it. The sealed bytes are
 * nonce, authentication tag and encrypted text, and both functions must keep to that order.
 */
#include "engine/base/SecretStore.h"

#include <sodium.h>

#include <filesystem>
#include <utility>

#include "core/Log.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

constexpr std::string_view kMark = "v1:";
constexpr std::size_t kNonceSize = crypto_secretbox_NONCEBYTES;

const unsigned char* Raw(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Raw(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::filesystem::path KeyFile() { return DataFolder() / kDeviceKeyFile; }

// Read from its file at each use: that is a few times a run, and a key never outlives its file.
std::optional<std::string> StoredKey() {
  auto key = ReadFile(KeyFile());
  if (key && key->size() == crypto_secretbox_KEYBYTES) return key;
  if (key) game::LogError("the device key is damaged; what it protected is lost");
  return std::nullopt;
}

std::optional<std::string> KeyToProtect() {
  if (auto stored = StoredKey()) return stored;
  std::string key = RandomBytes(crypto_secretbox_KEYBYTES);
  // A key that could not be written is not used, since a text sealed with it could not be opened
  // later.
  return WriteFile(KeyFile(), key) ? std::optional(std::move(key)) : std::nullopt;
}

}  // namespace

std::optional<std::string> SecretStore::Protect(std::string_view secret) {
  const auto key = KeyToProtect();
  if (!key) return std::nullopt;
  // A nonce must not repeat under one key, so each call draws a new one; the same secret gives
  // another text each time.
  std::string sealed = RandomBytes(kNonceSize);
  // A secret of 10 bytes takes 24 + 16 + 10 = 50 bytes here.
  sealed.resize(kNonceSize + crypto_secretbox_MACBYTES + secret.size());
  crypto_secretbox_easy(Raw(sealed) + kNonceSize, reinterpret_cast<const unsigned char*>(secret.data()), secret.size(),
                        Raw(sealed), Raw(*key));
  return std::string(kMark) + ToBase64(sealed);
}

std::optional<std::string> SecretStore::Unprotect(std::string_view text) {
  if (!text.starts_with(kMark)) return std::nullopt;
  const auto sealed = FromBase64(text.substr(kMark.size()));
  constexpr std::size_t kOverhead = kNonceSize + crypto_secretbox_MACBYTES;
  // Keeps the subtractions below from wrapping round. Exactly kOverhead bytes hold an empty
  // secret.
  if (!sealed || sealed->size() < kOverhead) return std::nullopt;
  const auto key = StoredKey();
  if (!key) return std::nullopt;
  std::string secret(sealed->size() - kOverhead, '\0');
  const int result = crypto_secretbox_open_easy(Raw(secret), Raw(*sealed) + kNonceSize, sealed->size() - kNonceSize,
                                                Raw(*sealed), Raw(*key));
  if (result != 0) return std::nullopt;
  return secret;
}

}  // namespace engine
