#pragma once

#include "engine/object/FieldType.h"

namespace engine {

struct Operation;

/// What a template ties to a control or an animation: operations called by name when it happens.
///
///   onClick="QuitGamePopup.onYesButtonClick"      on the object itself or the nearest such component above
///   onClick="Board/Tiles: TileList.pick(3)"       on an object by its path from the template's root
///   onChange="AddUser.OnStartField(@Panel/Send)"  handing over an object by its path
///
/// Several stand between ";". Without an argument in parentheses the operation gets what the event brings.
class Bindings {
 public:
  bool empty() const { return bindings_.empty(); }
  void call(const Argument& argument = {}) const;

 private:
  friend struct FieldType<Bindings>;
  struct Binding {
    Ref<Component> target;
    const Operation* operation = nullptr;
    Argument argument;
  };
  std::vector<Binding> bindings_;
};

template <>
struct FieldType<Bindings> {
  static constexpr bool needsTree = true;
  static Bindings read(std::string_view text, const ReadPlace& place);
  static Bindings copied(const Bindings& value, const CopyMap& map);
};

}  // namespace engine
