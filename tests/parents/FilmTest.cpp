// The film of our story: how it comes to the device, how it is watched, and where it leads back to.
#include <gmock/gmock.h>

#include "engine/platform/Folder.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Slider.h"
#include "engine/video/VideoStream.h"
#include "localisation/sound/AudioManager.h"
#include "parents/film/OurStory_Video.h"
#include "profiles/sharing/NativeShareController.h"
#include "profiles/sharing/OurStoryDownloadController.h"
#include "tests/FullDisk.h"
#include "tests/OtherPrograms.h"
#include "tests/PopupFixture.h"
#include "tests/SmallFilm.h"

using namespace engine;

namespace {

// A test first decides what lies at the controller's path (a small film, a harmed one or nothing),
// then calls openFilm, which sets the film that plays and the checks look at.
class FilmTest : public PopupFixture {
 protected:
  FilmTest() { settings().set("network", "wifi"); }

  static OurStoryDownloadController& source() { return *OurStoryDownloadController::Instance(); }
  // Written to the very path where the controller looks for its download, so the film plays
  // without being fetched. It has to come before openFilm.
  void bringSmallFilm(double seconds = 20) {
    writeSmallFilm(source().videopath, seconds);
    ASSERT_TRUE(source().isVideoDownloadAtPath());
  }
  /// Opens it where it is expected to lead back to.
  OurStory_Video& openFilm(const char* from) {
    // A screen that is already on top isn't opened a second time. So a loop can open the film
    // again and again over the same screen, and MainScreen is left as it is.
    if (top() != from) StackManager::Instance()->SpawnUIScreen(from);
    driver.wait(1);
    film = StackManager::Instance()->SpawnUIScreen("OurStory_Video")->get<OurStory_Video>();
    return *film;
  }
  // Waits for the film to start and returns false if it doesn't in time. Some callers use it just
  // as a way to wait and ignore the result.
  bool plays() {
    return driver.waitForArrival([&] { return film->thisVideoplayer->isPlaying(); });
  }
  static bool isMusicOn() { return AudioManager::Instance()->MusicStatus; }

  // Reads as false once its screen is gone, which is how a test sees that closing really removes
  // the film.
  Ref<OurStory_Video> film;
};

/// Something is heard in each scene, and the last picture is the night under which everybody sits.
void expectWholeFilm(const std::string& path) {
  VideoStream stream({path, nullptr});
  const std::unique_ptr<SoundStream> sound = stream.sound();
  // Holds twice as many samples as the sound's rate. It is filled anew in each turn of the loop,
  // so loudness is judged piece by piece and not for the film as a whole.
  std::vector<std::int16_t> second(static_cast<std::size_t>(sound->rate()) * 2);
  int quiet = 0;
  for (std::size_t got; (got = sound->read(second)) > 0;) {
    // The last piece may be shorter than the buffer, so the search ends at what was read; behind
    // that lie samples of the piece before.
    const auto [least, most] = std::minmax_element(second.begin(), second.begin() + static_cast<long>(got));
    // Counts quiet pieces in a row. Spans of 500, 500 and 700 between lowest and highest sample
    // count as 1, 2 and 0; a third quiet one in a row would fail.
    quiet = *most - *least < 600 ? quiet + 1 : 0;
    EXPECT_LE(quiet, 2);
  }
  const PixelImage last = stream.next(64.5).image;
  // Has to hold before the points are picked: an x of 1095 would lie outside a much narrower
  // picture.
  ASSERT_EQ(last.width, 1280);
  const std::uint32_t sky = last.at(640, 300), moon = last.at(1095, 140);
  // Red is in the lowest byte and blue in the third. With a red of 20, blue has to be at least 61.
  EXPECT_GT(sky >> 16 & 255, (sky & 255) + 40) << "dark blue";
  EXPECT_GT(moon & 255, 220u);
}

}  // namespace

TEST_F(FilmTest, IsPausedAndSeenAgain) {
  bringSmallFilm();
  openFilm("MainScreen");
  ASSERT_TRUE(plays());
  EXPECT_FALSE(isMusicOn()) << "it has its own";
  driver.wait(1);
  driver.tap("btn_AllScreen");
  EXPECT_TRUE(driver.find("btn_Pause"));
  // Nobody touches the screen in this time, so the buttons have to go away again by themselves.
  driver.wait(3.2);
  EXPECT_FALSE(driver.find("btn_Pause")) << "a stray tap";
  driver.tap("btn_AllScreen");
  driver.wait(0.6);
  driver.tap("btn_Pause");
  // Compared exactly after two seconds, as a paused film may not move on at all.
  const double held = film->thisVideoplayer->time();
  driver.wait(2);
  EXPECT_EQ(film->thisVideoplayer->time(), held);
  EXPECT_TRUE(driver.find("btnShare"));
  driver.tap("btn_Play");
  driver.wait(1);
  EXPECT_NEAR(film->thisVideoplayer->time(), held + 1, 0.1);
  // The bar shows the share of the 20 seconds: held at 5, and played for one more, it stands at 6
  // / 20 = 0.3.
  EXPECT_NEAR(driver.get("FillBar").get<Slider>()->value(), (held + 1) / 20, 0.01);
  EXPECT_FALSE(driver.find("btnShare"));

  ASSERT_TRUE(driver.waitUntil([&] { return bool(driver.find("btn_Replay")); }, 20));
  EXPECT_EQ(driver.get("FillBar").get<Slider>()->value(), 1);
  driver.wait(0.6);
  driver.tap("btn_Replay");
  ASSERT_TRUE(plays());
  EXPECT_LT(film->thisVideoplayer->time(), 1);
  EXPECT_EQ(preferences().number("isOurStoryVideoWatched", 0), 1);
}

TEST_F(FilmTest, ClosedAtAnyMomentItLeadsBack) {
  struct Moment {
    const char* name;
    std::function<void()> wait;
  };
  // The film is looked up when a moment is called, not when the table is made, so each call meets
  // the one openFilm has just set.
  const Moment moments[] = {
      {"at once", [] {}},
      {"while it plays", [&] { plays(); }},
      {"tapped", [&] { plays(), driver.wait(0.6), driver.tap("btn_AllScreen"); }},
      {"paused", [&] { plays(), film->onPauseButtonPressed(nullptr); }},
      {"at its end", [&] { driver.waitForArrival([&] { return bool(driver.find("btn_Replay")); }); }},
  };
  // Long enough to be still running after the two waits of 0.6 seconds when it is tapped, and
  // short enough to be watched to its end.
  bringSmallFilm(3);
  for (const char* from : {"Setting_Panel", "changeLanguageInitialHelpPopup"}) {
    for (const Moment& moment : moments) {
      openFilm(from);
      moment.wait();
      driver.wait(0.6);
      driver.tap("OurStory_Video/Close");
      driver.wait(1);
      EXPECT_EQ(top(), from) << moment.name;
      EXPECT_TRUE(isMusicOn()) << moment.name;
      EXPECT_FALSE(film) << moment.name;
    }
    // The screen below stays open for all the moments and is closed here, so that the next one
    // starts from the main screen.
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(1);
  }
}

TEST_F(FilmTest, WhoHasSeenAGoodPartIsAskedForAReview) {
  bringSmallFilm();
  struct Case {
    const char* from;
    double seen;
    bool isAsked;
  };
  // The film lasts 20 seconds, and the line lies somewhere between 14 and 16 of them. The last
  // case has seen enough, but came from a screen where no review is asked for.
  for (const auto& [from, seen, isAsked] : {Case{"Setting_Panel", 14, false}, Case{"Setting_Panel", 16, true},
                                            Case{"changeLanguageInitialHelpPopup", 16, false}}) {
    // The case before may have left a 1 here, which would look like an answer of this one.
    preferences().set("ShouldShowNativeReview", 0);
    openFilm(from);
    ASSERT_TRUE(plays());
    driver.wait(seen);
    driver.tap("OurStory_Video/Close");
    driver.wait(0.5);
    EXPECT_EQ(preferences().number("ShouldShowNativeReview", 0), isAsked ? 1 : 0) << from << seen;
    StackManager::Instance()->OnBackButtonPressed(true);
    driver.wait(1);
  }
}

TEST_F(FilmTest, AGrownUpSendsItAndAChildAsksOne) {
  OtherPrograms programs(driver);
  bringSmallFilm();
  for (const auto& [from, opens] : {std::pair("Setting_Panel", "OurStory_Video"),
                                    std::pair("changeLanguageInitialHelpPopup", "ParentSectionPopUp")}) {
    openFilm(from);
    ASSERT_TRUE(plays());
    film->onPauseButtonPressed(nullptr);
    driver.wait(0.6);
    driver.tap("btnShare");
    driver.wait(1.5);
    EXPECT_EQ(top(), opens);
    if (top() == "OurStory_Video") {
      // Being asked about takes the call off the record: the check below expects none even right
      // after this one.
      EXPECT_THAT(programs.asked("xdg-email"), testing::HasSubstr(source().videopath));
    }
    EXPECT_FALSE(programs.wasAsked("xdg-email"));
    // The two ways leave a different number of screens open, so it goes back until none is left.
    while (top() != "MainScreen") {
      StackManager::Instance()->OnBackButtonPressed(true);
      driver.wait(1);
    }
  }
}

TEST_F(FilmTest, ComesWhenItIsWanted) {
  settings().set("network", "none");
  // No film was brought, so opening it has to fetch one, and without a network the error comes up
  // over it.
  openFilm("Setting_Panel");
  driver.wait(1);
  EXPECT_EQ(top(), "NoInternetConnectionErrorPopup");
  EXPECT_STREQ(OurStoryDownloadController::screenOfStory(), "NoInternetConnectionErrorPopup");
  StackManager::Instance()->OnBackButtonPressed(true);
  driver.wait(1);
  settings().set("network", "wifi");
  {
    // The disk is short of room just within this block. The second try below needs the room back,
    // as it fetches the whole film.
    const FullDisk disk(1 << 20);
    cleanLog.allow("can't write");
    driver.tap("btn_Play");
    ASSERT_TRUE(driver.waitForArrival([&] { return top() == "NewCCSpaceError"; }));
    EXPECT_FALSE(driver.find("btn_Download"));
    EXPECT_FALSE(source().isVideoDownloadAtPath()) << "half a film would stay for good";
  }
  StackManager::Instance()->OnBackButtonPressed(true);
  driver.wait(1);
  driver.tap("btn_Play");
  ASSERT_TRUE(plays());
  // The length tells the real film from the small one of the other tests, which lasts 3 or 20
  // seconds.
  EXPECT_NEAR(film->thisVideoplayer->length(), 64.6, 0.1);
  expectWholeFilm(source().videopath);
  EXPECT_EQ(NativeShareController::Instance()->videopath, source().videopath);
}

TEST_F(FilmTest, AHarmedFileIsFetchedAnew) {
  // The stream is a temporary, so the file is written and closed at the end of this line, before
  // the film is opened.
  std::ofstream(source().videopath) << "half a film";
  cleanLog.allow("Film (VideoPlayer)");
  openFilm("Setting_Panel");
  ASSERT_TRUE(plays());
  EXPECT_GT(film->thisVideoplayer->length(), 60);
}

TEST_F(FilmTest, AnOlderNameIsKnown) {
  const std::string old = dataFolder().pathOf("videoFile.mp4");
  writeSmallFilm(old);
  Object& next = *Object::make("");
  // A new controller has to start while the file lies there under its older name, so the present
  // one is replaced. source() asks for the instance at each call, and the checks below meet the
  // new one.
  destroy(source().object());
  next.add<OurStoryDownloadController>();
  driver.wait(0.2);
  EXPECT_TRUE(source().isVideoDownloadAtPath());
  EXPECT_FALSE(std::filesystem::exists(old));
}
