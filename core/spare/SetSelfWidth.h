#pragma once

#include "core/layout/ShapeAdapter.h"

/// Keeps what grows with its content from getting too wide.
class SetSelfWidth : public ShapeAdapter {
 protected:
  void onActive() override;
  void onFirstFrame() override {}
  void UpdateResolution() override;
};
