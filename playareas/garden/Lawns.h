#pragma once

#include <functional>

#include "core/LiveInstance.h"

namespace engine {
class Graphic;
class ScrollView;
class Skeleton;
}  // namespace engine

/// The ground of the garden, on the content of its scroll view: four lines, one behind the other, on which
/// everything stands. Each line is an object without a size, at its height and at the garden's left end; who
/// stands on it is its child, his x the way through the garden, his y 0. So he is drawn before the toys of
/// his own line and behind those before it.
class Lawns : public Component, public LiveInstance<Lawns> {
 public:
  /// From the back to the front: back, middle and front lawn, and the path.
  Ref<Object> Layer4, Layer2, Layer1, BGLayer;

  /// Where somebody comes down who is let go with his feet here: the first line below. At the house there is
  /// only the path. In the content's coordinates, from its left end and its top, y up.
  Object& below(Vec2 feet) const;
  /// The same line, or the next one before it on which somebody can be seen there: no toy hides more than his
  /// legs.
  Object& inSight(Object& line, float x) const;
  /// Would somebody who stands there be seen whole?
  bool showsWhole(const Object& line, float x) const { return crowding(line, x, nullptr) == 0; }
  /// Where on a line he is seen best, and stands least before a thing, if there is one: the nearer to `x`,
  /// the better. Only where `isFree`.
  float clearPlace(const Object& line, float x, float furthest, const Object* thing = nullptr,
                   const std::function<bool(float)>& isFree = {}) const;
  /// A thing stands in another place now.
  void rearrange() { tall_.clear(); }
  /// The line on which something stands, a toy for example.
  Object& of(const Object& thing) const;
  float heightOf(const Object& line) const;
  /// How large they are who stand there: 1 on the path.
  float scaleOf(const Object& line) const;

  /// From a point on the screen, in layout units, to the garden's own coordinates; and back.
  Vec2 fromScreen(Vec2 point) const;
  Vec2 toScreen(Vec2 point) const;
  /// How wide the garden is, and what of it is seen, by its left and right end.
  float width() const;
  struct Span {
    float left = 0, right = 0;
  };
  Span seen() const;
  /// In view, or in a moment.
  bool isNear(const Object& thing) const;
  /// Far from view, a figure goes on with what it does, but nobody draws it.
  void drawNearby(engine::Skeleton& figure) const;
  /// Moves the garden by so much, as far as its ends allow; tells how far it went.
  float scroll(float way);

 protected:
  void onCreate() override { takeInstance(*this); }

 private:
  engine::ScrollView& view() const;
  struct Tall;
  void findTallThings() const;
  /// How much of somebody lies where these things are: from 0 to 12.
  template <class Which>
  int overlap(Vec2 feet, Which isMeant) const;
  /// The same of what stands nearer, and of a thing.
  int crowding(const Object& line, float x, const Object* thing) const;

  /// What may hide somebody, and on which line it stands.
  struct Tall {
    Ref<Object> line;
    Ref<engine::Graphic> part;
    engine::Rect place;
  };
  mutable std::vector<Tall> tall_;
};
