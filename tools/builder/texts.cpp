// Sources that go into the game as they are, by their path without suffix: texts, bytes, string tables,
// tuning records, frame animators, templates and their styles.

#include "tools/builder/XmlFile.h"

namespace builder {

namespace {

struct Kind {
  const char *folder, *kind;
  /// Stands before the path in the name.
  const char* prefix = "";
};
constexpr Kind kinds[] = {{"texts", "text"},     {"bytes", "bytes"},        {"strings", "text", "Locales/"},
                          {"records", "record"}, {"animators", "animator"}, {"templates", "template"}};

void copyAll(Output& output, const Kind& kind, const Path& folder, const std::vector<Path>& files) {
  for (const Path& file : files) {
    if (file.extension() == ".xml") XmlFile checked(file);
    const Path path = file.lexically_relative(folder);
    std::filesystem::create_directories(output.path(path.string()).parent_path());
    writeFile(output.path(path.string()), readFile(file));
    const bool styles = kind.kind == std::string_view("template") && path == "styles.xml";
    output.add(styles ? "styles" : kind.kind, kind.prefix + Path(path).replace_extension().generic_string(),
               path.generic_string());
  }
}

}  // namespace

void addTexts(Build& build) {
  for (const Kind& kind : kinds)
    for (const auto& [bundle, folder] : build.sources(kind.folder)) {
      const std::vector<Path> files = filesBelow(folder, "");
      build.add(
          {.bundle = bundle,
           .name = kind.folder,
           .inputs = files,
           .recipe = "texts 1",
           .run = [kind, folder = folder, files](Output& output) { copyAll(output, kind, folder, files); }});
    }
}

}  // namespace builder
