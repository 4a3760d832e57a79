#pragma once

namespace engine {

/// How a movement is spread over its time. "In" starts gently, "Out" arrives gently; the Back ones swing past
/// their end.
enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InOutQuart,
  InBack,
  OutBack,
  /// Between two keys of a drawn movement: gentle at both ends, or no movement until the next key.
  Smooth,
  Hold,
};

/// Of every tween that names none.
inline constexpr Ease defaultEase = Ease::OutQuad;
inline constexpr float defaultOvershoot = 1.70158f;

/// How much of the way is done (0 to 1, or a little beyond) when `part` of the time is over.
float eased(Ease ease, float part, float overshoot = defaultOvershoot);

}  // namespace engine
