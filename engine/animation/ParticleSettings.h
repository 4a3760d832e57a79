#pragma once

#include <vector>

#include "engine/animation/Curve.h"
#include "engine/render/Picture.h"

namespace engine {

/// Each particle draws its own number from between the two; in data "0.8 1.4", or one number for all.
struct Range {
  float low = 0, high = 0;
  Range() = default;
  Range(float both) : low(both), high(both) {}
  Range(float from, float to) : low(from), high(to) {}
  friend bool operator==(Range, Range) = default;
};
template <>
struct FieldType<Range> : PlainField<Range> {
  static Range read(std::string_view text, const ReadPlace&);
};

/// How an effect looks, as templates write it. Lengths are layout units, angles degrees, 0 to the right and
/// counter-clockwise, times seconds.
struct ParticleSettings {
  /// Where particles are born: within or along `area` around the middle of the rectangle.
  enum class Shape { Point, Disc, Ring, Box, Frame };
  struct Burst {
    float at = 0;
    Range count = 10;
    int times = 1;
    float gap = 0.1f;
  };

  // What is seen: one of the pictures each, or one cell of a picture cut into columns and rows.
  std::vector<Asset<Picture>> pictures;
  /// Each shows all pictures in turn over its life.
  bool picturesInTurn = false;
  int columns = 1, rows = 1;
  std::vector<Colour> colours;
  /// Adds light, as glows and sparks do.
  bool shines = false;

  // When
  float delay = 0, length = 1;
  bool loops = false;
  bool playsAtOnce = true;
  /// For effects that nobody takes away.
  bool destroyedAtEnd = false;
  float rate = 0;  // a second
  std::vector<Burst> bursts;

  // From where and whereto
  Shape shape = Shape::Point;
  /// Those of one burst stand at equal distances: along the ring or frame, across the box, or as a fan around
  /// a point.
  bool evenly = false;
  /// 0 by 0 is as large as the rectangle.
  Vec2 area;
  float direction = 90, spread = 0;
  /// The direction is away from the middle.
  bool outward = false;
  Range speed;
  float gravity = 0;
  /// The part of its speed that a particle loses in a second, of what is left.
  float drag = 0;
  /// Swings sideways on its way, as leaves and balloons do.
  Range sway;
  Range swayTime = 2;
  /// How far it tilts while it swings, in degrees.
  Range rock;
  /// They stay where they are when the emitter moves on.
  bool leftBehind = false;

  // Of each particle
  Range life = 1;
  /// 1 is the picture's own size.
  Range size = 1;
  Range angle, spin;
  /// Degrees a second about its own width, as paper does in the air.
  Range tumble;
  /// Turned to where it flies.
  bool facesWay = false;
  // Over its life, from 0 to 1
  Curve sizeOverLife = 1, opacityOverLife = 1;
  std::vector<Colour> colourOverLife;
};

}  // namespace engine
