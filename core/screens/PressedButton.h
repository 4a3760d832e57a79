#pragma once

#include "core/motion/CommonAnimationController.h"
#include "core/motion/Squash.h"
#include "core/screens/InputController.h"

/// What every button of a screen does when it is pressed: nothing while the input gate is shut; else it
/// clicks, shuts the gate for a while and squashes. Says whether the handler may go on.
///
///   void Popup::onYes(Ref<Object> button) {
///     if (pressed(button, 0.5f)) once(*this, "leave", 0.3);
///   }
inline bool pressed(const Ref<Object>& button, float gateShutFor) {
  if (!InputController::canInput()) return false;
  InputController::OnButtonPressedEvent.raise();
  if (gateShutFor > 0) InputController::Instance()->DisableInputForDelay(gateShutFor);
  CommonAnimationController::Instance()->Object_Scale_Animation(button, 0);
  return true;
}

/// The same where the gate stays open, with the rounder squash.
inline bool pressedLightly(const Ref<Object>& button) {
  if (!InputController::canInput()) return false;
  InputController::OnButtonPressedEvent.raise();
  squashRound(button);
  return true;
}
