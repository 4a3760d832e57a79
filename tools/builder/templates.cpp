// The last step of a build: templates, styles, records and animators are read as the game reads them, so that
// an unknown type, field, operation, style, picture, sound or font fails the build instead of a round.

#include "engine/object/Template.h"

#include <cstdio>
#include <map>
#include <set>

#include "app/Game.h"
#include "engine/Runtime.h"
#include "engine/animation/AnimatorData.h"
#include "engine/object/Record.h"
#include "engine/object/Types.h"
#include "localisation/texts/LocaleText_uGUI.h"
#include "tools/builder/XmlFile.h"
#include "tools/play/TemporaryFolder.h"

namespace builder {

namespace {

namespace fs = std::filesystem;

/// Reads everything and keeps each fault once, however many templates use the faulty part.
class Checker {
 public:
  explicit Checker(const Build& build) : build_(build) {}

  void check(const std::string& name, const engine::Bundle& bundle) {
    const Path sources = name == "resources" ? build_.assets() : build_.assets() / "packs" / name;
    const auto onFault = [&](const engine::DataFault& fault) {
      // Styles and what a pack includes may come from the built-in resources.
      const Path own = sources / fault.file;
      keep((fs::exists(own) ? own : build_.assets() / fault.file).string() + ":" +
           std::to_string(fault.line) + ": " + fault.what);
    };
    for (const engine::AssetEntry* entry : bundle.entries("template")) {
      user_ = entry->file;
      guarded(sources / entry->file, [&] {
        if (const auto read = engine::readTemplate(bundle, *entry, onFault)) checkTexts(read->prototype());
      });
      // The pool knows effects by their names alone, wherever they come from.
      if (entry->name.starts_with("Effects/") && !effects_.insert(entry->name).second)
        keep((sources / entry->file).string() + ":1: there is another effect of this name");
    }
    user_.clear();
    for (const engine::AssetEntry* entry : bundle.entries("record"))
      guarded(sources / entry->file, [&] { engine::readRecord(bundle, *entry, onFault); });
    for (const engine::AssetEntry* entry : bundle.entries("animator"))
      checkAnimator(sources / entry->file, bundle);
    if (name == "resources")
      for (const std::string& style : engine::styleNames())
        engine::writtenTemplate("<object style=\"" + style + "\"/>", onFault);
  }
  const std::map<std::string, std::string>& faults() const { return faults_; }

 private:
  /// A text that English lacks would stand there untranslated in every language.
  void checkTexts(const engine::Object& object) {
    if (const auto text = object.get<LocaleText_uGUI>();
        text && !text->txtID.empty() && !texts_.contains(text->txtID))
      keep("no text \"" + text->txtID + "\"");
    for (const auto& child : object.children()) checkTexts(*child);
  }
  void checkAnimator(const Path& file, const engine::Bundle& bundle) {
    try {
      engine::AnimatorData animator{XmlFile(file)};
      animator.bundle = &bundle;
      for (const engine::AnimatorData::State& state : animator.states)
        for (const engine::Track& track : state.tracks) guarded(file, [&] { tryValues(animator, track); });
    } catch (const std::exception& failure) {
      keep(failure.what());  // with its place
    }
  }
  /// Gives a field all that the animator will give it: what isn't there is told now.
  static void tryValues(const engine::AnimatorData& animator, const engine::Track& track) {
    if (track.property < engine::AnimatorData::FirstField) return;
    const auto& field = animator.fields[track.property - engine::AnimatorData::FirstField];
    const engine::TypeInfo& type = *engine::types().find(field.component);
    const std::unique_ptr<engine::Object> object = engine::Object::makeLoose("Part");
    const engine::Ref<engine::Component> component = object->add(type);
    for (const engine::Curve::Key& key : track.curve.keys())
      type.field(field.name)
          ->read(dynamic_cast<void*>(component.get()), animator.texts[static_cast<std::size_t>(key.value)],
                 {object.get(), object.get(), animator.bundle});
  }

  template <class F>
  void guarded(const Path& file, const F& read) {
    try {
      read();
    } catch (const std::exception& failure) {
      keep(file.string() + ": " + failure.what());
    }
  }
  void keep(std::string fault) { faults_.try_emplace(std::move(fault), user_); }

  const Build& build_;
  const std::set<std::string> texts_ = textNames(build_);
  std::set<std::string> effects_;
  /// Each with the first template that it was found in: the fault may stand in what that one uses.
  std::map<std::string, std::string> faults_;
  std::string user_;
};

}  // namespace

bool checkTemplates(const Build& build) {
  // What passed once is read anew when an asset has changed, or this program, which knows the types.
  const Path program = fs::canonical("/proc/self/exe"),
             stamp = build.target() / "stamps" / "templates.checked";
  const std::string now = build.contents() + '\n' + std::to_string(fs::file_size(program)) + '\n' +
                          std::to_string(fs::last_write_time(program).time_since_epoch().count());
  if (fs::exists(stamp) && readFile(stamp) == now) return true;

  const TemporaryFolder data;
  engine::Setup setup;
  setup.headless = true;
  setup.assets = build.folderOf("resources");
  setup.data = data.path;
  setup.registerTypes = registerGameTypes;
  const engine::Runtime runtime(std::move(setup));
  Checker checker(build);
  checker.check("resources", engine::resources());
  std::set<std::string> packs;
  for (const char* kind : {"templates", "animators", "pictures"})
    for (const auto& [name, folder] : build.sources(kind))
      if (name != "resources") packs.insert(name);
  for (const std::string& name : packs) checker.check(name, engine::Bundle(name, build.folderOf(name)));
  for (const auto& [fault, user] : checker.faults())
    std::fprintf(stderr, "%s%s\n", fault.c_str(), user.empty() ? "" : (" (read for " + user + ")").c_str());
  if (checker.faults().empty()) writeFile(stamp, now);
  return checker.faults().empty();
}

}  // namespace builder
