#include "tools/builder/SheetTemplates.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace builder {

namespace {

constexpr int none = -1;

struct Point {
  double x = 0, y = 0;
};

/// A group of the sheet: a picture, or only a place.
struct Thing {
  pugi::xml_node group;
  std::string id, picture;
  Point pivot;
  Box box;
  int parent = none;
  bool hidden = false;
};

class Sheet {
 public:
  Sheet(const SvgSheet& source, const std::vector<Drawing>& drawings) : source_(source) {
    apart_ = source.root().attribute("data-foot").value() == std::string_view("each");
    if (!apart_) foot_ = pointOf(source.root(), "data-foot", {});
    collect(source.root(), drawings);
    for (const Thing& thing : things_) wanted_.push_back(find(thing));
    for (int i = 0; i < count(); ++i) {
      int above = i, steps = 0;
      while (above != none && ++steps <= count()) above = wanted_[at(above)];
      if (above != none) throw source.fault(things_[at(i)].group, "it hangs on itself");
    }
    for (int i = 0; i < count(); ++i) things_[at(i)].parent = parentOf(i);
  }

  /// A template of one thing, or of all.
  std::string write(const std::string& name, int only = none) const {
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("object");
    root.append_attribute("name") = name.substr(name.rfind('/') + 1).c_str();
    root.append_attribute("size") = "0 0";
    for (int i = 0; i < count(); ++i)
      if (only == none ? things_[at(i)].parent == none : i == only)
        writeThing(root, i, apart_ && i == only ? things_[at(i)].pivot : foot_, {.5, .5}, false);
    std::ostringstream text;
    document.save(text, " ");
    return std::move(text).str();
  }

  int count() const { return static_cast<int>(things_.size()); }
  const Thing& thing(int i) const { return things_[at(i)]; }

 private:
  static std::size_t at(int i) { return static_cast<std::size_t>(i); }

  Point pointOf(pugi::xml_node element, const char* name, Point otherwise) const {
    const std::vector<double> numbers = source_.numbers(element, name);
    if (numbers.empty()) return otherwise;
    if (numbers.size() != 2) throw source_.fault(element, std::string(name) + " wants two numbers");
    return {numbers[0], numbers[1]};
  }

  void collect(pugi::xml_node element, const std::vector<Drawing>& drawings) {
    for (pugi::xml_node group : element.children("g")) {
      const std::string id = group.attribute("id").value();
      const auto drawing =
          std::find_if(drawings.begin(), drawings.end(), [&](const Drawing& one) { return one.id == id; });
      const bool isPicture = !id.empty() && drawing != drawings.end();
      if (!isPicture && group.first_child()) {
        collect(group, drawings);
        continue;
      }
      Thing thing{group, id, isPicture ? drawing->name : "", pointOf(group, "data-pivot", foot_), {}};
      if (isPicture) thing.box = drawing->box;
      thing.hidden = group.attribute("data-hidden");
      things_.push_back(std::move(thing));
    }
  }

  /// What it is to hang on.
  int find(const Thing& thing) const {
    const std::string wanted = thing.group.attribute("data-parent").value();
    if (wanted.empty()) return none;
    const auto parent =
        std::find_if(things_.begin(), things_.end(), [&](const Thing& one) { return one.id == wanted; });
    if (parent == things_.end()) throw source_.fault(thing.group, "no \"" + wanted + "\"");
    return static_cast<int>(parent - things_.begin());
  }
  bool belongs(int i, int parent) const {
    for (; i != none; i = wanted_[at(i)])
      if (i == parent) return true;
    return false;
  }
  /// The nearest thing that it hangs on and can stand in, without coming before or behind something else.
  int parentOf(int i) const {
    for (int parent = wanted_[at(i)]; parent != none; parent = wanted_[at(parent)]) {
      bool alone = true;
      for (int between = std::min(i, parent); between <= std::max(i, parent); ++between)
        alone = alone && belongs(between, parent);
      if (alone) return parent;
    }
    return none;
  }

  /// `from` is the parent's pivot on the sheet, `anchor` the same in parts of its size.
  pugi::xml_node add(pugi::xml_node parent, const std::string& name, Point place, Point from,
                     Point anchor) const {
    pugi::xml_node object = parent.append_child("object");
    object.append_attribute("name") = name.c_str();
    object.append_attribute("anchors") = join({anchor.x, anchor.y, anchor.x, anchor.y}).c_str();
    object.append_attribute("position") = join({place.x - from.x, from.y - place.y}).c_str();
    return object;
  }

  void writeThing(pugi::xml_node parent, int number, Point from, Point anchor, bool parentHidden) const {
    const Thing& thing = things_[at(number)];
    std::vector<int> parts;
    for (int i = 0; i < count(); ++i)
      if (things_[at(i)].parent == number) parts.push_back(i);
    pugi::xml_node object = add(parent, thing.id, thing.pivot, from, anchor);
    // What is hidden with its parent comes with it.
    if (thing.hidden && !parentHidden) object.append_attribute("active") = "false";
    Point own{.5, .5};
    const bool hasBehind = !parts.empty() && parts.front() < number;
    if (thing.picture.empty() || hasBehind)
      object.append_attribute("size") = "0 0";
    else
      own = show(object, thing);
    bool shown = !hasBehind;
    for (const int part : parts) {
      if (!shown && part > number) show(add(object, thing.id, thing.pivot, thing.pivot, own), thing);
      shown = shown || part > number;
      writeThing(object, part, thing.pivot, own, thing.hidden);
    }
    if (!shown) show(add(object, thing.id, thing.pivot, thing.pivot, own), thing);
    for (const char* name : {"seat", "grip", "peg"}) addPlaces(object, thing, name, own);
  }

  /// Gives the object its picture; returns its pivot.
  static Point show(pugi::xml_node object, const Thing& thing) {
    // Pictures are whole layout units large.
    const double width = std::ceil(thing.box.width - 1e-6), height = std::ceil(thing.box.height - 1e-6);
    const Point pivot{(thing.pivot.x - thing.box.x) / width, 1 - (thing.pivot.y - thing.box.y) / height};
    object.append_attribute("size") = join({width, height}).c_str();
    object.append_attribute("pivot") = join({pivot.x, pivot.y}).c_str();
    object.append_child("Image").append_attribute("picture") = thing.picture.c_str();
    return pivot;
  }

  void addPlaces(pugi::xml_node object, const Thing& thing, const std::string& name, Point anchor) const {
    std::vector<double> places = source_.numbers(thing.group, ("data-" + name).c_str());
    if (places.empty()) places = source_.numbers(thing.group, ("data-" + name + "s").c_str());
    for (std::size_t i = 0; i + 1 < places.size(); i += 2) {
      const std::string own = places.size() > 2 ? name + "-" + std::to_string(i / 2 + 1) : name;
      add(object, own, {places[i], places[i + 1]}, thing.pivot, anchor).append_attribute("size") = "0 0";
    }
  }

  static std::string join(const std::vector<double>& numbers) {
    std::ostringstream text;
    for (const double number : numbers) text << (text.tellp() > 0 ? " " : "") << number + 0.;
    return std::move(text).str();
  }

  const SvgSheet& source_;
  Point foot_;
  bool apart_ = false;  // each thing stands on its own pivot
  std::vector<Thing> things_;
  std::vector<int> wanted_;  // of each, the parent that the sheet names
};

}  // namespace

void writeSheetTemplates(Output& output, const std::string& name, const SvgSheet& source,
                         const std::vector<Drawing>& drawings) {
  if (!source.root().attribute("data-foot")) return;
  const Sheet sheet(source, drawings);
  const auto add = [&](const std::string& what, const std::string& file, const std::string& text) {
    writeFile(output.path(file), text);
    output.add("template", what, file);
  };
  add(name, "sheet.xml", sheet.write(name));
  for (int i = 0; i < sheet.count(); ++i)
    if (const Thing& thing = sheet.thing(i); thing.parent == none && !thing.picture.empty())
      add(thing.picture, thing.id + ".xml", sheet.write(thing.picture, i));
}

}  // namespace builder
