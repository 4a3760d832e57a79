#include "playareas/garden/activities/RadioActivity.h"

#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/SpawnPartilcleControl.h"

Sequence RadioActivity::visit() {
  AudioControlNewCC::Instance()->SetSpicificAudio("Radio_Dance", 0, rider().characterName());
  SpawnPartilcleControl::Instance()->OnActivityStart(status(), object(), false);
  Radio->play("Play");
  co_await play("Toy_Garden/1_Zo_Dance_Put_Your_Hands_To_Roll_Over");
  turnOff();
}

void RadioActivity::turnOff() {
  Radio->play("Rest");
  SpawnPartilcleControl::Instance()->SetInActiveParticle("Radio");
}

void RadioActivity::reset() {
  AudioControlNewCC::Instance()->StopCharacterAudioLoop(rider());
  turnOff();
}
