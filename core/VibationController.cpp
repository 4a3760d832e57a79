/*
 * Traces the requested duration, then passes it to the device as an int.
 */
#include "core/VibationController.h"

#include "engine/platform/Device.h"

void VibationController::Vibrate(long milliseconds) {
  engine::log::trace("vibrateTime : ", milliseconds);
  engine::device::vibrate(static_cast<int>(milliseconds));
}
