/*
 * Prints log lines to stderr and hands them to one listener, under a single mutex that also guards
 * the listener's replacement. `failure` turns the exception being handled into an error line that
 * tells its component and source line, where these are known.
 */
#include "engine/object/Log.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <mutex>

#include "engine/object/Object.h"
#include "engine/object/Types.h"

namespace engine::log {

namespace {
std::mutex mutex;
std::function<void(Level, const std::string&)> listener;

/// A family that starts the game from a terminal reads there only what went wrong.
bool isTold(Level level) {
  static const bool all = std::getenv("ZORBI_TRACE") != nullptr;
  return all || level != Level::Trace;
}
}  // namespace

void write(Level level, const std::string& text) {
  static constexpr const char* names[] = {"trace", "warning", "error"};
  const std::lock_guard lock(mutex);
  if (isTold(level)) std::fprintf(stderr, "%s: %s\n", names[static_cast<int>(level)], text.c_str());
  // Traces that aren't printed reach the listener too. It runs while the mutex is held, so it must
  // neither log nor call `listen`.
  if (listener) listener(level, text);
}

void listen(std::function<void(Level, const std::string&)> newListener) {
  const std::lock_guard lock(mutex);
  listener = std::move(newListener);
}

void failure(std::string_view what, const Whose& whose) {
  std::string place(what);
  if (whose.component)
    place += " of " + whose.component->object().path() + " (" + whose.component->type().name() + ")";
  if (whose.line.line() > 0)
    place +=
        join(", ", std::filesystem::path(whose.line.file_name()).filename().string(), ":", whose.line.line());
  try {
    // Brings back the exception in flight to read its text; outside a catch block this would end
    // the process.
    throw;
  } catch (const std::exception& thrown) {
    error(place, ": ", thrown.what());
  } catch (...) {
    error(place, ": failed");
  }
}

}  // namespace engine::log
