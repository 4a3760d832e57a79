#pragma once

#include "core/Engine.h"
#include "core/language/Locale.h"
#include "engine/ui/Text.h"

/// For those who work on the game: over every screen, steps through the languages. In other builds it takes
/// itself away.
class LanguageChangeHandler : public Component {
 public:
  Ref<engine::Text> languageName;

  void OnNextButtonPressed() { step(1); }
  void OnPreviousButtonPressed() { step(-1); }

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  void show(Locale locale) { languageName->setString(locale.languageName); }
  void step(int by);
};
