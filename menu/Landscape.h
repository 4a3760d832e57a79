#pragma once

#include "core/Engine.h"

/// Fits the menu's landscape to any screen, without gaps and without stretching. It is drawn for 1136 by 640.
/// A wide screen shows more of its sides; on a tall one all is larger, with a little more sky, and the sides
/// move together.
class Landscape : public Component {
 public:
  /// What stands in the landscape, from edge to edge; the sky behind it fills the screen by itself.
  Ref<Object> land;

 protected:
  void onCreate() override { fit(); }
  void onSizeChange() override { fit(); }

 private:
  void fit();
};
