#include "engine/ui/Preloading.h"

#include <chrono>
#include <utility>

#include "engine/Runtime.h"
#include "engine/object/Log.h"
#include "engine/render/Texture.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Text.h"

namespace engine {

namespace {

void collect(const Object& object, const SeenInParts* parts, std::vector<Ref<Graphic>>& found) {
  for (const auto& component : object.componentList())
    if (const auto* own = dynamic_cast<const SeenInParts*>(component.get())) parts = own;
  for (const auto& component : object.componentList())
    // A text is made for its place on the screen, which it doesn't have yet.
    if (auto* const graphic = dynamic_cast<Graphic*>(component.get());
        graphic && graphic->enabled() && !dynamic_cast<Text*>(graphic) &&
        (!parts || parts->isSeenAtFirst(*graphic)))
      found.emplace_back(*graphic);
  for (const auto& child : object.childList())
    if (child->activeSelf()) collect(*child, parts, found);
}

using Time = std::chrono::steady_clock;

/// All that get ready at once share a few milliseconds of each frame.
Time::time_point endOfShare() {
  static long frame = -1;
  static Time::time_point end;
  const long now = clock().frameNumber();
  if (std::exchange(frame, now) != now) end = Time::now() + std::chrono::milliseconds(3);
  return end;
}

}  // namespace

Preloading::Preloading(const Object& scene) {
  if (!runtime().setup().headless) collect(scene, nullptr, waiting_);
}

bool Preloading::step() {
  const Time::time_point end = endOfShare();
  if (!waiting_.empty()) {
    for (; !waiting_.empty() && Time::now() < end; waiting_.pop_back())
      log::guarded("drawing", *waiting_.back(),
                   [&] { waiting_.back()->draw(drawn_, canvases().pixelsPerUnit()); });
    return false;  // what is left of this frame may be too short for a texture
  }
  bool all = true;
  for (const Mesh::Run& run : drawn_.runs) {
    if (Time::now() > end) return false;
    if (run.texture && !run.texture->load()) all = false;
  }
  return all;
}

Sequence preload(Preloading pictures) {
  while (!pictures.step()) co_await nextFrame();
}

}  // namespace engine
