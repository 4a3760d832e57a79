#pragma once

#include "core/LiveInstance.h"

enum class Status;

/// The garden's effects, and its answers to a tap on the scenery.
class SpawnPartilcleControl : public Component, public LiveInstance<SpawnPartilcleControl> {
 public:
  /// What is seen where somebody plays: the hit of a kick, the stars over a dizzy head, the puff out of which
  /// a toy comes back. `thisgameobject` is the toy or the friend; `IsFirstAnim` tells a punch from a kick.
  void OnActivityStart(Status status, const Ref<Object>& thisgameobject, bool IsFirstAnim);
  /// Takes away what is still seen of it.
  void OnActivityEnd();
  void SetInActiveParticle(const std::string& particleName);
  /// Any effect by its name, at this place in the object.
  Sequence SpawningpartilcesFrompool(Ref<Object> ParentgameObject, std::string partilceSpawnName,
                                     Vec2 Particleposition, float Delay);

  // Taps. What is tapped moves, is heard under its own name, and some of it comes off.
  void OnFrontTreeAnimation(Ref<Object> tree);
  void BackTreeAnimation(Ref<Object> tree);
  void OnBushesScaleAnimation(Ref<Object> bush);
  void OnMushRoomButtonClick(Ref<Object> mushroom);
  void OnleafButtonClick(Ref<Object> leaf);
  /// One on which somebody can play; while he does, it has other things to do.
  void OnToyClick(Ref<Object> toy);
  void OnHouseShoesButtonClick(Ref<Object> house);
  void OnFlowerPotClicked(Ref<Object> pot);

 protected:
  void onCreate() override { takeInstance(*this); }

 private:
  void answer(const Ref<Object>& thing, const char* particles, float height);

  std::vector<Ref<Object>> shown_;
};
