#pragma once

#include "core/Engine.h"

/// On something that comes later than the rest of its screen, as a surprise: it pops up on a glow that comes
/// and goes. Its object holds the glow, and begins at scale 0.
class TShirt_Anim : public Component {
 public:
  void PopIn();  // called by name

 protected:
  void onActive() override;
  void onFirstFrame() override;

 private:
  Sequence glow();
  bool hasPoppedIn_ = false;
};
