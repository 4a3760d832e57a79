#pragma once

#include "core/screens/Popup.h"
#include "menu/help/Spotlight.h"

/// Points at the button that tells why the game is free; a tap there opens that page.
class OurStoryInitialHelpPopup : public Popup {
 public:
  /// Of the template: the frame for the button.
  Ref<Object> maskContainer;

  void onCloseClick(Ref<Object> button);
  void onButtonClick(Ref<Object> button);

 protected:
  void onFirstFrame() override { point(); }
  void onInactive() override;
  void onSizeChange() override { point(); }

 private:
  void point();
  Spotlight light_{*this};
};
