#include "playareas/garden/activities/ScooterActivity.h"

#include "playareas/garden/AudioControlNewCC.h"

Sequence ScooterActivity::ride() {
  const std::string rolling = "Scooter/Zo_N_Scooter_Idle", balancing = rolling + "_EB",
                    pushing = rolling + "_Paddle";
  const bool isPemmi = rider().characterName() == CharacterName::Pemmi;
  AudioControlNewCC::Instance()->SetSpicificAudio(isPemmi ? "Scooter" : "Scooter_Zo", 0,
                                                  rider().characterName());
  co_await play(pushing);
  for (bool balances = true; !hasArrived(); balances = !balances) {
    for (int rolls = 0; rolls < 3 && !hasArrived(); ++rolls) co_await play(rolling);
    if (!hasArrived()) co_await play(balances ? balancing : pushing);
  }
}
