#include "core/screens/ScreenPreparation.h"

#include <chrono>

#include "core/screens/PackedScreens.h"
#include "engine/animation/SkeletonData.h"
#include "engine/audio/AudioClip.h"
#include "engine/time/Clock.h"
#include "engine/ui/Preloading.h"

using namespace engine;

namespace {

/// What a pack brings for its screen and takes long to read, a few milliseconds a frame.
template <class Kind>
Sequence read(const Bundle* pack, std::vector<Asset<Kind>>* found) {
  using Clock = std::chrono::steady_clock;
  Clock::time_point begun = Clock::now();
  for (const AssetEntry* entry : pack->entries(AssetLoader<Kind>::kind)) {
    found->push_back(pack->load<Kind>(entry->name));
    if (Clock::now() - begun < std::chrono::milliseconds(4)) continue;
    co_await nextFrame();
    begun = Clock::now();
  }
}

}  // namespace

Sequence prepareScreen(std::string name, float delay) {
  const double due = engine::clock().now() + delay;
  const PlaceOfScreen place(name);
  std::vector<Asset<SkeletonData>> figures;
  std::vector<Asset<AudioClip>> sounds;
  std::vector<Asset<Template>> parts;
  if (place.bundle != &resources()) {
    co_await read(place.bundle, &figures);
    co_await read(place.bundle, &sounds);
    co_await read(place.bundle, &parts);
  }
  const Asset<Template> screen = place.load();
  if (!screen) co_return;  // who opens it finds out
  co_await nextFrame();    // a long garden takes some time to build as well
  Preloading pictures(screen->prototype());
  do {
    co_await nextFrame();
  } while (!pictures.step() || engine::clock().now() < due);
}
