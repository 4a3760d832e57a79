// Files, preferences, packs and requests: what must hold when the device fails.
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "engine/platform/Cipher.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Http.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Wording.h"
#include "engine/render/AtlasPage.h"
#include "tests/Fixture.h"
#include "tests/FullDisk.h"
#include "tests/HttpsServer.h"

using namespace engine;

namespace {
// Missing parent folders are made on the way, so a test can name a deep path at once. A file that
// is there already is replaced whole. The stream is a temporary, so the text is written out and
// the file closed before the function returns.
void put(const std::string& path, std::string_view text) {
  std::filesystem::create_directories(std::filesystem::path(path).parent_path());
  std::ofstream(path, std::ios::binary) << text;
}

/// Makes a copy of this process. What another thread holds at that moment stays locked in the copy for good:
/// with the sanitizers on, that may be all memory.
pid_t splitOff() {
#ifdef __SANITIZE_ADDRESS__
  // Linux lists one entry here for each thread of the process. More than one means that another
  // thread is alive and might hold a lock, so this waits for it to end, at most 200 times 1 ms,
  // and then forks regardless.
  const std::filesystem::path threads = "/proc/self/task";
  for (int i = 0; i < 200 && std::distance(std::filesystem::directory_iterator(threads), {}) > 1; ++i)
    usleep(1000);
#endif
  // Returns 0 in the copy and the copy's number in the parent. The callers keep the copy from ever
  // returning into the test runner: it loops until it is killed, or kills itself.
  return fork();
}
}  // namespace

TEST(FolderTest, RefusesNamesThatLeadElsewhere) {
  const TemporaryFolder temporary;
  const Folder folder(temporary.path);
  using namespace std::string_literals;
  // The s suffix keeps the full length of "a\0b", which is three characters. As a plain C string
  // it would end at the zero and arrive as the harmless "a".
  for (const std::string& name : {""s, "."s, ".."s, "a/b"s, "../a"s, "a\\b"s, "a\0b"s}) {
    EXPECT_FALSE(folder.write(name, "x")) << name;
    EXPECT_FALSE(folder.read(name)) << name;
  }
  EXPECT_TRUE(folder.write("Zoë & Co (2).xml", "x"));
  // The one name is that of the last write, so the refused writes before it left nothing behind,
  // not even under another name.
  EXPECT_EQ(folder.names().size(), 1u);
}

TEST(FolderTest, AFullDiskLeavesTheOldFile) {
  const TemporaryFolder temporary;
  const Folder folder(temporary.path);
  ASSERT_TRUE(folder.write("child.xml", "old"));
  {
    // The limit lasts as long as this object, so the braces end it before the checks below read
    // the folder.
    const FullDisk disk(4096);
    // 10000 bytes can't fit in 4096, so the write fails part of the way through and not at the
    // start.
    EXPECT_FALSE(folder.write("child.xml", std::string(10000, 'n')));
  }
  EXPECT_EQ(folder.read("child.xml"), "old");
  // A half-written new file left in the folder would show up here as a second name.
  EXPECT_EQ(folder.names().size(), 1u);
}

TEST(FolderTest, AFolderInThePlaceOfAFileGivesWay) {
  const TemporaryFolder temporary;
  const Folder folder(temporary.path);
  // The first round puts a folder where the file itself goes, the second where its older copy
  // goes.
  for (const std::string file : {"child.xml", "child.xml.previous"}) {
    // In the second round the older copy exists as a file, left by the first round. It has to go
    // before a folder can be made under its name.
    std::filesystem::remove_all(temporary.path + "/" + file);
    put(temporary.path + "/" + file + "/deep/note", "keep me");
    // Two writes are needed, since the older copy comes from the second: "old" goes in first and
    // then makes room for "new".
    ASSERT_TRUE(folder.write("child.xml", "old", {.keepsOld = true})) << file;
    ASSERT_TRUE(folder.write("child.xml", "new", {.keepsOld = true})) << file;
    EXPECT_EQ(folder.read("child.xml"), "new");
    EXPECT_EQ(folder.read("child.xml.previous"), "old");
    // The folder in the way is moved aside under a new name with all it holds, not deleted.
    EXPECT_TRUE(std::filesystem::exists(temporary.path + "/" + file + ".damaged/deep/note")) << file;
  }
}

TEST(FolderTest, AKillLeavesAWholeFile) {
  const TemporaryFolder temporary;
  const Folder folder(temporary.path);
  // Both texts have the same length but no letter in common, so a file that is cut short or mixed
  // from the two equals neither.
  const std::string first(60000, 'a'), second(60000, 'b');
  for (int round = 0; round < 60; ++round) {
    // The parent writes first in each round, which also shows that the folder still takes writes
    // after the kill of the round before.
    ASSERT_TRUE(folder.write("child.xml", first, {.lasting = false}));
    const pid_t child = splitOff();
    if (child == 0)
      for (;;)
        (void)(folder.write("child.xml", second, {.lasting = false}) &&
               folder.write("child.xml", first, {.lasting = false}));
    // The wait grows from 300 to 2483 microseconds over the 60 rounds, so that the kill strikes at
    // different moments of a write.
    usleep(static_cast<useconds_t>(300 + round * 37));
    kill(child, SIGKILL);
    // Besides clearing away the dead child, this makes sure that it is gone before the file is
    // read, so nothing changes underneath.
    waitpid(child, nullptr, 0);
    const auto left = folder.read("child.xml");
    ASSERT_TRUE(left == first || left == second) << "round " << round;
  }
}

TEST(FolderTest, WhatWasOnItsWayIsThereAfterAKill) {
  const TemporaryFolder temporary;
  // Has the form of a file on its way: the final name, eight digits, sixteen hex digits and an
  // ending. No running write owns it, so it has to be cleared away.
  const std::string half = "/half.xml.00000007.0123456789abcdef.writing";
  for (int round = 0; round < 30; ++round) {
    const std::string written = std::to_string(round);
    const pid_t child = splitOff();
    if (child == 0) {
      // The child opens a Folder of its own, so nothing it has under way is known to the parent
      // except through the disk.
      const Folder folder(temporary.path);
      (void)folder.write("child.xml", written, {.lasting = false, .keepsOld = true});
      (void)folder.write("moved.xml", written, {.lasting = false});
      (void)(folder.move("moved.xml", "there.xml") && folder.write("gone.xml", written, {.lasting = false}));
      folder.remove("gone.xml");
      // Ends the child without destructors or exit handlers and without finish(), so whatever the
      // writes left undone stays undone.
      kill(getpid(), SIGKILL);
    }
    waitpid(child, nullptr, 0);
    put(temporary.path + half, "what a power cut left");
    // A new Folder stands for the next start of the app: it has to find the child's work from what
    // lies on the disk.
    const Folder folder(temporary.path);
    // Read before finish() and again after it, since the content must be right both while work is
    // pending and once it is done.
    EXPECT_EQ(folder.read("child.xml"), written);
    EXPECT_EQ(folder.read("there.xml"), written);
    folder.finish();
    EXPECT_EQ(folder.read("child.xml"), written);
    if (round > 0) {
      // Each round writes its own number, so in round 5 the file says "5" and its older copy "4".
      // Round 0 has nothing older to keep.
      EXPECT_EQ(folder.read("child.xml.previous"), std::to_string(round - 1));
    }
    // These are child.xml and there.xml, and from round 1 on child.xml.previous as well. Names
    // such as moved.xml, gone.xml or the half file would raise the count.
    EXPECT_EQ(folder.names().size(), round > 0 ? 3u : 2u);
    EXPECT_FALSE(std::filesystem::exists(temporary.path + half));
  }
}

TEST(FolderTest, NothingIsWrittenThroughLinksAndPipes) {
  const TemporaryFolder temporary, elsewhere;
  const Folder folder(temporary.path);
  // The name of a file on its way carries the first 16 hex digits of its content's sum. Both
  // writes below store "new", so one sum serves to foretell their names.
  const std::string other = elsewhere.path + "/other", sum = sha256("new").substr(0, 16);
  put(other, "untouched");
  for (const std::string name : {"child.xml", "child.xml.previous"})
    std::filesystem::create_symlink(other, temporary.path + "/" + name);
  // Whatever number the file gets on its way.
  for (int number = 1; number < 2000; ++number) {
    // The number is padded to eight digits, so 7 gives child.xml.00000007 followed by the sum and
    // the ending.
    const std::string digits = std::to_string(number);
    const std::string on = temporary.path + "/child.xml." + std::string(8 - digits.size(), '0') + digits +
                           "." + sum + ".keeping";
    // Odd numbers get a link, through which a careless write would land in the other folder. Even
    // ones get a pipe, which would block whoever opens it for writing, as nobody reads from it.
    if (number % 2)
      std::filesystem::create_symlink(other, on);
    else
      ASSERT_EQ(mkfifo(on.c_str(), 0600), 0);
  }
  ASSERT_TRUE(folder.write("child.xml", "new", {.keepsOld = true}));
  // The second write finds a file of its own to keep, so the name of the older copy is put to use
  // too.
  ASSERT_TRUE(folder.write("child.xml", "new", {.keepsOld = true}));
  EXPECT_EQ(folder.read("child.xml"), "new");
  std::ifstream in(other);
  EXPECT_EQ(std::string(std::istreambuf_iterator<char>(in), {}), "untouched");
}

TEST(PreferencesTest, KindsDefaultsAndTheNextStart) {
  const TemporaryFolder temporary;
  const Folder folder(temporary.path);
  {
    // The inner scope ends this object before the next one reads the folder, as when the app is
    // closed and started again.
    Preferences preferences(folder);
    preferences.set("count", 5);
    // Tab and line end separate the fields and lines of the stored file, so they must be escaped
    // there. The backslash followed by n must come back as two characters and not as a line end.
    preferences.set("name", "tab\there\nline \\n");
    preferences.set("empty", "");
    preferences.set("gone", 1);
    preferences.remove("gone");
  }
  const Preferences preferences(folder);
  EXPECT_EQ(preferences.number("count"), 5);
  EXPECT_EQ(preferences.text("count", "other"), "other") << "the wrong kind reads as the default";
  EXPECT_EQ(preferences.text("name"), "tab\there\nline \\n");
  EXPECT_EQ(preferences.number("missing", 3), 3);
  // An empty text is a value that was set, which differs from one that is missing.
  EXPECT_TRUE(preferences.has("empty"));
  EXPECT_FALSE(preferences.has("gone"));
}

TEST(PreferencesTest, AFileThatCameToHarmGivesWayToTheOneBefore) {
  const TemporaryFolder temporary;
  const Folder folder(temporary.path);
  // Ranges from an empty file over lines cut short to a good line followed by zeros. The last text
  // needs its length of 13, since it would otherwise end at the first zero.
  for (const std::string& damage :
       {std::string(), std::string("count\ti"), std::string(100, '\0'), std::string("garbage\n"),
        std::string("\n"), std::string("count\ti\tfive\n"), std::string("count\ti\t6\n\0\0\n", 13)}) {
    Preferences before(folder);
    before.set("count", 5);
    // Differs from round to round, so the stored file changes even where count is 5 already.
    before.set("last", damage);
    folder.finish();
    // Written past Preferences, as damage would come about. The earlier file with count 5 stays
    // beside it and is what the next start must fall back on.
    ASSERT_TRUE(folder.write("preferences.txt", damage));
    EXPECT_EQ(Preferences(folder).number("count"), 5);
  }
  // Without an older copy there is nothing to fall back on, so the lines that can be read are
  // taken from the damaged file.
  folder.remove("preferences.txt.previous");
  ASSERT_TRUE(folder.write("preferences.txt", "garbage\ncount\ti\t7\n"));
  EXPECT_EQ(Preferences(folder).number("count"), 7) << "better some than none";
  Preferences(folder).removeAll();
  EXPECT_FALSE(Preferences(folder).has("count"));
  Preferences(folder).set("count", 5);
  Preferences(folder).remove("count");
  // An empty file counts as damage further up. Removing the last preference must still not be
  // taken for damage, or the older copy would bring count back.
  EXPECT_FALSE(Preferences(folder).has("count")) << "the only one doesn't come back";
}

TEST(CipherTest, StoredFormsAndWhatIsNone) {
  const std::string key = "01234567890123456789012345678901";
  for (const std::string text : {"", "<a/>", "Zoë 5 × 5 = 25, exactly 32 bytes"}) {
    const std::string stored = encrypt(text, key);
    EXPECT_EQ(stored.find('\n'), std::string::npos);
    EXPECT_EQ(decrypt(fromBase64(stored).value(), key), text);
  }
  // 24 characters of base64 hold 16 bytes, so even an empty text takes up one whole block of
  // padding.
  EXPECT_EQ(encrypt("", key).size(), 24u);
  // Spaces and line ends are skipped wherever they stand, also within a group of four.
  EXPECT_EQ(fromBase64(" SGVs\r\nbG8= "), "Hello");
  // Refused are characters outside the alphabet, lengths that are no multiple of four, and padding
  // that is too long or has letters after it.
  for (const char* text : {"<a b=\"c\"/>", "abc", "ab=c", "====", "abc=====", "a=b="})
    EXPECT_FALSE(fromBase64(text)) << text;
  // 15 bytes are no whole number of 16-byte blocks. The 32 bytes of the next line are, so there
  // the length alone can't give the text away.
  EXPECT_FALSE(decrypt("fifteen bytes..", key));
  EXPECT_FALSE(decrypt(std::string(32, 'x'), key));
}

TEST(WordingTest, NumbersAndDates) {
  // The 7 stands for the default, returned for what is no whole number or doesn't fit an int:
  // 2147483648 is one too many. The smallest int is written as a subtraction, because 2147483648
  // is no int literal that could be negated.
  const std::pair<const char*, int> numbers[] = {
      {"12", 12}, {" -3 ", -3}, {"+4", 4},         {"+-4", 7}, {"", 7},
      {"1.5", 7}, {"12a", 7},   {"2147483648", 7}, {"007", 7}, {"-2147483648", -2147483647 - 1}};
  for (const auto& [text, value] : numbers) EXPECT_EQ(wholeNumber(text, 7), value) << text;
  // The value is rounded before it is padded: 59.6 becomes 60, and 3.2 becomes 3 and then 03.
  EXPECT_EQ(padded(59.6, 2), "60");
  EXPECT_EQ(padded(3.2, 2), "03");
  // Years count from 1900 and months from 0, so this is 9 January 2026, 00:05:07 local time. The
  // -1 leaves it to mktime to find out about summer time.
  std::tm time{};
  time.tm_year = 126, time.tm_mon = 0, time.tm_mday = 9, time.tm_hour = 0, time.tm_min = 5, time.tm_sec = 7,
  time.tm_isdst = -1;
  const std::time_t midnight = std::mktime(&time);
  EXPECT_EQ(dateText(midnight, "dd-MM-yyyy"), "09-01-2026");
  // On the twelve-hour clock the hour after midnight is 12 and not 00. Thirteen hours later it is
  // 13:05, which reads 01:05 PM.
  EXPECT_EQ(dateText(midnight, "hh:mm:ss tt"), "12:05:07 AM");
  EXPECT_EQ(dateText(midnight + 13 * 3600, "hh:mm tt"), "01:05 PM");
  // 61.25 seconds are one minute, one second and 250 thousandths.
  EXPECT_EQ(durationText(61.25, "mm:ss:fff"), "01:01:250");
}

/// An engine whose bundles lie in a folder that the test fills: resources, what is installed, and packs.
class PackTest : public testing::Test {
 protected:
  // The bundles must lie there before start(), and offer() must come before it as well, since it
  // writes the list of packs. broken.pack has the three bytes that the list promises but not their
  // sum, which is that of "abc".
  PackTest() {
    put(root.path + "/resources/index.tsv", "");
    put(root.path + "/englishsound_en/index.tsv", "text\thello\thello.txt\n");
    put(root.path + "/englishsound_en/hello.txt", "Hello");
    offer("Hello");
    put(root.path + "/packs/broken.pack", "abd");
    start();
  }
  /// A garden that says `text`, for whoever fetches it.
  void offer(const std::string& text) {
    // Builds the folder, zips it and removes it again, so that the garden can be had as a pack and
    // isn't taken for an installed bundle.
    put(root.path + "/garden/index.tsv", "text\thello\thello.txt\n");
    put(root.path + "/garden/hello.txt", text);
    const std::string made = "cd '" + root.path +
                             "' && mkdir -p packs && cd garden && cmake -E tar cf ../packs/garden.pack "
                             "--format=zip . && rm -r ../garden";
    EXPECT_EQ(std::system(made.c_str()), 0);
    const std::string archive = root.path + "/packs/garden.pack";
    // A version is the first 32 hex digits of the archive's sum, so other content gives another
    // version.
    version = sha256OfFile(archive).substr(0, 32);
    // Each line gives name, size in bytes and full sum, separated by tabs. The huge pack is listed
    // with 900000000000 bytes, to be refused for its size.
    put(root.path + "/packs/packs.tsv", "garden\t" + std::to_string(std::filesystem::file_size(archive)) +
                                            "\t" + sha256OfFile(archive) + "\nbroken\t3\t" + sha256("abc") +
                                            "\nhuge\t900000000000\t" + sha256("") + "\n");
  }
  // Stands for a new start of the app. The data folder stays, so what was downloaded before is
  // still there, while everything held in memory is gone.
  void start() {
    // The old engine has to be gone before a new one opens the same data folder.
    runtime.reset();
    engine::Setup setup;
    setup.headless = true;
    setup.assets = root.path + "/resources";
    setup.data = root.path + "/data";
    runtime = std::make_unique<Runtime>(setup);
    settings().set("network", "wifi");
  }
  // Fetches the garden through the usual way and gives its text, or the printed error if no bundle
  // came, so one comparison covers both.
  std::string heard() {
    const Packs::Request request = packs().retrieveBundle("garden");
    follow(request);
    return request->bundle() ? request->bundle()->load<TextAsset>("hello")->text
                             : std::string(print(request->error()));
  }
  /// The statuses that a request goes through.
  std::string follow(const Packs::Request& request) {
    // One digit for each status, noted when it changes: "015" means that 0, 1 and 5 were seen. A
    // status that comes and goes within one frame leaves no digit.
    std::string statuses = std::to_string(static_cast<int>(request->status()));
    // Gives up after 400 frames, which are 4 seconds of the engine's time, so a request that hangs
    // yields a short answer instead of a hanging test.
    for (int i = 0; i < 400 && !request->done(); ++i) {
      runtime->frame(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      const std::string now = std::to_string(static_cast<int>(request->status()));
      if (!statuses.ends_with(now)) statuses += now;
    }
    return statuses;
  }

  // Declared first and so destroyed last: the folder is still there while the engine shuts down.
  TemporaryFolder root;
  std::string version;  // of the garden
  std::unique_ptr<Runtime> runtime;
};

TEST_F(PackTest, StatusesAndFailures) {
  struct Case {
    const char *name, *network;
    bool bundle;
    const char* statuses;
    PackError error;
  };
  // The order counts, since the cases share one engine. The garden can't be had without a network
  // at first, is then downloaded, and opens without a network in the last case. 5 ends each
  // failure, 2 a mere download and 4 an opened bundle.
  const Case cases[] = {
      {"englishsound_en", "none", true, "034", PackError::None},
      {"garden", "none", true, "05", PackError::NetworkUnavailable},
      {"broken", "wifi", true, "015", PackError::Damaged},
      {"huge", "wifi", false, "015", PackError::NoStorage},
      {"nowhere", "wifi", true, "015", PackError::UnknownPack},
      {"../garden", "wifi", true, "05", PackError::UnknownPack},
      {"garden", "wifi", false, "012", PackError::None},
      {"garden", "none", true, "034", PackError::None},
  };
  for (const Case& one : cases) {
    settings().set("network", one.network);
    const Packs::Request request =
        one.bundle ? packs().retrieveBundle(one.name) : packs().retrievePack(one.name);
    EXPECT_EQ(follow(request), one.statuses) << one.name;
    EXPECT_EQ(request->error(), one.error) << one.name << ": " << print(request->error());
    // A request that only downloads has no bundle to give, even when it succeeds.
    EXPECT_EQ(request->bundle() != nullptr, one.bundle && one.error == PackError::None) << one.name;
  }
  // This request is dropped at once, still pending. The next one for the same pack must
  // nevertheless run to its end.
  EXPECT_EQ(packs().retrieveBundle("garden")->status(), PackStatus::Pending);
  const Packs::Request again = packs().retrieveBundle("garden");
  follow(again);
  EXPECT_EQ(again->bundle()->load<TextAsset>("hello")->text, "Hello");
}

TEST_F(PackTest, OldAndDamagedArchivesAreFetchedAnew) {
  EXPECT_EQ(heard(), "Hello");
  offer("Good morning");
  start();
  settings().set("network", "none");
  EXPECT_EQ(heard(), "Hello") << "better an old one than none";
  start();
  // The list still names the sum of the archive that was replaced, so what arrives doesn't match
  // and the older pack is used.
  put(root.path + "/packs/garden.pack", "Good evening");
  EXPECT_EQ(heard(), "Hello") << "the new one came to harm";
  offer("Good morning");
  start();
  EXPECT_EQ(heard(), "Good morning");
  start();
  // A single bit in the middle of it
  const std::string archive = packs().cache().file("garden", version);
  // Overwrites one byte in place. The size stays the same, so comparing sizes would not find the
  // damage.
  std::fstream(archive, std::ios::in | std::ios::out | std::ios::binary).seekp(60).put('~');
  settings().set("network", "none");
  // Here the damaged archive is the newest one, and it must not be served just because nothing
  // better can be fetched.
  EXPECT_EQ(heard(), "network unavailable");
  EXPECT_FALSE(packs().isDownloaded("garden"));
  settings().set("network", "wifi");
  EXPECT_EQ(heard(), "Good morning");
}

TEST_F(PackTest, PicturesOfADamagedPackCanStayInSight) {
  Packs::Request request = packs().retrieveBundle("garden");
  follow(request);
  const AtlasPage page(*request->bundle(), "page", 8, 8, {1, 2});
  const std::string archive = packs().cache().file("garden", version);
  // Opened for reading and writing, the file keeps its length and is overwritten where it lies,
  // while the bundle and the page still use it.
  std::fstream(archive, std::ios::in | std::ios::out | std::ios::binary)
      << std::string(std::filesystem::file_size(archive), '~');
  EXPECT_FALSE(request->bundle()->load<TextAsset>("hello"));
  request = nullptr;
  packs().discard("garden");
  // Nothing is checked here but that the call returns: the page came from a bundle whose archive
  // is now ruined and discarded.
  page.prepare();  // as when the window grows
  EXPECT_EQ(heard(), "Hello") << "and it comes anew";
}

TEST_F(PackTest, AnOlderPackDoesWhereTheNewOneCannotBeHadNow) {
  EXPECT_EQ(heard(), "Hello");
  offer("Good morning");
  start();
  settings().set("network", "mobile");
  EXPECT_TRUE(packs().isDownloaded("garden"));
  EXPECT_EQ(heard(), "Hello") << "nobody is asked for mobile data";
  // A line on which nothing comes
  put(root.path + "/data/settings.txt", "packs address = https://10.255.255.1\nnetwork = wifi\n");
  // With the current list already in the data folder, the engine knows of the newer version and is
  // left waiting for the pack itself. The copy would throw if a list were there already.
  std::filesystem::copy(root.path + "/packs/packs.tsv", root.path + "/data/packs/packs.tsv");
  start();
  // heard() gives up after 400 frames, so the old pack must be handed out within 4 seconds of
  // engine time, without waiting for the dead line to fail.
  EXPECT_EQ(heard(), "Hello");
}

TEST_F(PackTest, WhatClaimsToUnpackToTooMuchIsNotRead) {
  // 40 MiB of zeros shrink to a small archive, so the size of the file gives no hint of what it
  // unpacks to.
  put(root.path + "/garden/zeros", std::string(40 << 20, '\0'));
  put(root.path + "/garden/index.tsv", "text\thello\tzeros\n");
  const std::string made = "cd '" + root.path + "/garden' && cmake -E tar cf ../garden.pack --format=zip .";
  ASSERT_EQ(std::system(made.c_str()), 0);
  // Opened directly, without the list or the cache. Opening succeeds, and it is reading the entry
  // that throws.
  const Bundle bundle("garden", root.path + "/garden.pack");
  EXPECT_THROW(bundle.read("zeros"), DataError);
}

TEST_F(PackTest, APacksIndexNamesNothingOutsideIt) {
  put(root.path + "/hello.txt", "secret");
  const std::string installed = root.path + "/englishsound_en/index.tsv";
  // Steps upwards, a detour that ends further up, full paths and backslashes. The last is an
  // ordinary name, but a link that leads out of the bundle.
  const std::string cases[] = {
      "../hello.txt",           "../../hello.txt", "x/../../hello.txt",    "/../hello.txt",
      root.path + "/hello.txt", "..\\hello.txt",   "../bundle1/index.tsv", "link.txt"};
  for (const std::string& file : cases) {
    put(installed, "text\thello\t" + file + "\n");
    std::filesystem::remove(root.path + "/englishsound_en/link.txt");
    // The target is relative to the folder that holds the link, so it means hello.txt in the root.
    // The link of the round before is removed first, as making one over it would throw.
    std::filesystem::create_symlink("../hello.txt", root.path + "/englishsound_en/link.txt");
    start();
    const std::shared_ptr<const Bundle> bundle = packs().installedBundle("englishsound_en");
    // One bad line doesn't cost the whole bundle: it opens, and just that asset is missing.
    ASSERT_TRUE(bundle);
    EXPECT_FALSE(bundle->load<TextAsset>("hello")) << file;
  }
}

TEST_F(PackTest, WhatStandsInThePlaceOfAPackGivesWay) {
  const std::string downloads = root.path + "/data/packs/garden", archive = root.path + "/packs/garden.pack";
  // This folder lies where installed bundles lie but has no index, so it must not keep the pack
  // from being fetched.
  put(root.path + "/garden/note", "an installed pack has an index");
  put(downloads + "/" + version + "/bundle.pack/note", "a folder where the archive should be");
  start();
  EXPECT_EQ(heard(), "Hello");
  std::filesystem::remove_all(downloads);
  // The first fetch filled this folder, hence the removal before a plain file takes its place.
  put(downloads, "a file where its folder should be");
  start();
  EXPECT_EQ(heard(), "Hello");
  std::filesystem::remove_all(downloads);
  std::filesystem::rename(archive, root.path + "/kept");
  put(archive + "/note", "a folder at the source");
  start();
  EXPECT_EQ(heard(), "unknown pack");
  std::filesystem::remove_all(archive);
  std::filesystem::rename(root.path + "/kept", archive);
  // Asked in the same engine that just failed, without a new start, so the failure must not be
  // remembered.
  EXPECT_EQ(heard(), "Hello");
}

TEST_F(PackTest, SizesAndBundlesByTheirVersion) {
  struct Case {
    const char *name, *network, *error;
    bool hasSize;
  };
  const Case cases[] = {{"garden", "none", "network unavailable", false},
                        {"nowhere", "wifi", "unknown pack", false},
                        {"englishsound_en", "none", "no error", false},
                        {"garden", "wifi", "no error", true}};
  for (const Case& one : cases) {
    settings().set("network", one.network);
    std::string told;
    packs().downloadSize(one.name, unowned([&](PackError error, std::int64_t size) {
                           told = print(error);
                           EXPECT_EQ(size > 0, one.hasSize) << one.name;
                         }));
    // The answer doesn't come within the call, even when it is known at once, but with the next
    // frame. Callers can thus rely on the call having returned first.
    EXPECT_EQ(told, "");
    runtime->frame(0.01);
    // An installed bundle gives no error and no size, as there is nothing to download for it.
    EXPECT_EQ(told, one.error) << one.name;
  }
  const auto get = [&](const std::string& name, const std::string& wanted) {
    const auto request = packs().get(root.path + "/packs/garden.pack", name, wanted, 1 << 20);
    for (int i = 0; i < 400 && !request->done(); ++i) {
      runtime->frame(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return request;
  };
  // The archive arrives whole, but its sum doesn't begin with the wanted version, so it counts as
  // damaged.
  EXPECT_EQ(get("toys", sha256("other").substr(0, 32))->error(), PackError::Damaged);
  EXPECT_EQ(get("../toys", version)->error(), PackError::UnknownPack);
  EXPECT_TRUE(get("toys", version)->bundle());
  std::filesystem::remove(root.path + "/packs/garden.pack");
  // The source is gone by now, so the same name and version must come from what the request before
  // had stored.
  EXPECT_TRUE(get("toys", version)->bundle()) << "from the cache";
}

TEST_F(PackTest, MobileDataWaitsForConsentAndBothAskersGetOneBundle) {
  settings().set("network", "mobile");
  settings().set("mobile data", "accepted");
  const Packs::Request one = packs().retrieveBundle("garden"), two = packs().retrieveBundle("garden");
  for (int i = 0; i < 5; ++i) runtime->frame(0.01);
  // The consent in the settings isn't used by itself: the requests wait until somebody asks, which
  // happens below.
  EXPECT_EQ(one->status(), PackStatus::WaitingForWifi);
  int answers = 0;
  const auto count = [&](PackError, MobileData choice) { answers += choice == MobileData::Accepted; };
  packs().askForMobileData(unowned(count));
  packs().askForMobileData(unowned(count));
  // As with sizes, answers come with a later frame and not within the call.
  EXPECT_EQ(answers, 0);
  // Begins with 6 because the request is already waiting when follow() takes its first note.
  // Consent then lets it run through 1 and 3 to the opened bundle.
  EXPECT_EQ(follow(one), "6134");
  follow(two);
  EXPECT_EQ(answers, 2);
  EXPECT_EQ(one->bundle(), two->bundle());
}

TEST_F(PackTest, OnlyCheckedHttpsIsSpoken) {
  const HttpsServer server(root.path + "/packs");
  // Without a file the body comes in the answer, with one it goes to the disk, and a size from 0
  // on means to resume there. Waits at most 2000 times 2 ms.
  const auto ask = [&](const std::string& address, const std::string& file = "", long long size = -1) {
    HttpAnswer answer;
    bool done = false;
    const auto take = unowned([&](HttpAnswer a) {
      answer = std::move(a);
      done = true;
    });
    if (size >= 0)
      http().resume(address, file, size, take);
    else
      file.empty() ? http().get(address, take) : http().download(address, file, take);
    for (int i = 0; i < 2000 && !done; ++i) {
      runtime->frame(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return answer;
  };
  const std::string address = server.address() + "/packs.tsv";
  // The server's own certificate has to be made known first. Once it is taken away again further
  // down, the same address must fail.
  settings().set("certificates", server.certificate());
  HttpAnswer answer = ask(address);
  EXPECT_TRUE(answer.ok()) << answer.error;
  EXPECT_TRUE(answer.body.starts_with("garden\t")) << answer.code << answer.body;

  put(root.path + "/packs/large", std::string(2 << 20, 'x'));
  {
    // Half of what the file needs: it has 2 MiB and the limit is 1 MiB. The source was written
    // before, so only the download meets the limit.
    const FullDisk disk(1 << 20);
    answer = ask(server.address() + "/large", root.path + "/large");
  }
  EXPECT_FALSE(answer.ok() || answer.connectionFailed) << "the disk is full, not the line cut";
  // The part that did fit is removed and not left lying as if it were the file.
  EXPECT_FALSE(std::filesystem::exists(root.path + "/large"));

  std::filesystem::create_directory(root.path + "/folder");
  EXPECT_EQ(ask(address, root.path + "/folder", 100).error, "can't write the file");

  settings().set("certificates", "");
  EXPECT_TRUE(ask(address).connectionFailed) << "an unknown certificate";
  // substr(5) cuts off "https", so the same server is asked by plain http, which is refused.
  EXPECT_TRUE(ask("http" + address.substr(5)).connectionFailed);
  EXPECT_TRUE(ask("").connectionFailed);
}
