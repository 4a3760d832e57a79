// What templates can say, and how their faults are told.
#include "tests/Fixture.h"

#include <gmock/gmock.h>

#include <sstream>

#include "engine/object/Bindings.h"
#include "engine/object/Types.h"

using namespace engine;

namespace {

struct Entry {
  std::string word;
};

/// Holds one field of every sort.
struct Probe : Component {
  std::string text;
  float number = 0;
  Ref<Object> target;
  std::vector<Ref<Probe>> friends;
  std::vector<Entry> entries;
  std::vector<Asset<TextAsset>> texts;
  Bindings on;
  std::string heard;
  void hear(std::string word) { heard += object().name() + ":" + word + " "; }
};

const std::vector<TestAsset> assets = {
    {"styles", "styles",
     "<styles>\n"
     "  <style name='tile' size='90 80' label='?' tone='{label}'><Probe text='{label}/{tone}'/>\n"
     "    <object name='Sign' active='{label?true:false}'><Probe target='Sign'/></object></style>\n"
     "  <style name='big' style='tile' size='180 160' label='!'/>\n"
     "  <style name='turned' rotation='90'/>\n"
     "  <style name='endless' style='endless'/>\n"
     "  <style name='faulty'><Probe number='x'/></style>\n"
     "</styles>"},
    {"template", "Row",
     "<object name='Row' count='2' word='a'>\n"
     "  <repeat count='{count}'><object name='Cell{i}' position='{i*10} 0'><Probe "
     "text='{word}{i+1}'/></object></repeat>\n"
     "</object>"},
    {"template", "Endless", "<object><object include='Endless'/></object>"},
};

/// "Name[text number >target +friends entries]{children}", with what stays as it is left out.
std::string outline(const Object& object) {
  std::ostringstream text;
  text << object.name() << (object.activeSelf() ? "" : "-");
  for (const Ref<Probe>& probe : object.getAll<Probe>()) {
    text << '[' << probe->text;
    if (probe->number != 0) text << ' ' << probe->number;
    if (probe->target) text << '>' << probe->target->name();
    for (const Ref<Probe>& one : probe->friends) text << '+' << one->object().name();
    for (const Entry& entry : probe->entries) text << '*' << entry.word;
    text << ']';
  }
  if (object.childCount() == 0) return text.str();
  text << '{';
  for (const Ref<Object>& child : object.children())
    text << (text.str().back() == '{' ? "" : " ") << outline(*child);
  text << '}';
  return text.str();
}

static_assert(!Readable<std::vector<Entry>>, "what templates can't write is refused in one line");

class TemplateTest : public EngineTest {
 protected:
  TemplateTest() : EngineTest(withProbe(), assets) {}
  static engine::Setup withProbe() {
    engine::Setup setup;
    setup.registerTypes = [] {
      types().add<Entry>().fields<&Entry::word>();
      types()
          .add<Probe>()
          .fields<&Probe::text, &Probe::number, &Probe::target, &Probe::friends, &Probe::on, &Probe::texts>()
          .items("entry", &Probe::entries)
          .operations<&Probe::hear>();
    };
    return setup;
  }
};

}  // namespace

TEST_F(TemplateTest, WhatTheyMake) {
  struct Case {
    const char *xml, *wanted;
  };
  const Case cases[] = {
      // Fields, lists, references
      {"<object name='a'><Probe text='x' number='1.5'><entry word='p'/><entry word='q'/></Probe></object>",
       "a[x 1.5*p*q]"},
      {"<object name='a'><Probe target='b/c' friends='b; /; .'/><object name='b'><Probe target='/'/>"
       "<object name='c' active='false'/></object></object>",
       "a[>c+b+a+a]{b[>a]{c-}}"},
      // Styles
      {"<object name='a' style='tile'/>", "a[?/?]{Sign[>Sign]}"},
      {"<object name='a' style='tile' label='7'/>", "a[7/7]{Sign[>Sign]}"},
      {"<object name='a' style='tile' label='' tone='red'/>", "a[/red]{Sign-[>Sign]}"},
      {"<object name='a' style='big turned' tone='blue'/>", "a[!/blue]{Sign[>Sign]}"},
      {"<object name='a' style='tile'><Probe number='2'/><object name='Sign'><object "
       "name='n'/></object></object>",
       "a[?/? 2]{Sign[>Sign]{n}}"},
      // Other templates, and what changes them
      {"<object name='a' include='Row'/>", "a{Cell0[a1] Cell1[a2]}"},
      {"<object include='Row' count='1' word='b'/>", "Row{Cell0[b1]}"},
      {"<object name='a'><object name='r' include='Row'><object name='Cell1'><Probe text='z'/></object>"
       "<object name='new'/></object></object>",
       "a{r{Cell0[a1] Cell1[z] new}}"},
      // Repetition, also in itself
      {"<object name='a'><repeat count='2'><repeat count='2' counter='k'><object "
       "name='{i}-{k}'/></repeat></repeat>"
       "</object>",
       "a{0-0 0-1 1-0 1-1}"},
      {"<object name='a'><repeat count='2'><Probe text='{i}'/></repeat></object>", "a[0][1]"},
      {"<object name='a'><repeat rows='n x; b 1;c  2; d'><object name='{n}'><Probe "
       "text='{x?x:-}'/></object></repeat></object>",
       "a{b[1] c[2] d[-]}"},
      {"<object name='{{x}'/>", "{x}"},
  };
  for (const Case& one : cases) {
    const Ref<Object> made = make(one.xml);
    const std::string name = made->name();
    made->setName(name.substr(0, name.rfind("(Clone)")));
    EXPECT_EQ(outline(*made), one.wanted) << one.xml;
    EXPECT_TRUE(errors.empty()) << one.xml << '\n' << errors.front();
    errors.clear();
  }
}

TEST_F(TemplateTest, PlacesAreNumbersOfTheirOwnAttributes) {
  const Ref<Object> made = make(
      "<object anchors='0 0 1 1' pivot='.5 0' offsets='10 20 30 40' scale='2 3' rotation='45' depth='-10' "
      "tag='T'>"
      "<object style='big' position='{6*7} -1' scale='.5'/></object>");
  const Placement& place = made->placement();
  EXPECT_EQ(place.offsetMin(), (Vec2{10, 20}));
  EXPECT_EQ(place.offsetMax(), (Vec2{-30, -40}));
  EXPECT_EQ(place.scale(), (Vec3{2, 3, 1}));
  EXPECT_EQ(place.rotation().z, 45);
  EXPECT_EQ(place.depth(), -10);
  EXPECT_EQ(made->tag(), "T");
  EXPECT_EQ(made->child(0)->placement().sizeDelta(), (Vec2{180, 160}));
  EXPECT_EQ(made->child(0)->placement().anchoredPosition(), (Vec2{42, -1}));
  EXPECT_TRUE(errors.empty());
}

TEST_F(TemplateTest, BindingsCallTheNearestAboveOrTheOneNamed) {
  const Ref<Object> made = make(
      "<object name='root'><Probe/><object name='a'><Probe/><object name='b'>"
      "<Probe on=\"Probe.hear(one); a: Probe.hear('x;y'); /: Probe.hear\"/></object></object></object>");
  made->descendant("b")->get<Probe>()->on.call(std::string("given"));
  std::string heard;
  for (const Ref<Probe>& probe : made->getAllBelow<Probe>(Inactive::Include)) heard += probe->heard;
  EXPECT_EQ(heard, "root(Clone):given a:x;y b:one ");
  EXPECT_TRUE(errors.empty());
}

TEST_F(TemplateTest, OneThatWouldFillTheMemoryIsRefusedAsAWhole) {
  EXPECT_THROW(make("<object><repeat count='9999'><repeat count='9999'><object/></repeat></repeat></object>"),
               DataError);
  EXPECT_THROW(make("<object><repeat count='9999'><repeat count='9999'><Probe/></repeat></repeat></object>"),
               DataError);
  EXPECT_THROW(make("<object><repeat count='9999'><repeat count='9999'/></repeat></object>"), DataError);
}

TEST_F(TemplateTest, FaultsAreToldWithTheirLineAndTheRestGoesOn) {
  struct Case {
    const char *xml, *fault;
  };
  const Case cases[] = {
      {"<Nothing/>", ":2: no component type \"Nothing\""},
      {"\n<Entry/>", ":3: no component type \"Entry\""},
      {"<Probe size='1'/>", ":2: Probe has no field \"size\""},
      {"<Probe number='1,5'/>", ":2: no number: \"1,5\""},
      {"<Probe><line/></Probe>", ":2: Probe has no list \"line\""},
      {"<Probe><entry\nword='a' worth='b'/></Probe>", ":2: Entry has no field \"worth\""},
      {"<Probe target='b'/>", ":2: no object at \"b\" below the template's root"},
      {"<Probe friends='b'/><object name='b'/>", ":2: no Probe at \"b\""},
      {"<Probe on='Probe.sing'/>", ":2: Probe has no operation \"sing\""},
      {"<Probe on='after: Probe.hear'/>", ":2: no Probe to call for \"after: Probe.hear\""},
      {"<Probe on='hear'/>", ":2: no operation: \"hear\""},
      {"<object colour='red'/>", ":2: no attribute \"colour\""},
      {"<object style='tile' colour='red'/>", ":2: no attribute \"colour\""},
      {"<object style='tilt'/>", ":2: no style \"tilt\""},
      {"<object include='Column'/>", ":2: no template \"Column\""},
      {"<object size='1'/>", ":2: 2 numbers wanted: \"1\""},
      {"<object active='no'/>", ":2: neither true nor false: \"no\""},
      {"<object name='{n}'/>", ":2: no number: \"n\""},
      {"<object name='{n'/>", ":2: a { without its }: \"{n\""},
      {"<object label='{1+}'/>", ":2: no sum: {1+}"},
      {"<object label='{x?1:2}'/>", ":2: nobody gave \"x\""},
      {"<repeat rows='a; 1 2'/>", ":2: a row has more than its columns: 1 2"},
      {"<repeat count='1e9'/>", ":2: a repeat makes 0 to 10000 copies"},
      {"<object style='endless'/>", "0.txt:6: objects, styles or templates stand in each other without end"},
      {"<object style='faulty'/>", "0.txt:7: no number: \"x\""},
  };
  for (const Case& one : cases) {
    const Ref<Object> made = make(std::string("<object>\n") + one.xml + "<object name='after'/></object>");
    ASSERT_EQ(errors.size(), 1u) << one.xml;
    EXPECT_THAT(errors.front(), testing::HasSubstr(one.fault)) << one.xml;
    EXPECT_TRUE(made->child("after")) << one.xml;
    errors.clear();
  }
}

TEST_F(TemplateTest, AnAssetThatCantBeReadLeavesOutOnlyItself) {
  const std::string pack = folder.path + "/pack";
  writeAssets(pack, {{"text", "a", "A"}, {"text", "b", "B"}, {"text", "c", "C"}});
  std::filesystem::remove(pack + "/1.txt");
  const Bundle bundle("pack", pack);
  const auto made = writtenTemplate("<object><Probe texts='a;b;c'/></object>", logFault, bundle)->make();
  const auto& texts = made->get<Probe>()->texts;
  ASSERT_EQ(texts.size(), 3u);
  EXPECT_EQ(texts[0]->text + texts[2]->text, "AC");
  EXPECT_FALSE(texts[1]);
  EXPECT_EQ(errors.size(), 1u);
}
