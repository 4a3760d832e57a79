/*
 * Tells a Types registry by which names the tweens, particle effects and animators are known, with
 * their enums and fields. registerAnimationTypes() is the way in and calls one helper for each of
 * the three groups; they share nothing but the registry. A field is given either as a plain member
 * or as a getter with its setter. Where no string stands beside a member, its name can only come
 * from the member itself, so renaming the member renames the field.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/EffectPool.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/Skeleton.h"
#include "engine/time/AuthoredTweens.h"
#include "engine/time/Pace.h"
#include "engine/ui/GraphicType.h"

namespace engine {

namespace {

// Each T makes a type of its own, so each needs a name from the caller. The fields' names are
// written out, and stay as they are when a member of Entry is renamed.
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
  // These names don't depend on the enum's numbers. A skeleton's file does: it stores an Ease as
  // its number, so reordering the enum leaves the names here intact but changes what such files
  // mean.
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
  types.add<FullSpeed>();
  // The four lists are registered under the singular, as each name stands for one item: "move" for
  // an entry of `moves`.
  types.add<AuthoredTweens>()
      .fields<&AuthoredTweens::atOnce>()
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
  // Named by hand, as the nested type is called just Burst.
  types.add<Burst>("ParticleBurst").fields<&Burst::at, &Burst::count, &Burst::times, &Burst::gap>();
  // The members are those of ParticleSettings. The bursts are a list and need items(), which
  // splits the plain fields into two calls.
  addGraphic<ParticleSystem>(types)
      .fields<&ParticleSettings::pictures, &ParticleSettings::picturesInTurn, &ParticleSettings::columns,
              &ParticleSettings::rows, &ParticleSettings::colours, &ParticleSettings::shines,
              &ParticleSettings::delay, &ParticleSettings::length, &ParticleSettings::loops,
              &ParticleSettings::playsAtOnce, &ParticleSettings::destroyedAtEnd, &ParticleSettings::rate>()
      .items("burst", &ParticleSettings::bursts)
      .fields<&ParticleSettings::shape, &ParticleSettings::evenly, &ParticleSettings::area,
              &ParticleSettings::direction, &ParticleSettings::spread, &ParticleSettings::outward,
              &ParticleSettings::speed, &ParticleSettings::gravity, &ParticleSettings::drag,
              &ParticleSettings::sway, &ParticleSettings::swayTime, &ParticleSettings::rock,
              &ParticleSettings::leftBehind, &ParticleSettings::life, &ParticleSettings::size,
              &ParticleSettings::angle, &ParticleSettings::spin, &ParticleSettings::tumble,
              &ParticleSettings::facesWay, &ParticleSettings::sizeOverLife,
              &ParticleSettings::opacityOverLife, &ParticleSettings::colourOverLife>();
  types.add<EffectPool>();
}

void addAnimators(Types& types) {
  // Goes through setData(), so that whatever the setter does beside storing also happens for
  // registered data.
  types.add<Animator>().field<&Animator::data, &Animator::setData>();
  // Only `animation` and `loop` are set directly as members; the others go through their setters.
  addGraphic<Skeleton>(types)
      .field<&Skeleton::data, &Skeleton::setData>()
      .fields<&Skeleton::animation, &Skeleton::loop>()
      .field<&Skeleton::zoom, &Skeleton::setZoom>()
      .field<&Skeleton::shown, &Skeleton::setShown>();
}

}  // namespace

// A new type of this kind has to be added to one of these helpers to be registered from here.
void registerAnimationTypes(Types& types) {
  addTweens(types);
  addEffects(types);
  addAnimators(types);
}

}  // namespace engine
