#include "engine/platform/Cipher.h"

#include <openssl/evp.h>

#include <fstream>
#include <memory>
#include <stdexcept>
#include <utility>

namespace engine {

namespace {

unsigned char* raw(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* raw(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

/// Runs all of `input` through the cipher, in the given direction; nothing when the last block doesn't fit.
std::optional<std::string> run(std::string_view input, std::string_view key, int encrypting) {
  if (key.size() != 32) throw std::invalid_argument("the file key has 32 characters");
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(),
                                                                          EVP_CIPHER_CTX_free);
  std::string output(input.size() + 16, '\0');
  int written = 0, rest = 0;
  const bool ran =
      EVP_CipherInit_ex(cipher.get(), EVP_aes_256_ecb(), nullptr, raw(key), nullptr, encrypting) &&
      EVP_CipherUpdate(cipher.get(), raw(output), &written, raw(input), static_cast<int>(input.size())) &&
      EVP_CipherFinal_ex(cipher.get(), raw(output) + written, &rest);
  if (!ran) return std::nullopt;
  output.resize(static_cast<std::size_t>(written + rest));
  return output;
}

}  // namespace

std::string encrypt(std::string_view text, std::string_view key) {
  const std::optional<std::string> bytes = run(text, key, 1);
  if (!bytes) throw std::runtime_error("the text can't be encrypted");
  return toBase64(*bytes);
}

std::optional<std::string> decrypt(std::string_view bytes, std::string_view key) {
  return run(bytes, key, 0);
}

std::string toBase64(std::string_view bytes) {
  std::string text(4 * ((bytes.size() + 2) / 3) + 1, '\0');
  text.resize(
      static_cast<std::size_t>(EVP_EncodeBlock(raw(text), raw(bytes), static_cast<int>(bytes.size()))));
  return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
  std::string packed;
  for (char c : text)
    if (c != ' ' && c != '\t' && c != '\r' && c != '\n') packed += c;
  const std::size_t padding = packed.size() - std::min(packed.find_last_not_of('=') + 1, packed.size());
  // The library takes "=" anywhere.
  if (packed.size() % 4 != 0 || padding > 2 || packed.find('=') < packed.size() - padding)
    return std::nullopt;
  std::string bytes(packed.size() / 4 * 3, '\0');
  if (!packed.empty() && EVP_DecodeBlock(raw(bytes), raw(packed), static_cast<int>(packed.size())) < 0)
    return std::nullopt;
  bytes.resize(bytes.size() - padding);
  return bytes;
}

namespace {

std::string hexadecimal(std::string_view bytes) {
  static constexpr char digits[] = "0123456789abcdef";
  std::string text;
  for (const char byte : bytes) {
    text += digits[static_cast<unsigned char>(byte) >> 4];
    text += digits[byte & 15];
  }
  return text;
}

/// The digest of what `next` gives until it is empty.
template <class Next>
std::string digest(const Next& next) {
  const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  EVP_DigestInit_ex(context.get(), EVP_sha256(), nullptr);
  for (std::string_view part = next(); !part.empty(); part = next())
    EVP_DigestUpdate(context.get(), part.data(), part.size());
  std::string result(EVP_MAX_MD_SIZE, '\0');
  unsigned length = 0;
  EVP_DigestFinal_ex(context.get(), raw(result), &length);
  return hexadecimal(result.substr(0, length));
}

}  // namespace

std::string sha256(std::string_view bytes) {
  return digest([&bytes] { return std::exchange(bytes, {}); });
}

std::string sha256OfFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  std::string buffer(1 << 16, '\0');
  const std::string result = digest([&] {
    file.read(buffer.data(), std::ssize(buffer));
    return std::string_view(buffer.data(), static_cast<std::size_t>(file.gcount()));
  });
  return file.is_open() && !file.bad() ? result : std::string();
}

}  // namespace engine
