#include "core/screens/GrownUpGate.h"

#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/object/Template.h"

using namespace engine;

Ref<GrownUpGate> GrownUpGate::open(Place place) {
  GameUIController::Instance()->NextOpen_ParentShareScreen = place;
  if (!resources().has("template", "Prefabs/UIScreens/ParentSectionPopUp")) {
    log::warning("there is no grown-up gate yet: nothing opens");
    return nullptr;
  }
  const Ref<Object> screen = StackManager::Instance()->SpawnUIScreen("ParentSectionPopUp");
  return screen ? screen->get<GrownUpGate>() : nullptr;
}
