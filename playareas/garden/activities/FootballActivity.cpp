#include "playareas/garden/activities/FootballActivity.h"

Sequence FootballActivity::visit() {
  _counter = 0;
  co_await play("Toy_Garden/Zo_Football_Kick");
  // Away from the ball, which comes back to its spot, and not behind the banana.
  constexpr float way = -45;
  co_await hopOff("Toy_Garden/Zo_Happy_Jumping_Left", .3f, .2f, way);
}

void FootballActivity::onEvent(const std::string& event) {
  constexpr int touches = 3;
  if (event == "Play_Audio") sound(_counter++ < touches ? "Ball_Bounce" : "Ball_Kick");
  if (event == "Goal") net->play("ScaleAnimation");
  if (event == "Zo_Football_Kick_Laugh" || event == "Trampoline_Jumping_Happy2") say(event);
}
