#pragma once

#include "engine/animation/EffectPool.h"
#include "engine/animation/Skeleton.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Types.h"
#include "engine/ui/PointerEvent.h"

// A scene that uses the whole engine at once: a mascot to tap, answers to drag onto the board, and greetings
// from many places to scroll through.

/// Does something else each time he is tapped.
class SampleMascot : public engine::Component, public engine::PointerClickHandler {
 public:
  std::vector<std::string> animations;

  void onPointerClick(engine::PointerEvent&) override;
  void play(const std::string& animation);

 protected:
  void onActive() override;

 private:
  void rest(const engine::AnimationEntry& ended);
  std::size_t next_ = 0;
};

/// An answer that follows the finger, and goes home when it is let go elsewhere.
class SampleTile : public engine::Component,
                   public engine::DragBeginHandler,
                   public engine::DragHandler,
                   public engine::DragEndHandler {
 public:
  void onDragBegin(engine::PointerEvent& event) override;
  void onDrag(engine::PointerEvent& event) override;
  void onDragEnd(engine::PointerEvent& event) override;
  std::string label() const;
  void stay() { stays_ = true; }

 private:
  engine::Vec2 home_, grip_;
  bool stays_ = false;
};

/// Where the answer belongs.
class SampleSlot : public engine::Component, public engine::DropHandler {
 public:
  std::string answer;
  engine::Ref<SampleMascot> mascot;
  engine::Ref<engine::EffectPool> effects;
  engine::Asset<engine::AudioClip> rightSound, wrongSound;

  void onDrop(engine::PointerEvent& event) override;

 private:
  void celebrate(SampleTile& tile);
};

void registerSampleTypes(engine::Types& types);
engine::Ref<engine::Object> makeSampleScene();
