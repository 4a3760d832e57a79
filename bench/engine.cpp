/*
 * Measures what the engine costs, in two ways. Some figures come from a Runtime inside this
 * process, which is fed frames of a fixed length and timed by the thread's processor time; the
 * others start the built programs beside this one and look at them from outside, by the clock or
 * by their resident memory. Both use temporary data folders, so no figure depends on a player's
 * saved data. The budgets at the end only name the functions, and nothing is measured until one is
 * called.
 */
#include <SDL.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "app/Game.h"
#include "bench/Budgets.h"
#include "bench/DrawnGame.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Renderer.h"
#include "engine/time/Sequence.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasDrawer.h"
#include "tools/play/TemporaryFolder.h"

using namespace engine;

namespace {

constexpr double frameLength = 1 / 60.0;

/// The engine drawing as it does for the child, on a machine that may have no display.
struct Drawing {
  // The folder is declared before the runtime because its path is needed here; it also outlives
  // the runtime, as members go in reverse order.
  Drawing() : runtime(setup(folder.path)) {}
  static Setup setup(const std::string& data) {
    allowNoDisplay();
    Setup setup = gameSetup();
    // No scene of the game is loaded, so that only what a measurement makes itself is counted.
    setup.scenes.clear();
    setup.data = data;
    return setup;
  }
  /// The cheapest of several stretches, a frame.
  template <class Frame>
  static double cost(Frame&& frame) {
    // Seconds, averaged over 20 frames; the least of four such stretches is the one least
    // disturbed by other things.
    double best = 1e9;
    for (int round = 0; round < 4; ++round) {
      const double start = threadTime();
      for (int i = 0; i < 20; ++i) frame();
      best = std::min(best, (threadTime() - start) / 20);
    }
    return best;
  }

  TemporaryFolder folder;
  Runtime runtime;
};

/// 300 pictures, 80 texts, 4 characters, and 1,500 objects in all.
Ref<Object> makeBusyScreen(bool moving) {
  // 100 tiles with an icon and a badge each make 300 objects; 80 labels, 4 friends, 1,115 empty
  // ones and the root bring them to 1,500. Tiles stand in rows of twenty: number 25 has column 5
  // and row 1, and so lies at (-245, -90).
  const Ref<Object> screen = writtenTemplate(R"(
    <object name="Busy"><Canvas/><CanvasScaler/><Raycaster/>
      <repeat count="100" counter="i">
        <object name="Tile{i}" position="{i%20*55-520} {i//20*60-150}" size="48 52"><Image picture="kit/tile-rest"/>
          <object name="Icon" size="24 24" position="0 8"><Image picture="icons/play"/></object>
          <object name="Badge" size="16 16" position="18 20"><Image picture="icons/heart"/></object>
        </object>
      </repeat>
      <repeat count="80" counter="i">
        <object name="Label{i}" position="{i%20*55-520} {i//20*60-170}" size="50 24"><Text string="{i*7}" size="20" colour="#3D2A1E"/></object>
      </repeat>
      <repeat count="4" counter="i">
        <object name="Friend{i}" position="{i*280-420} -310" scale="0.5"><Skeleton data="characters/zorbi"/></object>
      </repeat>
      <repeat count="1115" counter="i"><object name="Empty{i}" size="10 10"/></repeat>
    </object>)")
                                 ->make();
  // Sixty tiles move without end; for a still screen the characters are switched off instead, as
  // nothing else in it is animated.
  if (moving)
    for (int i = 0; i < 60; ++i)
      tweenPosition(screen->child("Tile" + std::to_string(i)), {0, 0}, 30).endless();
  else
    for (int i = 0; i < 4; ++i) screen->child("Friend" + std::to_string(i))->setActive(false);
  return screen;
}

/// Draws a mesh with nothing but SDL's own calls.
void drawBare(const Mesh& mesh) {
  for (const Mesh::Run& run : mesh.runs) {
    const Vertex& first = mesh.vertices[static_cast<std::size_t>(run.firstVertex)];
    // The vertices are passed from the run's first one on, so the indices of a run count from
    // there. A run without a texture passes null and is drawn in plain colours.
    SDL_RenderGeometryRaw(
        renderer().device().get(), run.texture ? run.texture->native() : nullptr, &first.position.x,
        sizeof(Vertex), reinterpret_cast<const SDL_Color*>(&first.colour), sizeof(Vertex), &first.texture.x,
        sizeof(Vertex), run.vertexCount, mesh.indices.data() + run.firstIndex, run.indexCount, sizeof(int));
  }
}

/// What the engine's frame costs against bare SDL calls for the same triangles, which move in the meantime.
double busyFrame() {
  Drawing drawing;
  makeBusyScreen(true);
  // Lets first-time work such as loading pass before anything is timed.
  for (int i = 0; i < 30; ++i) drawing.runtime.frame(frameLength);
  double ours = 0, bare = 0;
  std::size_t triangles = 0;
  for (int round = 0; round < 8; ++round) {
    // Both sides are measured in turn in each round, so that a change in the machine's speed
    // affects them alike.
    ours += Drawing::cost([&] { drawing.runtime.frame(frameLength); });
    CanvasDrawer drawer;
    const Vec2 size = renderer().size();
    // The mesh is made anew as the tiles have moved. The transform puts the origin in the middle
    // and turns y round: at 1136 by 640, (100, 50) becomes (668, 270).
    const Mesh mesh = drawer.mesh({1, 0, 0, -1, size.x / 2, size.y / 2}, size);
    bare += Drawing::cost([&] { renderer().show([&] { drawBare(mesh); }); });
    triangles = mesh.indices.size() / 3;
  }
  // The sums are seconds over 8 rounds, so times 1000 / 8 = 125 gives milliseconds a frame.
  std::printf("# busy frame: %.3f ms, bare calls: %.3f ms, %zu triangles\n", ours * 125, bare * 125,
              triangles);
  return ours / bare;
}

double stillAllocations() {
  Drawing drawing;
  makeBusyScreen(false);
  for (int i = 0; i < 60; ++i) drawing.runtime.frame(frameLength);
  const long before = allocations();
  for (int i = 0; i < 60; ++i) drawing.runtime.frame(frameLength);
  // With a limit of 0, a single allocation within the 60 frames (about 0.017) is already too much.
  return static_cast<double>(allocations() - before) / 60;
}

struct Waiting : Component {
  // Far longer than the measured frames last, so no sequence ends in the meantime.
  Sequence wait() { co_await seconds(1000); }
};

double waitingSequences() {
  Drawing drawing;
  Waiting& owner = Object::make("owner")->add<Waiting>();
  const double without = Drawing::cost([&] { drawing.runtime.frame(frameLength); });
  for (int i = 0; i < 10000; ++i) owner.start(owner.wait());
  // What the same frame cost without the sequences is taken off, leaving the milliseconds for all
  // 10,000 of them.
  return (Drawing::cost([&] { drawing.runtime.frame(frameLength); }) - without) * 1000;
}

/// While the main scene is loaded behind the start-up scene and takes its place.
double longestFrameOfSceneChange() {
  const TemporaryFolder folder;
  Setup setup = Drawing::setup(folder.path);
  setup.scenes = gameSetup().scenes;
  Runtime runtime(setup);
  for (int i = 0; i < 30; ++i) runtime.frame(frameLength);
  // The main scene, the second in the setup's list, counted from 0.
  world().loadSceneInBackground(1);
  double longest = 0;
  // Counts down only while MainScreen can be found, so the frames just after the change are
  // included as well.
  for (int left = 20; left > 0; left -= world().find("MainScreen") ? 1 : 0) {
    const double start = threadTime();
    runtime.frame(frameLength);
    longest = std::max(longest, threadTime() - start);
  }
  return longest * 1000;
}

/// Another program of the build, running with a data folder of its own.
class Program {
 public:
  Program(const char* name, std::vector<std::string> options) {
    // The child inherits this environment: a video driver chosen before is kept, but the data
    // folder is always replaced. The game makes its check for a running copy with that folder, so
    // one that is being played doesn't get in the way.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("XDG_DATA_HOME", data_.path.c_str(), 1);
    options.insert(options.begin(), std::filesystem::canonical("/proc/self/exe").parent_path() / name);
    std::vector<char*> arguments;
    // These point into the strings, so options mustn't change from here on; the list has to end
    // with null.
    for (std::string& option : options) arguments.push_back(option.data());
    arguments.push_back(nullptr);
    if (posix_spawn(&process_, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0)
      throw std::runtime_error("can't start " + options.front());
  }
  ~Program() { end(); }
  double megabytes() const {
    long all = 0, resident = 0;
    std::ifstream("/proc/" + std::to_string(process_) + "/statm") >> all >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
  }
  void end() {
    // Process number 0 would send the signal to this program's own group.
    if (process_ > 0) kill(process_, SIGTERM);
    wait();
  }
  void wait() {
    if (process_ > 0) waitpid(process_, nullptr, 0);
    // Makes a second call harmless, such as the destructor's after wait().
    process_ = 0;
  }

 private:
  TemporaryFolder data_;
  pid_t process_ = 0;
};

double firstPicture() {
  double best = 1e9;
  for (int i = 0; i < 5; ++i) {
    // Clock time, not processor time, since the work happens in another process; it runs from the
    // start to the exit.
    const auto start = std::chrono::steady_clock::now();
    Program("zorbi", {"--frames", "2"}).wait();  // the scene is made at the end of the first frame
    best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
  }
  return best;
}

double memoryOverEmptyWindow() {
  // Both run side by side under the same conditions, and have three seconds to settle.
  const Program empty("empty-window", {}), game("zorbi", {});
  sleep(3);
  std::printf("# memory: %.1f MB, an empty window: %.1f MB\n", game.megabytes(), empty.megabytes());
  return game.megabytes() - empty.megabytes();
}

}  // namespace

double emptyWindowMegabytes() {
  const Program empty("empty-window", {});
  sleep(2);
  return empty.megabytes();
}

std::vector<Budget> engineBudgets() {
  // Each name carries its unit where it has one, and is what "bench --budgets" takes to pick a
  // single measurement.
  return {{"busy_frame_over_bare_calls", 2, busyFrame},
          {"allocations_in_a_still_frame", 0, stillAllocations},
          {"10000_waiting_sequences_ms", 1, waitingSequences},
          {"scene_change_longest_frame_ms", 33, longestFrameOfSceneChange},
          {"start_to_first_picture_s", 0.5, firstPicture},
          {"memory_over_an_empty_window_mb", 70, memoryOverEmptyWindow}};
}
