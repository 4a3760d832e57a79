#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The form of the game's stored files: AES with a 256-bit key in ECB mode with PKCS#7 padding, as standard
/// Base64 on one line. It obscures a file but doesn't protect it, so no secret goes into one.
std::string encrypt(std::string_view text, std::string_view key);
/// Gives nothing when the bytes don't decrypt.
std::optional<std::string> decrypt(std::string_view bytes, std::string_view key);

std::string toBase64(std::string_view bytes);
/// Skips white space; gives nothing for a text that isn't Base64, such as plain XML.
std::optional<std::string> fromBase64(std::string_view text);

/// As 64 hexadecimal digits.
std::string sha256(std::string_view bytes);
/// Empty when the file can't be read.
std::string sha256OfFile(const std::string& path);

}  // namespace engine
