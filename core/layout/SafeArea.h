#pragma once

#include "core/Engine.h"

/// Draws its rectangle in from the side of the screen where the display has a cut-out.
class SafeArea : public Component {
 protected:
  void onActive() override { fit(); }
  void onSizeChange() override { fit(); }

 private:
  void fit();
};
