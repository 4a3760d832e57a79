#pragma once

#include <pugixml.hpp>

#include "core/effects/ParticleSpawner.h"
#include "engine/ui/PointerEvent.h"
#include "gameplay/GamePlaySounds.h"

/// What comes between rounds and gives a child something: on the root of a template in
/// "Prefabs/GamePlayAnimation", which the host shows in the place of a mode, with its board at
/// "ModeGameplay/Main-Board". What was won is in the child's file before it is celebrated; then the host's
/// Next button leads on.
class Reward : public Component {
 public:
  // Of the template
  Ref<engine::AudioSource> thisAudioSource;
  /// Says what there is to choose from: it comes when the child may choose, and goes with Next. Not every
  /// reward has one.
  Ref<Object> newLogo;

 protected:
  void onActive() override;
  void onInactive() override;

  /// The cross-fade to its own music, halfway to its ground.
  virtual Sequence music();
  virtual void OnNextButtonClicked() { scaleLogo(0); }
  void onMusicChangeEvent();

  /// The child may act from now on, or leave.
  static void open();
  void showLogo() { scaleLogo(1); }
  /// An effect of the screen's own source.
  void PlayClip(const GamePlaySounds::Clip& clip, float delay = 0);
  /// What the child has won last of a kind, the newest first.
  static std::vector<pugi::xml_node> newest(const std::string& section, std::size_t atMost);
  /// The place that a record names, or none: records may say anything.
  static Ref<Object> named(const std::vector<Ref<Object>>& places, const pugi::xml_attribute& name);
  static Ref<Object> nearest(const std::vector<Ref<Object>>& places, Vec3 point);

  /// Feels the finger: there is nothing to win from it, or not yet.
  static void nudge(const Ref<Object>& touched);
  static void nudge(const std::vector<Ref<Object>>& places, const engine::PointerEvent& touch);

 private:
  void scaleLogo(float scale);
};
