#include "tools/play/Driver.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <thread>

#include "app/PictureFile.h"
#include "engine/object/Types.h"
#include "engine/object/World.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvases.h"

using namespace engine;

namespace {

Setup unseen(Setup setup, const std::string& data, Driver::Draws draws) {
  setup.headless = draws == Driver::Draws::WhenAsked;
  setup.data = data;
  return setup;
}

bool endsWithPath(const Object& object, std::string_view path) {
  const std::size_t slash = path.rfind('/');
  if (object.name() != path.substr(slash + 1)) return false;
  if (slash == path.npos) return true;
  const Ref<Object> parent = object.parent();
  return parent && endsWithPath(*parent, path.substr(0, slash));
}

Object* findBelow(const Object& object, std::string_view path) {
  if (!object.activeInHierarchy() || object.doomed()) return nullptr;
  if (endsWithPath(object, path)) return const_cast<Object*>(&object);
  for (const auto& child : object.childList())
    if (Object* found = findBelow(*child, path)) return found;
  return nullptr;
}

void write(const Object& object, int depth, std::string& text) {
  text += std::string(static_cast<std::size_t>(depth) * 2, ' ') + object.name() +
          (object.activeSelf() ? "" : " (off)");
  for (const auto& component : object.componentList()) text += " " + component->type().name();
  text += '\n';
  for (const auto& child : object.childList()) write(*child, depth + 1, text);
}

/// 1 until the first pages have been seen; with 0 they never come.
constexpr const char* firstPages = "AppLaunchCountForHelp";

}  // namespace

Driver::Driver(Setup setup, double frame, Draws draws, const std::string& data)
    : frame_(frame),
      runtime_(unseen(std::move(setup), data.empty() ? data_.path : data, draws)),
      finger_(runtime_, 0, frame) {
  // An unused one would stay when this process is killed.
  if (!data.empty()) std::filesystem::remove(data_.path);
  if (preferences().number(firstPages, -1) == -1) preferences().set(firstPages, 0);
}

void Driver::beNewFamily() const { preferences().set(firstPages, 1); }

void Driver::wait(double seconds) {
  for (long left = std::lround(seconds / frame_); left > 0; --left) runtime_.frame(frame_);
}

bool Driver::waitUntil(const std::function<bool()>& condition, double atMost) {
  for (long left = std::lround(atMost / frame_); !condition(); --left) {
    if (left <= 0) return false;
    runtime_.frame(frame_);
  }
  return true;
}

bool Driver::waitForArrival(const std::function<bool()>& hasArrived) {
  const auto afterBreath = [&] {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return hasArrived();
  };
  return waitUntil(afterBreath, 120);
}

Ref<Object> Driver::find(std::string_view path) const {
  for (const Scene* scene : {&world().scene(), &world().kept()})
    for (const auto& root : scene->roots())
      if (Object* found = findBelow(*root, path)) return *found;
  return nullptr;
}

Object& Driver::get(std::string_view path) const {
  if (const Ref<Object> found = find(path)) return *found;
  throw std::runtime_error("no object \"" + std::string(path) + "\"");
}

Vec2 Driver::middle(std::string_view path) const { return Finger::middle(get(path)); }
void Driver::tap(std::string_view path) { finger_.tap(middle(path)); }
void Driver::drag(std::string_view from, std::string_view to, double seconds) {
  finger_.drag(middle(from), middle(to), seconds);
}

void Driver::key(Key key) {
  input().key(key, true);
  runtime_.frame(frame_);
  input().key(key, false);
  runtime_.frame(frame_);
}

void Driver::type(const std::string& text) {
  input().text(text);
  runtime_.frame(frame_);
}

void Driver::resize(int width, int height) {
  window().resize(width, height);
  runtime_.frame(frame_);
}

void Driver::savePicture(const std::filesystem::path& file) { save(canvases().capture(), file); }

std::string Driver::tree(std::string_view path) const {
  std::string text;
  if (!path.empty())
    write(get(path), 0, text);
  else
    for (const Scene* scene : {&world().scene(), &world().kept()})
      for (const auto& root : scene->roots()) write(*root, 0, text);
  return text;
}
