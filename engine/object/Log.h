#pragma once

#include <functional>
#include <source_location>
#include <sstream>
#include <string>
#include <string_view>

namespace engine {
class Component;
}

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

/// The component that a handler belongs to, and the line it comes from where it has no name of its own.
struct Whose {
  Whose(const Component& component) : component(&component) {}
  Whose(const Component* component, std::source_location line = {}) : component(component), line(line) {}
  const Component* component;  // or none
  std::source_location line;
};

/// Writes down the exception that is being handled.
void failure(std::string_view what, const Whose& whose);

/// Runs one handler of the frame loop: what it throws is logged with `what` it was and whose, and the loop
/// goes on.
template <class F>
bool guarded(std::string_view what, const Whose& whose, F&& handler) {
  try {
    handler();
    return true;
  } catch (...) {
    failure(what, whose);
    return false;
  }
}
template <class F>
bool guarded(std::string_view what, F&& handler) {
  return guarded(what, nullptr, std::forward<F>(handler));
}

}  // namespace engine::log
