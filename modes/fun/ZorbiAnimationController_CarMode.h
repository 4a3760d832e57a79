#pragma once

#include "engine/animation/Skeleton.h"
#include "gameplay/ShuffledBag.h"
#include "localisation/sound/PlayOnce.h"

/// Zorbi at the wheel. The race tells him what happens; in between he drives, or waits, by himself, and looks
/// about now and then.
class ZorbiAnimationController_CarMode : public Component {
 public:
  using Clip = Asset<engine::AudioClip>;
  std::vector<Clip> carCollectSounds, carJumpSounds;
  Clip Zo_Car_Victrory_Wroom_Wroom, Zo_Car_Victrory_Exit_Woohoooo;

  // Each tells how many seconds it takes.
  double IdleAnimation() { return play("Car_Idle"); }
  double WonderingIdleAnimation() { return play("Car_Wondering"); }
  double StopDriveAnimation() { return play("Car_Drive_Stop_Break"); }
  /// Find the answer! he says, and points up at the number.
  double InstructionAnimation();
  double StartDriveAnimation() { return play("Car_Drive_Start"); }
  double DriveSpeedAnimation() { return play("Car_Drive_Speed"); }
  double WonderingDriveAnimation() { return play("Car_Drive_Wondering"); }
  double JumpAnimation() { return play("Car_Jump", jumpVoices_.draw()); }
  double CollectBubblesAnimation() { return play("Car_Collect", collectVoices_.draw()); }
  double VictoryAnimation() { return play("Car_Victrory", Zo_Car_Victrory_Wroom_Wroom); }

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  double play(const std::string& clip, const Clip& voice = nullptr);
  void ZorbiAnimationsCompleteCallbacks(const engine::AnimationEntry& ended);

  BagOf<Clip> collectVoices_, jumpVoices_;
  /// Times that he has driven since he looked about.
  int IdleAnimationCount = 0;
};
