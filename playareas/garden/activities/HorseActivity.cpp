#include "playareas/garden/activities/HorseActivity.h"

#include "engine/time/Clock.h"
#include "playareas/garden/AudioControlNewCC.h"

namespace {

constexpr float trot = 8, gallop = 14, rearing = 30;

}  // namespace

Sequence HorseActivity::visit() {
  AudioControlNewCC& audio = *AudioControlNewCC::Instance();
  since_ = engine::clock().now();
  wanted_ = trot;
  audio.SetSpicificAudio("horse_Loop", 0, rider().characterName());
  co_await play("Toy_Garden/Sitting On Horse_Idle");
  co_await play("Toy_Garden/Sitting On Horse_Idle_EB");
  wanted_ = gallop;
  say("hurray_horse");
  const double cheers = rider().play("Toy_Garden/Sitting On Horse_2");
  // As it swings back for the last time, it rears up.
  constexpr double swing = 0.8;
  co_await engine::seconds(cheers - swing);
  wanted_ = rearing;
  audio.SetSpicificAudio("horse_Voice", 0, rider().characterName());
  co_await engine::seconds(swing);
  wanted_ = trot;
  co_await play("Toy_Garden/Sitting On Horse_3");
  wanted_ = 0;
  audio.StopCharacterAudioLoop(rider());
  co_await hopOff("Toy_Garden/Happy_Jumping_Half_2", 0, .3f, 2 * aside());
}

void HorseActivity::onEvent(const std::string& event) {
  const bool isPemmi = rider().characterName() == CharacterName::Pemmi;
  if (event == "Hi i am Zorbi") say(isPemmi ? "Hi i am Pemmi" : "Hi_i_am_Zorbi");
  if (event == "Hehehehehe _Balloon_pop") say(isPemmi ? event : "Hehehehehe_Balloon_pop");
}

void HorseActivity::reset() {
  wanted_ = 0;
  AudioControlNewCC::Instance()->StopCharacterAudioLoop(rider());
}

void HorseActivity::onFrame() {
  constexpr double period = 1.6;
  /// Its rockers are part of a circle, and roll.
  constexpr float follows = 2.5f, rests = .05f, radius = 235;
  if (wanted_ == 0 && rocks_ == 0) return;
  const float time = engine::clock().frameLength();
  rocks_ = engine::mix(rocks_, wanted_, 1 - std::exp(-follows * time));
  if (wanted_ == 0 && rocks_ < rests) rocks_ = 0;
  const double phase = 2 * std::numbers::pi * (engine::clock().now() - since_) / period;
  const float angle = -rocks_ * static_cast<float>(std::sin(phase));
  Horse->placement().setRotation(angle);
  Horse->placement().setLocalPosition({0, radius * (1 - std::cos(angle * std::numbers::pi_v<float> / 180))});
}
