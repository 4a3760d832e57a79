#include "core/storage/DataEncryptor.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/platform/Cipher.h"

namespace {
constexpr std::string_view key = FILE_KEY;
static_assert(key.size() == 32, "FILE_KEY has 32 characters");
}  // namespace

std::string DataEncryptor::Encrypt(std::string_view text) { return engine::encrypt(text, key); }

std::string DataEncryptor::Decrypt(std::string_view text) {
  const std::optional<std::string> bytes = engine::fromBase64(text);
  if (!bytes) {
    engine::log::trace("a stored text isn't encrypted; it is read as it is");
    return std::string(text);
  }
  std::optional<std::string> decrypted = engine::decrypt(*bytes, key);
  if (!decrypted) throw std::runtime_error("a stored text doesn't decrypt");
  return std::move(*decrypted);
}

std::string DataEncryptor::GetEncryptedString(std::string_view text) {
  std::string name = Encrypt(text);
  std::replace(name.begin(), name.end(), '/', '#');
  return name;
}
