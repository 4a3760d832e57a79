#pragma once

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/object/Bindings.h"
#include "engine/ui/Selectable.h"
#include "playareas/room/CharacterManager.h"

/// A thing in one of the rooms that answers a finger, the moment it is touched: it moves and sounds.
///
///   <object name="teddy">
///     <Animator data="teddy"/>
///     <RoomProp states="Teddy" sounds="TeddySound" shutFor="2"/>
///   </object>
///
/// The room that it stands in, the nearest CharacterManager above, says whether its things answer now.
class RoomProp : public engine::Selectable, public engine::SubmitHandler {
 public:
  /// None: its own. A thing whose parts stand apart in the room is moved from further up.
  Ref<engine::Animator> animator;
  /// Of the animator; with several, the next one comes with each touch.
  std::vector<std::string> states;
  /// Heard in turn, or drawn.
  std::vector<Asset<engine::AudioClip>> sounds;
  bool drawsSound = false;
  /// Seconds for which it moves and doesn't answer again. All else in the house does.
  float shutFor = 1;
  /// Also while the room's things don't answer: only the input gate counts.
  bool always = false;
  /// Nor does the gate count: people are asked by themselves.
  bool gated = true;
  /// Whoever lives here goes on by himself so many seconds after the sound has ended, or after the touch.
  /// Below 0 he doesn't mind.
  float idleAfterSound = -1, idleAfterTouch = -1;
  /// Does more, or in place of the above. Gets the thing.
  engine::Bindings onTouch;

  void touch();
  /// Nothing more comes of a touch now: the thing only gives and sways a little.
  static void nudge(const Ref<Object>& thing);
  /// Its animator plays this from the start.
  void play(std::string_view state);

  void onPointerDown(engine::PointerEvent&) override { touch(); }
  void onSubmit() override { touch(); }

 private:
  Asset<engine::AudioClip> nextSound();

  std::size_t state_ = 0, sound_ = 0;
  double freeAt_ = 0;
};
