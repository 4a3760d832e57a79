#pragma once

#include "core/Singleton.h"
#include "engine/render/Picture.h"

/// Keyboard mode: it owns the one highlight, and sees to it that every screen can be used with the keys. It
/// also looks after the mouse pointer's picture, and tells a child at a laptop when the internet is gone.
class KeyboardNavigationController : public Singleton<KeyboardNavigationController> {
 public:
  /// For the whole run.
  static inline PerGame<bool> isKeyBoardNavigation = false;

  // Of the scene; each may be none
  /// The highlight, and where it waits while it frames nothing.
  Ref<Object> HighlightImage, canvas;
  Asset<engine::Picture> defaultCursor, clickCursor;
  /// Shown while the device is offline; its first child is the icon.
  Ref<Object> wifiObject;
  /// Each start with a keyboard begins with a look at the keys.
  bool isKeyBoardHelpShowingOnLaunch = false;

  /// The highlight lies on this object from now on, and moves along with it.
  void SetHighlightImageForSelectedUI(Object& target);
  void ResetHighlightImageProperties();
  void setDefaultCursor() const { point(defaultCursor); }
  void setClickCurson() const { point(clickCursor); }

  // Called by name
  void CheckInternetConnection();
  void DisableWifiButton() { wifiObject->setActive(false); }

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  static void point(const Asset<engine::Picture>& cursor);
  void onScreenChange(bool isStatus, std::string screenName);

  bool storeLastStatus = true;
};
