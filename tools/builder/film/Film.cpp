#include "tools/builder/film/Film.h"

#include <cairo.h>

#include "engine/object/Log.h"

namespace builder {

using engine::Affine;

Film::Film(const Path& storyboard, const Path& characters)
    : file_(storyboard), characters_(characters), motions_(filesBelow(characters, ".xml")) {
  const pugi::xml_node root = file_.root();
  file_.expect(root, "width height length", "sounds moods scene");
  width_ = static_cast<int>(file_.number(root, "width"));
  height_ = static_cast<int>(file_.number(root, "height"));
  readSheets(storyboard.parent_path());
  for (pugi::xml_node scene : root.children("scene")) {
    file_.expect(scene, "id length music fade", "line layer sound");
    const double length = file_.number(scene, "length");
    scenes_.push_back({length_, length, file_.number(scene, "fade", 0), readAll(scene, length)});
    length_ += length;
  }
  if (std::abs(length_ - file_.number(root, "length")) > .01)
    throw file_.fault(root, engine::log::join("its scenes last ", length_, " s"));
}

// What is seen

void Film::readSheets(const Path& folder) {
  for (const Path& path : filesBelow(folder, ".svg")) {
    const auto sheet = std::make_shared<SvgSheet>(path.string(), readFile(path));
    const auto collect = [&](const auto& self, pugi::xml_node element) -> void {
      for (pugi::xml_node group : element.children("g")) {
        self(self, group);
        const std::vector<double> box = sheet->numbers(group, "data-box");
        if (box.size() != 4) continue;
        Drawing drawing{.name = sheet->text(group, "id"), .sheet = sheet};
        drawing.id = drawing.name;
        drawing.box = {box[0], box[1], box[2], box[3]};
        drawing.cut = group.attribute("data-edge").as_string() == std::string_view("cut");
        pictures_.emplace(drawing.name, std::move(drawing));
      }
    };
    collect(collect, sheet->root());
  }
}

Player& Film::player(pugi::xml_node actor) {
  const std::string name = file_.text(actor, "id");
  const Path figure = characters_ / (name + ".svg");
  if (!std::filesystem::exists(figure)) throw file_.fault(actor, "nobody is called \"" + name + "\"");
  return players_.try_emplace(name, figure, motions_).first->second;
}

Film::Thing Film::read(pugi::xml_node element, double length) {
  const std::string_view kind = element.name();
  Thing thing{.movement = Movement(file_, element, length)};
  if (kind == "actor") {
    file_.expect(element, "id at to ease r o", "do key face also hold");
    thing.actor = std::make_shared<Actor>(file_, element, player(element), pictures_);
  } else if (kind == "picture") {
    file_.expect(element, "id at to ease r o loop phase", "key");
    const auto found = pictures_.find(file_.text(element, "id"));
    if (found == pictures_.end()) throw file_.fault(element, "no such picture");
    thing.picture = &found->second;
  } else {
    file_.expect(element, "at to ease r o loop phase", "key picture group actor");
    thing.group = readAll(element, length);
  }
  return thing;
}

std::vector<Film::Thing> Film::readAll(pugi::xml_node element, double length) {
  std::vector<Thing> things;
  for (pugi::xml_node child : element.children()) {
    const std::string_view kind = child.name();
    if (kind == "layer" || kind == "picture" || kind == "group" || kind == "actor")
      things.push_back(read(child, length));
  }
  return things;
}

// How it is painted

void Film::paint(cairo_t* context, double time) const {
  cairo_set_source_rgb(context, 0x14 / 255., 0x3A / 255., 0x2A / 255.);
  cairo_paint(context);
  auto scene =
      std::find_if(scenes_.rbegin(), scenes_.rend(), [&](const Scene& s) { return s.begin <= time; });
  paint(context, *scene, time);
  // The scene before goes on under the one that appears.
  const double passed = time - scene->begin;
  if (passed >= scene->fade || std::next(scene) == scenes_.rend()) return;
  cairo_push_group(context);
  paint(context, *std::next(scene), time);
  cairo_pop_group_to_source(context);
  cairo_paint_with_alpha(context, 1 - passed / scene->fade);
}

void Film::paint(cairo_t* context, const Scene& scene, double time) const {
  const engine::Vec2 middle{static_cast<float>(width_) / 2, static_cast<float>(height_) / 2};
  for (const Thing& layer : scene.layers) {
    const Movement::Place camera = layer.movement.at(time - scene.begin);
    paint(context, layer, camera.ofCamera(middle), camera.opacity, time - scene.begin);
  }
}

void Film::paintAll(cairo_t* context, const std::vector<Thing>& things, const Affine& place,
                    double time) const {
  for (const Thing& thing : things) {
    const Movement::Place own = thing.movement.at(time);
    paint(context, thing, place * own.ofThing(), own.opacity, time);
  }
}

void Film::paint(cairo_t* context, const Thing& thing, const Affine& place, float opacity,
                 double time) const {
  if (opacity <= .001f) return;
  if (thing.picture) return cutouts_->paint(context, *thing.picture, place, opacity);
  // What belongs together fades as one.
  const bool fades = opacity < .999f;
  if (fades) cairo_push_group(context);
  if (thing.actor)
    thing.actor->paint(context, *cutouts_, place, time);
  else
    paintAll(context, thing.group, place, time);
  if (!fades) return;
  cairo_pop_group_to_source(context);
  cairo_paint_with_alpha(context, opacity);
}

}  // namespace builder
