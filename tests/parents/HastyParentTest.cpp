// Behind the gate, whatever is pressed twice, by two fingers, or while something else comes up: nothing
// breaks, and there is a way back.
#include "engine/object/World.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Selectable.h"
#include "profiles/MultiUserController.h"
#include "tests/FullDisk.h"
#include "tests/PopupFixture.h"

using namespace engine;

namespace {

// Without a tab the screen is tried as it opens; with one, the tab is tapped first.
struct Page {
  const char* screen;
  const char* tab = nullptr;
};

// GoogleTest finds this by its name, beside the type, and shows the tab or the screen when a test
// fails, where it would otherwise print bare bytes.
void PrintTo(const Page& page, std::ostream* out) { *out << (page.tab ? page.tab : page.screen); }

// Collects the controls of one page, then opens that page anew for each control and each hasty way
// to press it. Every round has to end on the main screen.
class HastyParentTest : public PopupFixture, public testing::WithParamInterface<Page> {
 protected:
  HastyParentTest() {
    cleanLog.allow("can't write");
    settings().set("network", "wifi");
    // Buttons without an address may be missing altogether, so each address gets something to lead
    // to.
    for (const char* address :
         {"links address", "translation feedback address", "video channel", "store page", "store address"})
      settings().set(address, "https://example.org/");
    // One of the ways below changes to this child and back.
    children().OnAddNewUser("Mia", false);
    children().OnWriteReportData("3 x 4 = 12", "txt_exam_mode", 1);
  }
  static MultiUserController& children() { return *MultiUserController::Instance(); }

  // Returns the whole screen even when a tab was tapped, so the controls around the tab are tried
  // as well.
  Ref<Object> openPage() {
    const Ref<Object> page = StackManager::Instance()->SpawnUIScreen(GetParam().screen);
    driver.wait(0.6);
    if (!GetParam().tab) return page;
    driver.tap(GetParam().tab);
    driver.wait(1);
    return page;
  }
  /// All that can be pressed there.
  std::vector<std::string> controls() {
    // Kept as paths and not as objects, because the page is opened anew for each try and its
    // controls are others then.
    std::vector<std::string> paths;
    for (const Ref<Selectable>& control : openPage()->getAllBelow<Selectable>()) {
      if (!control->usable()) continue;
      std::string path = control->object().name();
      // Climbs up to the screen and leaves out its name: a "Close" in a "Panel" becomes
      // "Panel/Close". The path tells apart controls of the same name.
      for (Ref<Object> above = control->object().parent(); above && above->name() != GetParam().screen;
           above = above->parent())
        path = above->name() + "/" + path;
      paths.push_back(path);
    }
    leave();
    return paths;
  }
  void leave() {
    // The number of steps is limited, so a page with no way back fails the check below and doesn't
    // hold up the test for good.
    for (int i = 0; i < 8 && top() != "MainScreen"; ++i) {
      driver.key(Key::Escape);
      driver.wait(1.1);
    }
    EXPECT_EQ(top(), "MainScreen");
  }
};

}  // namespace

TEST_P(HastyParentTest, NothingBreaks) {
  Finger other(runtime(), 1);
  const std::pair<const char*, std::function<void(const std::string&)>> ways[] = {
      {"twice",
       [this](const std::string& control) {
         driver.tap(control);
         // The first tap may have closed the page, and the control with it.
         if (driver.find(control)) driver.tap(control);
       }},
      {"with the way out",
       [&](const std::string& control) {
         // The second finger is already down on the way out when the control is tapped, and is
         // lifted just after. So both are pressed at once.
         const Ref<Object> close = driver.find("Close");
         if (close) other.press(Finger::middle(*close));
         driver.tap(control);
         if (close) other.release();
       }},
      {"and back",
       [this](const std::string& control) {
         driver.tap(control);
         driver.key(Key::Escape);
       }},
      {"by keys",
       [this](const std::string& control) {
         const Ref<Object> pressed = driver.find(control);
         // The control is asked for again before the second time, as the first may have removed
         // it.
         for (int i = 0; i < 2 && pressed; ++i) {
           // Not every control answers to the enter key; those that don't are passed over.
           if (SubmitHandler* const handler = dynamic_cast<SubmitHandler*>(&*pressed->get<Selectable>()))
             handler->onSubmit();
           driver.wait(0.1);
         }
       }},
      {"without a connection",
       [this](const std::string& control) {
         settings().set("network", "none");
         driver.tap(control);
         driver.wait(1);
         // Set back here, or the tries that follow would be without a connection, too.
         settings().set("network", "wifi");
       }},
      {"with a full disk",
       [this](const std::string& control) {
         // Lasts until the end of this way, so there is room again when the page is left.
         const FullDisk disk;
         driver.tap(control);
         driver.wait(1);
       }},
      {"as another child comes",
       [this](const std::string& control) {
         driver.tap(control);
         // The change comes right after the tap, while whatever it started may still be under way.
         // The first child is back before the next try.
         children().SetCurrentActiveChild("Mia", true);
         driver.wait(0.5);
         children().SetCurrentActiveChild("Child 1", true);
       }},
      {"as something comes up",
       [this](const std::string& control) {
         driver.tap(control);
         // Comes up right after the tap. What the tap opens may be slow, but may not cover this
         // even after the wait.
         StackManager::Instance()->SpawnUIScreen("QuitConfirmPopup");
         driver.wait(2.5);
         EXPECT_EQ(top(), "QuitConfirmPopup");
       }},
  };
  for (const std::string& control : controls())
    for (const auto& [what, press] : ways) {
      SCOPED_TRACE(control + ", " + what);
      openPage();
      if (driver.find(control)) press(control);  // a sheet that has come has no button any more
      // Gives whatever was started the time to finish or fail before the page is left.
      driver.wait(1.5);
      leave();
    }
}

// Each page is a test of its own, and a screen with tabs appears once for each tab to be tried.
INSTANTIATE_TEST_SUITE_P(
    Pages, HastyParentTest,
    testing::Values(Page{"Setting_Panel", "tab_Settings"}, Page{"Setting_Panel", "tab_Worksheets"},
                    Page{"VisibleMode"}, Page{"HideScreenButtons"}, Page{"ReportCard"},
                    Page{"DeleteReportCard"}, Page{"ReportTranslationerror"}, Page{"workSheetPopup"},
                    Page{"worksheetZoomPopup"}, Page{"PintrestConformationPopup"},
                    Page{"YoutubeWatchVideoScreen"}, Page{"ModifyGrownUpScreen"},
                    Page{"Setting_Panel", "tab_Home"}, Page{"Setting_Panel", "tab_ZorbiFriends"},
                    Page{"Setting_Panel", "tab_ParentApps"}, Page{"OurStory_Video"}, Page{"AboutUs_Popup"},
                    Page{"WhyItsFree"}, Page{"StarForGame"}, Page{"Animatedgifs_Popup"}, Page{"RateForGame"},
                    Page{"ShopPopUp"}, Page{"MoreAppsMainScreen"}));
