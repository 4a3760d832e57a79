#include "engine/animation/Curve.h"

#include <algorithm>

namespace engine {

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {
  std::stable_sort(keys_.begin(), keys_.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

float Curve::at(float time) const {
  const auto next = std::upper_bound(keys_.begin(), keys_.end(), time,
                                     [](float t, const Key& key) { return t < key.time; });
  if (next == keys_.begin()) return keys_.empty() ? 0 : keys_.front().value;
  const Key& last = *(next - 1);
  if (next == keys_.end()) return last.value;
  return mix(last.value, next->value, eased(last.ease, (time - last.time) / (next->time - last.time)));
}

float Curve::highest() const {
  float highest = keys_.empty() ? 0 : keys_.front().value;
  for (const Key& key : keys_) highest = std::max(highest, key.value);
  return highest;
}

Curve FieldType<Curve>::read(std::string_view text, const ReadPlace& place) {
  std::vector<Curve::Key> keys;
  for (std::string_view item : data::split(text, ';')) {
    std::vector<std::string_view> words = data::split(item, ' ');
    std::erase(words, std::string_view());
    if (words.size() == 1 && keys.empty()) return static_cast<float>(data::number(words[0]));
    if (words.size() != 2 && words.size() != 3)
      throw DataError("a curve's key is a time, a value and an ease: \"" + std::string(item) + "\"");
    Curve::Key key{static_cast<float>(data::number(words[0])), static_cast<float>(data::number(words[1]))};
    if (words.size() == 3) key.ease = FieldType<Ease>::read(words[2], place);
    keys.push_back(key);
  }
  return keys;
}

}  // namespace engine
