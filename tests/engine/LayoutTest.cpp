// Rows, columns, grids and size fitters: where children end up after one frame.
#include "tests/Fixture.h"

#include "engine/ui/Canvases.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"

using namespace engine;

namespace {
/// Like a text that wraps: as long as asked for, and the higher the narrower it is.
class Paragraph : public Graphic {
 public:
  float length = 100;
  // The wished height depends on the length, so a new length has to ask for a new fit; writing the
  // field alone would leave the old layout standing.
  void setLength(float to) {
    length = to;
    redrawAndFit();
  }
  void draw(Mesh&, float) override {}
  // Uses the width the object has at this moment, so a group has to settle widths before it asks
  // for heights. A length of 300 at a width of 180 takes 2 lines and is 20 high.
  Vec2 preferredSize() const override { return {length, 10 * std::ceil(length / placement().size().x)}; }
};
}  // namespace

class LayoutTest : public EngineTest {
 protected:
  LayoutTest() { types().add<Paragraph>().fields<&Paragraph::length>(); }
  /// The rectangles of an object's children, seen from its own lower left corner: "name x y width height".
  static std::string places(const Object& parent) {
    std::string text;
    for (const Ref<Object>& child : parent.children()) {
      if (!child->activeSelf()) continue;
      // The parent's own corner is taken off below because its rectangle need not begin at 0.
      // These are bounds, so a scaled child is reported larger than the slot it was given.
      const Rect r = child->placement().boundsIn(parent.placement());
      const Rect p = parent.placement().rect();
      char line[100];
      std::snprintf(line, sizeof line, "%s %g %g %g %g; ", child->name().c_str(), r.x - p.x, r.y - p.y,
                    r.width, r.height);
      text += line;
    }
    return text;
  }
};

TEST_F(LayoutTest, GroupsPlaceTheirChildren) {
  // The inactive object between the two must take up neither room nor spacing.
  const std::string two =
      "<object name='a' size='20 10'/><object name='off' active='false'/><object name='b' size='30 40'/>";
  struct Case {
    const char* what;
    std::string group, children, places;
  };
  // All numbers are for a parent of 200 by 100, with y going up. In the first row a starts at the
  // left padding of 1, and b at 1 + 20 + 5 = 26. Under a top padding of 2 their lower edges are at
  // 100 - 2 - 10 = 88 and 100 - 2 - 40 = 58.
  const Case cases[] = {
      {"a row", "<HorizontalLayout spacing='5' padding='1 2 3 4'/>", two, "a 1 88 20 10; b 26 58 30 40; "},
      {"aligned", "<HorizontalLayout alignment='MiddleRight'/>", two, "a 150 45 20 10; b 170 30 30 40; "},
      {"reversed", "<HorizontalLayout reversed='true'/>", two, "a 30 90 20 10; b 0 60 30 40; "},
      {"overlapping", "<HorizontalLayout spacing='-10'/>", two, "a 0 90 20 10; b 10 60 30 40; "},
      {"a column", "<VerticalLayout spacing='5' alignment='LowerCentre'/>", two,
       "a 90 45 20 10; b 85 0 30 40; "},
      {"a child that is ignored", "<HorizontalLayout/>",
       "<object name='a' position='50 0' size='20 10'><LayoutElement ignored='true'/></object>"
       "<object name='b' size='30 40'/>",
       "a 140 45 20 10; b 0 60 30 40; "},
      {"wishes", "<HorizontalLayout/>",
       "<object name='a'><LayoutElement preferred='20 10' flexible='1 0'/></object>"
       "<object name='b' size='30 40'/><object name='c'><LayoutElement flexible='3 1'/></object>",
       "a 0 90 57.5 10; b 57.5 60 30 40; c 87.5 0 112.5 100; "},
      {"squeezed", "<HorizontalLayout/>",
       "<object name='a'><LayoutElement preferred='200 10' minimum='100 0'/></object>"
       "<object name='b' size='60 10'/>",
       "a 0 90 140 10; b 140 90 60 10; "},
      {"a grid", "<GridLayout cell='50 20' spacing='10 5' columns='2'/>",
       "<repeat count='3'><object name='{i}' anchors='0 0 1 1'/></repeat>",
       "0 0 80 50 20; 1 60 80 50 20; 2 0 55 50 20; "},
      {"a grid that fills its width from the lower right",
       "<GridLayout cell='50 20' spacing='10 5' start='LowerRight'/>",
       "<repeat count='4'><object name='{i}'/></repeat>",
       "0 120 55 50 20; 1 60 55 50 20; 2 0 55 50 20; 3 120 80 50 20; "},
      {"a grid that fills column after column", "<GridLayout cell='50 20' spacing='10 5' rows='3'/>",
       "<repeat count='4'><object name='{i}'/></repeat>",
       "0 0 80 50 20; 1 0 55 50 20; 2 0 30 50 20; 3 60 80 50 20; "},
      {"turned and scaled children keep that", "<HorizontalLayout/>",
       "<object name='a' size='20 20' scale='2'/><object name='b' size='20 20' rotation='90'/>",
       "a -10 70 40 40; b 20 80 20 20; "},
  };
  // In "wishes" the preferred widths 20, 30 and 0 leave 150, shared 1 to 3: a gets 20 + 37.5 and c
  // 112.5. In "squeezed" 200 + 60 is 60 too much, and a gives it up, as it may shrink to 100. In
  // the grid from the lower right three cells fit, 3 * 50 + 2 * 10 = 170; the fourth starts a
  // second line above, while the block as a whole stays at the upper left.
  for (const Case& one : cases) {
    const Ref<Object> group = make("<object size='200 100'>" + one.children + one.group + "</object>");
    frames(1);
    EXPECT_EQ(places(*group), one.places) << one.what;
  }
  EXPECT_EQ(errors, std::vector<std::string>{});
}

TEST_F(LayoutTest, WhatChangesIsLaidOutInTheSameFrame) {
  const Ref<Object> row = make(R"(
      <object size="200 100">
        <HorizontalLayout/>
        <repeat count="3"><object name="{i}" size="20 100"/></repeat>
      </object>)");
  const auto at = [](int x) { return std::to_string(x) + " 0 20 100; "; };
  // Looked up at the call, since the changes below destroy and reorder the children.
  const auto second = [&] { return row->child(1); };
  struct Case {
    const char* what;
    std::function<void()> change;
    std::string places;
  };
  // The cases build on one another: a change acts on the row as the one before left it, so their
  // order cannot be altered without new numbers.
  const Case cases[] = {
      {"as written", [] {}, "0 " + at(0) + "1 " + at(20) + "2 " + at(40)},
      {"shown by code",
       [&] {
         // The group does not pull back a child that code has moved. It stands in the middle, (200
         // - 20) / 2 = 90, until the next case causes a new layout.
         second()->placement().setAnchoredPosition({0, 0});
       },
       "0 " + at(0) + "1 " + at(90) + "2 " + at(40)},
      {"destroyed", [&] { destroy(*row->child(0)); }, "1 " + at(0) + "2 " + at(20)},
      {"made", [&] { copy(*row->child(0), row.get())->setName("3"); },
       "1 " + at(0) + "2 " + at(20) + "3 " + at(40)},
      {"reordered", [&] { row->child(2)->setSiblingIndex(0); }, "3 " + at(0) + "1 " + at(20) + "2 " + at(40)},
      {"hidden", [&] { second()->setActive(false); }, "3 " + at(0) + "2 " + at(20)},
      {"the group is off",
       [&] {
         // With the group off, the child shown again keeps its old place at 20, where 2 has moved
         // in the meantime. Both stand there until the group is on again.
         row->get<HorizontalLayout>()->setEnabled(false);
         second()->setActive(true);
       },
       "3 " + at(0) + "1 " + at(20) + "2 " + at(20)},
      {"and on again", [&] { row->get<HorizontalLayout>()->setEnabled(true); },
       "3 " + at(0) + "1 " + at(20) + "2 " + at(40)},
      {"resized",
       [&] {
         row->child(0)->placement().setSizeDelta({40, 100});
       },
       "3 0 0 40 100; 1 " + at(40) + "2 " + at(60)},
      {"the group is removed, and a child moved in the same call",
       [&] {
         // After the reordering child(0) is no longer 3 but 1, so it is 1 that goes to the middle
         // at 90. The others stay where they were, as the group being removed must not lay them
         // out once more.
         destroy(*row->get<HorizontalLayout>());
         row->child(0)->setSiblingIndex(2);
         row->child(0)->placement().setAnchoredPosition({0, 0});
       },
       "1 " + at(90) + "2 " + at(60) + "3 0 0 40 100; "},
  };
  for (const Case& one : cases) {
    one.change();
    frames(1);
    EXPECT_EQ(places(*row), one.places) << one.what;
  }
}

TEST_F(LayoutTest, SizesPassThroughNestedGroupsAtOnce) {
  const Ref<Object> page = make(R"(
      <object size="300 300">
        <VerticalLayout/>
        <object name="bubble" size="200 0">
          <VerticalLayout padding="10 10 10 10" spacing="5"/>
          <ContentSizeFitter fitsWidth="false"/>
          <object name="words"><Paragraph length="300"/><LayoutElement flexible="1 0"/><ContentSizeFitter fitsWidth="false"/></object>
          <object name="buttons">
            <HorizontalLayout spacing="4"/>
            <ContentSizeFitter/>
            <repeat count="2"><object name="{i}" size="30 20"/></repeat>
          </object>
        </object>
        <object name="below" size="10 10"/>
      </object>)");
  const Ref<Object> bubble = page->child("bubble");
  frames(1);
  // The padding leaves the words 200 - 20 = 180, so 300 wraps to 2 lines, 20 high. The buttons are
  // 30 + 4 + 30 = 64 wide. The bubble is 10 + 20 + 5 + 20 + 10 = 65 high and ends at 300 - 65 =
  // 235. An inner size that came a frame late would show here.
  EXPECT_EQ(places(*page), "bubble 0 235 200 65; below 0 225 10 10; ");
  EXPECT_EQ(places(*bubble), "words 10 35 180 20; buttons 10 10 64 20; ");
  bubble->child("words")->get<Paragraph>()->setLength(500);
  copy(*bubble->child("buttons/0"), bubble->child("buttons").get());
  // Lays out without a frame. 500 at 180 takes 3 lines, so the bubble grows by 10 to 75, and what
  // is below it moves down as much.
  canvases().layOut();
  EXPECT_EQ(places(*page), "bubble 0 225 200 75; below 0 215 10 10; ") << "inside the call";
  EXPECT_EQ(bubble->child("buttons")->placement().size(), (Vec2{98, 20}));
  // The width comes from three buttons, 3 * 30 + 2 * 4 = 98, plus 20 of padding; the paragraph's
  // 500 does not enter into it.
  EXPECT_EQ(Canvases::preferredSize(*bubble), (Vec2{118, 75}));
}

TEST_F(LayoutTest, RulesThatContradictEachOtherDontHoldUpTheFrame) {
  struct Restless : Component {
    void onSizeChange() override {
      // A new size causes the next call of this method, and the layout asked for from inside it
      // may change the size again. Left unbounded this would go on without end, so the test passes
      // only if frames() returns.
      placement().setSize(placement().size() + Vec2{1, 0});
      canvases().layOut();
    }
  };
  const Ref<Object> group = make("<object size='100 100'><HorizontalLayout/><object name='a'/></object>");
  group->child("a")->add<Restless>();
  frames(2);
  EXPECT_GT(group->child("a")->placement().size().x, 100);
}
