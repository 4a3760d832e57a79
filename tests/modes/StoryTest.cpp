// Word problems: small stories with two numbers in them, and the choices below.
#include <numeric>

#include "core/Constants.h"
#include "engine/object/FieldType.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Text.h"
#include "gameplay/ChoiceRound.h"
#include "localisation/LocaleManager.h"
#include "modes/practice/StoryPicture.h"
#include "tests/RoundTest.h"
#include "tools/play/ChildEyes.h"

using namespace engine;

namespace {

class StoryTest : public RoundTest {
 protected:
  StoryTest() { EXPECT_TRUE(child.choose("WordProblem")); }
  std::string story() { return driver.get("Page/Story").get<Text>()->string(); }
  /// The stories that were told since the last time all had been.
  static std::vector<int> told() {
    const std::string list = preferences().text("WordProblemUsedQuestions");
    std::vector<int> numbers;
    for (const std::string_view one : data::split(list, ',')) numbers.push_back(std::stoi(std::string(one)));
    return numbers;
  }
  /// With room for its numbers.
  static std::string textOf(int story) {
    return LocaleManager::Instance()->GetTextFromID("WordProblem" + std::to_string(story));
  }
  /// Its two numbers, as the child reads them.
  std::vector<int> numbersOfStory() {
    const std::string text = story();
    std::vector<int> numbers;
    for (std::size_t at = text.find("#FF0E00>"); at != text.npos; at = text.find("#FF0E00>", at + 1))
      numbers.push_back(std::stoi(text.substr(at + 8)));
    return numbers;
  }
  int productOfStory() {
    const std::vector<int> numbers = numbersOfStory();
    return std::accumulate(numbers.begin(), numbers.end(), 1, std::multiplies());
  }
  static Ref<Object> picture() { return host().currentGameMode->descendant("Scene"); }
  /// How many things lie in each group of the picture.
  static std::vector<int> seenGroups() {
    std::vector<int> things;
    for (const Ref<Object>& group : picture()->children())
      if (group->activeSelf()) things.push_back(group->child("Things")->childCount());
    return things;
  }
};

TEST_F(StoryTest, EachIsToldOnceBeforeAnyComesAgain) {
  std::string others;
  for (int i = 1; i <= 40; ++i)
    if (i != 7) others += (others.empty() ? "" : ",") + std::to_string(i);
  preferences().set("WordProblemUsedQuestions", others);
  ASSERT_TRUE(child.solve() && child.next());
  EXPECT_EQ(told().size(), 40u);
  EXPECT_EQ(told().back(), 7);
  ASSERT_TRUE(child.solve() && child.next());
  EXPECT_EQ(told().size(), 1u) << "a new cycle";
}

TEST_F(StoryTest, ItsNumbersAreThoseOfTheAnswerAndGrowWithTheChild) {
  const struct {
    const char* level;
    int lowest, highest;
  } levels[] = {{"1", 4, 25}, {"6", 4, 81}, {"11", 4, 135}, {"20", 4, 135}};
  for (const auto& [level, lowest, highest] : levels) {
    SCOPED_TRACE(level);
    store().SetCurrentChildValue("WordProblemModeLevelCount", level, false);
    ASSERT_TRUE(child.leave() && child.choose("WordProblem"));
    ASSERT_TRUE(
        driver.waitUntil([&] { return bool(host().currentGameMode->get<ChoiceRound>()->rightChoice()); }));
    const int product = productOfStory();
    EXPECT_GE(product, lowest);
    EXPECT_LE(product, highest);
    const std::vector<int> seen = seenGroups();
    EXPECT_EQ(std::accumulate(seen.begin(), seen.end(), 0), product) << "to be counted in the picture";
    const std::string text = textOf(told().back());
    EXPECT_EQ(static_cast<int>(seen.size()), numbersOfStory().at(text.find("###") < text.find("@@@") ? 0 : 1))
        << text;
    ASSERT_TRUE(child.solve() && child.waitForNext()) << "by what stands in the story";
  }
}

TEST_F(StoryTest, AWrongAnswerMayBeTriedAgainAndARightOneLeadsOnByItself) {
  child.answer(false);
  driver.wait(1.5);
  EXPECT_FALSE(driver.find("Next/NextButton"));
  child.answer(true);
  driver.wait(0.1);
  const Ref<Object> first = host().currentGameMode;
  ASSERT_TRUE(child.waitForNext());
  EXPECT_TRUE(driver.waitUntil([&] { return host().currentGameMode != first; }, 7)) << "nobody pressed Next";
  EXPECT_EQ(store().GetCurrentChildValueInt("WordProblemModeLevelCount"), 2);
}

TEST_F(StoryTest, ThePageComesWithItsPictureAndTheChoicesWhenTheyCanBeTapped) {
  const auto isOffered = [this] { return !eyes::readNumbers(driver.get("Answer-Board")).empty(); };
  for (const bool isAskedByZorbi : {false, true}) {
    SCOPED_TRACE(isAskedByZorbi);
    ASSERT_TRUE(child.solve() && child.waitForNext());
    Constants::isWordProblemModeFirstSession = isAskedByZorbi;
    const Ref<Object> before = host().currentGameMode;
    driver.tap("Next/NextButton");
    ASSERT_TRUE(driver.waitUntil([&] { return host().currentGameMode != before && driver.find("Page"); }));
    driver.wait(0.1);  // it comes from the edge
    const std::vector<int> coming = seenGroups();
    ASSERT_FALSE(coming.empty());
    ASSERT_TRUE(driver.waitUntil(isOffered));
    EXPECT_TRUE(driver.waitUntil([] { return InputController::canInput(); }, 0.7));
    EXPECT_EQ(seenGroups(), coming) << "it slid in with another one";
  }
}

TEST_F(StoryTest, TheHandIsSeenWholeAndLargeAtTheLowestTiles) {
  ASSERT_TRUE(driver.waitUntil([this] { return bool(driver.find("Hand_ClickParent")); }));
  driver.wait(0.5);
  const Object& hand = driver.get("Hand_ClickParent/hand_click/hand");
  EXPECT_TRUE(isWhole(hand));
  EXPECT_GT(hand.placement().worldScale().y, 0.6f);
}

TEST_F(StoryTest, EachHasAPictureOfItsOwnThings) {
  const std::vector<StoryThings>& stories = picture()->get<StoryPicture>()->stories;
  ASSERT_EQ(stories.size(), 40u);
  for (std::size_t i = 0; i < stories.size(); ++i) {
    const std::string text = textOf(static_cast<int>(i) + 1);
    // "cherry" is one of the cherries.
    EXPECT_NE(text.find(stories[i].thing->name().substr(0, 3)), text.npos)
        << stories[i].thing->name() << " beside: " << text;
  }
}

TEST_F(StoryTest, WrongAnswersLieAboveTheRightOneAsOftenAsBelow) {
  store().SetCurrentChildValue("WordProblemModeLevelCount", "11", false);
  engine::random().seed(5);
  int above = 0, below = 0;
  for (int round = 0; round < 12; ++round) {
    ASSERT_TRUE(child.leave() && child.choose("WordProblem"));
    const int right = productOfStory();
    for (const Writing& choice : eyes::readNumbers(driver.get("Answer-Board")))
      if (*choice.number() != right) ++(*choice.number() > right ? above : below);
  }
  EXPECT_GT(above, 8);
  EXPECT_GT(below, 8);
}

}  // namespace
