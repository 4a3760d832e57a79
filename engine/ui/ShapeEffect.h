#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

/// Base of what stands behind an object's words or picture in their shape. It is a graphic of its own and so
/// has its own colour, alpha and switch; touches go through.
class ShapeEffect : public Graphic {
 public:
  ShapeEffect();

  /// In layout units, to the right and up.
  Vec2 distance() const { return distance_; }
  void setDistance(Vec2 distance);
  /// The words' or picture's own alpha counts too, so that both fade together.
  bool fadesAlong() const { return fadesAlong_; }
  void setFadesAlong(bool on) { fadesAlong_ = on; }

  Colour shownColour() const override;

 protected:
  void onActive() override { redraw(); }
  void onInactive() override { redraw(); }
  /// The words or the picture; none when they are switched off.
  Graphic* shape() const;

 private:
  Vec2 distance_{2, -2};
  bool fadesAlong_ = true;
};

}  // namespace engine
