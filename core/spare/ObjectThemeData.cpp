/*
 * On activation, looks up the flag for the active theme and shows or hides the object by it.
 */
#include "core/spare/ObjectThemeData.h"

#include "core/GameUIController.h"

void ObjectThemeData::onActive() {
  const auto isShown = [this] {
    switch (GameUIController::ActiveTheme) {
      case Themes::Regular:
        return Regular_isActive;
      case Themes::Easter:
        return Easter_isActive;
      case Themes::Environment:
        return Environment_isActive;
      case Themes::Chocolate:
        return Chocolate_isActive;
      case Themes::HalloweenTheme:
        return HalloweenTheme_isActive;
      case Themes::ChristmasTheme:
        // An object shown in the regular theme stays at Christmas unless it is replaced;
        // ChristmasTheme_isActive counts only for the others.
        return Regular_isActive ? !isReplacedInCurrentTheme : ChristmasTheme_isActive;
      case Themes::ChocolateDay:
        break;
    }
    // No flag exists for ChocolateDay, so the present state is kept.
    return object().activeSelf();
  };
  object().setActive(isShown());
}
