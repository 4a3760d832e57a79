#pragma once

#include "core/screens/Popup.h"

/// A small page behind the letter to parents: why the game is free, what it wants, how to help it. It asks
/// its readers to tell other families.
class AboutPage : public Popup {
 public:
  void onShareClick(Ref<Object> button);
  void onCloseButtonPressed(Ref<Object> button);
  void Close() { close(true); }  // called by name
};
