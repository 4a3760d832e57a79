#pragma once

#include "engine/ui/Layout.h"

namespace engine {

/// Keeps its own rectangle as large as its content: a text, a picture, or the children of its layout group.
class ContentSizeFitter : public Layout {
 public:
  bool fitsWidth() const { return fitsWidth_; }
  void setFitsWidth(bool on);
  bool fitsHeight() const { return fitsHeight_; }
  void setFitsHeight(bool on);
  /// What is higher than this can be scrolled; 0 is without end.
  float highest() const { return highest_; }
  void setHighest(float height);

  void layOut() override;

 private:
  bool fitsWidth_ = true, fitsHeight_ = true;
  float highest_ = 0;
};

}  // namespace engine
