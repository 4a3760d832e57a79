// The long-lived managers: one of each type, whoever comes first.
#include "tests/Fixture.h"

#include "core/ExtentionMenthods.h"
#include "core/Singleton.h"

using namespace engine;

namespace {

// Checks how a manager is found, made or dropped when two turn up, and how two small helpers read
// numbers and mix lists. Librarian keeps the creation step it inherits and Gardener replaces it,
// so the difference between their tests shows what the inherited step does: it renames its object
// and destroys that of a latecomer.
class Librarian : public Singleton<Librarian> {};

/// Has a creation step of its own.
class Gardener : public Singleton<Gardener> {
 protected:
  void onCreate() override {}
};

/// Asks for the librarian before he has been created.
class Reader : public Component {
 public:
  // Static, so that the test can read it without looking for the reader.
  static inline Ref<Librarian> met;

 protected:
  void onCreate() override { met = Librarian::Instance(); }
};

}  // namespace

class SingletonTest : public EngineTest {};

TEST_F(SingletonTest, IsMadeWhenThereIsNone) {
  EXPECT_FALSE(Librarian::HasInstance());
  const Ref<Librarian> made = Librarian::Instance();
  EXPECT_EQ(made->object().name(), "Librarian");
  EXPECT_EQ(Librarian::Instance(), made);
  destroyNow(made->object());
  EXPECT_TRUE(Librarian::Instance());
}

TEST_F(SingletonTest, ASecondOneDestroysItsObject) {
  const Ref<Object> first = Object::make("First"), second = Object::make("Second");
  first->add<Librarian>();
  second->add<Librarian>();
  frames(1);
  EXPECT_FALSE(second);
  EXPECT_EQ(Librarian::Instance(), first->get<Librarian>());
  EXPECT_EQ(first->name(), "Librarian");
}

TEST_F(SingletonTest, WithACreationStepOfItsOwnItDoesNeither) {
  const Ref<Object> first = Object::make("First"), second = Object::make("Second");
  first->add<Gardener>();
  second->add<Gardener>();
  frames(1);
  EXPECT_TRUE(second);
  EXPECT_EQ(Gardener::Instance(), first->get<Gardener>());
  EXPECT_EQ(first->name(), "First");
}

TEST_F(SingletonTest, FoundBeforeItsCreationStepItStays) {
  types().add<Reader>();
  types().add<Librarian>();
  // The reader comes before the desk, so it asks while the librarian's own creation step is still
  // to come. Instance() has to find the one on the desk and not make another.
  const Ref<Object> scene = make("<object><Reader/><object name=\"Desk\"><Librarian/></object></object>");
  frames(1);
  ASSERT_TRUE(Reader::met);
  EXPECT_EQ(Reader::met, scene->getBelow<Librarian>());
  EXPECT_EQ(Librarian::Instance(), Reader::met);
}

TEST(ExtentionMenthodsTest, ReadsWholeNumbersOrTheDefault) {
  // 2147483648 is one more than an int holds and gives the default, while -2147483648 just fits.
  // "1.5" is refused as a whole and not cut to 1.
  const std::vector<std::pair<std::string, int>> cases = {{"12", 12},
                                                          {" -3 ", -3},
                                                          {"", 7},
                                                          {"1.5", 7},
                                                          {"three", 7},
                                                          {"2147483648", 7},
                                                          {"-2147483648", INT32_MIN}};
  for (const auto& [text, value] : cases) EXPECT_EQ(ExtentionMenthods::TryParseInt(text, 7), value) << text;
}

TEST(ExtentionMenthodsTest, ShufflesWithoutLosingAny) {
  std::vector<int> list = {1, 2, 3, 4};
  std::map<int, int> firsts;
  // Each of the four numbers should come first about 400 / 4 = 100 times. The margin of 60 is some
  // seven standard deviations, so chance alone hardly ever breaks it.
  for (int i = 0; i < 400; ++i) {
    ExtentionMenthods::Shuffle(list);
    ++firsts[list.front()];
  }
  EXPECT_EQ(firsts.size(), 4u);
  for (const auto& [number, times] : firsts) EXPECT_NEAR(times, 100, 60) << number;
}
