/*
 * Runs a small drag-and-drop sum: tiles follow the finger, a slot compares the dropped tile's
 * label with its answer, and a mascot cheers. A right drop marks the tile as staying, which the
 * tile's own drag handlers look at afterwards, so the drop has to arrive before the end of the
 * drag. A wrong one leaves the mark alone, and the tile goes home.
 */
#include "app/Sample.h"

#include "engine/object/Types.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace engine;

void SampleMascot::onActive() {
  if (const Ref<Skeleton> skeleton = object().get<Skeleton>())
    skeleton->completed.add(this, &SampleMascot::rest);
}

void SampleMascot::onPointerClick(PointerEvent&) {
  // With four animations the taps play 0, 1, 2, 3 and then 0 again.
  if (!animations.empty()) play(animations[next_++ % animations.size()]);
}

void SampleMascot::play(const std::string& animation) { object().get<Skeleton>()->set(0, animation, false); }

void SampleMascot::rest(const AnimationEntry& ended) {
  // Animations from play() don't loop and so lead back to Idle; Idle loops, and its own rounds
  // don't restart it.
  if (!ended.loop) object().get<Skeleton>()->set(0, "Idle", true);
}

std::string SampleTile::label() const { return object().getBelow<Text>()->string(); }

void SampleTile::onDragBegin(PointerEvent& event) {
  if (stays_) return;
  killTweens(object());
  home_ = placement().anchoredPosition();
  // Keeps the distance between finger and tile, so that the tile doesn't jump to the finger.
  grip_ = canvases().toUnits(event.position) - home_;
  // What lies under the finger now is what counts, not the tile itself.
  object().get<Image>()->setTakesTouches(false);
  tweenScale(object(), 1.08f, 0.12);
  tweenRotation(object(), 4, 0.12);
}

void SampleTile::onDrag(PointerEvent& event) {
  if (!stays_) placement().setAnchoredPosition(canvases().toUnits(event.position) - grip_);
}

void SampleTile::onDragEnd(PointerEvent&) {
  tweenRotation(object(), 0, 0.15);
  if (stays_) return;
  object().get<Image>()->setTakesTouches(true);
  tweenScale(object(), 1, 0.3);
  tweenPosition(object(), home_, 0.35).ease(Ease::OutBack, 1);
}

void SampleSlot::onDrop(PointerEvent& event) {
  // Something else may be dropped here, or nothing that is known; both are ignored.
  const Ref<SampleTile> tile = event.dragged ? event.dragged->get<SampleTile>() : nullptr;
  if (!tile) return;
  const bool right = tile->label() == answer;
  if (const Ref<AudioSource> source = object().get<AudioSource>())
    source->playOneShot(right ? rightSound : wrongSound);
  if (right) return celebrate(*tile);
  shakeRotation(*tile, {0, 0, 8}, 0.4, 10, 0);
}

void SampleSlot::celebrate(SampleTile& tile) {
  tile.stay();
  tweenWorldPosition(tile, placement().worldPosition(), 0.2);
  tweenScale(tile, 0.9f, 0.2);
  const Ref<Object> confetti = effects->spawn("confetti", object().root());
  // The confetti is given back to the pool after 4 seconds; spawn may return nothing.
  if (confetti) effects->despawn(confetti, 4);
  if (mascot) mascot->play(mascot->animations.front());
}

void registerSampleTypes(Types& types) {
  types.add<SampleMascot>("SampleMascot").field("animations", &SampleMascot::animations);
  types.add<SampleTile>("SampleTile");
  types.add<SampleSlot>("SampleSlot")
      .field("answer", &SampleSlot::answer)
      .field("mascot", &SampleSlot::mascot)
      .field("effects", &SampleSlot::effects)
      .field("rightSound", &SampleSlot::rightSound)
      .field("wrongSound", &SampleSlot::wrongSound);
}
