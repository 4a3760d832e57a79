#include "playareas/garden/activities/SlideActivity.h"

#include "engine/time/Clock.h"
#include "playareas/garden/AudioControlNewCC.h"

namespace {

/// The way of his hips from the top, in equal parts of the time.
constexpr Vec2 track[] = {{0, 0}, {50, -14}, {100, -54}, {150, -108}, {202, -162}, {256, -194}, {320, -212}};
constexpr float pieces = std::size(track) - 1;

}  // namespace

void SlideActivity::onCreate() { top_ = seat->placement().localPosition().xy(); }

Sequence SlideActivity::visit() {
  co_await play("Sliding/Zo_N_Slidding_P");
  const std::string whose = rider().characterName() == CharacterName::Pemmi ? "PM" : "Zo";
  const bool first = std::exchange(alternateSoundForSlide, !alternateSoundForSlide);
  AudioControlNewCC::Instance()->SetSpicificAudio(whose + (first ? "_Slide_1" : "_Slide_2"), 0,
                                                  rider().characterName());
  co_await slide(rider().play("Sliding/Zo_N_Slidding"));
  // He shoots out over its end.
  constexpr float further = 120;
  co_await hopOff("Sliding/Zo_N_Slidding_R", 0, .14f, further);
  putSeat(0);
}

Sequence SlideActivity::slide(double time) {
  for (const double begin = engine::clock().now(); engine::clock().now() < begin + time;) {
    co_await engine::nextFrame();
    putSeat(static_cast<float>(std::min(1., (engine::clock().now() - begin) / time)));
  }
}

void SlideActivity::putSeat(float way) {
  // He leans with the slope, though not all of it.
  constexpr float lean = .7f;
  const float at = way * pieces;
  const auto piece = static_cast<std::size_t>(std::min(at, pieces - 1));
  const Vec2 slope = track[piece + 1] - track[piece];
  const Vec2 place = top_ + engine::mix(track[piece], track[piece + 1], at - static_cast<float>(piece));
  const float degrees = std::atan2(slope.y, slope.x) * 180 / std::numbers::pi_v<float>;
  seat->placement().setLocalPosition(place);
  seat->placement().setRotation(way > 0 ? lean * degrees : 0);
}

void SlideActivity::reset() { putSeat(0); }
