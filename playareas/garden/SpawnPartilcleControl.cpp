/*
 * Shows particle effects for play and for taps. For play, OnActivityStart() picks rows from a
 * table by status, by friend or toy and, for one toy, by which blow it is; the effects go into
 * shown_, from which OnActivityEnd() or SetInActiveParticle() gives them back to the pool. Taps
 * take another way: the thing sways, a sound is heard, and an effect may come off it that is not
 * kept in shown_.
 */
#include "playareas/garden/SpawnPartilcleControl.h"

#include "core/effects/ParticleSpawner.h"
#include "core/screens/PressedButton.h"
#include "engine/animation/Animator.h"
#include "engine/object/Random.h"
#include "engine/time/Tween.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/GardenStateInfo.h"

using namespace engine;

namespace {

/// What is seen when somebody plays, or when a toy comes back.
struct Show {
  Status status;
  /// On the friend himself, or beside the toy.
  bool onFriend;
  // Compared only for WoobleToyActivity; for the other rows its value has no influence.
  bool isFirst;
  const char* effect;
  // Counted from the friend's own origin, or from the toy's position within its parent.
  Vec2 place;
};
constexpr Show shows[] = {
    {Status::WoobleToyActivity, false, true, "Punch_Hit", {-60, 120}},
    {Status::WoobleToyActivity, false, false, "Punch_Hit", {-60, 80}},
    {Status::WoobleToyActivity, true, true, "Punch_Hit", {62, 165}},
    {Status::WoobleToyActivity, true, false, "ZorbiDizziness", {0, 270}},
    {Status::BenchActivity, true, false, "Zorbi_Zzz", {36, 178}},
    {Status::TableActivity, false, false, "Radio", {4, 130}},
    {Status::FootBallActivity, false, false, "TransitionParticle_FootBall", {}},
    {Status::CarpetActivity, false, false, "TransitionParticle_Plane", {}},
    {Status::HorseActivity, false, false, "TransitionParticle_Horse", {0, 130}},
    {Status::BouncyBallActivity, false, false, "TransitionParticle_BouncyBall", {0, 80}},
};

void sway(const Ref<Object>& thing) {
  for (const Ref<Animator>& part : thing->getAllBelow<Animator>()) part->play("ScaleAnimation");
}

/// The plant in the pot makes room for the next.
void growNext(const Object& plants) {
  const std::vector<Ref<Object>> all = plants.children();
  // One plant has to be active already, since its successor is worked out from it.
  const auto old =
      std::find_if(all.begin(), all.end(), [](const auto& plant) { return plant->activeSelf(); });
  // After the last plant the first one follows again.
  const Ref<Object>& next = old + 1 == all.end() ? all.front() : *(old + 1);
  // A quick second tap may find this plant still growing or shrunk from before, so its old tween
  // has to end before the scale is set to 0.
  killTweens(next);
  next->placement().setScale(0);
  tweenScale(next, 1, .5).after(.1).ease(Ease::OutBack);
  (*old)->setActive(false);
  // Has to come after the old one is hidden: with a single plant both are the same object, and the
  // other order would leave the pot empty.
  next->setActive(true);
}

void hear(const std::string& key) {
  AudioControlNewCC::Instance()->SetSpicificAudio(key, 0, CharacterName::None);
}

}  // namespace

// Effects

void SpawnPartilcleControl::OnActivityStart(Status status, const Ref<Object>& thisgameobject,
                                            bool IsFirstAnim) {
  // Friends are told from toys by the object's name alone, so renaming either object would make
  // him count as a toy.
  const bool isFriend = thisgameobject->name() == "Zorbi" || thisgameobject->name() == "Pemmi";
  for (const Show& show : shows) {
    if (show.status != status || show.onFriend != isFriend) continue;
    if (status == Status::WoobleToyActivity && show.isFirst != IsFirstAnim) continue;
    // A toy that is still growing would shrink its own effect.
    const Ref<Object> parent = isFriend ? thisgameobject : thisgameobject->parent();
    // A toy at (500, 20) with a place of (-60, 120) gets its effect at (440, 140) in the parent.
    const Vec2 from = isFriend ? Vec2{} : thisgameobject->placement().localPosition().xy();
    start(SpawningpartilcesFrompool(parent, show.effect, from + show.place, 0));
  }
}

// Object and name are taken by value, because they have to outlast the wait.
Sequence SpawnPartilcleControl::SpawningpartilcesFrompool(Ref<Object> ParentgameObject,
                                                          std::string partilceSpawnName,
                                                          Vec2 Particleposition, float Delay) {
  if (Delay > 0) co_await seconds(Delay);
  // The object may have gone during the delay; then nothing is shown.
  if (ParentgameObject)
    shown_.push_back(effect(partilceSpawnName.c_str(), *ParentgameObject, Particleposition));
}

void SpawnPartilcleControl::OnActivityEnd() {
  for (const Ref<Object>& shown : shown_) ParticleSpawner::ParticlePool->despawn(shown);
  shown_.clear();
}

void SpawnPartilcleControl::SetInActiveParticle(const std::string& particleName) {
  // Entries whose object no longer exists are cleared out along with those of this name.
  std::erase_if(shown_, [&](const Ref<Object>& shown) {
    if (shown && shown->name() != particleName) return false;
    ParticleSpawner::ParticlePool->despawn(shown);
    return true;
  });
}

// Taps

void SpawnPartilcleControl::answer(const Ref<Object>& thing, const char* particles, float height) {
  sway(thing);
  hear(thing->name());
  effect(particles, *thing, {0, height});
}

void SpawnPartilcleControl::OnFrontTreeAnimation(Ref<Object> tree) {
  answer(tree, "Tree_Shaking_Leaf_1", 300);
}

void SpawnPartilcleControl::BackTreeAnimation(Ref<Object> tree) {
  answer(tree, engine::random().coin() ? "Tree_Shaking_Leaf_2" : "Tree_Shaking_Leaf_3", 170);
}

void SpawnPartilcleControl::OnBushesScaleAnimation(Ref<Object> bush) { answer(bush, "Bushes_Shaking", 50); }

// All mushrooms share one sound, whatever their objects are called.
void SpawnPartilcleControl::OnMushRoomButtonClick(Ref<Object> mushroom) {
  sway(mushroom);
  hear("MushRoom");
}

void SpawnPartilcleControl::OnleafButtonClick(Ref<Object> leaf) { sway(leaf); }

void SpawnPartilcleControl::OnToyClick(Ref<Object> toy) {
  const Ref<GardenStateInfo> state = toy->get<GardenStateInfo>();
  // While somebody plays with it, a tap neither squashes the toy nor makes a sound.
  if (!state->IsactivityFree()) return;
  squashRound(toy);
  AudioControlNewCC::Instance()->PlayClip(state->tapSound);
}

void SpawnPartilcleControl::OnHouseShoesButtonClick(Ref<Object> house) {
  house->getBelow<Animator>()->play("BirdHouse");
  AudioControlNewCC::Instance()->PlayClip("Bird_Chirps");
  InputController::OnButtonPressedEvent.raise();
}

// If pressed() turns the tap down, the plant, the sound and the butterfly all stay as they are.
void SpawnPartilcleControl::OnFlowerPotClicked(Ref<Object> pot) {
  // The pot itself keeps the size at which it stands.
  if (!pressed(pot->child("Body"), 1.3f)) return;
  growNext(*pot->descendant("Plants"));
  hear("MushRoom");
  pot->descendant("Butterfly")->get<Animator>()->play("ButterFly_Touch");
}
