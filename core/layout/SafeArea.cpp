/*
 * Moves the anchor on the cut-out's side inwards and puts the opposite one back to the edge,
 * keeping the vertical anchors.
 */
#include "core/layout/SafeArea.h"

#include "engine/platform/Device.h"
#include "engine/platform/Window.h"

using namespace engine;

void SafeArea::fit() {
  // Capped at half the width. A cut-out of 100 in a window 2000 wide gives 0.05: anchors from 0.05
  // to 1, or from 0 to 0.95.
  const float part = std::min(static_cast<float>(device::cutOut()) / window().size().x, 0.5f);
  const bool left = device::landscapeLeft();
  placement().setAnchors({left ? part : 0, placement().anchorMin().y},
                         {left ? 1 : 1 - part, placement().anchorMax().y});
}
