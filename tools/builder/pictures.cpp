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
// The last two hold for all groups below as well.

#include <algorithm>
#include <nlohmann/json.hpp>
#include <sstream>

#include "tools/builder/PicturePacker.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources look different.
const std::string version = "pictures 3";

bool isGroup(pugi::xml_node node) { return std::string_view(node.name()) == "g"; }

template <class Wanted>
bool hasBelow(pugi::xml_node element, const Wanted& wanted) {
  return bool(element.find_node([&](pugi::xml_node node) { return isGroup(node) && wanted(node); }));
}

std::string inherited(pugi::xml_node element, const char* name) {
  while (element && !element.attribute(name)) element = element.parent();
  return element.attribute(name).value();
}

std::vector<float> numbersOf(const SvgSheet& sheet, pugi::xml_node element, const char* name) {
  if (!element.attribute(name)) return std::vector<float>(4);
  try {
    return engine::data::numbers(element.attribute(name).value(), 4);
  } catch (const engine::DataError& failure) {
    throw Fault(sheet.name(), sheet.lineOf(element), failure.what());
  }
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
    if (!whole) {
      collect(sheet, folder, group, drawings);
      continue;
    }
    const auto box = numbersOf(*sheet, group, "data-box"), slice = numbersOf(*sheet, group, "data-slice");
    Drawing drawing;
    drawing.id = group.attribute("id").value();
    drawing.name = pictureName(folder, drawing.id);
    drawing.sheet = sheet;
    drawing.box = {box[0], box[1], box[2], box[3]};
    drawing.slice = {slice[0], slice[1], slice[2], slice[3]};
    drawing.shape = inherited(group, "data-paint") == "white";
    drawing.cut = inherited(group, "data-edge") == "cut";
    drawings.push_back(std::move(drawing));
  }
}

// Small pictures of things come from an emoji package, as assets/pictures.xml says.

/// The SVG of every emoji by its name.
nlohmann::json emojis(const Path& package) {
  return nlohmann::json::parse(readFile(package / "icons.json")).at("icons");
}

/// An emoji as a sheet of its own, with a set's look around it.
std::shared_ptr<SvgSheet> emojiSheet(const std::string& name, const std::string& emoji, pugi::xml_node look) {
  pugi::xml_document document, drawing;
  drawing.load_string(("<g>" + emoji + "</g>").c_str());
  pugi::xml_node svg = document.append_child("svg");
  for (const char* size : {"width", "height"}) svg.append_attribute(size) = 32;
  svg.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
  if (!look) svg.append_copy(drawing.first_child());
  for (pugi::xml_node part : look.children()) svg.append_copy(part);
  const auto isPlace = [](pugi::xml_node node) { return std::string_view(node.name()) == "drawing"; };
  while (pugi::xml_node place = svg.find_node(isPlace)) {
    place.parent().insert_copy_after(drawing.first_child(), place);
    place.parent().remove_child(place);
  }
  std::ostringstream text;
  document.save(text, "", pugi::format_raw);
  return std::make_shared<SvgSheet>(name, text.str());
}

struct EmojiSet {
  struct Entry {
    std::string name, emoji;
    int line;
  };
  std::string folder;
  double size;
  std::string look;
  std::vector<Entry> pictures;
};

void packEmojis(Output& output, const Path& file, const Path& package, const EmojiSet& set) {
  const nlohmann::json all = emojis(package);
  pugi::xml_document look;
  look.load_string(set.look.c_str());
  std::vector<Drawing> drawings;
  for (const auto& [name, emoji, line] : set.pictures) {
    if (!all.contains(emoji)) throw Fault(file, line, "no emoji \"" + emoji + "\"");
    drawings.push_back({.name = set.folder + "/" + name,
                        .sheet = emojiSheet(emoji, all[emoji].at("body"), look.first_child()),
                        .box = {0, 0, 32, 32},
                        .scale = set.size / 32});
  }
  packPictures(output, "page", std::move(drawings));
}

void addEmojis(Build& build) {
  const Path file = build.assets() / "pictures.xml",
             package = build.modules() / "@iconify-json/fluent-emoji-flat";
  if (!std::filesystem::exists(file)) return;
  const std::string text = readFile(file);
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
  if (!result) throw Fault(file, engine::data::lineAt(text, result.offset), result.description());
  const pugi::xml_node root = document.document_element();
  for (pugi::xml_node element : root.children("set")) {
    EmojiSet set{element.attribute("folder").value(), element.attribute("size").as_double(96), {}, {}};
    std::ostringstream recipe;
    if (const char* look = element.attribute("look").value(); *look) {
      std::ostringstream written;
      root.find_child_by_attribute("look", "name", look).print(written, "", pugi::format_raw);
      set.look = written.str();
      if (set.look.empty())
        throw Fault(file, engine::data::lineAt(text, element.offset_debug()),
                    "no look \"" + std::string(look) + "\"");
    }
    for (pugi::xml_node picture : element.children("picture"))
      set.pictures.push_back({picture.attribute("name").value(), picture.attribute("emoji").value(),
                              engine::data::lineAt(text, picture.offset_debug())});
    element.print(recipe, "", pugi::format_raw);
    build.add({.name = std::string("pictures-") + element.attribute("name").value(),
               .inputs = {package / "package.json"},
               .recipe = version + set.look + recipe.str(),
               .run = [file, package, set](Output& output) { packEmojis(output, file, package, set); }});
  }
}

}  // namespace

void addPictures(Build& build) {
  const Path folder = build.assets() / "pictures";
  for (const Path& file : filesBelow(folder, ".svg")) {
    const std::string name = file.lexically_relative(folder).replace_extension().generic_string();
    std::string job = "pictures-" + name;
    std::replace(job.begin(), job.end(), '/', '-');
    build.add({.name = job, .inputs = {file}, .recipe = version, .run = [file, name](Output& output) {
                 const auto sheet = std::make_shared<SvgSheet>(file.string(), readFile(file));
                 std::vector<Drawing> drawings;
                 collect(sheet, name, sheet->root(), drawings);
                 packPictures(output, "page", std::move(drawings));
               }});
  }
  addEmojis(build);
}

}  // namespace builder
