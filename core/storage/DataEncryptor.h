#pragma once

#include <string>
#include <string_view>

/// The form in which files are stored. The key is a build setting (FILE_KEY); it obscures the files but
/// doesn't protect them, so no secret goes into one.
namespace DataEncryptor {

std::string Encrypt(std::string_view text);
/// A text that isn't Base64, such as plain XML, comes back as it is. Throws when the bytes don't decrypt.
std::string Decrypt(std::string_view text);
/// Fit for a folder's name.
std::string GetEncryptedString(std::string_view text);

}  // namespace DataEncryptor
