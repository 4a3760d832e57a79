#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

/// A folder that no other run uses, gone with this.
class TemporaryFolder {
 public:
  TemporaryFolder() : path((std::filesystem::temp_directory_path() / "zorbi-XXXXXX").string()) {
    if (!mkdtemp(path.data())) throw std::runtime_error("can't make a temporary folder");
  }
  ~TemporaryFolder() {
    std::error_code failure;
    std::filesystem::remove_all(path, failure);
  }
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  std::string path;
};
