#pragma once

#include <optional>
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
/// off or removed, it leaves the last values. Everything takes effect at its next update, in this frame.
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
  void settle() override;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  /// Something that a state moves.
  struct Moved {
    std::uint16_t part = 0;
    std::uint8_t property = 0;
    Ref<Object> object;
    Ref<Component> component;  // whose alpha or field it is
    float original = 0;
    std::optional<float> written;
  };
  void bind();
  void bind(Moved& moved);
  float read(const Moved& moved) const;
  void write(const Moved& moved, float value) const;
  void enter(std::size_t state);
  /// Takes the first way that is open, if there is one.
  bool takeWay();
  bool isOpen(const AnimatorData::Way& way) const;
  void apply();
  void call(const std::string& operation);
  void setValue(std::string_view parameter, AnimatorData::Parameter::Kind kind, int value);

  Asset<AnimatorData> data_;
  std::vector<int> values_;  // of the parameters
  std::vector<Moved> moved_;
  std::size_t state_ = 0;
  std::optional<std::size_t> wanted_;  // with its next update
  Playhead head_;
  bool changed_ = false;  // since its last update
  double animatedAt_ = 0;
};

}  // namespace engine
