// Worksheets: how parents get them on the device, on paper and to other families, and what they hear when
// that doesn't work.
#include <gmock/gmock.h>

#include <fstream>

#include "core/screens/ParentsRoute.h"
#include "core/startup/GameAssetManager.h"
#include "engine/object/World.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/render/PixelImage.h"
#include "engine/ui/ScrollView.h"
#include "parents/ShopController.h"
#include "parents/worksheets/worksheetController.h"
#include "profiles/sharing/NativeShareController.h"
#include "tests/FullDisk.h"
#include "tests/OtherPrograms.h"
#include "tests/PopupFixture.h"
#include "tests/Speech.h"

using namespace engine;
using testing::HasSubstr, testing::Not;
namespace fs = std::filesystem;

namespace {

class WorksheetTest : public PopupFixture {
 protected:
  WorksheetTest() { settings().set("network", "wifi"); }

  static std::string lastLine(const std::string& words) {
    const std::size_t end = words.find_last_not_of('\n'), begin = words.rfind('\n', end);
    return words.substr(begin + 1, end - begin);
  }
  bool arrives(const std::string& screen) {
    return driver.waitForArrival([&] { return top() == screen; });
  }
  void openSheet(int id) {
    open("worksheetZoomPopup");
    worksheetController::Instance()->currentlyZoomWorksheet = id;
    driver.wait(0.2);
  }

  OtherPrograms programs{driver};
};

}  // namespace

TEST_F(WorksheetTest, EachComesWhenItIsWanted) {
  open("workSheetPopup");
  EXPECT_FALSE(driver.find("Sheet_1/Btn_Download")) << "one comes with the game";
  settings().set("network", "none");
  press("Sheet_4/Btn_Download");
  ASSERT_EQ(top(), "NoInternetConnectionErrorPopup");
  StackManager::Instance()->OnBackButtonPressed(true);
  settings().set("network", "wifi");
  driver.wait(0.5);

  driver.tap("Sheet_4/Btn_Download");
  settings().set("network", "none");
  ASSERT_TRUE(arrives("NoInternetConnectionErrorPopup")) << "nobody waits for a lost connection";
  EXPECT_TRUE(driver.find("Sheet_4/Btn_Download"));
  StackManager::Instance()->OnBackButtonPressed(true);
  settings().set("network", "wifi");
  driver.wait(0.5);

  driver.tap("Sheet_4/Btn_Download");
  driver.wait(0.05);
  EXPECT_TRUE(driver.find("Sheet_4/DownlodingProgress"));
  driver.tap("Sheet_5/Btn_Download");
  ASSERT_TRUE(arrives("worksheetZoomPopup"));
  EXPECT_EQ(worksheetController::Instance()->currentlyZoomWorksheet, 4);
  driver.wait(1);
  press("worksheetZoomPopup/Close");
  EXPECT_FALSE(driver.find("Sheet_4/Btn_Download") || driver.find("Sheet_4/DownlodingProgress"));
  EXPECT_TRUE(driver.find("Sheet_5/Btn_Download"));
  EXPECT_EQ(preferences().text("WorksheetBundleDownloadDataDetails"), "1,4");

  // Its pack is here now: the others come without a connection.
  settings().set("network", "none");
  press("Lists/ColoringPage");
  driver.tap("Sheet_9/worksheetImage");
  ASSERT_TRUE(arrives("worksheetZoomPopup"));
  EXPECT_EQ(worksheetController::Instance()->currentlyZoomWorksheet, 9);
  EXPECT_EQ(preferences().text("WorksheetBundleDownloadDataDetails"), "1,4,9");
}

TEST_F(WorksheetTest, PaperGetsTheWholeSheet) {
  openSheet(1);
  driver.tap("btnPrint");
  driver.wait(1);
  const std::string words = programs.asked("lp");
  EXPECT_THAT(words, HasSubstr("Zorbi Times Worksheet\n-o\norientation-requested=3\n"));
  const PixelImage sheet = PixelImage::read(lastLine(words));
  EXPECT_EQ(sheet.width, 1240);
  EXPECT_EQ(sheet.height, 1754);
  EXPECT_TRUE(driver.waitForArrival([this] { return bool(driver.find("Printing")); }));
  EXPECT_FALSE(driver.find("btnPrint")) << "one is enough";
  driver.wait(1);
  EXPECT_EQ(top(), "worksheetZoomPopup");
}

TEST_F(WorksheetTest, WithoutAPrinterOrMailTheSystemShowsThePicture) {
  struct Way {
    const char *button, *program, *popup;
  };
  for (const auto& [button, program, popup] :
       {Way{"btnPrint", "lp", "NoPrinter"}, Way{"btnShare", "xdg-email", "NoMail"}}) {
    SCOPED_TRACE(button);
    openSheet(1);
    programs.install(program, false);
    driver.tap(button);
    EXPECT_TRUE(arrives(popup));
    EXPECT_THAT(programs.asked("xdg-open"), HasSubstr("Worksheet 1.jpg"));
    driver.wait(1);
    press("Buttons/Ok");
    press("worksheetZoomPopup/Close");
    EXPECT_EQ(top(), "MainScreen");
  }
  // Where nothing can show it, no window is promised.
  setenv("PATH", "/nowhere", 1);
  openSheet(1);
  press("btnPrint");
  EXPECT_TRUE(arrives("NoPrinterNorViewer"));
}

TEST_F(WorksheetTest, AFullDiskIsTold) {
  cleanLog.allow("can't write");
  const FullDisk disk;
  openSheet(1);
  driver.tap("btnPrint");
  driver.wait(1);
  EXPECT_EQ(top(), "NewCCSpaceError");
  EXPECT_FALSE(programs.wasAsked("lp"));
  press("Buttons/Ok");
  press("worksheetZoomPopup/Close");

  open("workSheetPopup");
  driver.tap("Sheet_3/Btn_Download");
  EXPECT_TRUE(arrives("NewCCSpaceError"));
  EXPECT_TRUE(driver.find("Sheet_3/Btn_Download")) << "to try again";
}

TEST_F(WorksheetTest, AnInvitationHasWordsLinkAndPicture) {
  ASSERT_TRUE(driver.waitForArrival(hasTexts));
  NativeShareController& sharing = *NativeShareController::Instance();
  sharing.onNativeShare("General", "");
  std::string mail = programs.asked("xdg-email");
  EXPECT_THAT(mail, HasSubstr("A free maths game for children"));
  EXPECT_THAT(mail, HasSubstr("Come and play, too!\n")) << "no link without an address";
  EXPECT_EQ(PixelImage::read(lastLine(mail)).width, 1200);

  ParentsRoute::Instance()->RateUsURL = "https://example.org/zorbi";
  open("AddEditUser");
  press("AddEditUser/Panel/Share");
  mail = programs.asked("xdg-email");
  EXPECT_THAT(mail, HasSubstr("too! https://example.org/zorbi\n"));

  StackManager::Instance()->OnBackButtonPressed(true);
  open("Setting_Panel");
  press("tab_Settings");
  ASSERT_TRUE(driver.waitForArrival([this] { return bool(driver.find("SettingsTab")); }));
  driver.get("SettingsTab/Scroll").get<ScrollView>()->setVerticalPosition(0);
  press("General");
  EXPECT_THAT(programs.asked("xdg-email"), HasSubstr("too! https://example.org/zorbi\n"));

  // The film goes along where its words are understood.
  const std::string film = programs.folder.path + "/film.mp4";
  std::ofstream(film) << "film";
  sharing.videopath = film;
  sharing.onNativeShareWithImage("");
  EXPECT_EQ(lastLine(programs.asked("xdg-email")), film);
}

TEST_F(WorksheetTest, PagesOutsideNeedAnAddress) {
  open("workSheetPopup");
  EXPECT_FALSE(driver.find("btn_pinboard"));
  StackManager::Instance()->OnBackButtonPressed(true);
  settings().set("links address", "https://example.org/go/");
  open("workSheetPopup");
  press("btn_pinboard");
  ASSERT_EQ(top(), "PintrestConformationPopup");
  press("Buttons/Yes");
  EXPECT_EQ(programs.asked("xdg-open"), "https://example.org/go/btn_pinboard\n");
  EXPECT_EQ(top(), "workSheetPopup");
}
