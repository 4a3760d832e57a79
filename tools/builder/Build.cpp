/*
 * Runs the jobs of a build on all cores and gathers what they make into bundles and packs,
 * repeating only jobs whose sources changed. Build::run() lets finishAll() bring every job up to
 * date, sort() group the results by bundle, and write() put down the indexes and hand the packs
 * on. A stamp for each job keeps its fingerprint and its entries, so a skipped job still appears
 * in the index. Results have the same positions as jobs_, which ties the steps together. Failed
 * jobs and duplicate names are counted and make run() return false, but don't stop the others.
 */
#include "tools/builder/Build.h"

#include <atomic>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <sstream>
#include <thread>

#include "engine/platform/Cipher.h"
#include "tools/builder/packs.h"

namespace builder {

namespace fs = std::filesystem;

// The threads draw numbers from a shared counter, so each piece is done once, by whichever thread
// is free; work must bear being called from several at a time. After an exception the counter
// jumps to the end: pieces already begun are finished, no new ones start, and the exception is
// thrown again when all threads have joined.
void inParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
  std::atomic<std::size_t> next = 0;
  std::mutex failing;
  std::exception_ptr failure;
  const auto serve = [&] {
    try {
      for (std::size_t piece; (piece = next++) < count;) work(piece);
    } catch (...) {
      const std::lock_guard lock(failing);
      failure = std::current_exception();
      next = count;
    }
  };
  std::vector<std::thread> workers;
  // The number of cores may be reported as 0 if it is unknown.
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
    workers.emplace_back(serve);
  for (std::thread& worker : workers) worker.join();
  if (failure) std::rethrow_exception(failure);
}

std::string readFile(const Path& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) throw std::runtime_error("can't read " + file.string());
  std::ostringstream text;
  text << in.rdbuf();
  return std::move(text).str();
}

void writeFile(const Path& file, std::string_view text) {
  std::ofstream out(file, std::ios::binary | std::ios::trunc);
  out.write(text.data(), static_cast<std::streamsize>(text.size()));
  // Closing writes out what is still buffered, so only afterwards does the state tell whether all
  // of it arrived.
  out.close();
  if (out) return;
  // Half a file would be taken for a whole one the next time.
  std::error_code none;
  // With an error code, a failed removal doesn't throw and hide the message below.
  fs::remove(file, none);
  throw std::runtime_error("can't write " + file.string());
}

std::vector<Path> filesBelow(const Path& folder, std::string_view suffix) {
  std::vector<Path> files;
  if (!fs::exists(folder)) return files;
  for (const auto& found : fs::recursive_directory_iterator(folder))
    if (found.is_regular_file() && found.path().string().ends_with(suffix)) files.push_back(found.path());
  // Folders are listed in no particular order; sorting makes it the same in every run.
  std::sort(files.begin(), files.end());
  return files;
}

namespace {

// The counterpart of parsed(): kind, name, file, then the details. None of them may contain a tab
// or a line break.
std::string line(const engine::AssetEntry& entry) {
  std::string text = entry.kind + '\t' + entry.name + '\t' + entry.file;
  for (const std::string& detail : entry.details) text += '\t' + detail;
  return text + '\n';
}

engine::AssetEntry parsed(const std::string& text) {
  std::vector<std::string> cells;
  // Going on up to the size itself keeps an empty last cell, so an entry whose last detail is
  // empty comes back unchanged.
  for (std::size_t at = 0; at <= text.size();) {
    const std::size_t tab = std::min(text.find('\t', at), text.size());
    cells.push_back(text.substr(at, tab - at));
    at = tab + 1;
  }
  return {cells.at(0), cells.at(1), cells.at(2), {cells.begin() + 3, cells.end()}};
}

/// Everything else reaches the game as a pack.
bool installed(std::string_view bundle) { return bundle == "resources" || bundle == "englishsound_en"; }

}  // namespace

std::vector<std::pair<std::string, Path>> Build::sources(std::string_view folder) const {
  std::vector<std::pair<std::string, Path>> all{{"resources", assets_ / folder}};
  if (fs::exists(assets_ / "packs"))
    for (const auto& pack : fs::directory_iterator(assets_ / "packs"))
      all.emplace_back(pack.path().filename().string(), pack.path() / folder);
  std::erase_if(all, [](const auto& source) { return !fs::exists(source.second); });
  return all;
}

Path Build::folderOf(const std::string& bundle) const {
  return installed(bundle) ? target_ / bundle : target_ / "unpacked" / bundle;
}

// Paths are taken relative to the assets, so moving the whole folder changes nothing, while
// renaming an input does. Times of files play no part.
std::string Build::fingerprint(const Job& job) const {
  std::string text = job.recipe;
  for (const Path& input : job.inputs)
    text += '\n' + input.lexically_relative(assets_).string() + '\t' + engine::sha256(readFile(input));
  return engine::sha256(text);
}

Build::Result Build::finish(const Job& job) const {
  const Path folder = folderOf(job.bundle) / job.name;
  const Path stamp = target_ / "stamps" / (job.bundle + "-" + job.name);
  Result result;
  result.fingerprint = fingerprint(job);
  if (fs::exists(stamp) && fs::exists(folder)) {
    std::istringstream known(readFile(stamp));
    std::string text;
    std::getline(known, text);
    if (text == result.fingerprint) {
      while (std::getline(known, text)) result.entries.push_back(parsed(text));
      return result;
    }
  }
  // The stamp goes first and is written again last. If the job throws in between, there is no
  // stamp, and the next run repeats it.
  fs::remove(stamp);
  fs::remove_all(folder);
  fs::create_directories(folder);
  Output output(folder, job.name);
  job.run(output);
  result.entries = output.entries();
  result.made = true;
  std::string text = result.fingerprint + '\n';
  for (const engine::AssetEntry& entry : result.entries) text += line(entry);
  writeFile(stamp, text);
  return result;
}

std::vector<Build::Result> Build::finishAll() const {
  std::vector<Result> results(jobs_.size());
  std::mutex printing;
  inParallel(jobs_.size(), [&](std::size_t i) {
    // Caught here, a failure doesn't reach inParallel(), which would drop the remaining jobs. Each
    // thread writes only to its own result, so just the printing needs a lock.
    try {
      results[i] = finish(jobs_[i]);
    } catch (const std::exception& failure) {
      results[i].failed = true;
      const std::lock_guard lock(printing);
      std::fprintf(stderr, "%s\n", failure.what());
    }
  });
  return results;
}

// Goes through the jobs in their order, not in that of their completion, so the index doesn't
// depend on the threads. A name must be unique within its bundle and kind; two bundles may share
// it.
std::map<std::string, Build::Contents> Build::sort(const std::vector<Result>& results, int& faults) const {
  std::map<std::string, Contents> bundles;
  std::set<std::string> names;
  for (std::size_t i = 0; i < jobs_.size(); ++i) {
    const Job& job = jobs_[i];
    Contents& bundle = bundles[job.bundle];
    if (!bundle.folders.insert(job.name).second) {
      std::fprintf(stderr, "%s: two sources make the folder %s\n", job.bundle.c_str(), job.name.c_str());
      ++faults;
    }
    bundle.fingerprints += results[i].fingerprint;
    for (const engine::AssetEntry& entry : results[i].entries) {
      if (!names.insert(job.bundle + '\t' + entry.kind + '\t' + entry.name).second) {
        std::fprintf(stderr, "%s: two assets are called %s \"%s\"\n", job.name.c_str(), entry.kind.c_str(),
                     entry.name.c_str());
        ++faults;
      }
      bundle.index += line(entry);
    }
  }
  return bundles;
}

void Build::write(const std::map<std::string, Contents>& bundles) {
  std::vector<Pack> packs;
  for (const auto& [name, bundle] : bundles) {
    const Path folder = folderOf(name);
    // Folders of jobs that no longer exist would otherwise stay in the bundle.
    for (const auto& found : fs::directory_iterator(folder))
      if (found.is_directory() && !bundle.folders.contains(found.path().filename()))
        fs::remove_all(found.path());
    writeFile(folder / "index.tsv", bundle.index);
    // The index alone wouldn't change when a picture is redrawn at the same size; the fingerprints
    // make the hash follow the sources.
    const std::string contents = engine::sha256(bundle.index + bundle.fingerprints);
    contents_ += contents;
    const Path sources = assets_ / "packs" / name;
    // A mode or room, which has sounds, isn't offered to anybody while it can't be opened.
    const bool isUnfinished = fs::exists(sources / "sounds") && !fs::exists(sources / "templates");
    if (!installed(name) && !isUnfinished) packs.push_back({name, folder, contents});
  }
  writePacks(packs, target_ / "packs", target_ / "stamps");
}

bool Build::run() {
  const auto start = std::chrono::steady_clock::now();
  fs::create_directories(target_ / "stamps");
  const std::vector<Result> results = finishAll();
  int made = 0, failed = 0;
  for (const Result& result : results) {
    made += result.made;
    failed += result.failed;
  }
  // Duplicates found by sort() are added to the failed jobs.
  write(sort(results, failed));
  const std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
  std::printf("assets: %zu jobs, %d made, %d failed, %.1f s\n", jobs_.size(), made, failed, took.count());
  return failed == 0;
}

}  // namespace builder
