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

  void layOut() override;

 private:
  bool fitsWidth_ = true, fitsHeight_ = true;
};

}  // namespace engine
