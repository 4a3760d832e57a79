// Rows, columns, grids and size fitters: where children end up after one frame.
#include "tests/Fixture.h"

#include "engine/ui/Canvases.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"

using namespace engine;

// Checks layout groups by comparing text, so a failure shows at once which child went where.
class LayoutTest : public EngineTest {
 protected:
  /// The rectangles of an object's children, seen from its own lower left corner: "name x y width height".
  static std::string places(const Object& parent) {
    // Switched-off children are left out, so the string also shows that a group gives them no
    // room. The child's bounds are taken in the parent's space with scale and rotation applied,
    // and subtracting the corner of the parent's own rectangle puts 0 0 at its lower left whatever
    // its pivot. The format %g drops trailing zeros, so 57.5 and 90 can be written plainly in the
    // table.
    std::string text;
    for (const Ref<Object>& child : parent.children()) {
      if (!child->activeSelf()) continue;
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
  const std::string two =
      "<object name='a' size='20 10'/><object name='off' active='false'/><object name='b' size='30 40'/>";
  struct Case {
    const char* what;
    std::string group, children, places;
  };
  // Y grows upwards in a parent of 200 by 100. In the first row the top padding of 2 puts a at 100
  // - 2 - 10 = 88, and b starts at 1 + 20 + 5 = 26. In "wishes" the 150 left over is shared 1 to
  // 3, giving a 20 + 37.5 and c 112.5. When squeezed, a shrinks to 200 - 60 = 140, still above its
  // minimum. The grid without columns fits three, as 3 * 50 + 2 * 10 = 170 but a fourth would need
  // 230.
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
      {"turned and scaled children keep that", "<HorizontalLayout/>",
       "<object name='a' size='20 20' scale='2'/><object name='b' size='20 20' rotation='90'/>",
       "a -10 70 40 40; b 20 80 20 20; "},
  };
  for (const Case& one : cases) {
    // The group's element comes after the children, yet one frame has to be enough for them to be
    // placed.
    const Ref<Object> group = make("<object size='200 100'>" + one.children + one.group + "</object>");
    frames(1);
    EXPECT_EQ(places(*group), one.places) << one.what;
  }
  EXPECT_EQ(errors, std::vector<std::string>{});
}
