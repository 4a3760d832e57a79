#pragma once

#include "core/LiveInstance.h"

/// Lets the characters greet from the menu, one after another: the first 5 s after the menu is in front, the
/// next 10 s after that. It survives changes of scene.
class CharacterIntroController : public Component, public LiveInstance<CharacterIntroController> {
 public:
  /// The menu is there: all may greet once more.
  void StartAnimationFromMainScreen();
  void StopAnimationFromMainScreen();
  /// A greeting is over.
  void AgainCounterForAnimation();
  void StartFirstAnimation();  // called by name

 protected:
  void onCreate() override;
  void onDestroy() override;

 private:
  void OnScreenStatusUpdatedEventFire(bool isStatus, std::string screenName);
  void scheduleNext(double delay);

  std::vector<std::string> lstCharacterName, lstDisplayAnimationLocation;
  std::string firstShowCharName = "Rabbit";
  Ref<Object> Current_Spine;
  bool isEventRegister = false, startMainScreenAnimation = false, isAnyOtherAnimationWorking = false;
};
