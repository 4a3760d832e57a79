#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/audio/AudioSource.h"
#include "playareas/room/RoomState.h"

/// Base of the three rooms: Zorbi's own, the family's and the friends'. It knows what each of its people
/// tells when he is tapped, and plays clips and sounds. Where a skeleton can be named, none means Zorbi's.
class CharacterManager : public Component, public RoomState {
 public:
  using Clip = Asset<engine::AudioClip>;
  using Body = Ref<engine::Skeleton>;

  /// Somebody who can be tapped, known by his object's name ("Zorbi" needs no skeleton here). Clips and
  /// voices come in turn, a pair at each tap.
  struct SpineCharcterInfo {
    Body skeletonGraphic;
    std::vector<std::string> AnimatioName;
    std::vector<Clip> audioClip;
  };
  std::vector<SpineCharcterInfo> _Characters;
  /// Where the room's voices and sounds come from.
  Ref<engine::AudioSource> audioSource;

  /// He does and says what is next on his list.
  void ChacterButtonClick(Ref<Object> _Character);
  /// Of that name; none when nobody in this room has it.
  Body skeletonOf(std::string_view name);

  void PlaySpecificAnimation(std::string_view _AnimationName, const Body& _SkeletonGraphic = nullptr,
                             bool Isloop = false);
  /// One after another; with `Isloop` the last one goes on.
  void PlayAndAddAnimation(const std::vector<std::string>& AnimationList,
                           const Body& _SkeletonGraphic = nullptr, bool Isloop = false);
  /// Of the clip that plays now, in seconds.
  double GetAnimationDuartion(const Body& _SkeletonGraphic = nullptr) const;
  /// Over whatever plays, or in its place. None is silent.
  void PlayClip(const Clip& audioClip, float Delay, bool IsplayOneShot);

  // For the room's things, see RoomProp.h
  /// Do they answer now? The input gate is asked already.
  virtual bool takesTouches() const { return true; }
  /// One has answered; whoever lives here leaves it so many seconds before he goes on by himself.
  virtual void giveTime(double /*seconds*/) {}

 protected:
  static const Body& zorbi();

 private:
  SpineCharcterInfo* find(std::string_view name);
  static const Body& orZorbi(const Body& skeleton) { return skeleton ? skeleton : zorbi(); }
  Sequence play(Clip clip, float delay, bool over);
};
