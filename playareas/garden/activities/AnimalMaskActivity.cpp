/*
 * Runs one visit to the mask stand. visit() takes an animal from those left, hides its mask at the
 * stand and plays song and call; events from the clips bring the spoken lines and, at Mask_Off,
 * the mask's flight home. The list lasts across visits, so each animal comes once before it is
 * filled again.
 */
#include "playareas/garden/activities/AnimalMaskActivity.h"

#include "engine/object/Random.h"
#include "engine/time/Tween.h"
#include "playareas/garden/AudioControlNewCC.h"

AnimalMaskActivity::Animal AnimalMaskActivity::next() {
  std::vector<Animal>& left = AnimalSelectablelst;
  if (left.empty())
    left = {{_cow, "Animal/Zo_1Mooo I am a cow", "Animal/Zo_2Mooo_Mooo"},
            {_ducky, "Animal/Zo_1Quack Quack here comes", "Animal/Zo_2Quack Quack"},
            {_pig, "Animal/Zo_1oinky oinky here comes pig", "Animal/Zo_2oinky oinky"}};
  // A full list means a new round, which starts with its first entry, the cow.
  const auto chosen =
      left.begin() + (left.size() == 3 ? 0 : engine::random().whole(0, static_cast<int>(left.size())));
  const Animal animal = *chosen;
  left.erase(chosen);
  return animal;
}

Sequence AnimalMaskActivity::visit() {
  const Animal animal = next();
  worn_ = animal.mask;
  worn_->setActive(false);
  co_await play(animal.song);
  co_await play(animal.call);
}

void AnimalMaskActivity::onEvent(const std::string& event) {
  // "Game/Numbrook/Animal/1Mooo I am a cow": the line is called like it.
  constexpr std::string_view before = "/Animal/1";
  if (const std::size_t at = event.find("/Animal/"); at != event.npos) {
    std::string line = event.substr(at + before.size());
    std::replace(line.begin(), line.end(), ' ', '_');
    say(line);
  } else if (event == "Mask_Off") {
    hangUp();
    listener->applaud();
  }
}

void AnimalMaskActivity::hangUp() {
  constexpr Vec2 paw{60, 150};
  // Read before the mask is moved to the paw, for this is where it has to return.
  const Vec3 peg = worn_->placement().localPosition();
  worn_->setActive(true);
  worn_->placement().setLocalPosition(
      placement().fromScreen(rider().CharacterTransform().placement().toScreen().apply(paw)));
  engine::tweenLocalPosition(worn_, peg, .35).ease(engine::Ease::OutBack);
}

void AnimalMaskActivity::reset() {
  AudioControlNewCC::Instance()->StopCharacterAudioLoop(rider());
  // Shows the mask again even if Mask_Off never came.
  worn_->setActive(true);
}
