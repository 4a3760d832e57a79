#pragma once

#include "core/Engine.h"

/// One of the sticks that lie across. It finds where others cross it and tells the host, for the mode that
/// counts there. The number at the end of a stick's name says which one it is.
class MultiplyByLines_HorizontalLine : public Component {
 public:
  void meet(const Object& VerticalLine) const;
};
