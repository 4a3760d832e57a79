#pragma once

#include "core/Engine.h"

/// On a share button, which asks for attention now and then.
class ShareButtonAnimation : public Component {
 protected:
  void onActive() override { start(ShareAnimationHightlight()); }

 private:
  Sequence ShareAnimationHightlight();
};
