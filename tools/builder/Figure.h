#pragma once

#include "engine/animation/SkeletonData.h"
#include "tools/builder/PicturePacker.h"

namespace builder {

/// A character as he is drawn: his joints, and the drawing of each part and its alternatives. How his sheet
/// is made stands in assets/characters/rig.md.
class Figure {
 public:
  explicit Figure(std::string name) : name_(std::move(name)) {}

  void readFigure(const Path& file);
  /// What he wears or holds at times. It is drawn for Zorbi and moves along to where others have that joint.
  void readThings(const Path& file);

  engine::SkeletonData skeleton;
  /// By the names that the skeleton's pictures have.
  std::vector<Drawing> drawings;

 private:
  using SkeletonData = engine::SkeletonData;
  [[noreturn]] void fail(pugi::xml_node element, const std::string& what) const;
  std::vector<float> numbers(pugi::xml_node element, const char* name, std::size_t count) const;
  SkeletonData::Part* find(std::string_view name);
  SkeletonData::Part& addPart(pugi::xml_node group, engine::Vec2 joint);
  void link(pugi::xml_node group);
  /// Shifts shrink with the legs, on the head with the skull.
  float shiftScaleOf(const SkeletonData::Part& part) const;
  void addLooks(pugi::xml_node group, SkeletonData::Part& part, engine::Vec2 shift);
  SkeletonData::Look readLook(pugi::xml_node group, const std::string& shape, engine::Vec2 shift);

  std::string name_;
  std::shared_ptr<const SvgSheet> sheet_;  // being read
  float legs_ = 1, head_ = 1;
};

}  // namespace builder
