#pragma once

#include "core/Engine.h"

/// On the frame of the first pages: their landscape fills any screen, a tall one shows more of the ground
/// before it, and the close button keeps to what is shown in the middle.
class OnboardingDefaultTextUpdater : public Component {
 public:
  Ref<Object> OurImpactTab, OurstoryTab, ForParentsTab, closeButton;

 protected:
  void onActive() override { fit(); }
  void onSizeChange() override { fit(); }

 private:
  void fit();
};
