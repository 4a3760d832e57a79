#pragma once

#include "core/Engine.h"

/// Lets a part of the first-run help slide in, or pop up, each time it is shown.
class OnBoardAnimation : public Component {
 public:
  Vec3 NewPos, OldPos, OldScale{1, 0, 1};
  /// It slides; otherwise it pops up.
  bool isPosAnim = false;
  /// The first one slides faster.
  bool FirstTab = false;

 protected:
  void onActive() override { start(Set_Animation()); }
  void onInactive() override { Set_Back(); }

 private:
  Sequence Set_Animation();
  void Set_Back();
};
