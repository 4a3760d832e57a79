#pragma once

#include "core/Engine.h"

/// Whatever moves below its object by itself, such as a cloud or a butterfly's wings, is there only while the
/// child can see it.
class OnlyInView : public Component {
 protected:
  void onFrame() override;
};
