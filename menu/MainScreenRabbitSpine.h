#pragma once

#include "core/Engine.h"
#include "engine/animation/Skeleton.h"
#include "localisation/sound/PlayOnce.h"

/// Pemmi's greeting on the menu: she hops in, says who she is, and hops away. As long as she is tickled, she
/// stays and laughs.
class MainScreenRabbitSpine : public Component {
 public:
  Asset<engine::AudioClip> RabbitIntro, RabbitLaugh;

  void startCharacterAnimation(const std::string& placeName);
  void comeIn();  // called by name
  void onTouched();

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  void play(std::string_view clip);
  void goOn(const engine::AnimationEntry& ended);
  void speak(const engine::AnimationEntry& entry, const std::string& event);
  /// She ends what she is saying as soon as something comes before the menu.
  void onScreenChange(bool, std::string);
  void endCharacterAnimation();

  Ref<engine::Skeleton> RabbitSkeletonAnimation;
  bool isAtTheLeft = true, isTickled = false;
  int currentAnimationCount = 0;
};
