#pragma once

#include "core/Engine.h"

/// Sets the lines of a text further apart in languages that are written tightly.
class LineSpacing : public Component {
 protected:
  void onActive() override;
};
