#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Toggle.h"
#include "profiles/MenuButton.h"

/// Parents hide buttons of the menu from a child: here a switch that is on means "hidden".
class HideMainScreenButtons : public Popup {
 public:
  // Of the template
  Ref<engine::Toggle> IsMoreBtn, IsOurStorybtn, IsZorbiRoombtn;

  void IsMoreApp(Ref<Object> toggle);
  void IsOurStory(Ref<Object> toggle);
  void IsZorbiRoom(Ref<Object> toggle);
  void onCloseClick(Ref<Object> button);
  void leave() { close(true); }  // called by name

 protected:
  void onCreate() override;

 private:
  void store(const MenuButton& button, const Ref<Object>& toggle);
  /// Not before the present choice has been shown.
  bool playAudio = false;
};
