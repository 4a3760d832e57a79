#include "tools/builder/Build.h"

#include <openssl/evp.h>

#include <atomic>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <map>
#include <set>
#include <sstream>
#include <thread>

namespace builder {

namespace fs = std::filesystem;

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
  out.close();
  if (!out) throw std::runtime_error("can't write " + file.string());
}

std::vector<Path> filesBelow(const Path& folder, std::string_view suffix) {
  std::vector<Path> files;
  if (!fs::exists(folder)) return files;
  for (const auto& found : fs::recursive_directory_iterator(folder))
    if (found.is_regular_file() && found.path().string().ends_with(suffix)) files.push_back(found.path());
  std::sort(files.begin(), files.end());
  return files;
}

namespace {

/// A fingerprint of everything that a job's result depends on.
std::string fingerprint(const Job& job) {
  const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> hash(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  EVP_DigestInit_ex(hash.get(), EVP_sha256(), nullptr);
  const auto take = [&](const std::string& text) {
    const std::uint64_t length = text.size();
    EVP_DigestUpdate(hash.get(), &length, sizeof length);
    EVP_DigestUpdate(hash.get(), text.data(), text.size());
  };
  take(job.recipe);
  for (const Path& input : job.inputs) take(readFile(input));
  unsigned char bytes[EVP_MAX_MD_SIZE];
  unsigned count = 0;
  EVP_DigestFinal_ex(hash.get(), bytes, &count);
  std::string text;
  for (unsigned i = 0; i < count; ++i) {
    char digits[3];
    std::snprintf(digits, sizeof digits, "%02x", bytes[i]);
    text += digits;
  }
  return text;
}

std::string line(const engine::AssetEntry& entry) {
  std::string text = entry.kind + '\t' + entry.name + '\t' + entry.file;
  for (const std::string& detail : entry.details) text += '\t' + detail;
  return text + '\n';
}

engine::AssetEntry parsed(const std::string& text) {
  std::vector<std::string> cells;
  for (std::size_t at = 0; at <= text.size();) {
    const std::size_t tab = std::min(text.find('\t', at), text.size());
    cells.push_back(text.substr(at, tab - at));
    at = tab + 1;
  }
  return {cells.at(0), cells.at(1), cells.at(2), {cells.begin() + 3, cells.end()}};
}

}  // namespace

Build::Result Build::finish(const Job& job) const {
  const Path folder = target_ / job.bundle / job.name;
  const Path stamp = target_ / "stamps" / (job.bundle + "-" + job.name);
  const std::string now = fingerprint(job);
  Result result;
  if (fs::exists(stamp) && fs::exists(folder)) {
    std::istringstream known(readFile(stamp));
    std::string text;
    std::getline(known, text);
    if (text == now) {
      while (std::getline(known, text)) result.entries.push_back(parsed(text));
      return result;
    }
  }
  fs::remove(stamp);
  fs::remove_all(folder);
  fs::create_directories(folder);
  Output output(folder, job.name);
  job.run(output);
  result.entries = output.entries();
  result.made = true;
  std::string text = now + '\n';
  for (const engine::AssetEntry& entry : result.entries) text += line(entry);
  writeFile(stamp, text);
  return result;
}

bool Build::run() {
  const auto start = std::chrono::steady_clock::now();
  fs::create_directories(target_ / "stamps");
  std::vector<Result> results(jobs_.size());
  std::atomic<std::size_t> next = 0;
  std::mutex printing;
  const auto work = [&] {
    for (std::size_t i; (i = next++) < jobs_.size();) {
      try {
        results[i] = finish(jobs_[i]);
      } catch (const std::exception& failure) {
        results[i].failed = true;
        const std::lock_guard lock(printing);
        std::fprintf(stderr, "%s\n", failure.what());
      }
    }
  };
  std::vector<std::thread> workers;
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) workers.emplace_back(work);
  for (std::thread& worker : workers) worker.join();

  std::map<std::string, std::string> indexes;
  std::map<std::string, std::set<std::string>> folders;
  std::set<std::string> names;
  int made = 0, failed = 0;
  for (std::size_t i = 0; i < jobs_.size(); ++i) {
    made += results[i].made;
    failed += results[i].failed;
    folders[jobs_[i].bundle].insert(jobs_[i].name);
    for (const engine::AssetEntry& entry : results[i].entries) {
      if (!names.insert(jobs_[i].bundle + '\t' + entry.kind + '\t' + entry.name).second) {
        std::fprintf(stderr, "%s: two assets are called %s \"%s\"\n", jobs_[i].name.c_str(),
                     entry.kind.c_str(), entry.name.c_str());
        ++failed;
      }
      indexes[jobs_[i].bundle] += line(entry);
    }
  }
  for (const auto& [bundle, jobs] : folders) {
    for (const auto& found : fs::directory_iterator(target_ / bundle))
      if (found.is_directory() && !jobs.contains(found.path().filename())) fs::remove_all(found.path());
    writeFile(target_ / bundle / "index.tsv", indexes[bundle]);
  }
  const std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
  std::printf("assets: %zu jobs, %d made, %d failed, %.1f s\n", jobs_.size(), made, failed, took.count());
  return failed == 0;
}

}  // namespace builder
