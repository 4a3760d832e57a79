// Sources become bundles and packs that the engine can read, and only what changed is made again.
#include "tools/builder/Build.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/object/XmlFile.h"
#include "engine/platform/Cipher.h"
#include "tests/FullDisk.h"
#include "tools/builder/Speech.h"
#include "tools/play/TemporaryFolder.h"

using namespace builder;

// Writes small source trees into a temporary folder, runs the builder on them and looks at the
// bundles, packs and messages that come out. Sources go under assets and results under built, and
// both stay between the build() calls of one test, so a second call shows what is made again. A
// test that needs a fresh start removes one of the two itself. Some tests do without a build and
// call writeFile, inParallel or speak directly.
class BuildTest : public testing::Test {
 protected:
  void write(const std::string& path, const std::string& text) {
    const Path file = Path(folder.path) / "assets" / path;
    std::filesystem::create_directories(file.parent_path());
    writeFile(file, text);
  }
  Path built(const std::string& path) const { return Path(folder.path) / "built" / path; }
  /// Builds everything and returns what it had to say.
  std::string build(bool* passed = nullptr) {
    // Capturing starts before the Build exists, so whatever its constructor prints is kept too.
    testing::internal::CaptureStderr();
    testing::internal::CaptureStdout();
    Build build(Path(folder.path) / "assets", "", built(""));
    addTexts(build);
    // The chain stops at the first failure: the checks see only a build that ran well, and a
    // failed check hides the messages of those after it.
    const bool good = build.run() && checkPacks(build) && checkStrings(build) && checkTemplates(build);
    if (passed) *passed = good;
    // Fetching the text also ends the capture, which lets a test call build() again.
    return testing::internal::GetCapturedStderr() + testing::internal::GetCapturedStdout();
  }
  TemporaryFolder folder;
};

TEST_F(BuildTest, SourcesBecomeAssetsByTheNamesThatTheGameAsksFor) {
  write("strings/strings-EN.xml", "<strings><string name=\"yes\">Yes</string></strings>");
  write("texts/DataFiles/UserData.xml", "<Users/>");
  write("bytes/Worksheet/worksheet_1", "\1\2");
  write("templates/Prefabs/Popup.xml", "<object name=\"Popup\" style=\"a\"/>");
  write("templates/styles.xml", "<styles><style name=\"a\"/></styles>");
  // Five sources count as four jobs, so the number is not one for each file.
  EXPECT_THAT(build(), testing::HasSubstr("4 jobs, 4 made, 0 failed"));
  const engine::Bundle bundle("resources", built("resources"));
  // The source folder strings becomes Locales in the asset's name, and the extension is dropped.
  EXPECT_THAT(bundle.load<engine::TextAsset>("Locales/strings-EN")->text, testing::HasSubstr("Yes"));
  EXPECT_TRUE(bundle.has("text", "DataFiles/UserData"));
  EXPECT_TRUE(bundle.has("bytes", "Worksheet/worksheet_1"));
  EXPECT_TRUE(bundle.has("template", "Prefabs/Popup"));
  EXPECT_TRUE(bundle.has("styles", "styles"));

  EXPECT_THAT(build(), testing::HasSubstr("4 jobs, 0 made, 0 failed"));
  // The new text means the same as XML but differs as a file, and that is enough to make its job
  // again.
  write("texts/DataFiles/UserData.xml", "<Users></Users>");
  EXPECT_THAT(build(), testing::HasSubstr("4 jobs, 1 made, 0 failed"));
  // No remaining source has changed, yet the bundle must lose the asset whose source is gone.
  std::filesystem::remove(Path(folder.path) / "assets/bytes/Worksheet/worksheet_1");
  build();
  EXPECT_FALSE(engine::Bundle("resources", built("resources")).has("bytes", "Worksheet/worksheet_1"));
}

TEST_F(BuildTest, OtherBundlesBecomePacksWithTheirChecksums) {
  write("templates/Common.xml", "<object/>");
  // The included template lies outside the pack, among the common templates.
  write("packs/garden/templates/Screen-5.xml", "<object include=\"Common\"/>");
  write("packs/house/sounds/door.xml", "<sounds/>");  // nothing opens it yet, so nobody is offered it
  build();
  const std::string archive = readFile(built("packs/garden.pack"));
  const std::string line =
      "garden\t" + std::to_string(archive.size()) + '\t' + engine::sha256(archive) + '\n';
  // Comparing the whole file also proves that house has no line in it.
  EXPECT_EQ(readFile(built("packs/packs.tsv")), line);
  EXPECT_TRUE(engine::Bundle("garden", built("packs/garden.pack")).has("template", "Screen-5"));
  // With the results gone everything has to be made anew. The line holds size and hash, so it
  // matches only if the archive is the same byte for byte.
  std::filesystem::remove_all(built(""));
  build();
  EXPECT_EQ(readFile(built("packs/packs.tsv")), line) << "equal sources give equal packs";
}

TEST_F(BuildTest, WhatNoPackBringsIsToldAndNotIgnored) {
  write("templates/Common.xml", "<object/>");
  // In turn: a folder called sound instead of sounds, a capital letter in the pack's name, and
  // styles and strings, which a pack may not bring.
  for (const char* source : {"packs/garden/sound/bee.xml", "packs/Garden/sounds/bee.xml",
                             "packs/garden/templates/styles.xml", "packs/garden/strings/strings-EN.xml"}) {
    write(source, "<none/>");
    bool passed = true;
    // Going up twice from packs/garden/sound/bee.xml gives packs/garden, so the message has to
    // name the pack.
    EXPECT_THAT(build(&passed), testing::HasSubstr(Path(source).parent_path().parent_path().string()));
    EXPECT_FALSE(passed) << source;
    std::filesystem::remove_all(Path(folder.path) / "assets/packs");
  }
}

TEST_F(BuildTest, TextsThatALanguageLacksAreTold) {
  write("strings/strings-EN.xml",
        "<strings><string name=\"yes\">Yes</string><string name=\"no\">No</string></strings>");
  write("strings/strings-DE.xml", "<strings><string name=\"yes\">Ja</string></strings>");
  bool passed = false;
  // A missing translation is only reported; the build still passes.
  EXPECT_THAT(build(&passed), testing::HasSubstr("strings-DE.xml: 1 missing: no\n"));
  EXPECT_TRUE(passed);
}

TEST_F(BuildTest, FaultsInSourcesFailTheBuildWithFileAndLine) {
  struct Case {
    const char *path, *text, *fault;
  };
  // A fault names the line where the expected text has one; the animator and the record are told
  // by file alone.
  const Case cases[] = {
      {"templates/A.xml", "<object>\n<Image picture=\"none\"/></object>", "A.xml:2: no picture \"none\""},
      {"templates/A.xml", "<object>\n<Text font=\"none\"/></object>", "A.xml:2: no font \"none\""},
      {"templates/A.xml", "<object>\n</objects>", "A.xml:2: Start-end tags mismatch"},
      {"templates/styles.xml", "<styles><style name=\"a\">\n<Txt/></style></styles>",
       "styles.xml:2: no component"},
      {"packs/garden/templates/B.xml", "<object>\n\n<Sprite/></object>",
       "packs/garden/templates/B.xml:3: no component type"},
      {"packs/garden/animators/bee.xml",
       "<animator><state name='Fly'><part><key t='0' Image.picture='none'/></part></state></animator>",
       "bee.xml: no picture \"none\""},
      {"records/C.xml", "<NoTuning/>", "C.xml: "},
      {"strings/strings-DE.xml", "<strings>\n<string name=\"ja\">Ja</string></strings>",
       "DE.xml:2: English has no text \"ja\""},
      {"strings/strings-DE.xml", "<strings>\n<string name=\"hello\">Hallo!</string></strings>",
       "DE.xml:2: \"hello\" needs the same ###"},
  };
  for (const Case& one : cases) {
    // These sound defaults come first so that a case with the same path replaces them.
    write("templates/A.xml", "<object/>");
    write("strings/strings-EN.xml", "<strings><string name=\"hello\">Hello ###!</string></strings>");
    write(one.path, one.text);
    bool passed = true;
    EXPECT_THAT(build(&passed), testing::HasSubstr(one.fault)) << one.path;
    EXPECT_FALSE(passed) << one.path;
    // Nothing changed since the failed build. If the failure were remembered as made, the job
    // would be skipped and the fault would go silent.
    EXPECT_THAT(build(&passed), testing::HasSubstr(one.fault)) << "also the next time";
    std::filesystem::remove_all(Path(folder.path) / "assets");
  }
}

TEST_F(BuildTest, AFullDiskLeavesNoHalfFileThatWouldBeTakenForAWholeOne) {
  const Path file = Path(folder.path) / "stamp";
  const FullDisk disk(1 << 10);
  // The text is 1024 times as long as the number given to the disk, so the write breaks off and
  // must take its file with it.
  EXPECT_THROW(writeFile(file, std::string(1 << 20, 'x')), std::runtime_error);
  EXPECT_FALSE(std::filesystem::exists(file));
}

TEST_F(BuildTest, WhatAPieceOfWorkThrowsIsTheBuildersToTell) {
  const auto work = [](std::size_t piece) {
    if (piece == 7) throw std::runtime_error("a broken drawing");
  };
  // An exception that leaves a thread's own function ends the program, so inParallel has to hand
  // it to the caller with its type kept.
  EXPECT_THROW(inParallel(100, work), std::runtime_error);
}

TEST(SpeechTest, ATextSoundsTheSameWhateverWasSpokenBefore) {
  const Speech first{"zweihundert", "de", {}}, text{"hundert", "de", {}};
  // The samples are compared exactly, so nothing of the first text may linger in the second.
  EXPECT_EQ(speak({first, text}).back().data, speak({text}).back().data);
}

TEST(SpeechTest, EightEndsOnAT) {
  for (const char* number : {"8", "28"}) {
    const Samples sound = speak({{number, "en", {}}}).front();
    // In hundredths of a second
    std::vector<float> peaks(static_cast<std::size_t>(sound.length() * 100) + 1);
    for (std::size_t i = 0; i < sound.data.size(); ++i) {
      // Multiplying before dividing keeps the slot exact in whole numbers: at a rate of 22050,
      // samples 0 to 220 fall into slot 0 and sample 221 into slot 1.
      float& peak = peaks[i * 100 / static_cast<std::size_t>(sound.rate)];
      peak = std::max(peak, std::abs(sound.data[i]));
    }
    const float loudest = *std::max_element(peaks.begin(), peaks.end());
    // The mouth is shut for a moment before it.
    const auto shut =
        std::find_if(peaks.rbegin() + 3, peaks.rend(), [&](float p) { return p < loudest / 60; });
    // The search runs backwards and skips the last three slots, so that silence at the very end
    // isn't taken for the closed mouth. The pause must lie within the last 0.2 seconds.
    ASSERT_LT(shut - peaks.rbegin(), 20) << number;
    // Between the pause and the end there must be a clear sound, the T. Both limits follow the
    // loudest peak: at 0.6 the pause is below 0.01 and the T above 0.03.
    EXPECT_GT(*std::max_element(peaks.rbegin(), shut), loudest / 20) << number;
  }
}
