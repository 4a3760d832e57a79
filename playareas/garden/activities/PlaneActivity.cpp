#include "playareas/garden/activities/PlaneActivity.h"

#include "engine/object/Random.h"
#include "engine/time/Tween.h"
#include "playareas/garden/AudioControlNewCC.h"

namespace {

/// How far it tilts, in degrees.
constexpr float flies = 8, dives = 20;

}  // namespace

Sequence PlaneActivity::visit() {
  const bool isFast = engine::random().coin();
  rocking_.begin(isFast ? 1 : 2, flies);
  turnPropeller(true);
  co_await play(isFast ? "swing- plane1/Zo_N_Plane_Fast" : "swing- plane1/Zo_N_Plane_Slow");
  rocking_.end();
  turnPropeller(false);
  // Out of it first, and then down
  constexpr float up = .16f;
  engine::tweenLocalY(rider().CharacterTransform(), rim, up).ease(engine::Ease::OutQuad);
  co_await hopOff("Toy_Garden/Happy_Jumping_Half_2", up, .3f, aside());
}

void PlaneActivity::onEvent(const std::string& event) {
  if (event == "Plane_Music")
    AudioControlNewCC::Instance()->SetSpicificAudio(event, 0, rider().characterName());
  if (event == "wooohhhh" || event == "Zo_Laugh_3") say(event);
  if (event == "wooohhhh") rocking_.change(dives);
  if (event == "Zo_Laugh_3") rocking_.change(flies);
}

void PlaneActivity::reset() {
  AudioControlNewCC::Instance()->StopCharacterAudioLoop(rider());
  rocking_.end();
  turnPropeller(false);
}

void PlaneActivity::onFrame() { spring->placement().setRotation(rocking_.go()); }

void PlaneActivity::turnPropeller(bool on) {
  propeller->setActive(!on);
  propellerTurning->setActive(on);
}
