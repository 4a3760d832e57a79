#pragma once

#include <vector>

#include "engine/object/FieldType.h"
#include "engine/time/Ease.h"

namespace engine {

/// A number that changes over time, drawn with keys: parts of clips, easings and particles over their life
/// follow such curves. Before its first key and after its last a curve keeps that key's value.
///
/// In data: "0 0.2; 0.6 1.1 OutQuad; 1 1", each key a time, a value and, when it isn't Smooth, the ease
/// towards the next key. A single number is a curve that never changes.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    Ease ease = Ease::Smooth;
    friend bool operator==(const Key&, const Key&) = default;
  };

  Curve() = default;
  Curve(float value) : keys_{{0, value}} {}
  /// Sorted by time; of two keys at one time the later one holds from there on.
  Curve(std::vector<Key> keys);

  bool empty() const { return keys_.empty(); }
  const std::vector<Key>& keys() const { return keys_; }
  /// 0 when the curve is empty.
  float at(float time) const;
  float highest() const;

  friend bool operator==(const Curve&, const Curve&) = default;

 private:
  std::vector<Key> keys_;
};

template <>
struct FieldType<Curve> : PlainField<Curve> {
  static Curve read(std::string_view text, const ReadPlace& place);
};

}  // namespace engine
