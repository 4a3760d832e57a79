#pragma once

#include "core/Engine.h"

/// Fits a landscape to any screen, without gaps and without stretching: the menu's, or where a round is
/// played. It is drawn for 1136 by 640. A wide screen shows more of its sides; on a tall one all is larger,
/// and the sides move together.
class Landscape : public Component {
 public:
  /// What stands in the landscape, from edge to edge; the sky behind it fills the screen by itself.
  Ref<Object> land;
  /// On a tall screen: 1 makes all so much larger that it fills the height; with less, more sky is seen.
  float growth = 0.7f;

 protected:
  void onCreate() override { fit(); }
  void onSizeChange() override { fit(); }

 private:
  void fit();
};
