#include "playareas/garden/characters/ZorbiDragControl.h"

#include "core/effects/ParticleSpawner.h"
#include "engine/time/Clock.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/BackGroundMoving.h"
#include "playareas/garden/Lawns.h"

using engine::seconds;

Sequence ZorbiDragControl::intro() {
  // He comes from the left, where the house is; his clip runs, slows down and brakes.
  constexpr float outside = -190;
  SetRayCastStatus(false);
  BackGroundMoving::EnableDisbaleScrollHandle(false);
  beFollowed();
  AudioControlNewCC::Instance()->SetSpicificAudio("lets_go_Starting", 0, CharacterName::Zorbi);
  placement().setLocalPosition({outside, 0});
  play("Toy_Garden/Running_Going_To Garden");
  co_await run(1.82, 262);
  co_await run(.52, 170);
  effect("dust_skidIntro", object(), {30, 6});
  co_await run(.3, 90);
  co_await seconds(.56);
  // From here on, a child who can't wait may have him.
  SetRayCastStatus(true);
  co_await seconds(play("Common/Happy_Walk/Zo_Idle_To_Happy_Walk_Left"));
  play("Common/Happy_Walk/Zo_Happy_Walk_Left", true);
  co_await run(2.13, 128);
  BackGroundMoving::EnableDisbaleScrollHandle(true);
  co_await seconds(play("Common/Happy_Walk/Zo_Happy_Walk_Left_R"));
  co_await seconds(play("Zo_Hi_Im_Zorbi"));
  co_await seconds(play("Vocals/Zo_Hey_Pemmi"));
  standInGarden();
}

Sequence ZorbiDragControl::run(double time, float speed) {
  constexpr float ahead = 420;
  for (const double end = engine::clock().now() + time; engine::clock().now() < end;) {
    co_await engine::nextFrame();
    const float way = speed * engine::clock().frameLength();
    const float x = placement().localPosition().x + way;
    placement().setLocalPosition({x, 0});
    if (x > Lawns::Instance()->seen().left + ahead) takeEyesAlong(way);
  }
}
