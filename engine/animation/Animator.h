#pragma once

#include <string_view>
#include <vector>

#include "engine/animation/Animations.h"
#include "engine/animation/AnimatorData.h"
#include "engine/object/Object.h"

namespace engine {

/// Moves its object and what lies below it through named states: a button's press, a tile that pops in, a
/// book that opens. Code plays a state by name, or sets triggers, numbers and switches that lead from one to
/// the next.
///
/// It begins in its first state whenever it becomes active. While it is on, it overrules code and tweens on
/// everything that any of its states moves; what the present state leaves out is as it was before. Switched
/// off or removed, it leaves the last values. Everything takes effect at its next update.
class Animator : public Component, public Animated {
 public:
  /// Lost while the animator is off or its object inactive.
  void setTrigger(std::string_view name);
  void resetTrigger(std::string_view name);
  void setNumber(std::string_view name, int value);
  void setSwitch(std::string_view name, bool on);

  /// From its start.
  void play(std::string_view state);
  /// By the number that `hash` gives for its name; 0 starts the present state again.
  void play(int hash);
  static int hash(std::string_view state);
  /// Back to the first state; together with `advance(0)`, to the default pose at once.
  void rebind();
  void advance(double seconds);
  /// The present state's name.
  std::string_view state() const;

  const Asset<AnimatorData>& data() const { return data_; }
  void setData(Asset<AnimatorData> data);

  void animate() override;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  /// Something that a state moves.
  struct Moved {
    std::uint16_t part = 0;
    std::uint8_t property = 0;
    Ref<Object> object;
    float original = 0, written = 0;
  };
  void bind();
  void enter(std::size_t state, double time);
  bool takeWay(const std::vector<AnimatorData::Way>& ways);
  void apply();
  void call(const std::string& operation);
  int* value(std::string_view parameter, AnimatorData::Kind kind);

  Asset<AnimatorData> data_;
  std::vector<int> values_;  // of the parameters
  std::vector<Moved> moved_;
  std::size_t state_ = 0;
  Playhead head_;
  double animatedAt_ = 0;
};

}  // namespace engine
