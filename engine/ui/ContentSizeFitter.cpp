#include "engine/ui/ContentSizeFitter.h"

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

void ContentSizeFitter::layOut() {
  // The width first: how high a text is depends on it.
  if (fitsWidth_) placement().setSize({Canvases::preferredSize(object()).x, placement().size().y});
  if (fitsHeight_) placement().setSize({placement().size().x, Canvases::preferredSize(object()).y});
}

}  // namespace engine
