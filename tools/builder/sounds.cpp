// Everything that is heard: assets/voices/ says which clip speaks which words, assets/sounds/ holds recipes
// of effects, assets/music/ scores. Packs have their own effects and music.
//
// The files in voices/ and sounds/ are read alike; SoundRecipe.h tells what can stand in them. The root of a
// voices' file may name the `bundle` that they go to, or several, and the `language` that they speak, or
// several that sound alike (all but English get "_de" and the like behind their names); `voice` is
// espeak-ng's name for it, where it has another. A <sounds> within gives its own `speaker` and `loudness` to
// what it holds. <numbers from="0" to="120"/> stands for that many clips, and <numbers from="1">one,
// two</numbers> for as many as there are words. A recording "FILE/NAME.flac" (or wav, ogg, mp3) beside
// FILE.xml is taken in place of the sound of that name.

#include <sstream>

#include "tools/builder/Score.h"
#include "tools/builder/SoundRecipe.h"

namespace builder {

namespace {

/// Grows with every change that makes the same sources sound different.
constexpr const char* version = "sounds 2";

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

void make(const Group& group, const std::vector<std::string>& suffixes, Output& output) {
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
    for (const std::string& suffix : suffixes) output.add("sound", recipe.name() + suffix, file);
  }
}

std::vector<std::string> split(const std::string& text, char between) {
  std::vector<std::string> parts;
  std::istringstream in(text);
  for (std::string part; std::getline(in, part, between);)
    if (const std::size_t start = part.find_first_not_of(" \n"); start != part.npos)
      parts.push_back(part.substr(start));
  return parts;
}

/// Writes numbers out as sounds.
void addNumbers(pugi::xml_node element, std::vector<pugi::xml_node>& sounds) {
  const int from = element.attribute("from").as_int();
  std::vector<std::string> words = split(element.text().get(), ',');
  if (words.empty())
    for (int i = from; i <= element.attribute("to").as_int(); ++i) words.push_back(std::to_string(i));
  for (int i = 0; i < std::ssize(words); ++i) {
    pugi::xml_node number = element.parent().insert_child_before("sound", element);
    number.append_attribute("name") = from + i;
    number.text() = words[static_cast<std::size_t>(i)].c_str();
    sounds.push_back(number);
  }
}

/// The sounds below an element.
std::vector<pugi::xml_node> soundsOf(pugi::xml_node parent) {
  std::vector<pugi::xml_node> sounds;
  for (const pugi::xml_node element : parent.children()) {
    const std::string_view kind = element.name();
    if (kind == "sound") sounds.push_back(element);
    if (kind == "numbers") addNumbers(element, sounds);
    if (kind != "sounds") continue;
    const std::vector<pugi::xml_node> inner = soundsOf(element);
    sounds.insert(sounds.end(), inner.begin(), inner.end());
  }
  return sounds;
}

void addMusic(Build& build, const std::string& bundle, const Path& path) {
  const auto score = std::make_shared<Score>(std::make_shared<XmlFile>(path));
  build.add({.bundle = bundle,
             .name = "music-" + path.stem().string(),
             .inputs = {path},
             .recipe = version,
             .run = [score](Output& output) {
               Samples sound = score->play();
               setLoudness(sound, score->loudness());
               writeSound(output.path("music.ogg"), sound, .3);
               output.add("sound", score->name(), "music.ogg");
             }});
}

void addFile(Build& build, const std::string& ownBundle, const Path& path,
             const std::shared_ptr<const Orchestra>& orchestra) {
  const auto file = std::make_shared<XmlFile>(path);
  const pugi::xml_node root = file->root();
  const std::vector<pugi::xml_node> sounds = soundsOf(root);
  std::vector<std::string> suffixes;
  for (const std::string& language : split(root.attribute("language").as_string("en"), ' '))
    suffixes.push_back(language == "en" ? "" : "_" + language);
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
    job.name = path.parent_path().stem().string() + "-" + path.stem().string() + "-" + std::to_string(i);
    job.recipe = std::string(version) + root.attribute("language").value();
    for (const SoundRecipe& recipe : groups[i].recipes) job.recipe += recipe.print();
    for (const Path& recording : groups[i].recordings)
      if (!recording.empty()) job.inputs.push_back(recording);
    job.run = [group = std::move(groups[i]), suffixes](Output& output) { make(group, suffixes, output); };
    for (const std::string& bundle : split(root.attribute("bundle").as_string(ownBundle.c_str()), ' ')) {
      job.bundle = bundle;
      build.add(job);
    }
  }
}

}  // namespace

void addSounds(Build& build) {
  const auto orchestra = std::make_shared<Orchestra>();
  std::vector<std::pair<std::string, Path>> files;
  for (const Path& file : filesBelow(build.assets() / "voices", ".xml"))
    files.emplace_back("resources", file);
  for (const auto& [bundle, folder] : build.sources("sounds"))
    for (const Path& file : filesBelow(folder, ".xml")) files.emplace_back(bundle, file);
  for (const auto& [bundle, file] : files) readOrchestra(XmlFile(file), *orchestra);
  for (const auto& [bundle, file] : files) addFile(build, bundle, file, orchestra);
  for (const auto& [bundle, folder] : build.sources("music"))
    for (const Path& file : filesBelow(folder, ".xml")) addMusic(build, bundle, file);
}

}  // namespace builder
