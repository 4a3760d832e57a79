/*
 * Half a second after a change of language, moves the object to one of two places, chosen by the
 * controller's direction flag.
 */
#include "localisation/texts/MainScreenRTLPositionUpdate.h"

#include "engine/time/DelayedCalls.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"

void MainScreenRTLPositionUpdate::onActive() {
  LocaleManager::OnLocaleChangedEvent.add(this, &MainScreenRTLPositionUpdate::OnLocaleChanged);
}
void MainScreenRTLPositionUpdate::onInactive() {
  LocaleManager::OnLocaleChangedEvent.remove(this, &MainScreenRTLPositionUpdate::OnLocaleChanged);
}

void MainScreenRTLPositionUpdate::OnLocaleChanged(Locale) {
  // The wait lets the controller, which listens to the same event, set its flag first, whoever is
  // told first.
  engine::delayedCalls().once(0.5, bind([this] { UpdatePosition(); }));
}

void MainScreenRTLPositionUpdate::UpdatePosition() {
  // The controller may be gone by the time the delayed call comes.
  if (!MainScreeRTLLanguagePositionUpdate || !ArabicLanguageController::HasInstance()) return;
  const bool isMirrored = ArabicLanguageController::Instance()->IsArabicLanguage;
  const Vec3& place =
      isMirrored ? MainScreeRTLLanguagePositionUpdateVector3 : OtherLanguagePositionUpdateVector3;
  placement().setAnchoredPosition(place.xy());
}
