#include "engine/Runtime.h"

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/animation/Animations.h"
#include "engine/audio/Mixer.h"
#include "engine/object/Log.h"
#include "engine/object/Resources.h"
#include "engine/object/Types.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Foreground.h"
#include "engine/platform/Http.h"
#include "engine/platform/Input.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Pace.h"
#include "engine/time/Sequence.h"
#include "engine/time/Tasks.h"
#include "engine/time/Tweens.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"

namespace engine {

// One list for each folder, in its types.cpp.
void registerAnimationTypes(Types& types);
void registerAudioTypes(Types& types);
void registerPhysicsTypes(Types& types);
void registerUiTypes(Types& types);
void registerVideoTypes(Types& types);

/// In the order in which they are made; each may use those before it, also while it ends.
struct Services {
  explicit Services(const Setup& setup);

  Folder dataFolder, cacheFolder;
  Settings settings;
  Preferences preferences;
  std::unique_ptr<Bundle> resources;
  Clock clock;
  Pace pace;
  Input input;
  Mixer mixer;  // sets up its surroundings, which the threads of the window's driver read
  Window window;
  std::unique_ptr<Renderer> renderer;
  GlyphAtlas glyphAtlas;
  Sequences sequences;
  DelayedCalls delayedCalls;
  Physics physics;
  Tweens tweens;
  Animations animations;
  Canvases canvases;
  EventSystem eventSystem;
  World world;
  Packs packs;
  // Towards the end, so that no worker still runs when the others go.
  Tasks tasks;
  Http http;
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
      mixer(setup.headless),
      window(setup.title, setup.width, setup.height, setup.headless),
      packs(besideResources(setup, ""), packSource(setup, settings), setup.data + "/packs"),
      outside(setup.headless) {}

namespace {
Runtime* current = nullptr;
Services* services = nullptr;
}  // namespace

Runtime& runtime() { return *current; }
Clock& clock() { return services->clock; }
Pace& pace() { return services->pace; }
Input& input() { return services->input; }
Window& window() { return services->window; }
Renderer& renderer() {
  if (!services->renderer) services->renderer = std::make_unique<Renderer>(services->window);
  return *services->renderer;
}
bool hasRenderer() { return bool(services->renderer); }
GlyphAtlas& glyphAtlas() { return services->glyphAtlas; }
Mixer& mixer() { return services->mixer; }
Sequences& sequences() { return services->sequences; }
DelayedCalls& delayedCalls() { return services->delayedCalls; }
Physics& physics() { return services->physics; }
Tweens& tweens() { return services->tweens; }
Animations& animations() { return services->animations; }
Tasks& tasks() { return services->tasks; }
Canvases& canvases() { return services->canvases; }
EventSystem& eventSystem() { return services->eventSystem; }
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
  registerAnimationTypes(types());
  registerAudioTypes(types());
  registerPhysicsTypes(types());
  registerUiTypes(types());
  registerVideoTypes(types());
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
  ++endedGames;
}

void Runtime::frame(double elapsed) {
  Services& s = *services_;
  if (paused_) return s.clock.pass(elapsed);
  s.clock.advance(elapsed);
  s.tasks.handOver();
  s.packs.step();
  s.eventSystem.takeInput();
  s.world.firstFrameSteps();
  s.physics.frame(s.clock.frameLength());
  s.world.frameSteps();
  s.tweens.step();
  s.animations.step();
  s.delayedCalls.runDue();
  s.sequences.resumeDue();
  s.tweens.beginNew();
  s.animations.settle();
  s.canvases.layOut();
  ScrollView::settleAll();
  s.canvases.layOut();
  if (!setup_.headless) log::guarded("drawing", [&s] { renderer().show([&s] { s.canvases.draw(); }); });
  s.sequences.resumeEndOfFrame();
  s.outside.step();
  s.world.destroyDoomed();
  s.input.endFrame();
}

void Runtime::run() {
  using Time = std::chrono::steady_clock;
  using Seconds = std::chrono::duration<double>;
  Time::time_point last = Time::now();
  for (long left = setup_.frames; !quit_; quit_ = quit_ || --left == 0) {
    window().poll();
    if (setup_.isCalled && setup_.isCalled()) comeForward();
    if (input().stirred()) pace().stir(clock().realNow());
    const Time::time_point begin = Time::now();
    frame(Seconds(begin - last).count());
    last = begin;
    if (paused_) {
      window().rest(0.1);
      continue;
    }
    const double display = window().rate(), rate = pace().rate(clock().realNow(), display);
    // A display that waits for its own picture has taken this time already.
    const auto next = begin + Seconds(0.95 / rate);
    if (rate < display)
      window().rest(Seconds(next - Time::now()).count());  // until somebody touches it
    else
      std::this_thread::sleep_until(next);
  }
}

void Runtime::quit() {
  quit_ = true;
  onQuit.raise();
}

void Runtime::stay() {
  quit_ = false;
  comeForward();
}

void Runtime::losePointers() {
  services_->input.loseAll();
  services_->eventSystem.loseAll();
}

void Runtime::setPaused(bool paused) {
  if (paused_ == paused) return;
  if (paused) losePointers();
  paused_ = paused;
  mixer().setPaused(paused);
  world().tellPause(paused);
}

void Runtime::setFocused(bool focused) {
  if (!focused) losePointers();
  world().tellFocus(focused);
}

}  // namespace engine
