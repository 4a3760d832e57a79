#pragma once

#include "core/Engine.h"
#include "engine/ui/ContentSizeFitter.h"

/// Lets a rectangle take the size of its content only once that has settled.
class EnableContentSize : public Component {
 public:
  Ref<engine::ContentSizeFitter> thiscontent;
  float delay = 0.5f;

 protected:
  void onActive() override;

 private:
  Sequence enableContent();
};
