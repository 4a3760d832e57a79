// What controls do with presses, keys and values, and whom they tell.
#include "tests/Fixture.h"

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ControlLook.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "tools/play/Finger.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

/// What bound operations were called with.
class Notebook : public Component {
 public:
  // Static, because the Notebook is made from the screen's XML and the tests read the notes
  // without looking it up. The notes outlive a test, so the fixture's constructor has to empty
  // them.
  static inline Lines lines;
  void clicked(Ref<Object> button) { lines.push_back(button->name()); }
  void number(double value) { lines.push_back(log::join(value)); }
  void text(std::string value) { lines.push_back(value); }
};

}  // namespace

class ControlTest : public EngineTest {
 protected:
  // The type and its operations are registered before show() runs, so that the XML can make a
  // Notebook and bindings such as 'Notebook.clicked' can name its methods.
  ControlTest() {
    types().add<Notebook>().operations<&Notebook::clicked, &Notebook::number, &Notebook::text>();
    Notebook::lines.clear();
  }
  /// A canvas with what the XML says.
  Object& show(const std::string& xml) {
    screen = make("<object name='screen'><Canvas/><Raycaster/><Notebook/>" + xml + "</object>");
    frames(1);
    return *screen;
  }
  template <class T>
  T& get(const std::string& path) {
    return *screen->child(path)->get<T>();
  }
  Vec2 at(const std::string& path) { return Finger::middle(*screen->child(path)); }
  // The key is down for one whole frame and up afterwards. The release is handed in without a
  // frame of its own, so it first counts in whatever frame comes next.
  void key(Key key) {
    input().key(key, true);
    frames(1);
    input().key(key, false);
  }
  void type(const std::string& text) {
    input().text(text);
    frames(1);
  }
  // Hands over the notes and leaves none behind, so an expectation covers just what came since the
  // last call. A call whose result is dropped serves to forget what came before.
  static Lines told() { return std::exchange(Notebook::lines, {}); }

  Ref<Object> screen;
  Finger finger{runtime};
};

TEST_F(ControlTest, AButtonActsOnlyWhileItIsUsable) {
  show(
      "<object name='panel'><CanvasGroup/><object name='yes'><Image/>"
      "<Button onClick='Notebook.clicked'/></object></object>");
  Button& button = get<Button>("panel/yes");
  int heard = 0;
  button.clicked.add(unowned([&](Ref<Object>) { ++heard; }));
  const Vec2 place = at("panel/yes");
  // Tries the button twice, by a touch and by a submit message sent straight to its object. The
  // message needs no hit under the finger, so the button itself has to refuse it while unusable.
  // The count is 2 when both act and 0 when neither does.
  const auto press = [&] {
    finger.tap(place);
    tell(button.object(), &SubmitHandler::onSubmit);
    return told().size();
  };
  EXPECT_EQ(press(), 2u);
  // The listener added in code is counted apart from the operation bound in the XML; a press has
  // to reach both.
  EXPECT_EQ(heard, 2);
  // The button's own flag, its component, its object and a group on its parent. The loop turns one
  // off, tries, and turns it back on before the next, so a failure names the switch that caused
  // it.
  const std::pair<const char*, std::function<void(bool)>> switches[] = {
      {"interactable", [&](bool on) { button.setInteractable(on); }},
      {"component", [&](bool on) { button.setEnabled(on); }},
      {"object", [&](bool on) { button.object().setActive(on); }},
      {"group", [&](bool on) { get<CanvasGroup>("panel").setInteractable(on); }},
  };
  for (const auto& [name, turn] : switches) {
    turn(false);
    EXPECT_EQ(press(), 0u) << name;
    turn(true);
    EXPECT_EQ(press(), 2u) << name;
  }
  EXPECT_EQ(errors, Lines{});
}

TEST_F(ControlTest, AHeldButtonSinksAndLeavesAloneWhatTheGameChanged) {
  show(
      "<object name='yes'><Image colour='#FF0000'/><Button/>"
      "<ControlLook heldTint='#00000080' offTint='#808080FF' content='yes/label' sink='6'/>"
      "<object name='label'/></object>");
  Image& image = get<Image>("yes");
  Placement& label = screen->child("yes/label")->placement();
  finger.press(at("yes"));
  EXPECT_EQ(label.anchoredPosition(), (Vec2{0, -6}));
  EXPECT_EQ(image.colour(), Colour::hex(0xFF0000));
  // The tint is laid over the colour by its alpha, while colour() keeps what the game set. Alpha
  // 0x80 is 128/255, about .502, so a red of 1 under black shows as about .498.
  EXPECT_NEAR(image.shownColour().r, .5f, .01f);
  // Changed while the held tint is on it: after the release this green has to show, not the red
  // from before the press.
  image.setColour(Colour::hex(0x00FF00));
  finger.moveTo({10, 10});
  EXPECT_EQ(label.anchoredPosition(), Vec2{}) << "the finger is no longer on it";
  finger.release();
  EXPECT_EQ(image.shownColour(), Colour::hex(0x00FF00));
  finger.press(at("yes"));
  // The label is 6 lower at this moment. The release must leave the game's new position alone,
  // neither adding the 6 back, which would give (30, 6), nor returning to (0, 0).
  label.setAnchoredPosition({30, 0});
  finger.release();
  EXPECT_EQ(label.anchoredPosition(), (Vec2{30, 0}));
  get<Button>("yes").setInteractable(false);
  // The image is green by now, so its own red is 0. offTint has full alpha and covers it, which
  // gives 0x80/0xFF, about .502; a tint that multiplied would leave 0.
  EXPECT_NEAR(image.shownColour().r, .5f, .01f);
}

TEST_F(ControlTest, TogglesOfAGroupTakeTurns) {
  show(
      "<object name='group'><ToggleGroup/><repeat count='3' counter='i'>"
      "<object name='t{i}' position='{i*120} 0'><Image/><object name='mark'/>"
      "<Toggle lookOn='group/t{i}/mark' onChange='Notebook.clicked'/></object></repeat></object>");
  const auto isOn = [&](const std::string& name) { return get<Toggle>("group/" + name).on(); };
  // Setting it from code tells the listeners just as a tap does.
  get<Toggle>("group/t0").setOn(true);
  EXPECT_EQ(told(), Lines{"t0"});
  get<Toggle>("group/t0").setOn(true);
  EXPECT_EQ(told(), Lines{}) << "nothing has changed";
  finger.tap(at("group/t1"));
  // The toggle that goes off is told of before the one that comes on, so a single tap brings both
  // names in this order.
  EXPECT_EQ(told(), (Lines{"t0", "t1"}));
  EXPECT_TRUE(!isOn("t0") && isOn("t1"));
  EXPECT_TRUE(screen->child("group/t1/mark")->activeSelf());
  EXPECT_FALSE(screen->child("group/t0/mark")->activeSelf());
  finger.tap(at("group/t1"));
  EXPECT_EQ(told(), Lines{}) << "one stays on";
}

TEST_F(ControlTest, ASliderGoesAlongWithTheFinger) {
  show(
      "<object name='slider' size='200 40'><Image/>"
      "<Slider handle='slider/track/handle' onChange='Notebook.number'/>"
      "<object name='track' size='200 40'><object name='handle' size='40 40'/></object></object>");
  Slider& slider = get<Slider>("slider");
  const Vec2 middle = at("slider");
  finger.tap(middle + Vec2{95, 0});
  EXPECT_EQ(slider.value(), 0) << "a tap changes nothing";
  finger.press(middle - Vec2{100, 0});
  finger.moveTo(middle);
  // A drag counts by distance: 100 of the track's 200 units make .5.
  EXPECT_FLOAT_EQ(slider.value(), .5f);
  EXPECT_NEAR(at("slider/track/handle").x, middle.x, .01f);
  // Drops what the move told, so that the two still frames start without notes.
  told();
  frames(2);
  EXPECT_EQ(told(), Lines{}) << "held still";
  // Sent back by the game, it starts again from there.
  slider.setValue(0);
  // The finger already stands at the middle. Counted from the value the game set, another 100
  // units give 0 + 100/200 = .5; a value read off the finger's place would be 1.
  finger.moveTo(middle + Vec2{100, 0});
  EXPECT_FLOAT_EQ(slider.value(), .5f);
  // 300 units further would make .5 + 1.5 = 2, but the value stops at 1.
  finger.moveTo(middle + Vec2{400, 0});
  EXPECT_EQ(slider.value(), 1);
  EXPECT_EQ(told().back(), "1");
  finger.release();
  slider.setInteractable(false);
  finger.drag(middle, middle - Vec2{100, 0});
  EXPECT_EQ(slider.value(), 1);
}

TEST_F(ControlTest, ADropDownOffersALiveList) {
  show(
      "<object name='names' size='200 40' position='0 100'><Image/><object name='shown'><Text/></object>"
      "<DropDown options='Ada; Ben; Cleo' caption='names/shown' listPattern='names/list'"
      " onChange='Notebook.number'/>"
      "<object name='list' active='false' size='200 150' position='0 -100'><object name='Viewport'>"
      "<object name='Content'><VerticalLayout/><object name='item' size='200 50'><Image/><Toggle/>"
      "<object name='label'><Text takesTouches='false'/></object></object>"
      "</object></object></object></object>"
      "<object name='elsewhere' position='-400 0'><Image/><Button onClick='Notebook.clicked'/></object>");
  DropDown& names = get<DropDown>("names");
  // The caption shows the first option before the list has been opened at all.
  EXPECT_EQ(get<Text>("names/shown").string(), "Ada");
  finger.tap(at("names"));
  // The open list is a child of the drop-down made after the inactive 'list' pattern, with one
  // item for each option. This is an ASSERT because the next line goes through that child.
  ASSERT_TRUE(screen->child("names/Dropdown List/Viewport/Content"));
  const auto items = screen->child("names/Dropdown List/Viewport/Content")->children();
  ASSERT_EQ(items.size(), 3u);
  EXPECT_EQ(items[2]->name(), "Item 2: Cleo");
  // The toggle that is on marks the present value, here 0 for Ada.
  EXPECT_TRUE(items[0]->get<Toggle>()->on());
  // The game may put the value back in its handler, and hears of that too.
  bool once = false;
  // The flag is exchanged before setValue, so the nested call finds it true and does nothing. The
  // notes read 2 and then 0: the bound operation has heard of 2 before this listener puts the
  // value back.
  names.changed.add(unowned([&](int) {
    if (!std::exchange(once, true)) names.setValue(0);
  }));
  finger.tap(Finger::middle(*items[2]));
  EXPECT_EQ(told(), (Lines{"2", "0"}));
  EXPECT_FALSE(screen->child("names/Dropdown List"));
  EXPECT_EQ(get<Text>("names/shown").string(), "Ada");

  finger.tap(at("names"));
  finger.tap(at("elsewhere"));
  EXPECT_FALSE(names.isOpen());
  EXPECT_EQ(told(), Lines{"elsewhere"}) << "the press does what it would have done";
  eventSystem().select(names.object());
  eventSystem().setNavigates(true);
  key(Key::Return);
  EXPECT_TRUE(names.isOpen());
  // The list is open here. A tap on the drop-down itself has to close it, not close it and open it
  // anew.
  finger.tap(at("names"));
  EXPECT_FALSE(names.isOpen());
  EXPECT_EQ(errors, Lines{});
}

TEST_F(ControlTest, AnInputFieldTakesTheKeys) {
  show(
      "<object name='name' size='200 40'><Image/><object name='written'><Text/></object>"
      "<InputField label='name/written' longest='6' onChange='Notebook.text'/></object>");
  InputField& field = get<InputField>("name");
  int byUser = 0;
  Lines ended;
  field.changedByUser.add(unowned([&](std::string) { ++byUser; }));
  field.ended.add(unowned([&](std::string text) { ended.push_back(text); }));
  // Returning U'\0' drops the character, so "ñ-a" goes in as "ña".
  field.filter = [](char32_t c) { return c == U'-' ? U'\0' : c; };
  field.setText("Io");
  field.setText("Io");
  EXPECT_EQ(told(), Lines{"Io"});
  type("unheard");
  EXPECT_EQ(field.text(), "Io");

  eventSystem().select(field.object());
  eventSystem().setNavigates(true);
  key(Key::Return);
  EXPECT_TRUE(field.open());
  type("ñ-a");
  EXPECT_EQ(field.text(), "Ioña");
  // The cursor goes between ñ and a, and Backspace takes what is before it. ñ has two bytes in
  // UTF-8, so removing a single byte would leave a broken character.
  key(Key::Left);
  key(Key::Backspace);
  EXPECT_EQ(field.text(), "Ioa") << "characters, not bytes";
  // The longest text is 6 characters and "Ioa" has 3, so 123 goes in at the cursor and 45 is left
  // out.
  type("12345");
  EXPECT_EQ(field.text(), "Io123a");
  EXPECT_EQ(get<Text>("name/written").string(), "Io123a");
  // Two typed texts and the Backspace make 3. A typed text counts once however many characters it
  // has, and setText does not count as the user's doing.
  EXPECT_EQ(byUser, 3);
  // Nobody else sees what is typed, the key that ends it included.
  bool seen = false;
  screen->add<Recorder>().reactions["frame"] = [&] { seen |= input().wentDown(Key::Escape); };
  key(Key::Escape);
  EXPECT_FALSE(field.open() || seen);
  key(Key::Escape);
  EXPECT_TRUE(seen);
  finger.tap(at("name"));
  EXPECT_TRUE(field.open());
  finger.press({10, 10});
  EXPECT_FALSE(field.open());
  // Escape and the press outside have ended it once each. Escape keeps what was written, as the
  // first entry shows.
  EXPECT_EQ(ended, (Lines{"Io123a", "Io123a"}));
  EXPECT_EQ(errors, Lines{});
}

TEST_F(ControlTest, WhatAnInputMethodComposesIsSeenAndKept) {
  show(
      "<object name='name' size='200 40'><Image/><object name='written'><Text/></object>"
      "<InputField label='name/written' longest='6'/></object>");
  InputField& field = get<InputField>("name");
  const auto shown = [&] { return get<Text>("name/written").string(); };
  // Hands in the input method's unfinished text and lets a frame pass. A new one replaces the one
  // before: after two calls the label reads A하, without the first ㅎ.
  const auto compose = [&](const char* text) {
    input().compose(text);
    frames(1);
  };
  field.setText("A");
  finger.tap(at("name"));
  key(Key::End);
  compose("ㅎ");
  compose("하");
  EXPECT_EQ(shown(), "A하");
  EXPECT_EQ(field.text(), "A");
  key(Key::Backspace);
  EXPECT_EQ(field.text(), "A") << "the key is the input method's";
  // Finished text takes the place of the composed one, so 하 goes from the label as 한 enters the
  // field.
  type("한");
  EXPECT_EQ(field.text(), "A한");
  EXPECT_EQ(shown(), "A한");
  compose("글");
  compose("");
  EXPECT_EQ(shown(), "A한") << "taken back";
  compose("글");
  finger.press({10, 10});
  EXPECT_EQ(field.text(), "A한글") << "what was seen stays when the field is left";
  EXPECT_FALSE(field.open());
  EXPECT_EQ(errors, Lines{});
}

TEST_F(ControlTest, ArrowsMoveTheSelectionAndEnterKeysSubmitIt) {
  show(
      "<repeat count='3' counter='i'><object name='b{i}' position='{i*120} {i*10}'><Image/>"
      "<Button onClick='Notebook.clicked'/></object></repeat>"
      "<object name='far' position='0 -200'><Image/><Button navigation='Explicit' up='b2' right='b0'/>"
      "</object>");
  const auto selected = [] {
    const Ref<Object> object = eventSystem().selected();
    return object ? object->name() : "none";
  };
  eventSystem().select(screen->child("b0"));
  key(Key::Right);
  EXPECT_EQ(selected(), "b0") << "the switch is off";
  eventSystem().setNavigates(true);
  key(Key::Right);
  EXPECT_EQ(selected(), "b1");
  get<Button>("b2").setInteractable(false);
  key(Key::Right);
  EXPECT_EQ(selected(), "b1") << "there is no usable one";
  // From b1 at (120, 10), b0 is 10 lower and far is 210 lower, both 120 to the side. Far wins
  // although it is further off, because it lies nearer to straight down.
  key(Key::Down);
  EXPECT_EQ(selected(), "far") << "b0 lies lower as well, but almost beside it";

  Button& far = get<Button>("far");
  // With explicit navigation a side that the XML leaves out has no neighbour; no button is looked
  // for by its place.
  EXPECT_EQ(far.neighbour(Selectable::Side::Down), nullptr);
  screen->child("b2")->setActive(false);
  EXPECT_EQ(far.neighbour(Selectable::Side::Up)->object().name(), "b2") << "explicit, though it is off";
  // neighbour() gives b2 because it is named, but the key does not move the selection to an object
  // that is off.
  key(Key::Up);
  EXPECT_EQ(selected(), "far");
  told();
  // Both keys go down in the same frame. Right leads from far to b0, and Return then submits b0.
  // The other way round far would be submitted, which has nothing bound to onClick, and there
  // would be no note.
  input().key(Key::Right, true);
  input().key(Key::Return, true);
  frames(1);
  EXPECT_EQ(told(), Lines{"b0"}) << "the arrow comes first";

  // Right is still down. Nothing has moved after 0.4 seconds, but by 0.6 the selection has gone
  // on. b2 is off, so b1 is the end of the row.
  play(0.4);
  EXPECT_EQ(selected(), "b0");
  play(0.2);
  EXPECT_EQ(selected(), "b1") << "an arrow that is held goes on";
}
