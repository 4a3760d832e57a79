// Fonts: fonts.xml names the packages that the letters come from. Of each only the faces that the game shows
// are taken over, in the slices in which they come, so that a text loads no more than it needs.

#include <ft2build.h>

#include FT_FREETYPE_H

#include "engine/text/Face.h"
#include "tools/builder/XmlFile.h"

namespace builder {

namespace {

namespace fs = std::filesystem;

/// One font of fonts.xml, and where it stands there.
struct FontSource {
  Path file;
  int line = 0;
  std::string name, package, weight, boldWeight;
  std::vector<std::string> slices;
  /// Characters before this one are left to other fonts.
  FT_ULong first = ' ';
  /// What the index says of it: its place, scale, line height, thickening and language.
  std::vector<std::string> measures;

  Fault fault(const std::string& what) const { return Fault(file, line, what); }
};

std::string fileName(const FontSource& font, const std::string& slice, const std::string& weight) {
  return font.package + "-" + slice + "-" + weight + "-normal.woff2";
}

/// Fonts of many thousands of letters come in numbered slices; "numbered" names them all.
std::vector<std::string> sliceNames(std::string_view wanted, const Path& folder, const FontSource& font) {
  std::vector<std::string> names;
  for (std::string_view name : engine::data::split(wanted, ' ')) {
    if (name != "numbered")
      names.emplace_back(name);
    else
      for (int number = 0; number < 300; ++number)
        if (fs::exists(folder / fileName(font, std::to_string(number), font.weight)))
          names.push_back(std::to_string(number));
  }
  return names;
}

std::string hex(FT_ULong character) {
  char digits[16];
  std::snprintf(digits, sizeof digits, "%lX", character);
  return digits;
}

/// The characters that a face shows, as ranges: "20-7E A0 AE-FF".
std::string charactersOf(const engine::Face& face, FT_ULong from) {
  std::string ranges;
  FT_ULong first = 0, last = 0;
  const auto close = [&] {
    if (first == 0) return;
    if (!ranges.empty()) ranges += ' ';
    ranges += first == last ? hex(first) : hex(first) + "-" + hex(last);
  };
  FT_UInt glyph = 0;
  for (FT_ULong c = FT_Get_First_Char(face.outlines(), &glyph); glyph != 0;
       c = FT_Get_Next_Char(face.outlines(), c, &glyph)) {
    if (c < from) continue;
    if (first == 0 || c != last + 1) {
      close();
      first = c;
    }
    last = c;
  }
  close();
  return ranges;
}

/// Copies one face over, if it holds letters at all, and returns them.
std::string takeOver(const FontSource& font, const Path& from, const Path& to) {
  const std::string bytes = readFile(from);
  const auto* const start = reinterpret_cast<const std::byte*>(bytes.data());
  try {
    const engine::Face face(engine::Bytes(start, start + bytes.size()));
    const std::string letters = charactersOf(face, font.first);
    if (!letters.empty()) writeFile(to, bytes);
    return letters;
  } catch (const engine::DataError& failure) {
    throw font.fault(from.filename().string() + ": " + failure.what());
  }
}

void make(const FontSource& font, const Path& folder, Output& output) {
  std::string slices;
  for (const std::string& slice : font.slices) {
    const auto take = [&](const std::string& weight) {
      const std::string name = fileName(font, slice, weight);
      return takeOver(font, folder / name, output.path(name));
    };
    const std::string letters = take(font.weight);
    if (letters.empty()) continue;
    slices += fileName(font, slice, font.weight) + '\t';
    if (!font.boldWeight.empty()) {
      take(font.boldWeight);
      slices += fileName(font, slice, font.boldWeight);
    }
    slices += '\t' + letters + '\n';
  }
  writeFile(output.path("slices.tsv"), slices);
  output.add("font", font.name, "slices.tsv", font.measures);
}

Job jobFor(const FontSource& font, const Path& folder) {
  Job job;
  job.name = "font-" + font.package;
  if (const std::string& language = font.measures.back(); !language.empty()) job.name += "-" + language;
  job.recipe = "2 " + font.name + ' ' + std::to_string(font.first);
  for (const std::string& measure : font.measures) job.recipe += ' ' + measure;
  for (const std::string& slice : font.slices)
    for (const std::string& weight : {font.weight, font.boldWeight}) {
      const Path file = folder / fileName(font, slice, weight);
      job.recipe += ' ' + file.filename().string();
      if (weight.empty()) continue;
      if (!fs::exists(file)) throw font.fault("no " + file.filename().string() + " in the package");
      job.inputs.push_back(file);
    }
  job.run = [font, folder](Output& output) { make(font, folder, output); };
  return job;
}

}  // namespace

void addFonts(Build& build) {
  const Path file = build.assets() / "fonts.xml";
  const XmlFile source(file);
  int place = 0;
  for (const pugi::xml_node element : source.root().children("font")) {
    FontSource font;
    font.file = file;
    font.line = source.lineOf(element);
    font.name = source.text(element, "name");
    font.package = source.text(element, "package");
    font.weight = source.text(element, "weight");
    font.boldWeight = element.attribute("bold").value();
    font.first = element.attribute("from").as_uint(' ');
    font.measures = {std::to_string(++place), std::to_string(source.number(element, "scale", 1)),
                     std::to_string(source.number(element, "lineHeight", 1.2)),
                     std::to_string(source.number(element, "thickening", 0)),
                     element.attribute("language").value()};
    const Path folder = build.modules() / "@fontsource" / font.package / "files";
    font.slices = sliceNames(source.text(element, "slices"), folder, font);
    build.add(jobFor(font, folder));
  }
}

}  // namespace builder
