#pragma once

#include "core/screens/Popup.h"
#include "engine/ui/Toggle.h"

/// Parents choose the games that a child sees on the menu and in the list of fun games. One always stays: the
/// last one that is shown can't be switched off.
class VisibleMode : public Popup {
 public:
  // Of the template
  /// Holds a switch for each mode, named like its card on the menu.
  Ref<Object> mainContainer;

  void GamePlayModeVisible(Ref<Object> toggle);
  void OnCloseButtonPressed(Ref<Object> button);
  void leave() { close(true); }  // called by name

 protected:
  void onCreate() override;

 private:
  void lockLast();

  std::vector<Ref<engine::Toggle>> modes_;
  bool isEnableToClick = false;
};
