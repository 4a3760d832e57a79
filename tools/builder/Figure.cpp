/*
 * Builds a figure's skeleton from SVG sheets and lists the drawings that its looks need.
 * readFigure() comes first: it reads the scales, makes the parts and links them. readThings() then
 * adds the things meant for this figure, as looks of a part that exists or as a new part. Both
 * lead through readLook(), which gives a look and its drawing the same name. sheet_ is the sheet
 * being read, and faults are reported against it.
 */
#include "tools/builder/Figure.h"

#include <algorithm>
#include <cmath>

namespace builder {

using engine::SkeletonData;

namespace {

/// Layout units for each unit of the drawing. Figures are mostly seen at a third to two thirds of their size.
constexpr double pictureScale = .5;
constexpr float smallest = .7f;

}  // namespace

void Figure::readFigure(const Path& file) {
  sheet_ = SvgSheet::openAll(file.string(), readFile(file));
  const pugi::xml_node root = sheet_->root();
  // Read before the looks, whose drawings are scaled by it.
  skeleton.size = root.attribute("data-size").as_float(1);
  legs_ = root.attribute("data-unit").as_float(1);
  head_ = root.attribute("data-head").as_float(legs_);
  for (pugi::xml_node group : root.children("g")) {
    const auto joint = numbers(group, "data-pivot", 2);
    addLooks(group, addPart(group, {joint[0], joint[1]}), {});
  }
  // In a second pass, as a parent may stand after its child in the sheet. The shift scales below
  // walk up these links and so come later still.
  for (pugi::xml_node group : root.children("g")) link(group);
  skeleton.prepare();
  for (SkeletonData::Part& part : skeleton.parts) part.shiftScale = shiftScaleOf(part);
}

void Figure::readThings(const Path& file) {
  sheet_ = SvgSheet::openAll(file.string(), readFile(file));
  for (pugi::xml_node group : sheet_->root().children("g")) {
    const auto who = engine::data::split(group.attribute("data-for").value(), ' ');
    if (std::find(who.begin(), who.end(), name_) == who.end()) continue;
    const auto drawnAt = numbers(group, "data-pivot", 2);
    SkeletonData::Part* part = find(group.attribute("id").value());
    if (!part) {
      part = &addPart(group, {});
      link(group);
      part->shiftScale = shiftScaleOf(*part);
      const auto away = numbers(group, "data-at", 2);
      const engine::Vec2 from = part->parent < 0
                                    ? SkeletonData::ground
                                    : skeleton.parts[static_cast<std::size_t>(part->parent)].joint;
      // An offset of 10 and -4 at a scale of 2 from a joint at 100, 50 gives 120, 42. addLooks()
      // needs the result.
      part->joint = from + engine::Vec2{away[0], away[1]} * part->shiftScale;
    }
    // Moves the sheet's coordinates to the figure's, so that the drawn pivot lands on the joint.
    addLooks(group, *part, part->joint - engine::Vec2{drawnAt[0], drawnAt[1]});
  }
}

void Figure::fail(pugi::xml_node element, const std::string& what) const {
  throw Fault(sheet_->name(), sheet_->lineOf(element), what);
}
std::vector<float> Figure::numbers(pugi::xml_node element, const char* name, std::size_t count) const {
  try {
    return engine::data::numbers(element.attribute(name).value(), count);
  } catch (const engine::DataError& failure) {
    fail(element, std::string(name) + ": " + failure.what());
  }
}
SkeletonData::Part* Figure::find(std::string_view name) {
  const auto found = std::find_if(skeleton.parts.begin(), skeleton.parts.end(),
                                  [&](const auto& part) { return part.name == name; });
  return found == skeleton.parts.end() ? nullptr : &*found;
}

// The reference, like the pointers from find(), may go stale when the next part is added.
SkeletonData::Part& Figure::addPart(pugi::xml_node group, engine::Vec2 joint) {
  SkeletonData::Part& part = skeleton.parts.emplace_back();
  part.name = group.attribute("id").value();
  part.joint = joint;
  part.order = group.attribute("data-z").as_float();
  return part;
}

void Figure::link(pugi::xml_node group) {
  const std::string parent = group.attribute("data-parent").value();
  if (parent.empty()) return;
  const SkeletonData::Part* found = find(parent);
  if (!found) fail(group, "no part \"" + parent + "\"");
  // An index, since pointers don't outlast a growing list; the group's own part must have been
  // added by now.
  find(group.attribute("id").value())->parent = static_cast<int>(found - skeleton.parts.data());
}

// Starts at the parent, so the head itself still takes legs_ and only what hangs below it takes
// head_.
float Figure::shiftScaleOf(const SkeletonData::Part& part) const {
  for (int above = part.parent; above >= 0; above = skeleton.parts[static_cast<std::size_t>(above)].parent)
    if (skeleton.parts[static_cast<std::size_t>(above)].name == "head") return head_;
  return legs_;
}

void Figure::addLooks(pugi::xml_node group, SkeletonData::Part& part, engine::Vec2 shift) {
  // In a new part this becomes look 0, the one that motions fall back to for an unknown shape.
  if (group.attribute("data-box")) part.looks.push_back(readLook(group, "", shift));
  for (pugi::xml_node look : group.children("g"))
    if (look.attribute("data-shape")) {
      // Things that lie elsewhere on their sheet say where they are held.
      const bool own = look.attribute("data-pivot");
      const auto joint = own ? numbers(look, "data-pivot", 2) : std::vector<float>(2);
      part.looks.push_back(readLook(look, look.attribute("data-shape").value(),
                                    own ? part.joint - engine::Vec2{joint[0], joint[1]} : shift));
    }
}

SkeletonData::Look Figure::readLook(pugi::xml_node group, const std::string& shape, engine::Vec2 shift) {
  // A shape without a picture: it leaves no drawing behind.
  if (shape == "none") return {shape, "", {}};
  const auto box = numbers(group, "data-box", 4);
  Drawing drawing{.name = "characters/" + name_ + "/" + group.attribute("id").value(), .sheet = sheet_};
  std::replace(drawing.name.begin(), drawing.name.end(), '.', '-');
  drawing.id = group.attribute("id").value();
  drawing.box = {box[0], box[1], box[2], box[3]};
  // A figure of size 1 is drawn at .5, one of size .4 at .35, as if it were .7.
  drawing.scale = pictureScale * std::max(skeleton.size, smallest);
  // Pictures are whole layout units large.
  const auto covered = [&](float length) {
    // At a scale of .5 a length of 41 gives 20.5, rounded up to 21 and so 42. The small
    // subtraction keeps a rounding error from adding a whole unit.
    return static_cast<float>(std::ceil(length * drawing.scale - 1e-6) / drawing.scale);
  };
  drawings.push_back(drawing);
  return {shape, drawing.name, {box[0] + shift.x, box[1] + shift.y, covered(box[2]), covered(box[3])}};
}

}  // namespace builder
