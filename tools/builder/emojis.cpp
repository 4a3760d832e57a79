// Small pictures of things, drawn from the emoji package as assets/pictures.xml says, or that of a pack: each
// set becomes a page of the atlas.

#include <nlohmann/json.hpp>

#include "tools/builder/PicturePacker.h"
#include "tools/builder/XmlFile.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources look different.
constexpr const char* version = "emojis 2";

/// An emoji as a sheet of its own, with its set's look around it.
std::shared_ptr<SvgSheet> sheetOf(const std::string& emoji, const std::string& svg, pugi::xml_node look) {
  pugi::xml_document document, drawing;
  drawing.load_string(("<g>" + svg + "</g>").c_str());
  pugi::xml_node sheet = document.append_child("svg");
  sheet.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
  for (const char* size : {"width", "height"}) sheet.append_attribute(size) = 32;
  for (pugi::xml_node part : look.children()) sheet.append_copy(part);
  if (!look) sheet.append_child("drawing");
  const auto isPlace = [](pugi::xml_node node) { return std::string_view(node.name()) == "drawing"; };
  while (pugi::xml_node place = sheet.find_node(isPlace)) {
    place.parent().insert_copy_after(drawing.first_child(), place);
    place.parent().remove_child(place);
  }
  return std::make_shared<SvgSheet>(emoji, written(sheet));
}

void pack(Output& output, const XmlFile& file, pugi::xml_node set, pugi::xml_node look, const Path& package) {
  const nlohmann::json emojis = nlohmann::json::parse(readFile(package / "icons.json")).at("icons");
  const std::string folder = file.text(set, "folder") + "/";
  const double size = file.number(set, "size");
  std::vector<Drawing> drawings;
  for (pugi::xml_node picture : set.children("picture")) {
    const std::string emoji = file.text(picture, "emoji");
    if (!emojis.contains(emoji)) throw file.fault(picture, "no emoji \"" + emoji + "\"");
    drawings.push_back({.name = folder + file.text(picture, "name"),
                        .sheet = sheetOf(emoji, emojis[emoji].at("body"), look),
                        .box = {0, 0, 32, 32},
                        .scale = size / 32});
  }
  packPictures(output, "page", std::move(drawings));
}

void addFile(Build& build, const std::string& bundle, const Path& path) {
  const auto file = std::make_shared<XmlFile>(path);
  const Path package = build.modules() / "@iconify-json/fluent-emoji-flat";
  for (pugi::xml_node set : file->root().children("set")) {
    const char* const wanted = set.attribute("look").value();
    const pugi::xml_node look = file->root().find_child_by_attribute("look", "name", wanted);
    if (*wanted && !look) throw file->fault(set, std::string("no look \"") + wanted + "\"");
    build.add(
        {.bundle = bundle,
         .name = "pictures-" + file->text(set, "name"),
         .inputs = {package / "package.json"},
         .recipe = version + written(look) + written(set),
         .run = [file, set, look, package](Output& output) { pack(output, *file, set, look, package); }});
  }
}

}  // namespace

void addEmojis(Build& build) {
  for (const auto& [bundle, file] : build.sources("pictures.xml")) addFile(build, bundle, file);
}

}  // namespace builder
