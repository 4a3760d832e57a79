// Content comes over HTTPS from a server that does what servers do, and the family sees what becomes of it.
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "app/Game.h"
#include "content/AssetBundleDownloadController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/Template.h"
#include "engine/platform/Cipher.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tests/CleanLog.h"
#include "tests/HttpsServer.h"
#include "tests/Speech.h"
#include "tools/play/Driver.h"

using namespace engine;
using Fault = HttpsServer::Fault;
namespace fs = std::filesystem;

namespace {

std::string top() { return StackManager::Instance()->GetPeekScreenName(); }

/// The real game on a device of its own, which can be started again and again.
class DeliveryTest : public testing::Test {
 protected:
  // The server's folder is filled with links to the real packs, which costs no copying. A test
  // that wants another file under one of these names must remove the link first, as writing
  // through it would change the real pack.
  DeliveryTest() {
    fs::create_directories(store);
    for (const auto& pack : fs::directory_iterator(fs::path(gameSetup().assets).parent_path() / "packs"))
      fs::create_symlink(pack.path(), store / pack.path().filename());
    server = std::make_unique<HttpsServer>(store);
  }

  /// Up to the menu.
  void launch(const std::string& settings) {
    // The old game has to end before the settings are rewritten and the next one opens the same
    // device folder. Assigning the new driver alone would start the second game while the first
    // still ran.
    driver.reset();
    // The device folder stays between launches, so downloads and preferences survive, while the
    // settings are written afresh each time. The patience of 10 is what the tests with a slow
    // server wait out.
    std::ofstream(device.path + "/settings.txt") << server->settings() << "patience = 10\n" << settings;
    driver = std::make_unique<Driver>(gameSetup(), 1 / 60.0, Driver::Draws::WhenAsked, device.path);
    preferences().set("IsShowCharIntroOnLaunch", 0);
    // Which digits the child wants is another matter.
    preferences().set("NumberLocalizeHelpDisplayed", 1);
    ASSERT_TRUE(
        driver->waitUntil([this] { return driver->find("MainScreen") && InputController::canInput(); }, 30));
  }
  // Taps are held back until the game accepts input. The assertion ends just this helper, so the
  // test itself runs on after a failure.
  void tap(const std::string& path) {
    ASSERT_TRUE(driver->waitUntil([] { return InputController::canInput(); }));
    driver->tap(path);
    driver->wait(0.1);
  }
  /// A server answers in real time.
  bool waitFor(const std::function<bool()>& condition, double pace = 0.02) {
    // Each pass sleeps 10 milliseconds for the server and moves the game on by the pace, so with
    // 1500 passes the game gets up to 30 seconds while at least 15 real ones go by. The condition
    // is asked again at the end, so it must bear being called repeatedly.
    for (int i = 0; i < 1500 && !condition(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      driver->wait(pace);
    }
    return condition();
  }
  // The size is that of the real pack, as file_size follows the link.
  long sizeOf(const std::string& pack) const {
    return static_cast<long>(fs::file_size(store / (pack + ".pack")));
  }

  TemporaryFolder folder, device;
  // Built from the folder's path, so it must be declared after the folder.
  const fs::path store = fs::path(folder.path) / "store";
  std::unique_ptr<HttpsServer> server;
  CleanLog cleanLog;
  // Declared last and so destroyed first: the game ends while its server, its log and its folders
  // still exist.
  std::unique_ptr<Driver> driver;
};

}  // namespace

TEST_F(DeliveryTest, TheFamilyIsToldWhyVoicesDontCome) {
  launch("network = wifi\nfree megabytes = 400\n");
  driver->wait(1);
  // Cut stands last on purpose: what arrived before the line broke is what the download after the
  // loop continues from.
  const struct {
    Fault fault;
    const char* popup;
  } cases[] = {{Fault::Missing, "PackDamaged"},
               {Fault::Garbage, "PackDamaged"},
               {Fault::Shorter, "PackDamaged"},
               {Fault::Longer, "PackTooLarge"},
               {Fault::Cut, "NoInternetConnectionErrorPopup"}};
  for (const auto& [fault, popup] : cases) {
    SCOPED_TRACE(static_cast<int>(fault));
    server->fault = fault;
    AssetDeliveryGoogleController::Instance()->changeLanguage("DE");
    EXPECT_EQ(top(), "DownloadingLanguage");
    EXPECT_TRUE(waitFor([&] { return top() == popup; })) << top();
    // A failed download leaves the former voices in use, even while the message is open.
    EXPECT_TRUE(speaks("EN"));
    driver->wait(0.5);
    tap(std::string(popup) + "/Panel/Side/Buttons/Ok");
    driver->wait(1);
    EXPECT_EQ(top(), "MainScreen");
  }
  // The line is mended: only what is missing is sent. What was cut off had moved meanwhile.
  const long before = server->sent;
  server->fault = Fault::Redirect;
  AssetDeliveryGoogleController::Instance()->changeLanguage("DE");
  EXPECT_TRUE(waitFor([] { return speaks("DE"); }));
  // Less than a tenth of the pack may be sent now, which fails if the download starts from the
  // beginning.
  EXPECT_LT(server->sent - before, sizeOf("sound_de") / 10);
  EXPECT_EQ(top(), "MainScreen");

  // With the server gone nobody answers at all, and German stays although French was asked for.
  server.reset();
  AssetDeliveryGoogleController::Instance()->changeLanguage("FR");
  EXPECT_TRUE(waitFor([] { return top() == "NoInternetConnectionErrorPopup"; })) << top();
  EXPECT_TRUE(speaks("DE"));
}

TEST_F(DeliveryTest, APackForALaterGameAsksForAnUpdate) {
  // Removed first because it is a link; opening it for writing would overwrite the real catalogue.
  fs::remove(store / "packs.tsv");
  // The row is consistent in itself, with the length of "voice", which is 5, and its hash, so
  // neither can be the reason for the refusal.
  std::ofstream(store / "packs.tsv") << "sound_de\t5\t" << sha256("voice") << "\t2\n";
  launch("network = wifi\n");
  AssetDeliveryGoogleController::Instance()->changeLanguage("DE");
  EXPECT_TRUE(waitFor([] { return top() == "PackTooNew"; })) << top();
  // The refusal comes before anything of the pack is sent.
  EXPECT_EQ(server->sent, 0);
  EXPECT_TRUE(speaks("EN"));
}

TEST_F(DeliveryTest, WithoutItsCatalogueTheGameGoesOnWithWhatItHad) {
  launch("network = wifi\nfree megabytes = 400\n");
  driver->wait(1);
  AssetDeliveryGoogleController::Instance()->changeLanguage("DE");
  EXPECT_TRUE(waitFor([] { return speaks("DE"); }));
  fs::remove(store / "packs.tsv");
  // The first pass finds no catalogue. The page written at the end of that pass is what the second
  // finds in its place, and both must end the same way: German still speaks and French is refused.
  for (const char* trouble : {"missing", "something else"}) {
    SCOPED_TRACE(trouble);
    launch("network = wifi\nfree megabytes = 400\n");
    EXPECT_TRUE(waitFor([] { return speaks("DE"); }));
    AssetDeliveryGoogleController::Instance()->changeLanguage("FR");
    EXPECT_TRUE(waitFor([] { return top() == "PackDamaged"; })) << top();
    EXPECT_TRUE(speaks("DE"));
    std::ofstream(store / "packs.tsv") << "<html>something else</html>";
  }
}

TEST_F(DeliveryTest, TwoWhoAskAtTheSameMomentBothGetTheirPack) {
  launch("network = wifi\nfree megabytes = 400\n");
  driver->wait(1);
  AssetDeliveryGoogleController& content = *AssetDeliveryGoogleController::Instance();
  // Both results start with an error and have storage of their own, so None at the end proves that
  // each fetch reported its own success.
  const auto first = std::make_shared<PackError>(PackError::NoStorage),
             second = std::make_shared<PackError>(*first);
  // Both start before a frame passes, so the second asks while the first is still under way.
  const SequenceHandle one = content.start(content.fetch("sound_fr", first)),
                       two = content.start(content.fetch("sound_es", second));
  EXPECT_TRUE(waitFor([&] { return !one.running() && !two.running(); }));
  EXPECT_EQ(*first, PackError::None);
  EXPECT_EQ(*second, PackError::None);
  for (const char* pack : {"sound_fr", "sound_es"})
    EXPECT_TRUE(content.gameAssetManager->AssetBundles().contains(pack)) << pack;
}

TEST_F(DeliveryTest, TheVoicesOfAnOlderGameAreReplacedOnceThereIsANetwork) {
  launch("network = none\n");
  // These values are stored in a running game and take effect with the next launch, which finds
  // the choice of an older game and no voices for it.
  preferences().set("currentLocaleCode", "FR");
  preferences().set("OtherLanguageIs", "frenchsound");
  preferences().set("IsMergeLangBundlePatchCompleted", "0");
  launch("network = none\n");
  EXPECT_FALSE(speaks("FR"));
  // The network comes back while the game runs; no launch or tap follows, so the game has to
  // notice it by itself.
  settings().set("network", "wifi");
  EXPECT_TRUE(waitFor([] { return speaks("FR"); }));
  // The mark changes once the voices are there, so the replacement isn't due again.
  EXPECT_EQ(preferences().text("IsMergeLangBundlePatchCompleted"), "1");
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(DeliveryTest, AGameThatFoundNoVoicesGoesOnLooking) {
  launch("network = wifi\nfree megabytes = 400\n");
  driver->wait(1);
  AssetDeliveryGoogleController::Instance()->changeLanguage("DE");
  EXPECT_TRUE(waitFor([] { return speaks("DE"); }));
  const BundleCache& cache = packs().cache();
  // Opening the file for writing empties it, so the cached voices are replaced by a few bytes that
  // are no bundle. The stream closes at the end of the statement, before the next launch reads the
  // file.
  std::ofstream(cache.file("sound_de", cache.version("sound_de"))) << "the disk is old";
  // The game complains about the broken bundle in its log, which would otherwise count against the
  // test.
  cleanLog.allow("bundle: ");
  launch("network = none\nfree megabytes = 400\n");
  driver->wait(5);
  // Without a network there is nothing to replace the broken voices with, so the game runs without
  // any.
  EXPECT_FALSE(AssetDeliveryGoogleController::Current_SoundsBundle.now());
  settings().set("network", "wifi");
  // Gives the game 20 seconds of its own time to try again, before real time is spent on the
  // download.
  driver->wait(20);
  EXPECT_TRUE(waitFor([] { return speaks("DE"); }));
}

TEST_F(DeliveryTest, ModesComeByThemselvesAndTheirCardsShowHowFarTheyAre) {
  server->fault = Fault::Slow;
  launch("network = wifi\n");
  EXPECT_TRUE(waitFor([] { return packs().isOffered("memorymatchcardsmode"); }));
  StackManager::Instance()->SpawnUIScreen("FunModeSelectionScreen");
  const std::string card = "MemoryMatchCards/Face";
  EXPECT_TRUE(waitFor([&] { return bool(driver->find(card + "/ProgressIcon")); }));
  // The veil covers the part that hasn't arrived: 1 would be nothing yet, 0 all of it.
  const auto missing = [&] { return driver->get(card + "/ProgressIcon/Veil").get<Image>()->fillAmount(); };
  EXPECT_TRUE(waitFor([&] { return missing() < 0.6f; }));
  // The wait ends as soon as less than 0.6 is missing, so this fails if the veil jumps from full
  // to empty instead of following the download.
  EXPECT_GT(missing(), 0.4f);
  server->fault = Fault::None;
  EXPECT_TRUE(waitFor([&] { return !driver->find(card + "/ProgressIcon"); }));
  EXPECT_FALSE(driver->find(card + "/Download"));
}

TEST_F(DeliveryTest, AModeWhosePackCameToHarmComesAnew) {
  const auto isHere = [] {
    return AssetDeliveryGoogleController::Instance()->gameAssetManager->AssetBundles().contains("bingomode");
  };
  const auto harm = [] {
    const std::string archive = packs().cache().file("bingomode", packs().cache().version("bingomode"));
    // Opened for reading and writing, the file isn't emptied. It is overwritten with as many bytes
    // as it had, so its size still fits and only its contents give the harm away.
    std::fstream file(archive, std::ios::in | std::ios::out | std::ios::binary);
    file << std::string(fs::file_size(archive), '~');
  };
  const auto openList = [&] {
    StackManager::Instance()->SpawnUIScreen("FunModeSelectionScreen");
    driver->wait(1);
  };
  cleanLog.allow("BingoMode_Mode");
  launch("network = wifi\n");
  // The pack has to be loaded before it is harmed, so that the game already counts on it when the
  // card is tapped.
  ASSERT_TRUE(waitFor(isHere));
  harm();
  openList();
  tap("Bingo");
  driver->wait(3);
  EXPECT_NE(top(), "GamePlay") << "an empty meadow";
  // Being listed isn't enough, as the harmed pack was listed too: the card's progress must be gone
  // as well, and the next check loads the mode from the pack.
  ASSERT_TRUE(waitFor([&] { return isHere() && !driver->find("Bingo/Face/ProgressIcon"); }));
  EXPECT_TRUE(AssetDeliveryGoogleController::Instance()
                  ->gameAssetManager->AssetBundles()
                  .at("bingomode")
                  ->load<Template>("BingoMode_Mode"));
  StackManager::Instance()->OnBackButtonPressed(true);
  driver->wait(1);
  openList();  // where its card is in sight
  tap("Bingo");
  EXPECT_TRUE(waitFor([] { return top() == "GamePlay"; }));

  harm();
  // This time the harm is met at the start and nothing can be fetched, so the card must offer the
  // download instead of a mode that can't open.
  launch("network = none\n");
  driver->wait(5);
  openList();
  EXPECT_TRUE(driver->find("Bingo/Face/Download"));
}

TEST_F(DeliveryTest, ASingleBundleComesByItsManifest) {
  const fs::path bundle = store / "worksheet_1", manifest = store / "worksheet_1.manifest";
  // A pack of voices serves as the contents, since any genuine bundle will do. It is copied, not
  // linked, under the name that the address will ask for.
  fs::copy_file(store / "sound_de.pack", bundle);
  // The version is the first 32 hex digits of the contents' hash, and the manifest has to name the
  // same.
  const std::string version = sha256OfFile(bundle).substr(0, 32), head = "ManifestFileVersion: 0\n";
  const std::string whole = head + "a\nb\nc\nd\nHash: " + version +
                            "\ne\nf\ng\nh\nSize: " + std::to_string(fs::file_size(bundle)) + "\n";
  launch("network = wifi\nfree megabytes = 400\n");
  driver->wait(1);
  AssetDeliveryGoogleController& content = *AssetDeliveryGoogleController::Instance();
  const Ref<AssetBundleDownloadController> loader = AssetBundleDownloadController::Instance();
  // A text that is no manifest ends quietly without a bundle, while one that begins like a
  // manifest and then breaks off is an error. The third loses the last two digits of its size and
  // the line's end, and gets an x instead. The whole one comes last because afterwards the bundle
  // is there.
  const struct {
    std::string manifest;
    bool fails;
  } cases[] = {{"something else", false},
               {head, true},
               {whole.substr(0, whole.size() - 3) + "x", true},
               {whole, false}};
  for (const auto& [text, fails] : cases) {
    SCOPED_TRACE(text);
    // Also shows that the case before left nothing loaded.
    EXPECT_FALSE(content.gameAssetManager->AssetBundles().contains("worksheet_1"));
    std::ofstream(manifest) << text;
    // Cleared for each case, so that an error from the case before can't be taken for this one's.
    content.AssetDeliveryError = false;
    const SequenceHandle way =
        loader->start(loader->GetOrDownloadAssetBundleFromS3("worksheet_1", server->address() + "/"));
    EXPECT_TRUE(waitFor([&] { return !way.running(); }));
    EXPECT_EQ(content.AssetDeliveryError, fails);
  }
  EXPECT_TRUE(content.gameAssetManager->AssetBundles().contains("worksheet_1"));
  // Asked with a capital letter on purpose: the cache finds the bundle all the same.
  EXPECT_EQ(loader->IsAssetBundleExistsInCached("Worksheet_1"), version);
}

namespace {

/// The very first start of a device that speaks another language.
class FirstLaunchTest : public DeliveryTest {
 protected:
  // The launch itself waits for the menu, so the question is expected to open over it within 3
  // seconds.
  void firstLaunch(const std::string& language) {
    launch("network = wifi\nfree megabytes = 400\nlanguage = " + language + "\n");
    ASSERT_TRUE(driver->waitUntil([] { return top() == "InitialLanguageSelect"; }, 3)) << top();
    driver->wait(1);
  }
  // Same device folder, same language of the device: what was stored the first time must keep the
  // question from coming back.
  void secondLaunch(const std::string& language) {
    launch("network = wifi\nfree megabytes = 400\nlanguage = " + language + "\n");
    driver->wait(1.5);
    EXPECT_NE(top(), "InitialLanguageSelect");
  }
  void goOn() {
    tap("InitialLanguageSelect/Panel/Continue");
    driver->wait(1.5);
  }
  /// Takes the language that the menu offers.
  void takeOffer() {
    ASSERT_TRUE(waitFor([] { return top() == "PreferedLangugaeDownloadedPopup"; })) << top();
    driver->wait(1);
    tap("PreferedLangugaeDownloadedPopup/Panel/Side/Buttons/Other");
    driver->wait(1);
  }
};

// The device's code, the game's code and the pack differ, and none can be derived from the others:
// "ar" becomes AR but its voices come in sound_ar_fa.
struct Language {
  std::string device, code, pack;
};
class EachFirstLaunchTest : public FirstLaunchTest, public testing::WithParamInterface<Language> {
 protected:
  const std::string device = GetParam().device, code = GetParam().code, pack = GetParam().pack;
  // The offer is stored under a key that ends with the pack's name and holds that name again, so
  // it can be seen before the menu shows it.
  bool isOffered() const { return preferences().text("showPopupinmainmenu_" + pack) == pack; }
};
const Language five[] = {{"de", "DE", "sound_de"},
                         {"hi", "HI", "sound_hi"},
                         {"ar", "AR", "sound_ar_fa"},
                         {"ja", "JA", "sound_ja_da"},
                         {"zh", "ZHsi", "sound_zhsi_zhtr"}};
// Each case is named after its code, so codes must be unique and made of letters, digits or
// underscores.
INSTANTIATE_TEST_SUITE_P(, EachFirstLaunchTest, testing::ValuesIn(five),
                         [](const auto& one) { return one.param.code; });

}  // namespace

// Nothing is tapped after the second launch, so the language must come from what was stored.
TEST_P(EachFirstLaunchTest, ItsLanguageIsSpokenFromThenOn) {
  firstLaunch(device);
  goOn();
  EXPECT_TRUE(waitFor([this] { return speaks(code); }));
  EXPECT_EQ(top(), "MainScreen");
  secondLaunch(device);
  EXPECT_TRUE(waitFor([this] { return speaks(code); }));
  EXPECT_EQ(top(), "MainScreen");
}

TEST_P(EachFirstLaunchTest, SlowVoicesAreOfferedLater) {
  server->fault = Fault::Slow;
  firstLaunch(device);
  goOn();
  EXPECT_EQ(top(), "DownloadingLanguage");
  const auto label = [this](const char* name) {
    return driver->get(std::string("DownloadingLanguage/Panel/Side/") + name).get<Text>()->string();
  };
  EXPECT_TRUE(waitFor([&] { return label("Percent") == "50%"; })) << label("Percent");
  // The title is already in the chosen language while the voices are still on their way.
  EXPECT_EQ(label("Words/Title"),
            LocaleManager::Instance()->GetTextFromIDByLocaleCode("txtDownloadingBundle", code));
  // As long as the patience in the settings, after which the game gives the family a way out.
  driver->wait(10);
  EXPECT_EQ(top(), "SlowInternetConnectionErrorPopup");
  EXPECT_FALSE(AssetDeliveryGoogleController::bundleOf("Bingo")->isRequested) << "the line is theirs";
  tap("Buttons/Skip");
  driver->wait(1);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_TRUE(speaks("EN"));
  // Skipping closes the message but doesn't end the download: it completes now, and the offer is
  // kept for the next launch.
  server->fault = Fault::None;
  EXPECT_TRUE(waitFor([this] { return isOffered(); }));
  EXPECT_TRUE(speaks("EN")) << "not in the middle of a game";
  secondLaunch(device);
  takeOffer();
  EXPECT_TRUE(speaks(code));
}

TEST_P(EachFirstLaunchTest, WhoGivesUpIsntAskedAgain) {
  server->fault = Fault::Slow;
  firstLaunch(device);
  goOn();
  // Unlike Skip, leaving by the key drops the choice, so even with a quick server the next launch
  // has nothing to offer.
  driver->key(Key::Escape);
  driver->wait(0.5);
  EXPECT_EQ(top(), "MainScreen");
  server->fault = Fault::None;
  driver->wait(1);
  secondLaunch(device);
  driver->wait(5);
  EXPECT_TRUE(speaks("EN"));
  EXPECT_EQ(top(), "MainScreen");
}

TEST_P(EachFirstLaunchTest, AKillLosesNeitherTheChoiceNorWhatHadArrived) {
  server->fault = Fault::Slow;
  // The game runs in a process of its own so that it can be killed outright. The server stays in
  // the parent, where it also keeps count of what was sent.
  const pid_t game = fork();
  if (game == 0) {
    firstLaunch(device);
    goOn();
    const auto isHalfThere = [] {
      return AssetDeliveryGoogleController::Instance()->downloadingProgress >= 49;
    };
    // Leaves without destructors, which would delete the folders that the parent still needs. The
    // kill below likewise gives the game no chance to save anything, so what counts is what was
    // stored by then.
    if (!waitFor(isHalfThere)) _exit(1);
    ::kill(getpid(), SIGKILL);
  }
  int status = 0;
  // The server is here, and its lines end with the game that was killed.
  waitpid(game, &status, 0);
  // Tells the two ends of the child apart: a signal means it was killed halfway, an ordinary exit
  // that it never got there.
  ASSERT_TRUE(WIFSIGNALED(status)) << "the download never got to its middle";
  server->fault = Fault::None;
  const long before = server->sent;
  secondLaunch(device);
  EXPECT_TRUE(speaks("EN"));
  // It goes on by itself, and is offered once the menu is seen again.
  EXPECT_TRUE(waitFor([this] { return isOffered(); }));
  // About half had arrived, so about half is still due; a limit of 60 percent leaves some margin
  // but fails a download from the start.
  EXPECT_LT(server->sent - before, sizeOf(pack) * 6 / 10);
  // Another screen is opened and closed because the offer is made when the menu comes into view
  // again.
  StackManager::Instance()->SpawnUIScreen("AddEditUser");
  driver->wait(1);
  StackManager::Instance()->OnBackButtonPressed(true);
  takeOffer();
  EXPECT_TRUE(speaks(code));
}

TEST_F(FirstLaunchTest, OrElseEnglish) {
  firstLaunch("ja");
  tap("Choices/English");
  goOn();
  EXPECT_TRUE(speaks("EN"));
  // English counts as an answer like any other, so neither the question nor an offer returns.
  secondLaunch("ja");
  EXPECT_TRUE(speaks("EN"));
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(FirstLaunchTest, OfflineNothingIsOffered) {
  // Launched directly, as firstLaunch would insist on the question that mustn't appear here.
  launch("network = none\nlanguage = de\n");
  driver->wait(3);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_TRUE(speaks("EN"));
}

TEST_F(FirstLaunchTest, WhoHasTakenAnotherLanguageMeanwhileIsOfferedNone) {
  server->fault = Fault::Slow;
  firstLaunch("hi");
  goOn();
  driver->wait(10);
  tap("Buttons/Skip");
  driver->wait(1);
  server->fault = Fault::None;
  AssetDeliveryGoogleController::Instance()->changeLanguage("FR");
  // Both are awaited: Hindi has to be complete on the device, or its missing offer would prove
  // nothing.
  EXPECT_TRUE(waitFor([] { return speaks("FR") && packs().isDownloaded("sound_hi"); }));
  secondLaunch("hi");
  // It was to go on with Hindi by now.
  driver->wait(5);
  // The later choice of French has withdrawn the offer, although the device still speaks Hindi.
  EXPECT_EQ(preferences().text("showPopupinmainmenu_sound_hi"), "");
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_TRUE(speaks("FR"));
}

TEST_F(FirstLaunchTest, TheFamilyIsShownAroundOnlyAfterItHasReadWhatWentWrong) {
  server->fault = Fault::Missing;
  firstLaunch("de");
  // The event is static and the listener isn't taken off here, so it shares ownership of the
  // counter instead of pointing into the test.
  const auto shownAround = std::make_shared<int>(0);
  LocaleManager::OnLanguageChosenEvent.add(unowned([shownAround] { ++*shownAround; }));
  goOn();
  EXPECT_TRUE(waitFor([] { return top() == "PackDamaged"; })) << top();
  driver->wait(1);
  // Still 0 a second after the message opened; closing it brings the count to exactly 1.
  EXPECT_EQ(*shownAround, 0);
  tap("PackDamaged/Panel/Side/Buttons/Ok");
  driver->wait(1);
  EXPECT_EQ(top(), "MainScreen");
  EXPECT_EQ(*shownAround, 1);
}
