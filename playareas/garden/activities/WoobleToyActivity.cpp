#include "playareas/garden/activities/WoobleToyActivity.h"

#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "playareas/garden/SpawnPartilcleControl.h"

using engine::seconds;

Sequence WoobleToyActivity::visit() {
  co_await play("Toy_Garden/Zo_Hanging_R");
  WoobleToyPunchAnimation = !WoobleToyPunchAnimation;
  co_await play(std::string("Toy_Garden/Woobly_Toy/") +
                (WoobleToyPunchAnimation ? "Zo_Kick_Left" : "Zo_punch_Left"));
  start(swingBack(), "swing back");
  co_await play("Toy_Garden/Woobly_Toy/Zo_Laugh_Left");
  co_await hopOff("Toy_Garden/Happy_Jumping", .3f, .2f, aside());
}

void WoobleToyActivity::onEvent(const std::string& event) {
  if (event == "Wobble toy Toing") sound(event);
  if (event == "Zo_Kick_Left_kung_fu" || event == "Zo_punch_Left_kung_fu" || event == "Hehehehehe_Laugh3")
    say(event);
  if (event == "Punch") isHit();
  if (event == "Zorbi_Dizzy_Effect") hits();
  if (event == "Wobble toy Zorbi Laugh") {
    SpawnPartilcleControl::Instance()->SetInActiveParticle("ZorbiDizziness");
    say(rider().characterName() == CharacterName::Pemmi ? "Wobble toy PM Laugh" : "Wobble_toy_Zorbi_Laugh");
  }
}

void WoobleToyActivity::isHit() {
  constexpr float blow = -216;
  sound("Punch");
  push(blow, true);
  showEffect(object(), !WoobleToyPunchAnimation);
}

void WoobleToyActivity::hits() {
  constexpr float back = -90;
  speed_ = back;
  sound("Punch_Wobble_toy");
  say("Zorbi_Dizzy_Effect");
  start(stagger(), "stagger");
  for (const bool isFirst : {false, true}) showEffect(rider().CharacterTransform(), isFirst);
}

void WoobleToyActivity::showEffect(Object& where, bool isFirst) const {
  SpawnPartilcleControl::Instance()->OnActivityStart(status(), where, isFirst);
}

Sequence WoobleToyActivity::stagger() {
  Object& body = rider().CharacterTransform();
  const float x = body.placement().localPosition().x;
  struct Step {
    float back;
    double time;
  };
  for (const auto& [back, time] : {Step{30, .2}, Step{20, .3}, Step{15, .2}}) {
    engine::tweenLocalX(body, x - back, time);
    co_await seconds(time);
  }
}

Sequence WoobleToyActivity::swingBack() {
  // He is hit 2.1 s after he has begun to laugh.
  constexpr double calm = 1.3, leans = .66;
  constexpr float away = -16, swing = 480;
  co_await seconds(calm);
  wanted_ = away;
  hurts_ = false;
  co_await seconds(leans);
  wanted_ = 0;
  push(swing, false);
}

void WoobleToyActivity::push(float speed, bool hurts) {
  speed_ += speed;
  hurts_ = hurts;
}

void WoobleToyActivity::onTapped() {
  constexpr float gently = -100;
  if (IsactivityFree()) push(gently, false);
}

void WoobleToyActivity::onFrame() {
  // A spring that comes to rest
  constexpr float stiff = 84, drag = 3.2f;
  constexpr float still = .3f, much = 5;
  if (wanted_ == 0 && angle_ == 0 && speed_ == 0) return;
  const float time = std::min(engine::clock().frameLength(), .04f);
  speed_ += (stiff * (wanted_ - angle_) - drag * speed_) * time;
  angle_ += speed_ * time;
  if (wanted_ == 0 && std::abs(angle_) < still && std::abs(speed_) < still) angle_ = speed_ = 0;
  body->placement().setRotation(angle_);
  _WoobleToyShadow->placement().setScale({1 + std::abs(angle_) / 200, 1, 1});
  const bool isHit = hurts_ && std::abs(angle_) > much;
  faceHit->setActive(isHit);
  face->setActive(!isHit);
}

void WoobleToyActivity::reset() {
  stop("swing back");
  stop("stagger");
  wanted_ = 0;
  SpawnPartilcleControl::Instance()->SetInActiveParticle("ZorbiDizziness");
  SpawnPartilcleControl::Instance()->SetInActiveParticle("Punch_Hit");
}
