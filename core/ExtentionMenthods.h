#pragma once

#include <algorithm>
#include <initializer_list>
#include <string_view>
#include <vector>

#include "core/Engine.h"
#include "engine/object/Random.h"

/// Small operations that many screens and modes share.
namespace ExtentionMenthods {

/// In place, every order equally likely.
template <class T>
void Shuffle(std::vector<T>& list) {
  for (int n = static_cast<int>(list.size()); n > 1; --n)
    std::swap(list[static_cast<std::size_t>(engine::random().whole(0, n))],
              list[static_cast<std::size_t>(n - 1)]);
}
inline bool isOneOf(std::string_view name, std::initializer_list<std::string_view> names) {
  return std::find(names.begin(), names.end(), name) != names.end();
}
int TryParseInt(std::string_view value, int defaultValueToReturn);
float TryParseFloat(std::string_view value, float defaultValueToReturn);
/// Local position 0, scale 1, size delta 0: how a new screen begins.
void ResetRectTransform(Object& object);
/// Plays the opening half of the object's window transition; false when it has none.
bool OnWindowSpawned(Object& window);
/// The closing half, which also takes the top screen off the stack.
bool OnWindowDepawned(const Ref<Object>& window);

}  // namespace ExtentionMenthods
