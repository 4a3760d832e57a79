// The present between two rounds.
#include "tests/RoundTest.h"

#include "core/storage/XMLParser.h"
#include "engine/Runtime.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Canvases.h"

using namespace engine;

namespace {

// Plays the real game through its driver and looks for the gift in the saved file, because what
// counts is that the child still has it next time.
class GiftBoxTest : public RoundTest {
 protected:
  /// From the moment at which the gift comes into being, before it slides in.
  void earn() { ASSERT_TRUE(child.choose("Multiplication") && child.earn("GiftBox")); }
  void touch() { driver.tap("Main-Board/GiftBox"); }
  /// What is in the child's file by now.
  static std::vector<int> gifts() {
    std::vector<int> names;
    const auto saved =
        XMLParser::ParseXML(store().CurrentActiveChildName + ".xml", XMLParser::PersistantResource, true);
    for (const pugi::xml_node gift : saved->document_element().child("GiftsData"))
      names.push_back(gift.attribute("GiftName").as_int());
    return names;
  }
};

}  // namespace

// The first touch, at 3.5 s, comes too early and must do nothing. Of the two at 4.7 s only the
// first may give a toy.
TEST_F(GiftBoxTest, ATouchGivesTheToyAtOnceAndOnlyOne) {
  earn();
  driver.wait(3.5);
  touch();
  EXPECT_TRUE(gifts().empty()) << "not before everybody is there";
  driver.wait(1.2);
  touch();
  touch();
  ASSERT_EQ(gifts().size(), 1u) << "before it is celebrated";
  EXPECT_GE(gifts()[0], 26) << "the first ones are the finest";
  EXPECT_EQ(preferences().number("FirstFiveToys", 0), 1);
  ASSERT_TRUE(child.next());
  EXPECT_EQ(gifts().size(), 1u);
  EXPECT_FALSE(driver.find("balloon")) << "no effect stays behind";
}

// 12.6 s pass without a gift although it opens within 6.7 s, since the pause in between sets the
// waiting back to its beginning.
TEST_F(GiftBoxTest, LeftAloneItOpensByItself) {
  earn();
  driver.wait(6.3);
  runtime().setPaused(true);
  runtime().setPaused(false);
  driver.wait(6.3);
  EXPECT_TRUE(gifts().empty()) << "the time begins anew for a child who comes back";
  driver.wait(0.4);
  EXPECT_EQ(gifts().size(), 1u);
}

// After 4.6 s the gift is neither touched nor open, yet leaving for the main screen has to save
// it, and only once.
TEST_F(GiftBoxTest, WhoLeavesBeforeItIsOpenKeepsTheToy) {
  earn();
  driver.wait(4.6);
  driver.key(Key::Escape);
  driver.key(Key::Escape);
  ASSERT_TRUE(driver.waitUntil([] { return top() == "MainScreen" && InputController::canInput(); }));
  EXPECT_EQ(gifts().size(), 1u);
}

TEST_F(GiftBoxTest, WhatComesOutOfItAnswersATouch) {
  earn();
  driver.wait(5);
  touch();
  driver.wait(1.4);
  const Ref<ParticleSystem> balloons = driver.get("Main-Board/balloon").get<ParticleSystem>();
  const auto isBalloon = [&](Vec2 place) { return canvases().topmost(place) == balloons; };
  // Looks for a balloon in steps of 20, down each column from 620 to 20 and then on to the next
  // column at the right. The search ends at the right edge, so the check after it tells a find
  // from a miss.
  Vec2 place{0, 620};
  while (!isBalloon(place) && place.x < 1136)
    place = place.y > 20 ? place - Vec2{0, 20} : Vec2{place.x + 20, 620};
  ASSERT_TRUE(isBalloon(place));
  const std::size_t count = balloons->count();
  driver.press(place);
  // Exactly one balloon bursts, and the press alone does it.
  EXPECT_EQ(balloons->count(), count - 1) << "before the finger is lifted";
  driver.release();
  driver.wait(4);
  const Ref<Animator> toy = driver.get("Toy_Parent/Toy").get<Animator>();
  driver.tap("Toy_Parent/Toy");
  EXPECT_EQ(toy->state(), "Hop");
}

TEST_F(GiftBoxTest, TheStreamOfBalloonsEndsAndCanComeAgain) {
  earn();
  driver.wait(5);
  touch();
  const Ref<Object> stream = driver.get("Main-Board/balloon-test");
  // Counts the systems below the stream that are set to emit, inactive ones included, as the
  // stream itself is switched off in the end.
  const auto emits = [&] {
    const auto all = stream->getAllBelow<ParticleSystem>(Inactive::Include);
    return std::count_if(all.begin(), all.end(), [](const auto& one) { return one->emits(); });
  };
  EXPECT_EQ(emits(), 4);
  driver.wait(3.1);
  EXPECT_EQ(emits(), 0);
  EXPECT_TRUE(driver.find("Pemmi/rabbit_throw_confetti")) << "while she passes, not before";
  EXPECT_FALSE(driver.find("balloon/balloon"));
  driver.wait(1.1);
  EXPECT_TRUE(driver.find("balloon/balloon"));
  driver.wait(4.2);
  EXPECT_FALSE(stream->activeInHierarchy());
  // Once the stream is hidden its four systems are set to emit again. Without that it would stay
  // empty the next time it is shown.
  EXPECT_EQ(emits(), 4);
}
