/*
 * Plays a visit to the balloons: the friend takes out a pin, pops the first one and then waits
 * while the rest are popped. pinOut() runs beside his clip and times the pops to it, while visit()
 * goes through the waiting clips until none is left. Both work on the Balloons of the same object.
 */
#include "playareas/garden/activities/BallonActivity.h"

#include "engine/time/Clock.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/activities/Balloons.h"

using engine::seconds;

namespace {

std::string clip(const char* name) { return std::string("Toy_Garden/Pop balloons/Zo_") + name; }

}  // namespace

Balloons& BallonActivity::balloons() const { return *object().get<Balloons>(); }

Sequence BallonActivity::visit() {
  co_await play("Toy_Garden/Zo_Hanging_R");
  co_await play(clip("Look_To_Balloon"));
  start(pinOut(), "pin");
  co_await play(clip("Pinout_&_Pop_Balloon"));
  const std::string waits[] = {clip("Popping_Pointing_Idle"), clip("Popping_Pointing_To_Idle"), "Idle",
                               "Idle_EB", "Idle_New"};
  // Goes through the five clips in turn and starts over, so the sixth wait is the first again.
  for (std::size_t i = 0; balloons().left() > 0; ++i) {
    co_await watch(waits[i % std::size(waits)]);
    // The child has gone on to something else.
    constexpr double patience = 10;
    // Asked only between two clips, so the help may come somewhat later than 10 seconds after the
    // last pop.
    if (balloons().sinceLastPop() >= patience) balloons().PopBallonsInBetween();
  }
  // It is still ringing in his ears.
  co_await seconds(.25);
  co_await play(clip("Last_Balloon"));
  co_await hopOff("Toy_Garden/Happy_Jumping", .3f, .3f, aside());
}

Sequence BallonActivity::pinOut() {
  // Counted from the start of the clip: the first pop at 1.2 seconds, the others set up at 1.5,
  // the laugh at 2.5.
  co_await seconds(1.2);
  balloons().popFirst();
  co_await seconds(.3);
  balloons().SetBallonsAndRaycasting();
  co_await seconds(1);
  const CharacterName name = rider().characterName();
  const bool isPemmi = name == CharacterName::Pemmi;
  AudioControlNewCC::Instance()->SetSpicificAudio(
      isPemmi ? "PM_Wobble toy PM Laugh" : "Wobble_toy_Zorbi_Laugh", 0, name);
}

Sequence BallonActivity::watch(std::string name) {
  const double end = engine::clock().now() + rider().play(name);
  Balloons* const all = &balloons();
  // Ends with the clip or at once with the last balloon, whichever comes first.
  const auto isOver = [all, end] { return engine::clock().now() >= end || all->left() == 0; };
  co_await engine::until(isOver);
}

void BallonActivity::onEvent(const std::string& event) {
  for (const char* const own : {"Ohh2", "Yahhhh1", "Yahoo_2"})
    if (event == own) say(event);
  for (const char* const shared : {"Blink", "Pin_Power_Apper", "Pin power touch Object"})
    if (event == shared) sound(event);
}

void BallonActivity::reset() {
  // Stopped first, or a pinOut() still waiting would go on to work on balloons already cleared
  // away.
  stop("pin");
  balloons().PopBallonsInBetween();
}
