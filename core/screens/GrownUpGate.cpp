#include "core/screens/GrownUpGate.h"

#include "core/screens/ParentsRoute.h"
#include "core/screens/StackManager.h"

Ref<GrownUpGate> GrownUpGate::open(Place place) {
  ParentsRoute::Instance()->NextOpen_ParentShareScreen = place;
  return StackManager::Instance()->SpawnUIScreen("ParentSectionPopUp")->get<GrownUpGate>();
}
