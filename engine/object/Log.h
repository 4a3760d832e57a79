#pragma once

#include <functional>
#include <sstream>
#include <string>

/// The log. Errors are only written down: they never stop or alarm anything. Texts reach it as they are.
namespace engine::log {

enum class Level { Trace, Warning, Error };

void write(Level level, const std::string& text);

/// Hands every line to `listener` as well, until the next call; tests look there for what went wrong.
void listen(std::function<void(Level, const std::string&)> listener);

template <class... Parts>
std::string join(const Parts&... parts) {
  std::ostringstream text;
  (text << ... << parts);
  return text.str();
}
template <class... Parts>
void trace(const Parts&... parts) {
  write(Level::Trace, join(parts...));
}
template <class... Parts>
void warning(const Parts&... parts) {
  write(Level::Warning, join(parts...));
}
template <class... Parts>
void error(const Parts&... parts) {
  write(Level::Error, join(parts...));
}

/// Runs one handler of the frame loop: what it throws is logged with `what` it was, and the loop goes on.
template <class F>
bool guarded(const char* what, F&& handler) {
  try {
    handler();
    return true;
  } catch (const std::exception& failure) {
    error(what, ": ", failure.what());
  } catch (...) {
    error(what, ": failed");
  }
  return false;
}

}  // namespace engine::log
