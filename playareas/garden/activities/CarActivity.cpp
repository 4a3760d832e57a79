/*
 * Lays the car's clips and sounds over a ride that the base class steers. The engine sound runs as
 * a sequence of its own beside the clips, and the last clip repeats until the base reports the
 * arrival.
 */
#include "playareas/garden/activities/CarActivity.h"

#include "core/effects/ParticleSpawner.h"
#include "playareas/garden/AudioControlNewCC.h"

Sequence CarActivity::ride() {
  start(startEngine(), "engine");
  co_await play("Toy_Garden/Zo_Car_Drive");
  co_await play("Toy_Garden/Zo_Car_Drive_EB");
  co_await play("Toy_Garden/Zo_Car_Drive_EB");
  // The horn; two seconds later he says how he likes it.
  const bool isPemmi = rider().characterName() == CharacterName::Pemmi;
  AudioControlNewCC::Instance()->SetSpicificAudio(isPemmi ? "PM_Whoa This car is amazing" : "Car_Horn_1", 0,
                                                  rider().characterName());
  jolt();
  constexpr Vec2 lamp{185, 80};
  effect("Horn", *vehicle, lamp);
  co_await play("Toy_Garden/Zo_Car_Drive_EB");
  co_await play("Toy_Garden/Zo_Car_Drive_Happy");
  while (!hasArrived()) co_await play("Toy_Garden/Zo_Car_Drive_EB");
  AudioControlNewCC::Instance()->StopAudioloop();
}

Sequence CarActivity::startEngine() {
  const CharacterName who = rider().characterName();
  AudioControlNewCC::Instance()->SetSpicificAudio("Car_Start", 0, who);
  // Leaves the starting sound its time before the loop sets in.
  co_await engine::seconds(1.5);
  AudioControlNewCC::Instance()->SetSpicificAudio("Car_Engine_loop", 0, who);
}

void CarActivity::reset() {
  // Comes before the base class silences the rider's loop; otherwise a reset within the first 1.5
  // seconds would be followed by the engine loop starting up.
  stop("engine");
  GardenRide::reset();
}
