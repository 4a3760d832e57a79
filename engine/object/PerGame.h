#pragma once

#include <utility>

namespace engine {

/// How many games have ended in this process: tests play one after another.
inline int endedGames = 0;

/// A static value that ends with the game that set it; the next game finds the first value again.
///
///   static inline PerGame<bool> isDragObject = false;
template <class T>
class PerGame {
 public:
  PerGame() = default;
  PerGame(T first) : first_(std::move(first)) {}
  PerGame(const PerGame&) = default;

  T& now() const {
    if (std::exchange(game_, endedGames) != endedGames) value_ = first_;
    return value_;
  }
  operator T&() const { return now(); }
  T* operator->() const { return &now(); }
  T& operator=(T value) { return now() = std::move(value); }
  T& operator=(const PerGame& other) { return now() = other.now(); }

 private:
  T first_{};
  mutable T value_ = first_;
  mutable int game_ = endedGames;
};

}  // namespace engine
