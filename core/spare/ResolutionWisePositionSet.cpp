/*
 * Sets the size by the way of playing, on the first frame and on later activations.
 */
#include "core/spare/ResolutionWisePositionSet.h"

#include "core/keys/KeyboardNavigationController.h"

void ResolutionWisePositionSet::onActive() {
  // Set only when apply() has finished, so earlier activations leave the work to onFirstFrame().
  if (isReCalled) start(apply());
}

void ResolutionWisePositionSet::onFirstFrame() { start(apply()); }

Sequence ResolutionWisePositionSet::apply() {
  if (isMainScreen) co_await engine::seconds(0.1);
  placement().setSizeDelta(KeyboardNavigationController::isKeyBoardNavigation ? landscapeHeightWidth
                                                                              : portraitHeightWidth);
  isReCalled = true;
}
