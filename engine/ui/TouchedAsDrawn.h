#pragma once

#include <map>

#include "engine/render/Picture.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Below its object, pictures take touches only where there is something to see: a finger on who stands
/// behind the empty corner of a tree gets him, not the tree.
class TouchedAsDrawn : public Component {
 public:
  /// Is this picture below such a component, and empty at a point of its own coordinates?
  static bool letsThrough(Graphic& graphic, Vec2 point);
  /// Does the point lie outside its triangles? That is known at once, but they also hold what is empty
  /// between its parts.
  static bool isBeside(Graphic& graphic, Vec2 point);

 private:
  /// Where a picture shows something: small squares in rows, from the top down.
  struct Ink {
    explicit Ink(const Picture& picture);
    bool at(Vec2 place) const;
    int width, height;
    std::vector<bool> squares;
  };
  const Ink& inkOf(const std::shared_ptr<const Picture>& picture);

  /// Of the pictures that were touched.
  std::map<std::shared_ptr<const Picture>, Ink> inks_;
};

}  // namespace engine
