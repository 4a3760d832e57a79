/*
 * Plays a fixed row of clips on the bench and lets their events set off everything around it, from
 * the snoring particles to the bird. The particles run until sneeze, or an interruption, ends them
 * through reset.
 */
#include "playareas/garden/activities/BenchActivity.h"

#include "core/effects/ParticleSpawner.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/SpawnPartilcleControl.h"

void BenchActivity::comeIntoView() {
  constexpr float halfWay = 224;
  // Centres on a point 224 units right of the bench rather than on the bench itself.
  BackGroundMoving::Instance()->bringToMiddle(placement().localPosition().x + halfWay);
}

Sequence BenchActivity::visit() {
  for (const char* const clip :
       {"Idle", "Idle_EB", "Sleep", "Sleep_Feather", "Sleep_Feather_Sneez", "Wondering"})
    co_await play("Toy_Garden/Zo_Seat_" + std::string(clip));
  say("Zorbi_Jump");
  co_await hopOff("Toy_Garden/Happy_Jumping_Half_2", 0, .3f, aside());
}

void BenchActivity::onEvent(const std::string& event) {
  if (event == "Zorbi_Zzz")
    SpawnPartilcleControl::Instance()->OnActivityStart(status(), rider().CharacterTransform(), false);
  if (event == "Zorbi_sneezing") say(event);
  if (event == "Sneeze") sneeze();
  if (event == "Who was that") bird->play("BirdHouse");
}

void BenchActivity::sneeze() {
  reset();  // he is awake
  constexpr Vec2 nose{0, 100};
  effect("Sneeze", *seat, nose);
  bench->play("Sneeze");
  // The tree answers only while the rider is on the screen.
  if (rider().isInScreen()) SpawnPartilcleControl::Instance()->BackTreeAnimation(tree);
}

void BenchActivity::reset() { SpawnPartilcleControl::Instance()->SetInActiveParticle("Zorbi_Zzz"); }
