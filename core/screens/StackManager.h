#pragma once

#include "core/Singleton.h"

/// A screen that stands in the scene from the start. A full screen hides the one below it, and goes back
/// through the closing book; any other is a popup.
struct PrespawedScreen {
  Ref<Object> screenObject;
  bool isScreen = true;
  std::string screenName() const { return screenObject ? screenObject->name() : std::string(); }
};

/// The one stack of screens. A screen is opened by its name: one that stands in the scene is switched on, any
/// other is made of the template "Prefabs/UIScreens/" and its name, or of one in its pack (PackedScreens.h).
/// Each that is made lies above all that was open before, along with what has an order of its own on it. The
/// back key and all close buttons end in `OnBackButtonPressed`, which knows the way back from each.
class StackManager : public Singleton<StackManager> {
 public:
  /// The name of the screen that is now in front; the flag is false only in the first of the two raises when
  /// the mascot's room is left.
  static inline Event<bool, std::string> OnScreenStatusUpdatedEvent;
  /// A menu is back after a full screen; its name.
  static inline Event<std::string> OnMenuReturnedEvent;
  /// What stands at the menu's edges comes in, or waits out of sight to do so.
  static inline Event<bool> OnMenuEdgesEvent;

  // Of the scene
  std::vector<PrespawedScreen> prespawedScreens;
  Ref<Object> CharacterIntro, onBoardingScreen;

  /// The new or uncovered screen, so that the caller can reach its component at once. `doRequireLoading` and
  /// `setUIParent` have no effect; `NormalCanvas` chooses the other canvas for a screen made of a template.
  Ref<Object> SpawnUIScreen(const std::string& _screenName, bool doRequireLoading = false,
                            bool setUIParent = true, bool NormalCanvas = false);
  /// Can it be opened? Nothing leads to one whose pack isn't there.
  static bool hasScreen(const std::string& name);
  void PushScreen(Object& PushObject);
  Ref<Object> PopScreeen();
  /// One that has ended by itself, wherever it lies; it is destroyed.
  void RemoveScreen(Object& screen);
  Ref<Object> PeekScreen() const;
  std::string GetPeekScreenName() const;
  bool isMenuInFront() const { return GetPeekScreenName() == "MainScreen"; }
  const PrespawedScreen* GetPrespawnedScreenData(const Ref<Object>& screenObject) const;
  void EventFireForScreenChange(bool isFromDropDown);
  /// `ignoreTouch` acts even while the input gate is shut.
  void OnBackButtonPressed(bool ignoreTouch);
  /// Ends the way back from a full screen; called by name.
  void MainScreenEnable();
  /// A copy of a template that doesn't go on the stack; none when `SpawnIfDuplicate` is off and an object of
  /// its name is there.
  Ref<Object> SpawnPrefabFromResources(const std::string& path, bool setUIParent,
                                       const Ref<Object>& localTransform, bool SpawnIfDuplicate);
  void ReleaseAllMemeory();
  void OpenRateUS();
  void MainScreenButtonsAnimtionOnEnable() { OnMenuEdgesEvent.raise(true); }
  void MainScreenButtonsAnimtionOnDisable() { OnMenuEdgesEvent.raise(false); }

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  bool holds(const Ref<Object>& screen) const;
  Ref<Object> openTemplate(const std::string& name, bool normalCanvas);
  void liftAboveOthers(Object& popup) const;
  Ref<Object> openOnBoarding();
  void removeOnBoarding();
  void backFromFullScreen(const Ref<Object>& top);
  void backFromPopup(const Ref<Object>& top);
  /// Something has opened over the screen that was left: it stays in front, and behind it comes back what the
  /// screen had hidden.
  void leaveBelow(const Ref<Object>& left);
  void announceMenu(const std::string& name);
  void dropGoneScreens();
  void announce(bool isStatus, const Ref<Object>& screen);

  std::vector<Ref<Object>> GameWindowStack;
  Ref<Object> leaving_;  // the full screen on its way back
};
