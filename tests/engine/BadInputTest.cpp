// Broken packs, skeletons and templates never bring the program down. Pieces of the game's own files are
// changed at random, always in the same way; for a long search:
//   BAD_INPUT_ROUNDS=100000 BAD_INPUT_SEED=2 build/debug/all-tests --gtest_filter='BadInput*'
#include <gtest/gtest.h>

#include <cstdlib>
#include <random>

#include "app/Game.h"
#include "content/AssetBundleDownloadController.h"
#include "engine/animation/AnimatorData.h"
#include "engine/animation/Skeleton.h"
#include "engine/audio/SoundStream.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Picture.h"
#include "engine/text/Font.h"
#include "engine/ui/Canvases.h"
#include "tools/builder/packs.h"
#include "tools/play/Driver.h"

using namespace engine;

namespace {

// Feeds changed templates, skeletons, packs, catalogues and manifests to the code that reads them.
// damaged() works on raw bytes, while strangeValues() keeps the XML well-formed so that the faults
// get past the parser. Most attempts run inside log::guarded, so that a refusal ends the attempt
// and not the test. What could be built is shown for a moment, and afterwards() clears the scene
// for the next round. Counters in some tests make sure that not everything was refused.
long setting(const char* name, long otherwise) {
  const char* value = std::getenv(name);
  // Text that isn't a number becomes 0 through atol, which for the rounds means that none are run.
  return value ? std::atol(value) : otherwise;
}

engine::Setup withoutScenes() {
  engine::Setup setup = gameSetup();
  setup.scenes.clear();
  // An eighth of 1136 by 640 each way: the same shape with a sixty-fourth of the pixels to draw in
  // every round.
  setup.width = 142;
  setup.height = 80;
  return setup;
}

class BadInputTest : public testing::Test {
 protected:
  // A number from 0 to count - 1. For a count of 0 it gives 0, as a remainder by zero is
  // undefined.
  std::size_t below(std::size_t count) { return count == 0 ? 0 : random_() % count; }

  /// A few changes: bytes, numbers, and pieces that are lost, repeated or put elsewhere.
  std::string damaged(std::string file) {
    // One to four changes. An erasure may leave nothing, and then the loop must stop, as there is
    // no position left to pick.
    for (std::size_t left = 1 + below(4); left > 0 && !file.empty(); --left) {
      // The piece has 1 to 60 bytes and never reaches past the end: with 10 bytes left from here,
      // it has at most 10.
      const std::size_t at = below(file.size()),
                        length = 1 + below(std::min<std::size_t>(file.size() - at, 60));
      switch (below(6)) {
        case 0:
          file[at] = static_cast<char>(below(256));
          break;
        case 1:
          file[at] = static_cast<char>(file[at] ^ 1 << below(8));
          break;
        case 2:
          // One time in twenty all the rest goes, as in a file that broke off.
          file.erase(at, below(20) == 0 ? std::string::npos : length);
          break;
        case 3:
          file.insert(below(file.size()), file.substr(at, length));
          break;
        case 4:
          // The source may lie near the end and yield fewer bytes than are replaced, so the file
          // can shrink here as well.
          file.replace(at, length, file.substr(below(file.size()), length));
          break;
        default:
          replaceNumber(file, at, std::string(strange[below(std::size(strange))]));
      }
    }
    return file;
  }

  /// Well-formed XML with strange values: others' values, or numbers that nobody expects.
  std::string strangeValues(std::string file) {
    std::vector<std::pair<std::size_t, std::size_t>> values;
    // Notes the start and length of each text between =" and the next quote. In a="12" that is
    // start 3 and length 2. The search goes on from the closing quote. The file needs at least one
    // such value, since the picks below take an element in any case.
    for (std::size_t at = 0; (at = file.find("=\"", at)) != std::string::npos;) {
      const std::size_t end = file.find('"', at + 2);
      values.emplace_back(at + 2, end - at - 2);
      at = end;
    }
    const auto [at, length] = values[below(values.size())];
    const auto [other, otherLength] = values[below(values.size())];
    // Half the time the next number from here on is replaced, which may belong to a later value;
    // otherwise the whole value becomes a copy of another. The last strange entry is left out,
    // because its 0xff bytes can't occur in UTF-8 text.
    if (below(2) == 0)
      replaceNumber(file, at, std::string(strange[below(std::size(strange) - 1)]));
    else
      file.replace(at, length, file.substr(other, otherLength));
    return file;
  }

  /// The next one in a text.
  static void replaceNumber(std::string& file, std::size_t at, const std::string& by) {
    constexpr const char* digits = "0123456789.-";
    const std::size_t first = file.find_first_of(digits, at);
    if (first == std::string::npos) return;
    // A number is a whole run of these characters, so "-1.5 3" turns into "nan 3". When the run
    // reaches the end of the text the search gives npos, which the minimum brings back to the
    // size.
    file.replace(first, std::min(file.find_first_not_of(digits, first), file.size()) - first, by);
  }

  void afterwards() {
    driver.wait(0.05);
    canvases().capture();
    for (const auto& root : world().scene().roots()) destroy(*root);
    driver.wait(0.02);
  }

  // The entry with the raw bytes has to stay last: strangeValues() leaves it out by its position.
  static constexpr std::string_view strange[] = {"0",      "-1",          "1e9", "-1e30",
                                                 "0.0001", "99999999999", "nan", "{i*1e9}",
                                                 "",       "true",        "/",   "\xff\xff\xff\x7f"};

  const long rounds = setting("BAD_INPUT_ROUNDS", 60);
  Driver driver{withoutScenes()};

 private:
  // Each test has its own fixture and so begins anew with the seed; its input doesn't depend on
  // which tests ran before it.
  std::mt19937 random_{static_cast<unsigned>(setting("BAD_INPUT_SEED", 1))};
};

std::string textOf(const Bytes& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

/// Copies parts of the built-in resources and returns the index for them.
std::string copyBundle(const std::filesystem::path& folder, const std::vector<std::string>& jobs) {
  std::filesystem::create_directories(folder);
  std::string index;
  for (const std::string& job : jobs) {
    std::filesystem::copy(withoutScenes().assets + "/" + job, folder / job,
                          std::filesystem::copy_options::recursive);
    for (const AssetEntry* entry : resources().entries()) {
      // With the slash, "texts" doesn't also catch a folder whose name merely begins that way. The
      // paths can stay as they are, since the files were copied under the same names.
      if (!entry->file.starts_with(job + "/")) continue;
      index += entry->kind + '\t' + entry->name + '\t' + entry->file;
      for (const std::string& detail : entry->details) index += '\t' + detail;
      index += '\n';
    }
  }
  return index;
}

}  // namespace

TEST_F(BadInputTest, Templates) {
  std::vector<std::string> files;
  for (const AssetEntry* entry : resources().entries("template"))
    if (!entry->name.starts_with("Scenes/")) files.push_back(textOf(resources().read(entry->file)));
  for (long round = 0; round < rounds; ++round) {
    std::string file = files[below(files.size())];
    // Every fourth round breaks the bytes themselves; the other three change two values in a file
    // that can still be parsed.
    file = round % 4 == 0 ? damaged(file) : strangeValues(strangeValues(file));
    // Written before the file is used, so that after a crash it holds the input that caused it.
    if (const char* last = std::getenv("BAD_INPUT_LAST")) builder::writeFile(last, file);
    log::guarded("template", [&] {
      const Ref<Object> canvas = writtenTemplate("<object><Canvas/></object>")->make();
      writtenTemplate(file)->make(&*canvas);
    });
    afterwards();
  }
}

TEST_F(BadInputTest, Skeletons) {
  const TemporaryFolder temporary;
  const std::filesystem::path folder = temporary.path;
  builder::writeFile(folder / "index.tsv", copyBundle(folder, {"character-cat"}));
  const std::filesystem::path file = folder / "character-cat" / "skeleton";
  const std::string whole = builder::readFile(file);
  long read = 0;
  for (long round = 0; round < rounds * 10; ++round) {
    builder::writeFile(file, damaged(whole));
    // Opened afresh in every round, after the damaged file has been written. The index beside it
    // stays whole.
    const Bundle bundle("cat", folder);
    log::guarded("skeleton", [&] {
      const Asset<SkeletonData> data = bundle.load<SkeletonData>("characters/cat");
      if (!data) return;
      ++read;
      const Ref<Object> canvas = writtenTemplate("<object><Canvas/></object>")->make();
      const Ref<Skeleton> figure = Object::make("Figure", &*canvas)->add<Skeleton>();
      figure->setData(data);
      for (int i = 0; i < 3 && !data->clips.empty(); ++i)
        figure->add(0, data->clips[below(data->clips.size())].name, i == 2);
    });
    // Nothing was built, so there is nothing to play or to clear away, and the half second is
    // saved.
    if (world().scene().roots().empty()) continue;
    driver.wait(0.5);
    afterwards();
  }
  // Were every damaged skeleton refused, the playing above would never have been tried.
  EXPECT_GT(read, 0);
}

TEST_F(BadInputTest, Packs) {
  const TemporaryFolder temporary;
  const std::filesystem::path folder = temporary.path;
  const std::string index =
      copyBundle(folder / "bundle", {"animators", "font-mali", "pictures-food", "sounds-round-2", "texts"});
  builder::writeFile(folder / "bundle" / "index.tsv", index);
  std::filesystem::create_directories(folder / "stamps");
  builder::writePacks({{"pack", folder / "bundle", ""}}, folder / "packs", folder / "stamps");
  const std::string whole = builder::readFile(folder / "packs" / "pack.pack");

  for (long round = 0; round < rounds; ++round) {
    // In odd rounds the index inside the pack is overwritten by a damaged one of exactly the same
    // length, so that everything behind it stays in place. Of 100 bytes shrunk to 70, the last 30
    // become line breaks; grown to 120, they are cut to 100.
    std::string broken = whole;
    // Half of them have a whole archive around a broken index.
    if (const std::size_t at = whole.find(index); round % 2 && at != std::string::npos)
      broken.replace(at, index.size(), damaged(index).append(index.size(), '\n').substr(0, index.size()));
    else
      broken = damaged(whole);
    const std::filesystem::path file = folder / ("broken" + std::to_string(round));
    builder::writeFile(file, broken);
    log::guarded("pack", [&] {
      const Bundle bundle("pack", file);
      // Each entry is tried as all of these types, whatever kind the index gives it, so every
      // reader also meets data that was meant for another.
      for (const AssetEntry* entry : bundle.entries()) {
        const std::string& name = entry->name;
        if (const auto picture = bundle.load<Picture>(name); picture && below(10) == 0) picture->pixels(0.1f);
        if (const auto clip = bundle.load<AudioClip>(name)) {
          std::vector<std::int16_t> samples(1 << 14);
          const auto stream = decode(clip.shared());
          // A buffer that isn't filled marks the end of the sound; the samples themselves don't
          // matter.
          while (stream->read(samples) == samples.size()) {
          }
        }
        bundle.load<Font>(name);
        bundle.load<TextAsset>(name);
        bundle.load<AnimatorData>(name);
      }
    });
    std::filesystem::remove(file);
  }
}

TEST_F(BadInputTest, CataloguesAndManifests) {
  const TemporaryFolder temporary;
  const std::filesystem::path folder = temporary.path;
  const std::string index = copyBundle(folder / "bundle", {"texts"});
  builder::writeFile(folder / "bundle" / "index.tsv", index);
  std::filesystem::create_directories(folder / "stamps");
  builder::writePacks({{"pack", folder / "bundle", ""}}, folder / "packs", folder / "stamps");
  const std::filesystem::path catalogue = folder / "packs" / "packs.tsv";
  const std::string whole = builder::readFile(catalogue), size = std::to_string(1 << 20);
  const std::string manifest =
      "ManifestFileVersion: 0\nCRC: 1\nHashes:\n  AssetFileHash:\n    serializedVersion: 2\n"
      "    Hash: 0123456789abcdef0123456789abcdef\n  TypeTreeHash:\n    serializedVersion: 2\n"
      "    Hash: 0\nHashAppended: 0\nSize: " +
      size + "\n";
  const std::size_t entries = Bundle("pack", folder / "bundle").entries().size();
  long arrived = 0;
  for (long round = 0; round < rounds; ++round) {
    builder::writeFile(catalogue, damaged(whole));
    // Only the catalogue is damaged, the pack itself is whole. Each round has a data folder of its
    // own, so it can't find there what an earlier one fetched.
    Packs packs(folder / "installed", folder / "packs", folder / "data" / std::to_string(round));
    const Packs::Request request = packs.retrieveBundle("pack");
    // There is no limit here: whatever the catalogue says, the request has to finish, or the test
    // hangs.
    while (!request->done()) {
      packs.step();
      driver.wait(1 / 60.0);
    }
    // A bundle arrives complete or not at all.
    if (const auto& bundle = request->bundle()) {
      EXPECT_EQ(bundle->entries().size(), entries);
      ++arrived;
    }
    // A damaged manifest may be refused, but one that is accepted must have a usable version and
    // no negative size.
    if (const auto read = AssetBundleDownloadController::Manifest::read(damaged(manifest))) {
      EXPECT_TRUE(BundleCache::isVersion(read->hash));
      EXPECT_GE(read->size, 0);
    }
  }
  EXPECT_EQ(AssetBundleDownloadController::Manifest::read(manifest)->size, 1 << 20);
  EXPECT_GT(arrived, 0);
}
