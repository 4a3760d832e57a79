#pragma once

#include "core/keys/ExplicitKeyboardNavigation.h"

/// A button that gets the keyboard's highlight when it appears.
class nextbuttonHiglight : public Component {
 public:
  void SelectthisObject() {
    // In touch mode screens have none.
    const Ref<ExplicitKeyboardNavigation> keys = object().getAbove<ExplicitKeyboardNavigation>();
    if (!keys) return;
    keys->LastSelected = object().get<engine::Selectable>();
    keys->SelectFirstSelectable();
  }
};
