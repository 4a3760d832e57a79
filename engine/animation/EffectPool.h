#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Object.h"

namespace engine {

/// Short effects, made once and shown many times: confetti, bursts, glows. It stands on an object of the
/// scene, under which those wait that have been shown. An effect is a template "Effects/" and its name, of
/// the built-in resources or of a loaded pack.
class EffectPool : public Component {
 public:
  /// An active effect under the parent, placed as its template says and named like it. None when there is no
  /// such template.
  Ref<Object> spawn(std::string_view name, Object& parent);
  /// Moves it here at once, where it stays in view until the delay is over and it can be used again. An
  /// effect that is on its way back already, or gone, is left alone.
  void despawn(const Ref<Object>& effect, double delay = 0);
  /// Lets go of those that wait: what follows may never show them.
  void clear();

 private:
  enum class State { Shown, Returning, Free };
  struct Entry {
    std::string name;
    Ref<Object> object;
    State state = State::Shown;
  };
  Entry* find(const Object* effect);
  void putAway(const Ref<Object>& effect);
  std::vector<Entry> entries_;
};

}  // namespace engine
