// Characters: every SVG below assets/characters/ is a figure of parts with joints, as described in rig.md
// there. Its parts become a page of pictures, and one file holds its joints, the shared motions and its
// clips.
//
// A pack can bring clips, motions and things of its own for these figures, in its folder characters/. Whom
// its clips name it has once more, with everybody's clips and its own. His pictures stay with the game: only
// those of the pack's things come with it.

#include <algorithm>
#include <optional>

#include "tools/builder/CharacterClips.h"
#include "tools/builder/Figure.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources turn out differently.
constexpr const char* version = "characters 6";

/// What belongs to figures: everybody's, or a pack's own.
struct Belongings {
  explicit Belongings(const Path& folder)
      : texts(filesBelow(folder, ".xml")), things(filesBelow(folder, "things.svg")) {}
  bool haveClipsFor(const std::string& character) const {
    return std::any_of(texts.begin(), texts.end(),
                       [&](const Path& file) { return hasClips(XmlFile(file), character); });
  }
  std::vector<Path> texts, things;
};

void makeCharacter(Output& output, const Path& figure, const Belongings& shared, const Belongings* pack) {
  const std::string name = figure.stem();
  Figure drawn(name);
  drawn.readFigure(figure);
  for (const Path& file : shared.things) drawn.readThings(file);
  std::vector<Path> texts = shared.texts;
  if (pack) {
    drawn.drawings.clear();  // the game has them
    for (const Path& file : pack->things) drawn.readThings(file);
    texts.insert(texts.end(), pack->texts.begin(), pack->texts.end());
  }
  const MotionBook motions(texts);
  std::set<std::string> own;
  if (pack) {
    for (const Path& file : pack->texts) addClips(XmlFile(file), motions, name, drawn.skeleton);
    for (const engine::SkeletonData::Clip& clip : drawn.skeleton.clips) own.insert(clip.name);
  }
  for (const Path& file : shared.texts) addClips(XmlFile(file), motions, name, drawn.skeleton, own);
  const engine::Bytes bytes = writeSkeleton(std::move(drawn.skeleton));
  writeFile(output.path("skeleton"), {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  output.add("skeleton", "characters/" + name, "skeleton");
  packPictures(output, "page", std::move(drawn.drawings));
}

}  // namespace

void addCharacters(Build& build) {
  const Path folder = build.assets() / "characters";
  const Belongings shared(folder);
  for (const auto& [bundle, own] : build.sources("characters")) {
    const std::optional<Belongings> pack = own == folder ? std::nullopt : std::optional(Belongings(own));
    for (const Path& figure : filesBelow(folder, ".svg")) {
      const std::string name = figure.stem();
      if (name == "things" || (pack && !pack->haveClipsFor(name))) continue;
      Job job{
          .bundle = bundle, .name = "character-" + name, .inputs = {figure}, .recipe = version, .run = {}};
      for (const Belongings* some : {&shared, pack ? &*pack : nullptr}) {
        if (!some) continue;
        for (const auto* files : {&some->texts, &some->things})
          job.inputs.insert(job.inputs.end(), files->begin(), files->end());
      }
      job.run = [=](Output& output) { makeCharacter(output, figure, shared, pack ? &*pack : nullptr); };
      build.add(std::move(job));
    }
  }
}

}  // namespace builder
