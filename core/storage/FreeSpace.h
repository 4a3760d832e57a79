#pragma once

#include <string>

/// Is there room on the device for a pack?
class FreeSpace {
 public:
  /// In megabytes.
  static inline float storageReuiredZorbiGarden = 500, storageReuiredCarRacingMode = 500;
  static bool ISRunningLowMemory(float requiredSpace);
  /// The folder in which the game keeps its files.
  static std::string PersistentPath();
};
