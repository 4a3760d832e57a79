#pragma once

#include <optional>

#include "engine/animation/Animations.h"
#include "engine/animation/ParticleSettings.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Many small pictures that fly, fall and fade: confetti, sparks, balloons, glows. It is drawn at its place
/// among its siblings and scales with its parents. An effect is one such system or several below each other.
///
/// It draws its numbers from a source of its own, so that a game's draws stay the same with it or without.
class ParticleSystem : public Graphic, public ParticleSettings, public Animated {
 public:
  ParticleSystem() { setTakesTouches(false); }

  // With all systems below.
  void play();
  /// No new particles; those that fly go on.
  void stop();
  void clear();
  /// Is there still something to see, or to come?
  bool running() const;

  /// Of this system alone: off, it plays on without new particles.
  bool emits() const { return emits_; }
  void setEmits(bool emits) { emits_ = emits; }
  float longestLife() const { return life.high; }
  std::size_t count() const { return particles_.size(); }

  /// One particle as code wants it, whether the system plays or not.
  struct Start {
    Vec2 position, velocity;
    Vec3 rotation;
    float life = 1, size = 1;
    Colour colour;
    int cell = 0;
  };
  void emit(const Start& start);
  /// Takes away the topmost particle at this point, in the rectangle's own coordinates, and tells where it
  /// was. A small one is as large as a child's fingertip.
  std::optional<Vec2> take(Vec2 point);

  void draw(Mesh& mesh, float pixelsPerUnit) override;
  /// One that takes touches does so where a particle is.
  bool covers(Vec2 point) const override { return at(point) != particles_.end(); }
  void animate() override;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  struct Particle {
    Vec2 position, velocity;
    Vec3 rotation, spin;
    float age = 0, life = 1, size = 1;
    Colour colour;
    int picture = 0, cell = 0;
    float sway = 0, swayTime = 1, rock = 0, phase = 0;
  };

  void start();
  /// What is due up to that many seconds after the start.
  void release(double time);
  void add(float wanted);
  /// `share` (0 to 1) is its place among those of its burst.
  Particle born(float share);
  Vec2 birthplace(float share) const;
  void fly(Particle& particle, float seconds) const;
  void keepBehind();
  const Asset<Picture>& pictureOf(const Particle& particle) const;
  /// How far it is on its way from one side to the other, -1 to 1.
  static float swing(const Particle& particle);
  /// Its middle, as it is seen.
  static Vec2 middle(const Particle& particle);
  std::vector<Particle>::const_iterator at(Vec2 point) const;
  void drawOne(const Particle& particle, Mesh& mesh) const;

  std::vector<Particle> particles_;
  double begun_ = 0, now_ = 0, released_ = 0;
  float owed_ = 0;  // a part of the next particle
  std::size_t dealt_ = 0;
  bool playing_ = false, played_ = false, emits_ = true;
  Affine before_;
};

}  // namespace engine
