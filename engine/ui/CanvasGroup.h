#pragma once

#include "engine/object/Object.h"

namespace engine {

/// Fades, locks or lets touches through everything at and below its object at once. An alpha of 0 hides, but
/// still takes touches.
class CanvasGroup : public Component {
 public:
  float alpha() const { return alpha_; }
  void setAlpha(float alpha) { alpha_ = alpha; }
  /// Off, no control below it can be used.
  bool interactable() const { return interactable_; }
  void setInteractable(bool on) { interactable_ = on; }
  /// Off, touches go through to what lies below.
  bool blocksTouches() const { return blocksTouches_; }
  void setBlocksTouches(bool on) { blocksTouches_ = on; }

  /// Do all groups at and above this object leave its controls usable?
  static bool allowsUse(const Object& object);

 private:
  float alpha_ = 1;
  bool interactable_ = true, blocksTouches_ = true;
};

}  // namespace engine
