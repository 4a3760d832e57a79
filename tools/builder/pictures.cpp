// Pictures of our own: every SVG sheet below assets/pictures/ becomes a page of the atlas, so that what is
// used together lies together.
//
// A group of a sheet with an id is a picture, named after the sheet and the id: "kit/tile-rest". A prefix
// that repeats the sheet's name and the suffix "-skin" are dropped. Of groups within groups the innermost
// ones that say where they lie (data-box="x y w h") are the pictures; without a box, the innermost ones with
// an id.
//   data-slice="left top right bottom"    the parts that don't stretch
//   data-paint="white"                    only the shape counts, an image gives it any colour
//   data-edge="cut"                       stands edge to edge with others, or with the screen's border
// The last two hold for all groups below as well. What isn't seen at first (display="none") is a picture,
// too.
//
// The sheet itself may say
//   data-foot="x y"                       its pictures place themselves: see SheetTemplates.h
//   data-densities="1"                    pixels to a layout unit, instead of 1, 2 and 3: what is soft anyway
//                                         needs no finer copies
//   data-only="named"                     what no template, record or animator names is left out; "ring-0"
//                                         stands for all with a number
//   data-share="12"                       so many share a page: of a long list, only what is seen is loaded

#include <algorithm>
#include <optional>
#include <set>

#include "tools/builder/PicturePacker.h"
#include "tools/builder/SheetTemplates.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources look different.
constexpr const char* version = "pictures 7";

bool isGroup(pugi::xml_node node) { return std::string_view(node.name()) == "g"; }

template <class Wanted>
bool hasBelow(pugi::xml_node element, const Wanted& wanted) {
  return bool(element.find_node([&](pugi::xml_node node) { return isGroup(node) && wanted(node); }));
}

std::string inherited(pugi::xml_node element, const char* name) {
  while (element && !element.attribute(name)) element = element.parent();
  return element.attribute(name).value();
}

/// Four numbers, or four times 0 where nothing is said.
std::vector<double> fourNumbers(const SvgSheet& sheet, pugi::xml_node element, const char* name) {
  std::vector<double> numbers = sheet.numbers(element, name);
  if (numbers.empty()) numbers.resize(4);
  if (numbers.size() != 4) throw sheet.fault(element, std::string(name) + " wants four numbers");
  return numbers;
}

std::string pictureName(const std::string& folder, std::string id) {
  const std::string own = folder.substr(folder.rfind('/') + 1);
  // "icons/icon-play" and "cards/card-rest" would say it twice.
  const std::string prefix = own.substr(0, own.size() - (own.ends_with('s') ? 1 : 0)) + "-";
  if (id.starts_with(prefix)) id = id.substr(prefix.size());
  if (id.ends_with("-skin")) id.resize(id.size() - 5);
  return folder + "/" + id;
}

void collect(const std::shared_ptr<const SvgSheet>& sheet, const std::string& folder, pugi::xml_node element,
             std::vector<Drawing>& drawings) {
  const auto hasBox = [](pugi::xml_node node) { return bool(node.attribute("data-box")); };
  const auto hasId = [](pugi::xml_node node) { return bool(node.attribute("id")); };
  for (pugi::xml_node group : element.children("g")) {
    const bool whole = hasBox(group) ? !hasBelow(group, hasBox) : hasId(group) && !hasBelow(group, hasId);
    if (hasId(group) && !group.first_child()) continue;  // only a place
    if (!whole) {
      collect(sheet, folder, group, drawings);
      continue;
    }
    const auto box = fourNumbers(*sheet, group, "data-box");
    const std::vector<double> slice = fourNumbers(*sheet, group, "data-slice");
    Drawing drawing;
    drawing.id = group.attribute("id").value();
    drawing.name = pictureName(folder, drawing.id);
    drawing.sheet = sheet;
    drawing.box = {box[0], box[1], box[2], box[3]};
    drawing.slice = {static_cast<float>(slice[0]), static_cast<float>(slice[1]), static_cast<float>(slice[2]),
                     static_cast<float>(slice[3])};
    drawing.shape = inherited(group, "data-paint") == "white";
    drawing.cut = inherited(group, "data-edge") == "cut";
    drawings.push_back(std::move(drawing));
  }
}

/// Of "progress-3" the game counts on from the one that is named.
std::string withoutNumber(const std::string& name) {
  return name.substr(0, name.find_last_not_of("0123456789") + 1);
}

void drawSheet(Output& output, const Path& file, const std::string& name,
               const std::optional<std::set<std::string>>& named) {
  const std::shared_ptr<const SvgSheet> sheet = SvgSheet::openAll(file.string(), readFile(file));
  std::vector<Drawing> drawings;
  collect(sheet, name, sheet->root(), drawings);
  if (named)
    std::erase_if(drawings,
                  [&](const Drawing& drawing) { return !named->contains(withoutNumber(drawing.name)); });
  writeSheetTemplates(output, name, *sheet, drawings);
  std::vector<int> densities;
  for (const double density : sheet->numbers(sheet->root(), "data-densities"))
    densities.push_back(static_cast<int>(density));
  if (densities.empty()) densities = {1, 2, 3};
  const std::size_t share = sheet->root().attribute("data-share").as_uint();
  if (share == 0) return packPictures(output, "page", std::move(drawings), densities);
  for (std::size_t first = 0; first < drawings.size(); first += share) {
    const auto begin = drawings.begin() + static_cast<std::ptrdiff_t>(first);
    const auto end = drawings.begin() + static_cast<std::ptrdiff_t>(std::min(first + share, drawings.size()));
    packPictures(output, "page-" + std::to_string(first / share + 1) + "-",
                 {std::make_move_iterator(begin), std::make_move_iterator(end)}, densities);
  }
}

/// The pictures of a sheet that are named in full by anything that is written as data, without their numbers.
std::set<std::string> namedPictures(const Build& build, const std::string& sheet) {
  std::set<std::string> names;
  for (const char* kind : {"templates", "records", "animators"})
    for (const auto& [bundle, folder] : build.sources(kind))
      for (const Path& file : filesBelow(folder, ".xml")) {
        const std::string text = readFile(file), start = sheet + "/";
        for (std::size_t at = 0; (at = text.find(start, at)) != std::string::npos; at += start.size())
          names.insert(withoutNumber(text.substr(at, text.find_first_of("\"' ,;}", at) - at)));
      }
  return names;
}

}  // namespace

void addPictures(Build& build) {
  for (const auto& [bundle, folder] : build.sources("pictures"))
    for (const Path& file : filesBelow(folder, ".svg")) {
      const std::string name = file.lexically_relative(folder).replace_extension().generic_string();
      std::string job = "pictures-" + name;
      std::replace(job.begin(), job.end(), '/', '-');
      std::string recipe = version;
      std::optional<std::set<std::string>> named;
      if (readFile(file).find("data-only=\"named\"") != std::string::npos) {
        named = namedPictures(build, name);
        for (const std::string& picture : *named) recipe += '\n' + picture;
      }
      build.add(
          {.bundle = bundle,
           .name = job,
           .inputs = {file},
           .recipe = recipe,
           .run = [file = file, name, named](Output& output) { drawSheet(output, file, name, named); }});
    }
}

}  // namespace builder
