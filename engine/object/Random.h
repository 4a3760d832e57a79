#pragma once

#include <random>

namespace engine {

/// The source of all chance in the game; a test seeds it to see the same round again. Worker threads have
/// their own.
class Random {
 public:
  Random() : engine_(std::random_device{}()) {}
  explicit Random(std::uint32_t seed) : engine_(seed) {}
  void seed(std::uint32_t seed) { engine_.seed(seed); }
  /// From `low` up to but not including `high`; `low` when there is nothing between them.
  int whole(int low, int high) {
    return high <= low ? low : std::uniform_int_distribution<int>(low, high - 1)(engine_);
  }
  /// Both ends are possible.
  float real(float low = 0, float high = 1) {
    return low + (high - low) * static_cast<float>(engine_() / 4294967295.0);
  }
  bool coin() { return engine_() & 1u; }

 private:
  std::mt19937 engine_;
};

/// The calling thread's source.
Random& random();

}  // namespace engine
