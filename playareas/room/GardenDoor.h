#pragma once

#include "core/Engine.h"

/// A way from the house into the garden, with its badges. It is there once there is a garden; the room screen
/// says how far that has come.
class GardenDoor : public Component {
 public:
  enum class State { NotOnDevice, Requesting, ReadyNew, Ready };
  Ref<Object> AlertICon, DownloadICon, ProgressIcon;

  void show(State state) {
    AlertICon->setActive(state == State::ReadyNew);
    DownloadICon->setActive(state == State::NotOnDevice);
    ProgressIcon->setActive(state == State::Requesting);
  }
  void open(Ref<Object> button);
};
