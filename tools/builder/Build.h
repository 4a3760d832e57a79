#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/object/Resources.h"

namespace builder {

using Path = std::filesystem::path;

/// A fault in a source file, with the place where it stands; the build goes on with the other jobs and fails
/// at the end.
class Fault : public std::runtime_error {
 public:
  Fault(const Path& file, int line, const std::string& what)
      : std::runtime_error(file.string() + ":" + std::to_string(line) + ": " + what) {}
};

/// What a job hands over: files in its own folder, and the lines of the bundle's index that name them.
class Output {
 public:
  explicit Output(Path folder, std::string inBundle)
      : folder_(std::move(folder)), inBundle_(std::move(inBundle)) {}
  /// Where to write the file that the index calls `fileName(name)`.
  Path path(const std::string& name) const { return folder_ / name; }
  std::string fileName(const std::string& name) const { return inBundle_ + "/" + name; }
  void add(std::string kind, std::string name, const std::string& file,
           std::vector<std::string> details = {}) {
    entries_.push_back({std::move(kind), std::move(name), fileName(file), std::move(details)});
  }
  const std::vector<engine::AssetEntry>& entries() const { return entries_; }

 private:
  Path folder_;
  std::string inBundle_;
  std::vector<engine::AssetEntry> entries_;
};

/// One piece of the build: it runs on a worker thread, and only when an input or its recipe has changed.
struct Job {
  std::string bundle = "resources";
  /// Unique within the bundle, of letters, digits, "-" and "_"; the folder of its files.
  std::string name;
  std::vector<Path> inputs;
  /// All else that the result depends on: parameters, and a number that grows with the code that makes it.
  std::string recipe;
  std::function<void(Output&)> run;
};

/// Turns the sources below `assets/` into bundles: one folder each, with an index.
class Build {
 public:
  Build(Path assets, Path modules, Path target) : assets_(assets), modules_(modules), target_(target) {}

  /// The folder of the sources, and the one of the packages that letters and small pictures come from.
  const Path& assets() const { return assets_; }
  const Path& modules() const { return modules_; }
  const Path& target() const { return target_; }
  /// Every source folder of that name with its bundle: the one of the built-in resources right below the
  /// sources, and those of packs below `packs/NAME/`.
  std::vector<std::pair<std::string, Path>> sources(std::string_view folder) const;
  /// Where a bundle is built. Those installed with the game lie beside each other; the others reach it only
  /// as packs and are kept apart.
  Path folderOf(const std::string& bundle) const;

  void add(Job job) { jobs_.push_back(std::move(job)); }
  /// Runs what is out of date on all processors and writes the indexes. Prints every fault; false when there
  /// was one.
  bool run();
  /// After a run: a fingerprint of everything that was built.
  const std::string& contents() const { return contents_; }

 private:
  struct Result {
    std::vector<engine::AssetEntry> entries;
    std::string fingerprint;
    bool failed = false, made = false;
  };
  /// What all jobs have brought to a bundle.
  struct Contents {
    std::string index, fingerprints;
    std::set<std::string> folders;
  };
  /// Of everything that a job's result depends on.
  std::string fingerprint(const Job& job) const;
  Result finish(const Job& job) const;
  std::vector<Result> finishAll() const;
  /// By bundle. Two things of one name are printed and counted.
  std::map<std::string, Contents> sort(const std::vector<Result>& results, int& faults) const;
  /// The indexes and the packs; what no source makes any more goes.
  void write(const std::map<std::string, Contents>& bundles);

  Path assets_, modules_, target_;
  std::vector<Job> jobs_;
  std::string contents_;
};

/// Does so many pieces of work, each once, on all processors. What one of them throws ends them all, and is
/// thrown here.
void inParallel(std::size_t count, const std::function<void(std::size_t)>& work);

std::string readFile(const Path& file);
void writeFile(const Path& file, std::string_view text);
/// All files below a folder that end like that, in the order of their names.
std::vector<Path> filesBelow(const Path& folder, std::string_view suffix);

// The makers: each reads its sources and adds its jobs.
void addPictures(Build& build);
void addSheets(Build& build);
void addEmojis(Build& build);
void addFonts(Build& build);
void addCharacters(Build& build);
void addSounds(Build& build);
void addTexts(Build& build);
void addFilms(Build& build);

/// A pack that can't be fetched by its name, or holds what no pack brings, is printed; false when there is
/// one.
bool checkPacks(const Build& build);
/// Compares all languages' texts with the English ones and prints what is missing or wrong; false when
/// something is wrong.
bool checkStrings(const Build& build);
/// Of all texts that the game has.
std::set<std::string> textNames(const Build& build);
/// Reads every built template with the engine's own reader and prints what is wrong with it; false when
/// something is.
bool checkTemplates(const Build& build);

}  // namespace builder
