/*
 * Turns a touch into the effect's own coordinates and takes the balloon found there out of the
 * particle system; burst and sound follow at a hit, and a miss does nothing.
 */
#include "gameplay/rewards/PoppingBalloons.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/object/Template.h"
#include "engine/ui/Canvases.h"

using namespace engine;

void PoppingBalloons::onPointerDown(PointerEvent& event) {
  const auto touched = canvases().toLocal(event.position, placement());
  const auto popped = touched ? object().get<ParticleSystem>()->take(*touched) : std::nullopt;
  if (!popped) return;
  burst->make(&object())->placement().setAnchoredPosition(*popped);
  const Ref<GamePlaySounds> sounds = GamePlaySounds::Instance();
  sounds->start(sounds->PlayClip(sound, 0));
}
