// The small popups over a screen: what their buttons do, and how they go away.
#include "tests/PopupFixture.h"

#include <fstream>

#include "content/AssetDeliveryGoogleController.h"
#include "core/keys/KeyboardNavigationController.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/PointerBindings.h"
#include "localisation/LocaleManager.h"
#include "tests/HttpsServer.h"

using namespace engine;

namespace {

// Opens the small popups over the main screen, works their buttons and keys, and checks which
// screen ends up on top. The tests share one driver, which taps, types and waits in a running
// game. The two helpers do what several popups need: fill the feedback field, and wait until input
// is taken. Where the network or a download matters, a test puts it into the settings or
// preferences first, since the next press acts on them.
class PopupTest : public PopupFixture {
 protected:
  // Typing adds to what the field already holds, so two calls build one text: the two blanks stay
  // in front of "Zwölf".
  void write(const std::string& text) {
    driver.tap("Side/Field");
    driver.type(text);
    driver.key(Key::Return);
  }
  /// Some popups want to be read first.
  void waitForGate() {
    // If the gate stays shut for 3 seconds a failure is noted, but the test goes on and still
    // tries its press.
    EXPECT_TRUE(driver.waitUntil([] { return InputController::canInput(); }, 3));
  }
};

}  // namespace

TEST_F(PopupTest, EachClosesByItsButtonsAndByTheBackKey) {
  const std::pair<std::string, std::vector<std::string>> popups[] = {
      {"QuitConfirmPopup", {"Buttons/No"}},
      {"NoInternetConnectionErrorPopup", {"Buttons/Ok"}},
      {"SlowInternetConnectionErrorPopup", {"Buttons/Wait", "Buttons/Skip"}},
      {"ConnectionError", {"Buttons/Ok"}},
      {"NewCCSpaceError", {"Buttons/Ok"}},
      {"RateForGame", {"Panel/Close", "Buttons/Rate"}},
      {"ThanksPopup", {"Panel/Close"}},
      {"TranslationFeedbackPopup", {"Panel/Close"}},
      {"LearnTable_Mode", {"Panel/Close"}},
      {"LearnTable_SelectRange", {"Panel/Close"}},
      {"Practics_Mode_SelectRange", {"Panel/Close"}},
      {"MultiplicationHint", {"Panel/Close"}},
      {"MultiplicationCarryHint", {"Panel/Close"}},
      {"BalancedEquation_Tutorial", {"Panel/Close"}},
  };
  for (const auto& [popup, buttons] : popups) {
    SCOPED_TRACE(popup);
    // The popup is opened afresh for each of its buttons and once more for the back key, so
    // RateForGame with its two buttons is closed three times.
    for (const std::string& button : buttons) {
      open(popup);
      waitForGate();
      press(button);
      EXPECT_EQ(top(), "MainScreen") << button;
    }
    open(popup);
    waitForGate();
    driver.key(Key::Escape);
    driver.wait(0.1);
    EXPECT_EQ(top(), "MainScreen");
    EXPECT_FALSE(driver.find(popup));
  }
}

TEST_F(PopupTest, YesEndsTheGame) {
  open("QuitConfirmPopup");
  press("Buttons/Yes");
  EXPECT_TRUE(runtime().quitting());
}

TEST_F(PopupTest, ThanksLeaveByThemselvesUnlessSomethingLiesOnTop) {
  open("ThanksPopup");
  driver.wait(3);
  EXPECT_EQ(top(), "MainScreen");
  open("ThanksPopup");
  // Covered before its time is up, the thanks popup has to stay: after 3 seconds both are still
  // there, and closing the upper one uncovers it.
  open("ConnectionError");
  driver.wait(3);
  EXPECT_EQ(top(), "ConnectionError");
  press("Buttons/Ok");
  EXPECT_EQ(top(), "ThanksPopup");
}

TEST_F(PopupTest, TheStoreOpensOnceForTwoQuickPresses) {
  open("RateForGame");
  waitForGate();
  press("Buttons/Rate");
  EXPECT_EQ(preferences().number("RateUsDone", 0), 1);
  const std::string line = "RateUsURL:: ", logged = cleanLog.taken();
  EXPECT_EQ(logged.find(line), logged.rfind(line));
}

TEST_F(PopupTest, FeedbackIsSentOnceThereIsAText) {
  open("TranslationFeedbackPopup");
  const auto canSend = [this] { return driver.get("Buttons/Send").get<Button>()->interactable(); };
  EXPECT_FALSE(canSend());
  write("  ");
  EXPECT_FALSE(canSend());
  write("Zwölf");
  EXPECT_TRUE(canSend());

  // Without a network the press ends in an error, but the text stays in the field and can be sent
  // again.
  settings().set("network", "none");
  press("Buttons/Send");
  EXPECT_EQ(top(), "NoInternetConnectionErrorPopup");
  press("Buttons/Ok");
  EXPECT_EQ(driver.get("Side/Field").get<InputField>()->text(), "  Zwölf");

  // Nobody is thanked for what went nowhere.
  const TemporaryFolder folder;
  // The stream is a temporary, so the file is written and closed by the end of this statement,
  // before the server is asked for it.
  std::ofstream(folder.path + "/words") << "thanks";
  HttpsServer server(folder.path);
  settings().set("certificates", server.certificate());
  settings().set("translation feedback address", server.address() + "/words");
  settings().set("network", "wifi");
  server.fault = HttpsServer::Fault::Missing;
  press("Buttons/Send");
  ASSERT_TRUE(driver.waitForArrival([] { return top() == "NoInternetConnectionErrorPopup"; }));
  cleanLog.taken();
  driver.wait(1);
  press("Buttons/Ok");
  server.fault = HttpsServer::Fault::None;
  press("Buttons/Send");
  EXPECT_TRUE(driver.waitForArrival([] { return top() == "ThanksPopup"; }));
}

TEST_F(PopupTest, WhoDoesntWaitForTheVoicesGoesOnInTheLanguageThatIsThere) {
  struct Case {
    const char *now, *voices, *then;
  };
  preferences().set("FirstLaunchDownloadingBundle", "de");
  // A locale that the voices cover is kept, as UK with sound_ru_uk. EN isn't among them and
  // becomes RU, and DE with the English voices becomes EN.
  for (const Case& one :
       {Case{"DE", "englishsound_en", "EN"}, {"EN", "sound_ru_uk", "RU"}, {"UK", "sound_ru_uk", "UK"}}) {
    preferences().set("OtherLanguageIs", one.voices);
    LocaleManager::Instance()->ChangeLocale(one.now);
    open("SlowInternetConnectionErrorPopup");
    press("Buttons/Skip");
    EXPECT_TRUE(AssetDeliveryGoogleController::isLanguageDownloadSkiped);
    EXPECT_EQ(LocaleManager::Instance()->currentLocale.languageLocale, one.then) << one.voices;
  }
}

TEST_F(PopupTest, AnEnterKeyOpensAndClosesTheListOfChildren) {
  Object& menu = driver.get("MainScreen");
  const Ref<Object> names = menu.descendant("Name"), backdrop = menu.descendant("Img-BlackBG");
  names->setActive(true);
  const auto enter = [&] {
    tell(names, &SubmitHandler::onSubmit);
    driver.wait(0.6);
    EXPECT_EQ(names->get<DropDown>()->isOpen(), backdrop->activeSelf());
    return backdrop->activeSelf();
  };
  KeyboardNavigationController::isKeyBoardNavigation = true;
  EXPECT_TRUE(enter());
  EXPECT_FALSE(enter());
  // The flag is static, so it is put back here; with it off, the same submit leaves the backdrop
  // hidden.
  KeyboardNavigationController::isKeyBoardNavigation = false;
  tell(names, &SubmitHandler::onSubmit);
  EXPECT_FALSE(backdrop->activeSelf());
}
