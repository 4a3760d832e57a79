#pragma once

#include "core/Engine.h"
#include "engine/render/AtlasPage.h"
#include "engine/ui/Preloading.h"

/// On the garden's content: keeps ready the pictures of what is in view or soon will be, and lets go of those
/// that are far away. All of the garden's would fill a small tablet.
class NearbyPictures : public Component, public engine::SeenInParts {
 public:
  bool isSeenAtFirst(const engine::Graphic& graphic) const override;

 protected:
  void onFirstFrame() override;
  void onFrame() override;

 private:
  /// Where it stands, by its left and right end.
  Vec2 placeOf(const engine::Graphic& graphic) const;

  struct Page {
    std::shared_ptr<const engine::AtlasPage> page;
    /// Where its pictures stand, from left to right.
    std::vector<Vec2> places;
  };
  std::vector<Page> pages_;
};
