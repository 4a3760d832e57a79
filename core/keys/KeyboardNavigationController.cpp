/*
 * Runs keyboard mode: whether there is a keyboard is asked once at creation, and from then on each
 * change of screen gives the screen in front its navigation. The single highlight is moved about
 * as a child of what it frames and is parked on its canvas in between. Beside this, a repeated
 * check reports when the connection goes or comes back.
 */
#include "core/keys/KeyboardNavigationController.h"

#include "core/keys/ExplicitKeyboardNavigation.h"
#include "core/keys/HighlightColorChange.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Device.h"
#include "engine/platform/Window.h"
#include "engine/render/PixelImage.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Canvas.h"

using namespace engine;

namespace {
/// The canvas whose order an object is drawn in.
const Canvas& canvasOf(const Object& object) {
  const Ref<Canvas> canvas = object.getAbove<Canvas>();
  // A canvas that doesn't sort for itself is drawn in the order of one above it, so the search
  // climbs on from its parent. The object must lie below a canvas that ends it.
  return canvas->overridesSorting() || canvas->isTop() ? *canvas : canvasOf(*canvas->object().parent());
}
}  // namespace

void KeyboardNavigationController::onCreate() { isKeyBoardNavigation = device::hasKeyboard(); }

void KeyboardNavigationController::onActive() {
  StackManager::OnScreenStatusUpdatedEvent.add(this, &KeyboardNavigationController::onScreenChange);
  // CheckInternetConnection uses wifiObject without asking, and relies on this test.
  if (isKeyBoardNavigation && wifiObject) repeat(*this, "CheckInternetConnection", 4, 15);
}

void KeyboardNavigationController::onFirstFrame() { setDefaultCursor(); }

void KeyboardNavigationController::onInactive() {
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &KeyboardNavigationController::onScreenChange);
  cancel(*this, "CheckInternetConnection");
}

void KeyboardNavigationController::onScreenChange(bool, std::string) {
  const Ref<Object> screen = StackManager::Instance()->PeekScreen();
  if (isKeyBoardNavigation && screen) screen->getOrAdd<ExplicitKeyboardNavigation>();
}

void KeyboardNavigationController::point(const Asset<Picture>& cursor) {
  if (!cursor || window().offScreen()) return;
  const PixelImage image = cursor->pixels();
  window().setPointer(&image);
}

// The highlight

void KeyboardNavigationController::SetHighlightImageForSelectedUI(Object& target) {
  if (!HighlightImage) return;
  // The same on all sides, whatever the shape.
  constexpr Vec2 margins{8, 8};
  HighlightImage->setParent(&target);
  HighlightImage->setActive(true);
  Placement& place = HighlightImage->placement();
  place.setAnchoredPosition({});
  // A target of 200 by 60 gets a highlight of 208 by 68.
  place.setSizeDelta(target.placement().size() + margins);
  place.setRotation(0);
  place.setScale(1);
  // No list cuts it off, and no neighbour covers it.
  Canvas& own = HighlightImage->getOrAdd<Canvas>();
  const Canvas& below = canvasOf(target);
  own.setOverridesSorting(true);
  own.setLayer(below.layer());
  // Over a canvas of order 5 the highlight is drawn at 6, in the same layer.
  own.setOrder(below.order() + 1);
  if (const auto& colours = HighlightColorChange::Instance()) colours->suit(target);
}

void KeyboardNavigationController::ResetHighlightImageProperties() {
  if (!HighlightImage || HighlightImage->parent() == canvas) return;
  HighlightImage->setActive(false);
  HighlightImage->setParent(canvas.get());
}

// The internet

void KeyboardNavigationController::CheckInternetConnection() {
  const bool isOnline = device::isOnline();
  // Only a change goes further. The stored state starts as online, so a start without a connection
  // is reported at the first check.
  if (std::exchange(storeLastStatus, isOnline) == isOnline) return;
  // A hiding still due from the last return would otherwise take away the new warning.
  cancel(*this, "DisableWifiButton");
  wifiObject->child(0)->setActive(!isOnline);
  if (!isOnline) return wifiObject->setActive(true);
  // The icon is gone at once, the rest of the object only after this delay.
  once(*this, "DisableWifiButton", 3);
  const Ref<StackManager> screens = StackManager::Instance();
  if (screens->GetPeekScreenName().find("NoInternetConnectionErrorPopup") == std::string::npos) return;
  InputController::Instance()->DisableInputForDelay(0.5f);
  screens->OnBackButtonPressed(true);
}
