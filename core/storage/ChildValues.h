#pragma once

#include <string_view>

#include "engine/object/Ref.h"

/// The values of the child that plays now, for the floors below the store that keeps them.
class ChildValues {
 public:
  /// The store, once there is one.
  static inline engine::Ref<ChildValues> current;

  virtual int GetCurrentChildValueInt(std::string_view key) const = 0;
  virtual void SetCurrentChildValue(std::string_view key, std::string_view value, bool save) = 0;

 protected:
  ~ChildValues() = default;
};
