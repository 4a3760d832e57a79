#pragma once

#include "tools/builder/CharacterMotions.h"
#include "tools/builder/Figure.h"
#include "tools/builder/film/Cutouts.h"

namespace builder {

/// A character who plays in a film, with the motions that his parts need.
class Player {
 public:
  Player(const Path& figure, const MotionBook& motions);

  /// A motion's place in the skeleton.
  std::uint16_t learn(const XmlFile& file, pugi::xml_node element, const std::string& motion) {
    return motions_.placeIn(figure_.skeleton, motion, file, element);
  }
  const Motion& motion(std::uint16_t place) const;
  const engine::SkeletonData& skeleton() const { return figure_.skeleton; }
  /// None where nothing is seen.
  const Drawing* drawing(std::size_t part, std::size_t look) const { return drawings_[part].at(look); }

 private:
  Figure figure_;
  const MotionBook& motions_;
  std::vector<std::vector<const Drawing*>> drawings_;  // of each part's looks
};

/// What a character does in one scene:
///
///   <do t="4.6" motion="wave" from=".2" speed="1.5" hold="yes" flip="yes"/>  and then what follows it
///   <face t="1" until="1.5" look="-12 -10" mouth="o" eyes="open"/>           over that
///   <also motion="point-right" at="1.2" parts="arm-right" t="3" until="5"/>  these parts as in that moment
///   <hold picture="things-mango" hand="right" t="3" until="5" s="1.6" r="9"/>
class Actor {
 public:
  /// `pictures` are those that can be held.
  Actor(const XmlFile& file, pugi::xml_node element, Player& player,
        const std::map<std::string, Drawing, std::less<>>& pictures);
  /// `ground` is where his feet stand.
  void paint(_cairo* context, Cutouts& cutouts, const engine::Affine& ground, double time) const;

 private:
  using SkeletonData = engine::SkeletonData;
  using Pose = SkeletonData::Pose;
  struct Span {
    double begin, end;
    bool covers(double time) const { return begin <= time && time < end; }
    /// 0 to 1: what lies over him comes and goes softly.
    float strength(double time) const;
  };
  struct Face {
    Span span;
    int mouth, eyes;  // looks; below 0 they stay
    engine::Vec2 shift;
  };
  struct Also {
    Span span;
    SkeletonData::Clip clip;
    std::vector<std::size_t> parts;
    bool stands;
    double at;
  };
  struct Held {
    Span span;
    std::size_t part;
    const Drawing* picture;
    engine::Affine place;  // in the palm
  };

  static Span spanOf(const XmlFile& file, pugi::xml_node element);
  void addMotion(const XmlFile& file, pugi::xml_node element, bool mirrored);
  void addFace(const XmlFile& file, pugi::xml_node element);
  void addAlso(const XmlFile& file, pugi::xml_node element);
  std::size_t part(const XmlFile& file, pugi::xml_node element, const std::string& name) const;
  int look(const XmlFile& file, pugi::xml_node element, const char* attribute, const char* part) const;
  Pose pose(double time) const;

  Player& player_;
  SkeletonData::Clip clip_;
  std::vector<Face> faces_;
  std::vector<Also> also_;
  std::vector<Held> held_;
};

}  // namespace builder
