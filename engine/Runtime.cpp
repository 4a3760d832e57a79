#include "engine/Runtime.h"

#include <filesystem>

#include "engine/object/Resources.h"
#include "engine/object/World.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Http.h"
#include "engine/platform/Input.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Sequence.h"
#include "engine/time/Tasks.h"

namespace engine {

/// In the order in which they are made; each may use those before it, also while it ends.
struct Services {
  explicit Services(const Setup& setup);

  Folder dataFolder, cacheFolder;
  Settings settings;
  Preferences preferences;
  std::unique_ptr<Bundle> resources;
  Clock clock;
  Input input;
  Sequences sequences;
  DelayedCalls delayedCalls;
  World world;
  // Towards the end, so that no worker still runs when the others go.
  Tasks tasks;
  Http http;
  Packs packs;
  Outside outside;
};

namespace {

/// The bundles lie side by side: the built-in resources, those installed with the game, and the folder of
/// packs.
std::string besideResources(const Setup& setup, const char* name) {
  return (std::filesystem::path(setup.assets).parent_path() / name).string();
}

std::string packSource(const Setup& setup, const Settings& settings) {
  const std::string address = settings.text("packs address");
  return address.empty() ? besideResources(setup, "packs") : address;
}

}  // namespace

Services::Services(const Setup& setup)
    : dataFolder(setup.data),
      cacheFolder(setup.data + "/cache"),
      settings(dataFolder),
      preferences(dataFolder),
      packs(besideResources(setup, ""), packSource(setup, settings), setup.data + "/packs"),
      outside(setup.headless) {}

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
const Folder& dataFolder() { return services->dataFolder; }
const Folder& cacheFolder() { return services->cacheFolder; }
Settings& settings() { return services->settings; }
Preferences& preferences() { return services->preferences; }
Http& http() { return services->http; }
Packs& packs() { return services->packs; }
Outside& outside() { return services->outside; }
World& world() { return services->world; }
const Bundle& resources() { return *services->resources; }

Runtime::Runtime(Setup setup) : setup_(std::move(setup)), services_(std::make_unique<Services>(setup_)) {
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
  s.packs.step();
  s.world.firstFrameSteps();
  s.world.frameSteps();
  s.delayedCalls.runDue();
  s.sequences.resumeDue();
  s.world.tellSizeChanges();
  s.sequences.resumeEndOfFrame();
  s.outside.openSheets();
  s.world.destroyDoomed();
  s.input.endFrame();
}

void Runtime::run() {}

}  // namespace engine
