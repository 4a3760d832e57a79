#include "core/startup/Intro_Video_Friends.h"

#include "core/startup/LoadingScreen.h"
#include "engine/time/Tween.h"

using namespace engine;

void Intro_Video_Friends::standTogether() {
  struct Place {
    Ref<Skeleton> friend_;
    Ref<Object> anchor;
    float scale;
  };
  const bool together = videoId == 2;
  const Place places[] = {{_SpinePemmi, Char_1, together ? 0.3f : 0.33f},
                          {_SpineMossa, Char_2, together ? 0.2f : 0.21f},
                          {_SpineTumbo, Char_3, 0.21f},
                          {_SpineLion, Char_4, together ? 0.3f : 0.33f}};
  double wait = 0;
  for (const Place& place : places) {
    // One after another they pop up from the ground.
    place.friend_->placement().setScale(0);
    tweenScale(place.friend_->object(), place.scale, 0.4).ease(Ease::OutBack).after(wait);
    wait += 0.09;
    if (!together) continue;
    place.friend_->object().setParent(&*place.anchor);
    place.friend_->placement().setAnchoredPosition({});
  }
  if (!together) return;
  image1->setPicture(obj1);
  image2->setPicture(obj2);
  image3->setPicture(obj3);
}

Sequence Intro_Video_Friends::StartVideoAnimations() {
  object().setActive(true);
  _SpineLion->completed.add(this, &Intro_Video_Friends::onCompleted);
  audioSource->setClip(videoId == 1 ? Intro_Video_ZorbiPemmi : Intro_Video_TumboMossa);
  standTogether();
  audioSource->play();
  co_await seconds(0.1);
  const std::pair<Ref<Skeleton>, const char*> entrances[] = {{_SpineMossa, "New_Intro/Mo_Intro_N"},
                                                             {_SpineTumbo, "New_Intro/T1_Intro_N"},
                                                             {_SpineLion, "New_Intro/Zo_Intro_N"},
                                                             {_SpinePemmi, "New_Intro/PM_Intro_N"}};
  for (const auto& [skeleton, animation] : entrances) {
    skeleton->clear();
    skeleton->set(0, animation + std::to_string(videoId), false);
  }
}

void Intro_Video_Friends::onCompleted(const AnimationEntry&) { _LoadingScreen->OnAnimationCompletes(); }

void Intro_Video_Friends::onInactive() {
  _SpineLion->completed.remove(this, &Intro_Video_Friends::onCompleted);
}
