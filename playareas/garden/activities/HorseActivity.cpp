#include "playareas/garden/activities/HorseActivity.h"

#include "playareas/garden/AudioControlNewCC.h"

namespace {

constexpr float trot = 8, gallop = 14, rearing = 30;

}  // namespace

Sequence HorseActivity::visit() {
  AudioControlNewCC& audio = *AudioControlNewCC::Instance();
  constexpr double period = 1.6;
  rocking_.begin(period, trot);
  audio.SetSpicificAudio("horse_Loop", 0, rider().characterName());
  co_await play("Toy_Garden/Sitting On Horse_Idle");
  co_await play("Toy_Garden/Sitting On Horse_Idle_EB");
  rocking_.change(gallop);
  say("hurray_horse");
  const double cheers = rider().play("Toy_Garden/Sitting On Horse_2");
  // As it swings back for the last time, it rears up.
  constexpr double swing = 0.8;
  co_await engine::seconds(cheers - swing);
  rocking_.change(rearing);
  audio.SetSpicificAudio("horse_Voice", 0, rider().characterName());
  co_await engine::seconds(swing);
  rocking_.change(trot);
  co_await play("Toy_Garden/Sitting On Horse_3");
  rocking_.end();
  audio.StopCharacterAudioLoop(rider());
  // The horse is longer before its saddle.
  const float way = rider().characterName() == CharacterName::Pemmi ? 250 : -185;
  co_await hopOff("Toy_Garden/Happy_Jumping_Half_2", 0, .3f, way);
}

void HorseActivity::onEvent(const std::string& event) {
  const bool isPemmi = rider().characterName() == CharacterName::Pemmi;
  if (event == "Hi i am Zorbi") say(isPemmi ? "Hi i am Pemmi" : "Hi_i_am_Zorbi");
  if (event == "Hehehehehe _Balloon_pop") say(isPemmi ? event : "Hehehehehe_Balloon_pop");
}

void HorseActivity::reset() {
  rocking_.end();
  AudioControlNewCC::Instance()->StopCharacterAudioLoop(rider());
}

void HorseActivity::onFrame() {
  /// Its rockers are part of a circle, and roll.
  constexpr float radius = 235;
  const float angle = -rocking_.go();
  Horse->placement().setRotation(angle);
  Horse->placement().setLocalPosition({0, radius * (1 - std::cos(angle * std::numbers::pi_v<float> / 180))});
}
