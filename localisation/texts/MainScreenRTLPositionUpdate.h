#pragma once

#include "core/Engine.h"
#include "core/language/Locale.h"

/// Moves its object to the place that suits the new language's direction of writing.
class MainScreenRTLPositionUpdate : public Component {
 public:
  bool MainScreeRTLLanguagePositionUpdate = false;
  Vec3 MainScreeRTLLanguagePositionUpdateVector3, OtherLanguagePositionUpdateVector3;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void OnLocaleChanged(Locale locale);
  void UpdatePosition();
};
