#pragma once

#include "core/Engine.h"
#include "engine/animation/Skeleton.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/Image.h"

class LoadingScreen;

/// The friends' introduction on the start-up scene, in two versions: Zorbi with Pemmi, or with Tumbo and
/// Mossa.
class Intro_Video_Friends : public Component {
 public:
  Ref<engine::Skeleton> _SpineLion, _SpinePemmi, _SpineTumbo, _SpineMossa;
  Ref<Object> Char_1, Char_2, Char_3, Char_4;
  Asset<engine::AudioClip> Intro_Video_ZorbiPemmi, Intro_Video_TumboMossa;
  Ref<engine::AudioSource> audioSource;
  Ref<LoadingScreen> _LoadingScreen;
  /// 1 or 2.
  int videoId = 1;
  Asset<engine::Picture> obj1, obj2, obj3;
  Ref<engine::Image> image1, image2, image3;

  Sequence StartVideoAnimations();

 protected:
  void onInactive() override;

 private:
  void standTogether();
  void onCompleted(const engine::AnimationEntry& ended);
};
