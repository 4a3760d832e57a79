#include "core/screens/ScreenPreparation.h"

#include "core/screens/PackedScreens.h"
#include "engine/time/Clock.h"
#include "engine/ui/Preloading.h"

using namespace engine;

Sequence prepareScreen(std::string name, float delay) {
  const double due = engine::clock().now() + delay;
  const Asset<Template> screen = PlaceOfScreen(name).load();
  Preloading pictures(screen->prototype());
  do {
    co_await nextFrame();
  } while (!pictures.step() || engine::clock().now() < due);
}
