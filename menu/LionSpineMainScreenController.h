#pragma once

#include "core/LiveInstance.h"
#include "engine/animation/Skeleton.h"
#include "localisation/sound/PlayOnce.h"

/// Zorbi on the main menu: he wakes up with it, breathes and looks about, and greets when it is his turn.
/// He is ticklish.
class LionSpineMainScreenController : public Component, public LiveInstance<LionSpineMainScreenController> {
 public:
  Asset<engine::AudioClip> LionIntrodSound, LionLaughSound;
  /// A mode has been chosen: he stays quiet until the menu is back.
  bool isPressedAnyMode = false;

  void MainLionWakeAnimation();
  void MainScreenLionIdleAnimation();
  /// He greets once the present clip has ended.
  void Lion_IntroductionAnimation() { isShowIntroLionAnimation = true; }
  void Lion_StopIntroductionAnimation();
  void onTouched();
  void stopPlayClipWhenPressedAnyMode();
  bool isMainScreenEnable() const;

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  enum class State { Normal, MainWalk, MainIdle };

  Sequence MainWakeAnimation();
  void play(std::string_view clip);
  void goOn(const engine::AnimationEntry& ended);
  void speak(const engine::AnimationEntry& entry, const std::string& event);
  /// He ends what he is saying as soon as something comes before the menu.
  void onScreenChange(bool, std::string);

  State AnimationState = State::Normal;
  int IdelCount = 0;         // clips since the last special one
  int OtherObjectCount = 0;  // special ones
  std::size_t touches_ = 0;
  bool isShowIntroLionAnimation = false;
};
