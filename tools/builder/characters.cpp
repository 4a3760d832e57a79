// Characters: every SVG below assets/characters/ is a figure of parts with joints, as described in rig.md
// there. Its parts become a page of pictures, and one file holds its joints, the shared motions and its
// clips.

#include <algorithm>
#include <cmath>

#include "tools/builder/CharacterClips.h"
#include "tools/builder/PicturePacker.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources turn out differently.
constexpr const char* version = "characters 1";

/// Layout units for each unit of the drawing. Figures are mostly seen at a third to two thirds of their size.
constexpr double pictureScale = .5;
constexpr float smallest = .7f;

using engine::SkeletonData;

class CharacterMaker {
 public:
  CharacterMaker(const Path& file, std::string name) : name_(std::move(name)) {
    std::string svg = readFile(file);
    // Hidden alternatives are pictures like the others. Blanks keep the lines and places as they are.
    constexpr std::string_view hidden = "display=\"none\"";
    for (std::size_t at = 0; (at = svg.find(hidden, at)) != std::string::npos;)
      svg.replace(at, hidden.size(), hidden.size(), ' ');
    sheet_ = std::make_shared<SvgSheet>(file.string(), svg);
  }

  SkeletonData readParts() {
    SkeletonData skeleton;
    const pugi::xml_node root = sheet_->root();
    skeleton.size = root.attribute("data-size").as_float(1);
    const float legs = root.attribute("data-unit").as_float(1),
                head = root.attribute("data-head").as_float(legs);
    for (pugi::xml_node group : root.children("g")) skeleton.parts.push_back(readPart(group, skeleton.size));
    linkParts(skeleton, legs, head);
    return skeleton;
  }

  std::vector<Drawing> takeDrawings() { return std::move(drawings_); }

 private:
  [[noreturn]] void fail(pugi::xml_node element, const std::string& what) const {
    throw Fault(sheet_->name(), sheet_->lineOf(element), what);
  }
  std::vector<float> numbers(pugi::xml_node element, const char* name, std::size_t count) const {
    try {
      return engine::data::numbers(element.attribute(name).value(), count);
    } catch (const engine::DataError& failure) {
      fail(element, std::string(name) + ": " + failure.what());
    }
  }

  SkeletonData::Part readPart(pugi::xml_node group, float size) {
    SkeletonData::Part part;
    part.name = group.attribute("id").value();
    const auto joint = numbers(group, "data-pivot", 2);
    part.joint = {joint[0], joint[1]};
    part.order = group.attribute("data-z").as_float();
    if (group.attribute("data-box")) part.looks.push_back(readLook(group, "", size));
    for (pugi::xml_node look : group.children("g"))
      if (look.attribute("data-shape"))
        part.looks.push_back(readLook(look, look.attribute("data-shape").value(), size));
    return part;
  }

  SkeletonData::Look readLook(pugi::xml_node group, const std::string& shape, float size) {
    const auto box = numbers(group, "data-box", 4);
    Drawing drawing;
    drawing.id = group.attribute("id").value();
    drawing.name = "characters/" + name_ + "/" + drawing.id;
    std::replace(drawing.name.begin(), drawing.name.end(), '.', '-');
    drawing.sheet = sheet_;
    drawing.box = {box[0], box[1], box[2], box[3]};
    drawing.scale = pictureScale * std::max(size, smallest);
    // Pictures are whole layout units large.
    const auto covered = [&](float length) {
      return static_cast<float>(std::ceil(length * drawing.scale - 1e-6) / drawing.scale);
    };
    SkeletonData::Look look{shape, drawing.name, {box[0], box[1], covered(box[2]), covered(box[3])}};
    drawings_.push_back(std::move(drawing));
    return look;
  }

  void linkParts(SkeletonData& skeleton, float legs, float head) const {
    const auto indexOf = [&](const std::string& name) {
      const auto found = std::find_if(skeleton.parts.begin(), skeleton.parts.end(),
                                      [&](const auto& p) { return p.name == name; });
      return found == skeleton.parts.end() ? -1 : static_cast<int>(found - skeleton.parts.begin());
    };
    for (SkeletonData::Part& part : skeleton.parts) {
      const pugi::xml_node group = sheet_->find(part.name);
      const std::string parent = group.attribute("data-parent").value();
      part.parent = indexOf(parent);
      if (!parent.empty() && part.parent < 0) fail(group, "no part \"" + parent + "\"");
    }
    skeleton.prepare();
    for (SkeletonData::Part& part : skeleton.parts) {
      int above = part.parent;
      while (above >= 0 && skeleton.parts[static_cast<std::size_t>(above)].name != "head")
        above = skeleton.parts[static_cast<std::size_t>(above)].parent;
      part.shiftScale = above >= 0 ? head : legs;
    }
  }

  std::string name_;
  std::shared_ptr<const SvgSheet> sheet_;
  std::vector<Drawing> drawings_;
};

}  // namespace

void addCharacters(Build& build) {
  const Path folder = build.assets() / "characters";
  const std::vector<Path> texts = filesBelow(folder, ".xml");
  for (const Path& file : filesBelow(folder, ".svg")) {
    const std::string name = file.stem();
    std::vector<Path> inputs = texts;
    inputs.push_back(file);
    build.add(
        {.name = "character-" + name,
         .inputs = inputs,
         .recipe = version,
         .run = [file, name, texts](Output& output) {
           CharacterMaker maker(file, name);
           SkeletonData skeleton = maker.readParts();
           const MotionBook motions(texts);
           for (const Path& text : texts) addClips(XmlFile(text), motions, name, skeleton);
           const engine::Bytes bytes = writeSkeleton(std::move(skeleton));
           writeFile(output.path("skeleton"), {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
           output.add("skeleton", "characters/" + name, "skeleton");
           packPictures(output, "page", maker.takeDrawings());
         }});
  }
}

}  // namespace builder
