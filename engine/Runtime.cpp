#include "engine/Runtime.h"

#include "engine/object/Resources.h"
#include "engine/object/World.h"
#include "engine/platform/Input.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Sequence.h"
#include "engine/time/Tasks.h"

namespace engine {

/// In the order in which they are made; each may use those before it, also while it ends.
struct Services {
  std::unique_ptr<Bundle> resources;
  Clock clock;
  Input input;
  Sequences sequences;
  DelayedCalls delayedCalls;
  World world;
  // Last, so that no worker still runs when the others end.
  Tasks tasks;
};

namespace {
Runtime* current = nullptr;
Services* services = nullptr;
}  // namespace

Runtime& runtime() { return *current; }
Clock& clock() { return services->clock; }
Input& input() { return services->input; }
Sequences& sequences() { return services->sequences; }
DelayedCalls& delayedCalls() { return services->delayedCalls; }
Tasks& tasks() { return services->tasks; }
World& world() { return services->world; }
const Bundle& resources() { return *services->resources; }

Runtime::Runtime(Setup setup) : setup_(std::move(setup)), services_(std::make_unique<Services>()) {
  current = this;
  services = services_.get();
  if (setup_.registerTypes) setup_.registerTypes();
  if (!setup_.assets.empty()) services->resources = std::make_unique<Bundle>("resources", setup_.assets);
  services->world.setScenes(setup_.scenes);
  if (!setup_.scenes.empty()) services->world.loadScene(0);
}

Runtime::~Runtime() {
  services->world.shutDown();
  services_.reset();
  services = nullptr;
  current = nullptr;
}

void Runtime::frame(double elapsed) {
  Services& s = *services_;
  s.clock.advance(elapsed);
  s.tasks.handOver();
  s.world.firstFrameSteps();
  s.world.frameSteps();
  s.delayedCalls.runDue();
  s.sequences.resumeDue();
  s.world.tellSizeChanges();
  s.sequences.resumeEndOfFrame();
  s.world.destroyDoomed();
  s.input.endFrame();
}

void Runtime::run() {}

}  // namespace engine
