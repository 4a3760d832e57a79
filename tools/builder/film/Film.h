#pragma once

#include "tools/builder/film/Actor.h"
#include "tools/builder/film/Movement.h"

namespace builder {

/// A film as its storyboard tells it: scenes, one after another, of layers through which a camera looks. On
/// them stand pictures of the sheets beside the storyboard, groups of these, and actors. How it is written
/// stands in assets/packs/qneducation/film/README.md.
class Film {
 public:
  /// Its characters and their motions are in the folder `characters`.
  Film(const Path& storyboard, const Path& characters);

  int width() const { return width_; }
  int height() const { return height_; }
  double length() const { return length_; }
  /// One moment; can be called by several threads.
  void paint(_cairo* context, double time) const;
  /// Lets go of what was drawn for the moments so far.
  void rest() { cutouts_->clear(); }

 private:
  struct Thing {
    Movement movement;
    const Drawing* picture = nullptr;
    std::shared_ptr<const Actor> actor = nullptr;
    std::vector<Thing> group = {};
  };
  struct Scene {
    double begin, length, fade;
    std::vector<Thing> layers;
  };

  void readSheets(const Path& folder);
  Thing read(pugi::xml_node element, double length);
  std::vector<Thing> readAll(pugi::xml_node element, double length);
  Player& player(pugi::xml_node actor);
  void paint(_cairo* context, const Scene& scene, double time) const;
  void paint(_cairo* context, const Thing& thing, const engine::Affine& place, float opacity,
             double time) const;
  void paintAll(_cairo* context, const std::vector<Thing>& things, const engine::Affine& place,
                double time) const;

  XmlFile file_;
  Path characters_;
  MotionBook motions_;
  int width_, height_;
  double length_ = 0;
  std::map<std::string, Drawing, std::less<>> pictures_;
  std::map<std::string, Player> players_;
  std::vector<Scene> scenes_;
  std::unique_ptr<Cutouts> cutouts_ = std::make_unique<Cutouts>();
};

}  // namespace builder
