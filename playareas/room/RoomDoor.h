#pragma once

#include "core/Engine.h"

/// A button on the log at the lower edge of each room: it leads to another one, see Door.xml.
class RoomDoor : public Component {
 public:
  enum class Way { Home, Family, Friends };
  Way to = Way::Home;
  void open(Ref<Object> button);
};
