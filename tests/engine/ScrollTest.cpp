// How scroll views follow, glide, spring back and tell.
#include "tests/Fixture.h"

#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "tools/play/Finger.h"

using namespace engine;

/// A list 600 high, seen through 200, in which a strip 600 wide lies seen through 200.
class ScrollTest : public EngineTest {
 protected:
  // Both contents are 400 longer than their views. The list's hangs from its top edge: y = 0 is
  // the top and position 1, y = 400 the bottom and position 0. The strip's hangs from its left: x
  // goes from 0 at position 0 to -400 at position 1. The expected numbers below follow from this.
  ScrollTest() {
    screen = make(
        "<object name='screen'><Canvas/><Raycaster/>"
        "<object name='list' size='200 200'><Image/>"
        "<ScrollView horizontal='false' content='list/content' verticalBar='bar'/>"
        "<object name='content' anchors='0 1 1 1' pivot='.5 1' size='0 600'>"
        "<object name='strip' anchors='.5 1 .5 1' pivot='.5 1' size='200 100'><Image/>"
        "<ScrollView vertical='false' content='list/content/strip/content'/>"
        "<object name='content' anchors='0 0 0 1' pivot='0 .5' size='600 0'>"
        "<object name='button' position='-250 0' size='50 50'><Image/><Button/></object></object></object>"
        "</object></object>"
        "<object name='bar' size='20 200' position='200 0'><Image/><Scrollbar vertical='true'"
        " handle='bar/handle'/><object name='handle' size='0 0'/></object></object>");
    frames(1);
    content = screen->child("list/content");
    list = screen->child("list")->get<ScrollView>();
    strip = screen->child("list/content/strip")->get<ScrollView>();
    // Added after the first frame, so what the views tell while they settle isn't counted.
    list->changed.add(unowned([this](Vec2) { ++told; }));
  }
  float place() const { return content->placement().anchoredPosition().y; }

  Ref<Object> screen, content;
  Ref<ScrollView> list, strip;
  int told = 0;
  Finger finger{runtime};
  // The list spans y 220 to 420 around the middle, and the strip fills its upper 100, so 370 is
  // the strip's centre. A point below 320 meets the list alone.
  const Vec2 middle{568, 320}, onStrip{568, 370};
};

TEST_F(ScrollTest, FollowsTheFingerAndGlidesOn) {
  EXPECT_EQ(list->verticalPosition(), 1);
  finger.press(middle);
  // The start is read after this first move, so that whatever is held back until a press becomes a
  // drag isn't part of the 50 measured next.
  finger.moveTo(middle + Vec2{0, 12}, 0);
  const float begin = place();
  finger.moveTo(middle + Vec2{0, 62}, .1);
  EXPECT_NEAR(place() - begin, 50, .01f);
  finger.release();
  const float released = place();
  play(.2);
  EXPECT_GT(place(), released + 20) << "it glides";
  list->stopMotion();
  const float stopped = place();
  play(.2);
  EXPECT_EQ(place(), stopped);
  // A finger that has come to rest leaves it where it is.
  finger.press(middle);
  finger.moveTo(middle + Vec2{0, 40}, .1);
  // Half a second in the same place lets the finger's speed die away, so the release has next to
  // nothing to glide with.
  finger.moveTo(middle + Vec2{0, 40}, .5);
  finger.release();
  const float rested = place();
  play(.5);
  EXPECT_NEAR(place(), rested, 3);
}

// At the top, pulling down by 300 moves the content past its end, but by less than the finger
// went. The position told stays at 1 meanwhile. Without elasticity the same pull moves nothing.
TEST_F(ScrollTest, GivesWayAtItsEndsAndSpringsBack) {
  finger.press(middle);
  finger.moveTo(middle - Vec2{0, 300});
  EXPECT_LT(place(), -50);
  EXPECT_GT(place(), -200) << "heavier the further it goes";
  EXPECT_EQ(list->verticalPosition(), 1);
  finger.release();
  play(1);
  EXPECT_NEAR(place(), 0, .01f);
  // Counted once the spring has come to rest: a view that kept creeping by tiny steps would go on
  // telling.
  const int before = told;
  play(.5);
  EXPECT_EQ(told, before) << "at rest, nothing is told";
  list->elastic = false;
  finger.press(middle);
  finger.moveTo(middle - Vec2{0, 300});
  EXPECT_NEAR(place(), 0, .01f);
}

TEST_F(ScrollTest, ItStopsHardAtItsEndAndIsTouchedAtOnce) {
  strip->elastic = false;
  const Placement& moved = screen->child("list/content/strip/content")->placement();
  finger.press(onStrip);
  // 90 units in 0.05 s is fast enough to carry the strip the remaining way to its end at -400.
  // Each frame is checked, since overshooting by a single one would be seen.
  finger.moveTo(onStrip - Vec2{90, 0}, .05);
  finger.release();
  for (int i = 0; i < 60; ++i) {
    frames(1);
    ASSERT_GE(moved.anchoredPosition().x, -400) << "nothing is seen beyond its end";
  }
  EXPECT_EQ(strip->horizontalPosition(), 1);
  int pressed = 0;
  const Ref<Button> button = screen->child("list/content/strip/content/button")->get<Button>();
  // From the centre of a content 600 wide, 250 is at 550. At its end the strip shows 400 to 600,
  // so the button is 50 right of the strip's centre, where the finger presses. The click counts
  // because the motion is over; a touch on a gliding view would merely stop it.
  button->placement().setAnchoredPosition({250, 0});
  button->clicked.add(unowned([&](const Ref<Object>&) { ++pressed; }));
  finger.press(onStrip + Vec2{50, 0});
  finger.release();
  EXPECT_EQ(pressed, 1);
}

TEST_F(ScrollTest, HeldStillItSlipsOutOfTheFingersHand) {
  finger.press(middle);
  finger.moveTo(middle + Vec2{0, 60}, .1);
  // Switched off for a frame in mid-drag, the list loses the gesture for good. If it took it up
  // again when switched on, it would reckon from where the drag began and throw away the 300 set
  // in between.
  list->vertical = false;
  frames(1);
  content->placement().setAnchoredPosition({0, 300});
  finger.moveTo(middle + Vec2{0, 80}, .1);
  list->vertical = true;
  finger.moveTo(middle + Vec2{0, 90}, .1);
  finger.release();
  play(.5);
  EXPECT_EQ(place(), 300) << "it neither jumps back nor glides on";
}

// Half of the 400 is 200, and y = 300 is 1 - 300 / 400 = 0.25. A move made straight on the content
// is told like one made through the view, and a value outside 0 to 1 is brought to the nearer end.
TEST_F(ScrollTest, TellsOfEveryMoveInTheSameFrame) {
  list->setVerticalPosition(.5f);
  EXPECT_NEAR(place(), 200, .01f);
  frames(1);
  EXPECT_EQ(told, 1);
  content->placement().setAnchoredPosition({0, 300});
  frames(1);
  EXPECT_EQ(told, 2);
  EXPECT_NEAR(list->verticalPosition(), .25f, 1e-4f);
  list->setVerticalPosition(-3);
  EXPECT_EQ(list->verticalPosition(), 0);
  // Content that fits can't be moved.
  content->placement().setSize({200, 150});
  // The content stood at 400 and is now shorter than the view, so it needs time to come back to 0
  // before anything else is tried.
  play(1);
  list->setVerticalPosition(.5f);
  finger.drag(middle, middle + Vec2{0, 80});
  EXPECT_NEAR(place(), 0, .01f);
}

TEST_F(ScrollTest, BarAndViewTakeEachOtherAlong) {
  const Ref<Scrollbar> bar = screen->child("bar")->get<Scrollbar>();
  EXPECT_EQ(bar->value(), 1);
  list->setVerticalPosition(.25f);
  // Neither side hears of the other until a frame has run, in both directions.
  frames(1);
  EXPECT_NEAR(bar->value(), .25f, 1e-3f);
  bar->setValue(.75f);
  frames(1);
  EXPECT_NEAR(list->verticalPosition(), .75f, 1e-3f);
  EXPECT_NEAR(bar->handle->placement().size().y, 200 / 3.f, .1f) << "a third of the list is seen";
}

TEST_F(ScrollTest, AGestureGoesToTheViewThatScrollsThatWay) {
  const auto stripPlace = [&] { return strip->content->placement().anchoredPosition().x; };
  finger.drag(onStrip, onStrip - Vec2{80, 5});
  EXPECT_LT(stripPlace(), -50);
  EXPECT_EQ(place(), 0);
  // Lets the strip's glide run out, or it would still be moving when the second gesture is
  // compared.
  play(2);
  const float before = stripPlace();
  finger.drag(onStrip, onStrip + Vec2{5, 80});
  EXPECT_EQ(stripPlace(), before);
  EXPECT_GT(place(), 50);
}

// Calls the handlers directly, as a child passing on its drags would. The end comes with a fresh
// event unlike the one that began, and has to count all the same.
TEST_F(ScrollTest, AChildMayHandDragsOnAndEndThem) {
  PointerEvent event;
  event.position = middle;
  list->onDragBegin(event);
  event.position.y += 50;
  list->onDrag(event);
  EXPECT_NEAR(place(), 50, .01f);
  PointerEvent madeUp;
  list->onDragEnd(madeUp);
  event.position.y += 50;
  list->onDrag(event);
  EXPECT_NEAR(place(), 50, .01f) << "the gesture has ended for the list";
}

TEST_F(ScrollTest, SwitchedOffItStopsButItsChildrenAreTouched) {
  int clicks = 0;
  const Ref<Button> button = screen->child("list/content/strip/content/button")->get<Button>();
  button->clicked.add(unowned([&](Ref<Object>) { ++clicks; }));
  const Vec2 onButton = Finger::middle(button->object());
  finger.drag(onButton, onButton - Vec2{20, 0});
  EXPECT_EQ(clicks, 0) << "a drag is no click";
  // The first drag took the button along with the strip. This brings it back under `onButton`,
  // which was worked out once at the start.
  strip->setHorizontalPosition(0);
  strip->setEnabled(false);
  list->setEnabled(false);
  // The same 20 units as before, but with both views off nobody takes the drag, so it ends as a
  // click.
  finger.drag(onButton, onButton - Vec2{20, 0});
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(strip->horizontalPosition(), 0);
}

TEST_F(ScrollTest, ATouchStopsItAndPressesNothing) {
  int clicks = 0;
  const Ref<Button> button = screen->child("list/content/strip/content/button")->get<Button>();
  button->clicked.add(unowned([&](Ref<Object>) { ++clicks; }));
  finger.drag(middle, middle + Vec2{0, 30}, .05);
  frames(1);
  // The button moves with the glide, so its place is asked for again just before each tap. This
  // tap finds the list moving and is spent on stopping it; the one after finds it at rest and
  // clicks.
  finger.tap(Finger::middle(button->object()));
  EXPECT_EQ(clicks, 0);
  const float stopped = place();
  play(.5);
  EXPECT_EQ(place(), stopped);
  finger.tap(Finger::middle(button->object()));
  EXPECT_EQ(clicks, 1);
}

// The strip takes an upright turn of the wheel sideways, and the list stays put. Below the strip
// the list gets 2 steps, and once the strip is at its end its step goes to the list too, making 3.
TEST_F(ScrollTest, TheWheelGoesToWhatCanScroll) {
  Finger mouse(runtime, Input::mouse);
  mouse.wheel(onStrip, {0, -1});
  EXPECT_GT(strip->horizontalPosition(), 0) << "a strip on its side turns with it";
  EXPECT_EQ(list->verticalPosition(), 1);
  mouse.wheel(middle - Vec2{0, 50}, {0, -2});
  EXPECT_NEAR(place(), 2 * list->wheelSensitivity, .01f);
  strip->setHorizontalPosition(1);
  mouse.wheel(onStrip, {0, -1});
  EXPECT_NEAR(place(), 3 * list->wheelSensitivity, .01f) << "at its end, the list goes on";
}
