/*
 * Alternates two songs from visit to visit by one flag, and hands the egg the rider's first clip
 * before he starts it, so that both perform together.
 */
#include "playareas/garden/activities/GardenEggActivity.h"

#include "playareas/garden/GardenEggControl.h"

Sequence GardenEggActivity::visit() {
  const std::string wave = "Wave_Jingle/Zo_N_Wave Wave and say hello";
  const std::string happy = "I_am_so_happy_Jingle/Zo_N_I_am_so_happy_";
  // Cleared at once: even a greeting that is broken off is followed by the other song.
  const bool waves = std::exchange(isEggFirstVariationPlayed, false);
  const std::string first = waves ? wave : happy + "01";
  object().get<GardenEggControl>()->OnEnterEggFunActivity(rider().GetActivityWithPrefix(first));
  co_await play(first);
  if (waves) co_return;
  // A break during "01" leaves the flag unset, and the next visit begins this song again.
  isEggFirstVariationPlayed = true;
  for (const char* const line : {"02", "03", "04", "05_06"}) co_await play(happy + line);
}

void GardenEggActivity::onEvent(const std::string& event) {
  if (event == "V00117/Jingle_F/Hehe_Laugh4") say("Hehe_Laugh4");
}

void GardenEggActivity::reset() { object().get<GardenEggControl>()->TriggerIntruption(); }
