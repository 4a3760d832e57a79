// The grown-up gate: what it asks, who gets past it, and who doesn't.
#include <gmock/gmock.h>

#include <set>

#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/GrownUpGate.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"
#include "localisation/LocaleManager.h"
#include "profiles/MultiUserController.h"
#include "tests/PopupFixture.h"
#include "tests/parents/Answer.h"

using namespace engine;
using Place = GrownUpGate::Place;

namespace {

// Opens the gate for some place and notes in passed each place that is told to have been let
// through. Most checks are then about that list: one entry for a right answer, none for anything
// else.
class GrownUpGateTest : public PopupFixture {
 protected:
  GrownUpGateTest() {
    engine::random().seed(1);  // or a child might guess
    // The menu can be used with the keys, too.
    KeyboardNavigationController::isKeyBoardNavigation = true;
    StackManager::Instance()->EventFireForScreenChange(false);
    // The event is static and the listener holds on to this test, so it has to be gone before the
    // test is; the destructor sees to that.
    GrownUpGate::OnPassedEvent.add(unowned([this](Place place) { passed.push_back(place); }));
  }
  ~GrownUpGateTest() override { GrownUpGate::OnPassedEvent.removeAll(); }

  // The wait lets the gate come up fully before a test types. What it returns is needed just by
  // those who look into the gate itself.
  Ref<GrownUpGate> ask(Place place) {
    const Ref<GrownUpGate> gate = GrownUpGate::open(place);
    driver.wait(1.2);
    EXPECT_EQ(top(), gateName);
    return gate;
  }
  std::string label(const std::string& name) { return driver.get(name).get<Text>()->string(); }
  std::string question() { return questionAtGate(driver); }
  std::string answer() { return answerTo(question()); }
  static std::string key(char digit) { return keyOf(digit); }
  void tapDigits(const std::string& digits) {
    for (const char digit : digits) driver.tap(key(digit));
  }
  /// As many digits as are wanted, but others.
  std::string wrongAnswer() {
    // Each digit goes up by one and 9 becomes 0, so "1290" is typed as "2301". No digit is right,
    // but the number of them is, so the gate takes it for a complete answer.
    std::string digits = answer();
    for (char& digit : digits) digit = digit == '9' ? '0' : static_cast<char>(digit + 1);
    return digits;
  }
  // Joins what stands in the places for digits. A short answer may have fewer than four of them,
  // and those that aren't found are left out.
  std::string typed() {
    std::string digits;
    for (int i = 1; i <= 4; ++i)
      if (const Ref<Object> place = driver.find("Places/Text-" + std::to_string(i)))
        digits += place->get<Text>()->string();
    return digits;
  }

  static constexpr const char* gateName = "ParentSectionPopUp";
  // Tests that ask more than once take the entries out with std::exchange, so that each round
  // begins with an empty list.
  std::vector<Place> passed;
};

}  // namespace

TEST_F(GrownUpGateTest, EveryQuestionCanBeAnswered) {
  for (const int kind : {1, 2, 3, 4})
    for (int time = 0; time < 4; ++time) {
      // Has to be set before the gate opens, as it decides which kind of question comes: 2 adds, 3
      // subtracts and 4 multiplies.
      preferences().set("GrownUpNumtype", kind);
      ask(Place::worksheet);
      SCOPED_TRACE(question());
      tapDigits(wrongAnswer());
      driver.wait(1.3);
      EXPECT_EQ(typed(), "") << "a wrong answer makes room for the next";
      // The question is read again here, since a new one may have come after the wrong answer.
      tapDigits(answer());
      driver.wait(1.3);
      EXPECT_EQ(std::exchange(passed, {}), std::vector{Place::worksheet});
      EXPECT_FALSE(driver.find(gateName));
    }
}

TEST_F(GrownUpGateTest, NoWayLeadsAroundIt) {
  Finger second(runtime(), 1);
  // Each way is tried on an open gate that asks for four digits, so three right ones are still no
  // answer. None of them may let anybody through or reach what lies below.
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"nothing at all", [] {}},
      {"a wrong answer", [&] { tapDigits(wrongAnswer()); }},
      {"part of the answer", [&] { tapDigits(answer().substr(0, 3)); }},
      {"a double tap on the way out",
       [&] {
         // The second tap falls while the gate is closing, and may neither count as an answer nor
         // reach the menu.
         driver.tap("Container/Close");
         driver.tap("Container/Close");
       }},
      {"the back key", [&] { driver.key(Key::Escape); }},
      {"the back key, twice",
       [&] {
         driver.key(Key::Escape);
         driver.key(Key::Escape);
       }},
      {"a tap on the veil, over a card", [&] { second.tap(driver.middle("Cards/Learning")); }},
      {"a second finger, on a card while the first types",
       [&] {
         // The first finger is still down on a key when the second one taps, so both are on the
         // screen at once.
         driver.press(driver.middle("Num5"));
         second.tap(driver.middle("Cards/Learning"));
         driver.release();
       }},
      {"enter keys",
       [&] {
         for (const Key enter : {Key::Return, Key::KeypadEnter, Key::Space}) driver.key(enter);
       }},
      {"enter keys on what lies below",
       [&] {
         // Puts the highlight on a card under the gate, as if it had stayed there. The enter key
         // may not press that card while the gate is open.
         eventSystem().select(driver.get("Cards/Learning"));
         for (int i = 0; i < 3; ++i) driver.key(Key::Return);
       }},
      {"all digits in a row",
       [&] {
         // The key is found by counting on from Digit0, so the digit keys have to follow one
         // another in the enum.
         for (int digit = 0; digit < 10; ++digit)
           driver.key(static_cast<Key>(static_cast<int>(Key::Digit0) + digit));
       }},
      {"the app hidden and shown",
       [&] {
         // Three of the four digits are right when the app is hidden. Coming back may not complete
         // the answer.
         tapDigits(answer().substr(0, 3));
         runtime().setPaused(true);
         driver.wait(0.5);
         runtime().setPaused(false);
       }},
      {"the screen hidden and shown",
       [&] {
         tapDigits(answer().substr(0, 3));
         Object& screen = driver.get(gateName);
         screen.setActive(false);
         driver.wait(0.2);
         screen.setActive(true);
       }},
  };
  MultiUserController::Instance()->OnAddNewUser("Mia", true);
  // The last check of each round expects this child, so that a change to Mia would be seen.
  MultiUserController::Instance()->SetCurrentActiveChild("Child 1", true);
  // Each way is tried twice: with a gate for a place, and with one that would change the child.
  for (const auto& [way, go] : ways)
    for (const bool forChild : {false, true}) {
      SCOPED_TRACE(way);
      // This is the child who waits for the gate. Turning back has to forget her, or she would be
      // changed to when another gate is passed.
      if (forChild) preferences().set("SelectChildName", "Mia");
      // It comes while a card of the menu is held, or has the highlight.
      if (forChild) {
        second.press(driver.middle("Cards/Learning"));
      } else {
        driver.key(Key::Right);
        driver.wait(0.8);
        ASSERT_TRUE(eventSystem().selected());
      }
      // The press on the card begins before the gate opens and ends after it: the finger is
      // lifted, or the enter key pressed, when the gate has already come. Neither may start the
      // card below.
      GrownUpGate::open(Place::SelectLangugage)->isChildChange = forChild;
      forChild ? second.release() : driver.key(Key::Return);
      driver.wait(1.2);
      ASSERT_EQ(top(), gateName);
      go();
      driver.wait(1.5);
      EXPECT_THAT(passed, testing::IsEmpty());
      // Going back may lead over the question whether to quit, if the gate was closed before. Any
      // other screen would mean that something had been opened.
      for (int i = 0; i < 3 && top() != "MainScreen"; ++i) {
        EXPECT_THAT(top(), testing::AnyOf(gateName, "QuitConfirmPopup"));
        driver.key(Key::Escape);
        driver.wait(1);
      }
      EXPECT_EQ(top(), "MainScreen");
      // Nobody changes places later, when another gate is passed.
      ask(Place::ShopScreen);
      tapDigits(answer());
      driver.wait(1);
      // Just the new place may be told. The one from the gate before was never passed and may not
      // follow now.
      EXPECT_EQ(std::exchange(passed, {}), std::vector{Place::ShopScreen});
      EXPECT_EQ(MultiUserController::Instance()->CurrentActiveChildName, "Child 1");
      EXPECT_EQ(preferences().text("SelectChildName"), "");
    }
}

/// A sum has few answers: who tries one key after the other would soon be through.
TEST_F(GrownUpGateTest, WhoGuessesIsAskedForAnotherSum) {
  const std::pair<int, const char*> kinds[] = {{2, "+"}, {3, "−"}, {4, "×"}};
  for (const auto& [kind, sign] : kinds) {
    preferences().set("GrownUpNumtype", kind);
    ask(Place::worksheet);
    std::set<std::string> asked;
    // Five wrong answers in a row, each to the sum shown at that moment.
    for (int tries = 0; tries < 5; ++tries) {
      asked.insert(question());
      EXPECT_THAT(question(), testing::HasSubstr(sign)) << "digits in words are easier for who can read";
      tapDigits(wrongAnswer());
      driver.wait(1.5);
    }
    // Chance may bring the same sum again, so three different ones out of five are enough.
    EXPECT_GT(asked.size(), 2u);
    EXPECT_THAT(passed, testing::IsEmpty());
    tapDigits(answer());
    driver.wait(1.3);
    EXPECT_EQ(std::exchange(passed, {}).size(), 1u) << "a grown-up who erred";
  }
}

TEST_F(GrownUpGateTest, TouchesBeforeItClosesDoNothingTwice) {
  struct Touch {
    const char* what;
    std::function<void()> go;
    bool passes;
  };
  // The gate stays for a moment after the right answer, and these touches fall into that moment.
  // More digits change nothing, but taking one back or leaving still calls it off.
  const Touch touches[] = {
      {"another digit", [&] { driver.tap("Num5"); }, true},
      {"the last digit again", [&] { tapDigits(answer().substr(3)); }, true},
      {"the last digit taken back", [&] { driver.tap("InputBack"); }, false},
      {"the way out", [&] { driver.tap("Container/Close"); }, false},
      {"the back key", [&] { driver.key(Key::Escape); }, false},
  };
  for (const auto& [what, go, passes] : touches) {
    SCOPED_TRACE(what);
    ask(Place::SelectLangugage);
    tapDigits(answer());
    // There is no wait before this, as the gate would otherwise be closed already.
    go();
    driver.wait(1.5);
    EXPECT_EQ(std::exchange(passed, {}).size(), passes ? 1u : 0u);
    // The screen behind the gate has to agree with what was told: it opens if the answer still
    // counts, and stays away if it was called off.
    EXPECT_EQ(top() == "SelectLanguagePopup", passes);
    while (top() != "MainScreen") {
      driver.key(Key::Escape);
      driver.wait(1);
    }
  }
}

TEST_F(GrownUpGateTest, EachPlaceIsToldToItsOwner) {
  // Counts through the enum from 0, so AboutUsReview has to be its last value; a place put behind
  // it wouldn't be asked for.
  for (int place = 0; place <= static_cast<int>(Place::AboutUsReview); ++place) {
    SCOPED_TRACE(place);
    ask(static_cast<Place>(place));
    // No kind is chosen here, so this is what the gate asks by itself: words for every place but
    // one, which gets a sum.
    const bool isSum = question().find('+') != std::string::npos;
    EXPECT_EQ(isSum, static_cast<Place>(place) == Place::WoodenToyStore) << "words are chosen";
    tapDigits(answer());
    driver.wait(1.5);
    EXPECT_EQ(std::exchange(passed, {}), std::vector{static_cast<Place>(place)});
    // Some places open a screen of their own once the gate is passed, so it goes back as far as
    // needed.
    while (top() != "MainScreen") {
      driver.key(Key::Escape);
      driver.wait(1);
    }
  }
}

TEST_F(GrownUpGateTest, APageThatIsSharedCloses) {
  // Sharing is asked for from this page. After the answer both the gate and the page have to be
  // gone.
  open("ConnectionError");
  ask(Place::NativeShare);
  tapDigits(answer());
  driver.wait(1);
  EXPECT_EQ(top(), "MainScreen");
}

TEST_F(GrownUpGateTest, AChildChangesWithAGrownUpsHelp) {
  MultiUserController::Instance()->OnAddNewUser("Mia", true);
  preferences().set("IsFirstTimeUserAdd", 1);
  MultiUserController::Instance()->SetCurrentActiveChild("Child 1", true);
  driver.tap("UserNameLogo/Name");
  driver.wait(1);
  press("Item 1: Mia");
  ASSERT_EQ(top(), gateName);
  // Typed on the keypad this time: '7' is seven keys after Keypad0.
  for (const char digit : answer())
    driver.key(static_cast<Key>(static_cast<int>(Key::Keypad0) + digit - '0'));
  driver.wait(1);
  EXPECT_EQ(MultiUserController::Instance()->CurrentActiveChildName, "Mia");
  EXPECT_EQ(preferences().text("SelectChildName"), "");
  // A change of child goes its own way: the child is changed, but no place is told.
  EXPECT_THAT(passed, testing::IsEmpty()) << "nothing else opens";
  EXPECT_EQ(top(), "MainScreen") << "one gate is enough for a double tap";
}

TEST_F(GrownUpGateTest, ACorrectionOutlivesTheWrongAnswer) {
  ask(Place::worksheet);
  const std::string right = answer(), last = right.substr(3);
  // If "1234" is right, this types "1230"; if the last digit is itself a 0, it types a 1 instead.
  // So just one digit is wrong.
  tapDigits(right.substr(0, 3) + (last == "0" ? "1" : "0"));
  // Comes before the wrong answer is cleared. The wait after it is there to show that the clearing
  // is then called off, and the first three digits still stand when the last one is typed.
  driver.key(Key::Backspace);
  driver.wait(0.6);
  tapDigits(last);
  driver.wait(1);
  EXPECT_EQ(passed.size(), 1u);
}

TEST_F(GrownUpGateTest, ItIsReadInTheDevicesLanguageToo) {
  EXPECT_FALSE(ask(Place::worksheet)->isChildChange);
  EXPECT_FALSE(driver.find("Question/MiniText"));
  driver.key(Key::Escape);
  driver.wait(1);
  LocaleManager::DeviceSystemLanguage = "DE";
  ask(Place::worksheet);
  // Four words in brackets with commas between them, such as "(eins, zwei, drei, fünf)"; hence the
  // ü among the letters.
  EXPECT_THAT(label("Question/MiniText"), testing::MatchesRegex("\\(([a-zü]+, ){3}[a-zü]+\\)"));
  // The question itself is still in English, or its words couldn't be read here.
  EXPECT_EQ(answer().size(), 4u);
}

TEST_F(GrownUpGateTest, ParentsChooseTheQuestion) {
  const std::pair<const char*, const char*> choices[] = {
      {"mul", "2 × 3 ="}, {"sub", "3 − 1 ="}, {"add", "5 + 2 ="}, {"defaultoption", "one, two, three, four"}};
  for (const auto& [toggle, example] : choices) {
    open("ModifyGrownUpScreen");
    press(std::string("Choices/") + toggle);
    EXPECT_EQ(label("Question/Numbers"), example);
    press("ModifyGrownUpScreen/Panel/Close");
    EXPECT_EQ(top(), "MainScreen");
    // The screen of choices is closed by now, so the gate has to find the choice where it was
    // kept.
    ask(Place::worksheet);
    // Looks for the sign, which begins at the third byte of an example. In UTF-8 two bytes are the
    // whole "×", the first two of the three in "−", and "+" with its space. The example in words
    // begins with an "o" and is known by its commas.
    EXPECT_THAT(question(), testing::HasSubstr(example[0] == 'o' ? "," : std::string(example).substr(2, 2)));
    driver.key(Key::Escape);
    driver.wait(1);
  }
}
