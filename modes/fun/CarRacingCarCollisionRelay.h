#pragma once

#include "core/Engine.h"
#include "engine/physics/Physics.h"

/// On the car and on Zorbi's head: tells the race which bubble they touch.
class CarRacingCarCollisionRelay : public Component, public engine::OverlapBeginHandler {
 public:
  void onOverlapBegin(engine::Collider& other) override;

 protected:
  void onActive() override;
};
