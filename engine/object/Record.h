#pragma once

#include "engine/object/Resources.h"

namespace engine {

/// Base of tuning values that are resources of their own: <TileCrashTuning fallSpeed="3"/>. A field that the
/// file leaves out keeps its default.
struct Record {
  virtual ~Record() = default;
};

std::shared_ptr<Record> readRecord(const Bundle& bundle, const AssetEntry& entry,
                                   const FaultHandler& onFault = logFault);

template <class T>
requires std::is_base_of_v<Record, T>
struct AssetLoader<T> {
  static constexpr std::string_view kind = "record";
  static constexpr Kept kept = Kept::UntilReleased;
  static std::shared_ptr<const T> load(const Bundle& bundle, const AssetEntry& entry) {
    return std::dynamic_pointer_cast<const T>(readRecord(bundle, entry));
  }
};

}  // namespace engine
