#include "engine/object/Log.h"

#include <cstdio>
#include <mutex>

namespace engine::log {

namespace {
std::mutex mutex;
std::function<void(Level, const std::string&)> listener;
}  // namespace

void write(Level level, const std::string& text) {
  static constexpr const char* names[] = {"trace", "warning", "error"};
  const std::lock_guard lock(mutex);
  std::fprintf(stderr, "%s: %s\n", names[static_cast<int>(level)], text.c_str());
  if (listener) listener(level, text);
}

void listen(std::function<void(Level, const std::string&)> newListener) {
  const std::lock_guard lock(mutex);
  listener = std::move(newListener);
}

}  // namespace engine::log
