#include "engine/ui/ContentSizeFitter.h"

#include <algorithm>

#include "engine/ui/Canvases.h"

namespace engine {

void ContentSizeFitter::setFitsWidth(bool on) {
  fitsWidth_ = on;
  changed();
}

void ContentSizeFitter::setFitsHeight(bool on) {
  fitsHeight_ = on;
  changed();
}

void ContentSizeFitter::setHighest(float height) {
  highest_ = height;
  changed();
}

void ContentSizeFitter::layOut() {
  // The width first: how high a text is depends on it.
  if (fitsWidth_) placement().setSize({Canvases::preferredSize(object()).x, placement().size().y});
  if (!fitsHeight_) return;
  const float height = Canvases::preferredSize(object()).y;
  placement().setSize({placement().size().x, highest_ > 0 ? std::min(height, highest_) : height});
}

}  // namespace engine
