#pragma once

#include "core/layout/ShapeAdapter.h"

/// Makes the board of a mode as large as the shape of the screen allows.
class SetModesSize : public ShapeAdapter {
 protected:
  void onActive() override;
  void onFirstFrame() override;
  void UpdateResolution() override;
};
