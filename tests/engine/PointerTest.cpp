// Who hears what of fingers, mouse and enter keys, and in which order.
#include <gmock/gmock.h>

#include "tests/Fixture.h"

#include "engine/platform/Window.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "tools/play/Finger.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

/// Writes down what its object hears, as "name:notification"; what repeats each frame stands there once.
class Listener : public Component {
 public:
  // Shared by all listeners, so the lines of different objects stand in the order in which they
  // were heard.
  static inline Lines lines;
  // What a test wants done on a certain line, such as "tile:down". It runs inside the handler, in
  // the midst of the event system's work.
  static inline std::map<std::string, std::function<void(PointerEvent&)>> reactions;

 protected:
  void hear(const std::string& what, PointerEvent& event) {
    // The line is written before the reaction runs, so it stands there even if the reaction fails
    // or destroys the object.
    const std::string line = object().name() + ":" + what;
    // Compares with the last line alone: a drag before and after an exit stands there twice, but
    // not a drag in each of five frames.
    if (lines.empty() || lines.back() != line) lines.push_back(line);
    // Runs at every notification, also where the line was left out as a repetition.
    if (const auto found = reactions.find(line); found != reactions.end()) found->second(event);
  }
};

struct Hovered : Listener, PointerEnterHandler, PointerExitHandler {
  void onPointerEnter(PointerEvent& e) override { hear("enter", e); }
  void onPointerExit(PointerEvent& e) override { hear("exit", e); }
};
struct Pressed : Listener, PointerDownHandler, PointerUpHandler, PointerClickHandler {
  void onPointerDown(PointerEvent& e) override { hear("down", e); }
  // A press that is broken off also ends here, and the flag tells it from a real release.
  void onPointerUp(PointerEvent& e) override { hear(e.lost ? "lost" : "up", e); }
  void onPointerClick(PointerEvent& e) override { hear("click", e); }
};
struct Dragged : Listener, PotentialDragHandler, DragBeginHandler, DragHandler, DragEndHandler {
  void onPotentialDrag(PointerEvent& e) override { hear("may drag", e); }
  void onDragBegin(PointerEvent& e) override { hear("begin", e); }
  void onDrag(PointerEvent& e) override { hear("drag", e); }
  void onDragEnd(PointerEvent& e) override { hear("end", e); }
};
struct Target : Listener, DropHandler {
  void onDrop(PointerEvent& e) override { hear("drop", e); }
};

}  // namespace

/// A tile to drag, a button to press, and a target, side by side.
class PointerTest : public EngineTest {
 protected:
  PointerTest() { setUpScreen(); }
  void setUpScreen() {
    // Destroyed before the pointers are let go, so the old objects don't hear of it.
    if (screen) destroyNow(*screen);
    // A case may end with a pointer still down, as the mouse is in the one about a single finger.
    // Without this it would go on into the next case.
    eventSystem().loseAll();
    screen = Object::make("screen");
    screen->add<Canvas>();
    screen->add<Raycaster>();
    // The window is 1136 by 640 with its middle at (568, 320), so 200 to the left puts the tile at
    // x 368.
    tile = piece("tile", -200);
    tile->add<Dragged>();
    tile->add<Pressed>();
    tile->add<Hovered>();
    // Has no handlers for enter and exit, so a finger that passes over the button leaves no line.
    button = piece("button", 0);
    button->add<Pressed>();
    target = piece("target", 200);
    target->add<Hovered>();
    target->add<Target>();
    // One frame puts the new objects in place before any finger comes down. What they heard in it
    // is thrown away.
    frames(1);
    Listener::lines.clear();
    // The functions refer to variables of the test or case that set them, and the map outlives
    // both. They must be gone before the next gesture.
    Listener::reactions.clear();
  }
  Ref<Object> piece(const std::string& name, float x) {
    Ref<Object> object = Object::make(name, screen.get());
    object->placement().setAnchoredPosition({x, 0});
    object->add<Image>();
    return object;
  }
  // Takes the lines and leaves none, so the next look starts afresh.
  static Lines heard() { return std::exchange(Listener::lines, {}); }

  Ref<Object> screen, tile, button, target;
  // In pixels of the window, which is as large as the reference canvas.
  const Vec2 onTile{368, 320}, onButton{568, 320}, onTarget{768, 320}, nowhere{10, 10};
};

TEST_F(PointerTest, Gestures) {
  // The three pointers live through all cases, while the screen is made anew for each.
  Finger finger(runtime), other(runtime, 1), mouse(runtime, Input::mouse);
  struct Case {
    const char* name;
    std::function<void()> play;
    Lines expected;
  };
  const Lines press{"tile:enter", "tile:down", "tile:may drag"};
  // The drag stands there twice because the exit comes between: the finger is dragging before it
  // leaves the tile.
  const Lines toButton{"tile:begin", "tile:drag", "tile:exit", "tile:drag"};
  const Lines toTarget{"target:enter", "tile:drag"};
  // A lifted finger is over nothing any more, hence the exit at the end. The mouse stays where it
  // is and gets none.
  const Lines tapEnd{"tile:up", "tile:click", "tile:exit"};
  // The order is a rule: the release is told first, then the target gets the drop, then the drag
  // ends, and the target is left last.
  const Lines dropEnd{"tile:up", "target:drop", "tile:end", "target:exit"};
  const auto join = [](std::initializer_list<Lines> parts) {
    Lines all;
    for (const Lines& part : parts) all.insert(all.end(), part.begin(), part.end());
    return all;
  };
  const Case cases[] = {
      {"a tap", [&] { finger.tap(onTile); }, join({press, tapEnd})},
      {"a tap within a frame",
       [&] {
         // Both changes wait for the same frame. The press must not be lost although the finger is
         // up again by the time they are handled.
         input().pointer({0, Input::PointerChange::What::Down, onTile, {}});
         input().pointer({0, Input::PointerChange::What::Up, onTile, {}});
         frames(1);
       },
       join({press, tapEnd})},
      {"a trembling finger",
       [&] {
         // 9 pixels are too few to begin a drag in this window, so it stays a tap. The 20 pixels
         // of a later case are enough.
         finger.drag(onTile, onTile + Vec2{9, 0});
       },
       join({press, tapEnd})},
      {"released outside, without a drag",
       [&] { finger.drag(onButton, nowhere); },
       {"button:down", "button:up"}},
      {"out and back in",
       [&] {
         // Leaving doesn't spoil the click: what counts is that the finger is let go over the
         // button it pressed.
         finger.press(onButton);
         finger.moveTo(nowhere);
         finger.moveTo(onButton);
         finger.release();
       },
       {"button:down", "button:up", "button:click"}},
      {"pressed outside, released inside", [&] { finger.drag(nowhere, onButton); }, {}},
      {"a small drag within the tile",
       [&] {
         finger.drag(onTile, onTile + Vec2{20, 0});
       },
       join({press, {"tile:begin", "tile:drag", "tile:up", "tile:end", "tile:exit"}})},
      {"a drag to nowhere", [&] { finger.drag(onTile, nowhere); },
       join({press, toButton, {"tile:up", "tile:end"}})},
      {"a drag onto the target", [&] { finger.drag(onTile, onTarget); },
       join({press, toButton, toTarget, dropEnd})},
      {"a flick that is over before the next frame",
       [&] {
         finger.press(onTile);
         // The finger is let go 400 pixels away without a move in between. The drag still has to
         // begin and reach the target before the release is told.
         input().pointer({0, Input::PointerChange::What::Up, onTarget, {}});
         frames(1);
       },
       join({press, {"tile:exit", "target:enter", "tile:begin", "tile:drag"}, dropEnd})},
      {"the target is switched off",
       [&] {
         target->setActive(false);
         finger.drag(onTile, onTarget);
       },
       join({press, toButton, {"tile:up", "tile:end"}})},
      {"the target takes no touches",
       [&] {
         // With its picture out of the way of touches the target isn't found at all, so it hears
         // neither enter nor drop.
         target->get<Image>()->setTakesTouches(false);
         finger.drag(onTile, onTarget);
       },
       join({press, toButton, {"tile:up", "tile:end"}})},
      {"the target's handler is switched off",
       [&] {
         // Just the drop handler is off. The target is still found, so enter and exit remain and
         // the drop is missing.
         target->get<Target>()->setEnabled(false);
         finger.drag(onTile, onTarget);
       },
       join({press, toButton, toTarget, {"tile:up", "tile:end", "target:exit"}})},

      {"the mouse stays over what it pressed", [&] { mouse.tap(onTile); },
       join({press, {"tile:up", "tile:click"}})},
      {"two fingers",
       [&] {
         finger.press(onTile);
         other.tap(onButton);
         finger.release();
       },
       join({press, {"button:down", "button:up", "button:click"}, tapEnd})},
      {"two fingers, but only one counts",
       [&] {
         // The first finger holds the place until it is let go, so the press and release of the
         // other go unheard. The tap after that counts. Then the mouse holds the button, and the
         // last tap is ignored.
         eventSystem().setMultiTouch(false);
         finger.press(onTile);
         other.press(onButton);
         finger.release();
         other.release();
         other.tap(onButton);
         mouse.press(onButton);
         other.tap(onButton);
         // setUpScreen() doesn't touch this setting, so the case has to put it back itself.
         eventSystem().setMultiTouch(true);
       },
       join({press, tapEnd, {"button:down", "button:up", "button:click", "button:down"}})},

      {"the app is paused during a press",
       [&] {
         finger.press(onTile);
         runtime.setPaused(true);
       },
       join({press, {"tile:lost", "tile:exit"}})},
      {"the focus is lost during a drag",
       [&] {
         finger.press(onTile);
         finger.moveTo(onTarget);
         runtime.setFocused(false);
         // The loss of focus already ended the drag, so this late release must add no second end
         // and no drop.
         finger.release();
       },
       join({press, toButton, toTarget, {"tile:lost", "tile:end", "target:exit"}})},
      {"the event system is switched off during a drag",
       [&] {
         EventSystemSwitch& power = Object::make("EventSystem", screen.get())->add<EventSystemSwitch>();
         finger.press(onTile);
         finger.moveTo(onButton);
         power.setEnabled(false);
         // None of these three is heard while the switch is off. The button's lines come from the
         // tap after it is on again.
         finger.moveTo(onTarget);
         finger.release();
         finger.tap(onButton);
         power.setEnabled(true);
         finger.tap(onButton);
       },
       join({press, toButton, {"tile:lost", "tile:end", "button:down", "button:up", "button:click"}})},

      {"switched off while held, and on again",
       [&] {
         finger.press(onTile);
         finger.moveTo(onButton);
         tile->setActive(false);
         // A frame passes while the tile is off, which ends its part in the gesture. Switched on
         // again it hears neither drag nor release, while the finger still enters and leaves the
         // target.
         frames(1);
         tile->setActive(true);
         finger.moveTo(onTarget);
         finger.release();
         finger.tap(onTile);
       },
       join({press, toButton, {"target:enter", "target:exit"}, press, tapEnd})},
      {"taken to another parent while held, and let through by touches",
       [&] {
         finger.press(onTile);
         finger.moveTo(onButton);
         // The drag belongs to the tile and not to its place in the tree, so it goes on. As the
         // tile takes no touches, it doesn't cover the target it now belongs to.
         tile->setParent(target.get());
         tile->get<Image>()->setTakesTouches(false);
         finger.moveTo(onTarget);
         finger.release();
       },
       join({press, toButton, toTarget, dropEnd})},
      {"destroyed by its own press",
       [&] {
         // The object vanishes inside its own handler. No drag follows, but the finger stays
         // known, still enters and leaves the target, and can tap afterwards.
         Listener::reactions["tile:down"] = [&](PointerEvent&) { destroyNow(*tile); };
         finger.drag(onTile, onTarget);
         finger.tap(onButton);
       },
       {"tile:enter", "tile:down", "target:enter", "target:exit", "button:down", "button:up",
        "button:click"}},
      {"destroyed by its release",
       [&] {
         // With the dragged object gone there is nothing left to drop, so the target hears its
         // exit alone.
         Listener::reactions["tile:up"] = [&](PointerEvent&) { destroyNow(*tile); };
         finger.drag(onTile, onTarget);
       },
       join({press, toButton, toTarget, {"tile:up", "target:exit"}})},
      {"slipped by a hundredth of a large window",
       [&] {
         // Twice as large in both directions, so onTile * 2 is the same spot of the screen.
         window().resize(2272, 1280);
         frames(1);
         finger.press(onTile * 2);
         // 22 of 2272 pixels are just under a hundredth of the width and stay a tap, while 20
         // pixels already make a drag in the window of 1136.
         finger.moveTo(onTile * 2 + Vec2{22, 0});
         finger.release();
         window().resize(1136, 640);
         frames(1);
       },
       join({press, tapEnd})},
      {"a handler that fails ends only itself",
       [&] {
         // An empty reference has no name, so this fails on purpose. The error is written down,
         // and click and exit must still follow.
         Listener::reactions["tile:up"] = [&](PointerEvent&) { Ref<Object>()->name(); };
         finger.tap(onTile);
         EXPECT_EQ(errors.size(), 1u);
         // Taken out here because the loop expects no errors after each case.
         errors.clear();
       },
       join({press, tapEnd})},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    setUpScreen();
    one.play();
    EXPECT_EQ(heard(), one.expected);
    EXPECT_EQ(errors, Lines{});
    // Undoes the case that pauses, as neither new screens nor lost pointers end a pause.
    runtime.setPaused(false);
  }
}

TEST_F(PointerTest, HandlersKnowTheWholeGesture) {
  Finger finger(runtime);
  const Ref<Object> face = piece("face", 0);
  // The face now lies on the tile and is what the finger hits. It has no handlers, so its parent
  // gets the events.
  face->setParent(tile.get());
  Listener::reactions["tile:begin"] = [&](PointerEvent& event) {
    EXPECT_EQ(event.pressed, face) << "what the finger came down on";
    // The receiver is the one whose handler runs, here the tile, as opposed to the face that was
    // hit.
    EXPECT_EQ(event.receiver, tile);
    EXPECT_EQ(event.pressPosition, onTile);
    // A drag begins once the finger has gone the least distance, and that first movement is handed
    // on in full.
    EXPECT_GE(event.movement.x, EventSystem::dragDistance());
  };
  Listener::reactions["target:enter"] = [&](PointerEvent& event) { EXPECT_EQ(event.dragged, tile); };
  // The release moves the target away, and yet it gets what was let go over it.
  Listener::reactions["tile:up"] = [&](PointerEvent& event) {
    EXPECT_EQ(event.over, target);
    // Moves the target out from under the finger between release and drop. Who gets the drop must
    // have been settled before the release was told.
    target->placement().setAnchoredPosition({0, 200});
  };
  finger.drag(onTile, onTarget);
  // The expectations above sit inside reactions and would pass unnoticed if these were not called.
  // These lines show that the first two ran and that the drop arrived.
  EXPECT_THAT(heard(), testing::IsSupersetOf({"tile:begin", "target:enter", "target:drop"}));
  EXPECT_EQ(errors, Lines{});
}

TEST_F(PointerTest, AHeldDragIsToldInEveryFrame) {
  Finger finger(runtime);
  finger.press(onTile);
  finger.moveTo(onButton);
  int told = 0;
  // Set after the moves, so it counts the five still frames below and nothing of the way there.
  Listener::reactions["tile:drag"] = [&](PointerEvent& event) {
    ++told;
    // The finger rests, so each frame tells of the drag with a movement of zero.
    EXPECT_EQ(event.movement, Vec2{});
  };
  frames(5);
  EXPECT_EQ(told, 5);
}

TEST_F(PointerTest, ThePressedControlIsSelectedBeforeItHearsOfThePress) {
  Finger finger(runtime);
  button->add<Button>();
  Ref<Object> selected;
  // Noted inside the handler, since a look after the press couldn't tell whether the selection
  // came before or after the notice.
  Listener::reactions["button:down"] = [&](PointerEvent&) { selected = eventSystem().selected(); };
  finger.press(onButton);
  EXPECT_EQ(selected, button);
  finger.release();
  finger.tap(nowhere);
  EXPECT_EQ(eventSystem().selected(), button) << "a press on no control leaves it selected";
}
