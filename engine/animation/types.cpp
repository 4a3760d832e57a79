#include "engine/animation/Animator.h"
#include "engine/animation/EffectPool.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/Skeleton.h"
#include "engine/time/AuthoredTweens.h"
#include "engine/time/Pace.h"
#include "engine/ui/GraphicType.h"

namespace engine {

namespace {

template <class T>
void addAuthoredTween(Types& types, std::string name) {
  using Entry = AuthoredTweens::Entry<T>;
  types.add<Entry>(std::move(name))
      .field("id", &Entry::id)
      .field("to", &Entry::to)
      .field("seconds", &Entry::seconds)
      .field("delay", &Entry::delay)
      .field("ease", &Entry::ease)
      .field("loops", &Entry::loops)
      .field("loop", &Entry::loop);
}

void addTweens(Types& types) {
  types.values<Ease>({{"Linear", Ease::Linear},
                      {"InSine", Ease::InSine},
                      {"OutSine", Ease::OutSine},
                      {"InOutSine", Ease::InOutSine},
                      {"InQuad", Ease::InQuad},
                      {"OutQuad", Ease::OutQuad},
                      {"InOutQuad", Ease::InOutQuad},
                      {"InCubic", Ease::InCubic},
                      {"OutCubic", Ease::OutCubic},
                      {"InOutCubic", Ease::InOutCubic},
                      {"InOutQuart", Ease::InOutQuart},
                      {"InBack", Ease::InBack},
                      {"OutBack", Ease::OutBack},
                      {"Smooth", Ease::Smooth},
                      {"Hold", Ease::Hold}});
  types.values<Loop>(
      {{"Restart", Loop::Restart}, {"ThereAndBack", Loop::ThereAndBack}, {"AddingUp", Loop::AddingUp}});
  addAuthoredTween<Vec2>(types, "PointTween");
  addAuthoredTween<float>(types, "NumberTween");
  types.add<FullSpeed>("FullSpeed");
  types.add<AuthoredTweens>("AuthoredTweens")
      .field("atOnce", &AuthoredTweens::atOnce)
      .items("move", &AuthoredTweens::moves)
      .items("scale", &AuthoredTweens::scales)
      .items("turn", &AuthoredTweens::turns)
      .items("fade", &AuthoredTweens::fades);
}

void addEffects(Types& types) {
  using Shape = ParticleSettings::Shape;
  types.values<Shape>({{"Point", Shape::Point},
                       {"Disc", Shape::Disc},
                       {"Ring", Shape::Ring},
                       {"Box", Shape::Box},
                       {"Frame", Shape::Frame}});
  using Burst = ParticleSettings::Burst;
  types.add<Burst>("ParticleBurst")
      .field("at", &Burst::at)
      .field("count", &Burst::count)
      .field("times", &Burst::times)
      .field("gap", &Burst::gap);
  addGraphic<ParticleSystem>(types, "ParticleSystem")
      .field("pictures", &ParticleSettings::pictures)
      .field("picturesInTurn", &ParticleSettings::picturesInTurn)
      .field("columns", &ParticleSettings::columns)
      .field("rows", &ParticleSettings::rows)
      .field("colours", &ParticleSettings::colours)
      .field("shines", &ParticleSettings::shines)
      .field("delay", &ParticleSettings::delay)
      .field("length", &ParticleSettings::length)
      .field("loops", &ParticleSettings::loops)
      .field("playsAtOnce", &ParticleSettings::playsAtOnce)
      .field("destroyedAtEnd", &ParticleSettings::destroyedAtEnd)
      .field("rate", &ParticleSettings::rate)
      .items("burst", &ParticleSettings::bursts)
      .field("shape", &ParticleSettings::shape)
      .field("evenly", &ParticleSettings::evenly)
      .field("area", &ParticleSettings::area)
      .field("direction", &ParticleSettings::direction)
      .field("spread", &ParticleSettings::spread)
      .field("outward", &ParticleSettings::outward)
      .field("speed", &ParticleSettings::speed)
      .field("gravity", &ParticleSettings::gravity)
      .field("drag", &ParticleSettings::drag)
      .field("sway", &ParticleSettings::sway)
      .field("swayTime", &ParticleSettings::swayTime)
      .field("rock", &ParticleSettings::rock)
      .field("leftBehind", &ParticleSettings::leftBehind)
      .field("life", &ParticleSettings::life)
      .field("size", &ParticleSettings::size)
      .field("angle", &ParticleSettings::angle)
      .field("spin", &ParticleSettings::spin)
      .field("tumble", &ParticleSettings::tumble)
      .field("facesWay", &ParticleSettings::facesWay)
      .field("sizeOverLife", &ParticleSettings::sizeOverLife)
      .field("opacityOverLife", &ParticleSettings::opacityOverLife)
      .field("colourOverLife", &ParticleSettings::colourOverLife);
  types.add<EffectPool>("EffectPool");
}

void addAnimators(Types& types) {
  types.add<Animator>("Animator").field("data", &Animator::data, &Animator::setData);
  addGraphic<Skeleton>(types, "Skeleton")
      .field("data", &Skeleton::data, &Skeleton::setData)
      .field("animation", &Skeleton::animation)
      .field("loop", &Skeleton::loop)
      .field("zoom", &Skeleton::zoom, &Skeleton::setZoom)
      .field("shown", &Skeleton::shown, &Skeleton::setShown);
}

}  // namespace

void registerAnimationTypes(Types& types) {
  addTweens(types);
  addEffects(types);
  addAnimators(types);
}

}  // namespace engine
