// Everything that is heard: assets/voices/ says which clip speaks which words, assets/sounds/ holds recipes
// of effects, assets/music/ scores.
//
// The files in voices/ and sounds/ are read alike; SoundRecipe.h tells what can stand in them. Their root may
// name the `bundle` that the sounds go to, a `language` (its clips get "_de" and the like) and a `speaker`.
// <numbers from="0" to="120"/> stands for that many clips. A recording "FILE/NAME.flac" (or wav, ogg, mp3)
// beside FILE.xml is taken in place of the sound of that name.

#include "tools/builder/Score.h"
#include "tools/builder/SoundRecipe.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources sound different.
constexpr const char* version = "sounds 1";

Path recordingOf(const Path& file, const std::string& name) {
  for (const char* suffix : {".flac", ".wav", ".ogg", ".mp3"}) {
    const Path recording = file.parent_path() / file.stem() / (name + suffix);
    if (std::filesystem::exists(recording)) return recording;
  }
  return {};
}

/// Sounds that are built together, so that one call of the speaking program serves them all.
struct Group {
  std::vector<SoundRecipe> recipes;
  std::vector<Path> recordings;
};

void make(const Group& group, const std::string& suffix, Output& output) {
  std::vector<Speech> speeches;
  for (const SoundRecipe& recipe : group.recipes)
    speeches.insert(speeches.end(), recipe.speeches().begin(), recipe.speeches().end());
  const std::vector<Samples> spoken = speak(speeches);
  auto next = spoken.begin();
  for (std::size_t i = 0; i < group.recipes.size(); ++i) {
    const SoundRecipe& recipe = group.recipes[i];
    const auto end = next + static_cast<std::ptrdiff_t>(recipe.speeches().size());
    Samples sound;
    if (group.recordings[i].empty()) {
      sound = recipe.make({next, end});
    } else {
      sound = atSpeed(readSound(group.recordings[i]), 1);
      trim(sound);
    }
    next = end;
    setLoudness(sound, recipe.loudness());
    const std::string file = std::to_string(i) + ".ogg";
    writeSound(output.path(file), sound, .4);
    output.add("sound", recipe.name() + suffix, file);
  }
}

/// The elements of a file, numbers written out.
std::vector<pugi::xml_node> soundsOf(XmlFile& file) {
  std::vector<pugi::xml_node> sounds;
  for (pugi::xml_node element : file.root().children()) {
    if (std::string_view(element.name()) == "sound") sounds.push_back(element);
    if (std::string_view(element.name()) != "numbers") continue;
    for (int i = element.attribute("from").as_int(); i <= element.attribute("to").as_int(); ++i) {
      pugi::xml_node number = file.root().insert_child_before("sound", element);
      number.append_attribute("name") = i;
      number.text() = i;
      sounds.push_back(number);
    }
  }
  return sounds;
}

void addMusic(Build& build, const Path& path) {
  const auto score = std::make_shared<Score>(std::make_shared<XmlFile>(path));
  build.add({.name = "music-" + path.stem().string(),
             .inputs = {path},
             .recipe = version,
             .run = [score](Output& output) {
               Samples sound = score->play();
               setLoudness(sound, score->loudness());
               writeSound(output.path("music.ogg"), sound, .3);
               output.add("sound", score->name(), "music.ogg");
             }});
}

void addFile(Build& build, const Path& path, const std::shared_ptr<const Orchestra>& orchestra) {
  const auto file = std::make_shared<XmlFile>(path);
  const std::vector<pugi::xml_node> sounds = soundsOf(*file);
  const std::string language = file->root().attribute("language").value();
  const std::string suffix = language.empty() || language == "en" ? "" : "_" + language;
  // By name, so that a new sound makes only its own group anew.
  std::vector<Group> groups(sounds.size() > 60 ? 16 : sounds.size() > 12 ? 4 : 1);
  for (const pugi::xml_node element : sounds) {
    SoundRecipe recipe(file, element, orchestra);
    Group& group = groups[std::hash<std::string>()(recipe.name()) % groups.size()];
    group.recordings.push_back(recordingOf(path, recipe.name()));
    group.recipes.push_back(std::move(recipe));
  }
  for (std::size_t i = 0; i < groups.size(); ++i) {
    if (groups[i].recipes.empty()) continue;
    Job job;
    job.bundle = file->root().attribute("bundle").as_string("resources");
    job.name = path.parent_path().stem().string() + "-" + path.stem().string() + "-" + std::to_string(i);
    job.recipe = version;
    for (const SoundRecipe& recipe : groups[i].recipes) job.recipe += recipe.print();
    for (const Path& recording : groups[i].recordings)
      if (!recording.empty()) job.inputs.push_back(recording);
    job.run = [group = std::move(groups[i]), suffix](Output& output) { make(group, suffix, output); };
    build.add(std::move(job));
  }
}

}  // namespace

void addSounds(Build& build) {
  const auto orchestra = std::make_shared<Orchestra>();
  std::vector<Path> files = filesBelow(build.assets() / "voices", ".xml");
  for (const Path& file : filesBelow(build.assets() / "sounds", ".xml")) files.push_back(file);
  for (const Path& file : files) readOrchestra(XmlFile(file), *orchestra);
  for (const Path& file : files) addFile(build, file, orchestra);
  for (const Path& file : filesBelow(build.assets() / "music", ".xml")) addMusic(build, file);
}

}  // namespace builder
