/*
 * A tap or submit calls the bindings first, then raises the event.
 */
#include "engine/ui/Button.h"

namespace engine {

void Button::press() {
  if (!usable()) return;
  const Ref<Object> pressed = object();
  onClick.call(pressed);
  clicked.raise(pressed);
}

}  // namespace engine
