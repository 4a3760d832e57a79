// Automation flows: which one a name means, what its steps call, and when.
#include "tests/Fixture.h"

#include "app/Game.h"
#include "core/spare/AutoOpenFlow.h"

using namespace engine;

namespace {

/// Writes down what it is asked for.
class Clerk : public Component {
 public:
  std::vector<std::string> heard;
  void greet() { heard.push_back("hello"); }
  void take(std::string text) { heard.push_back(text); }
  void look(Ref<Object> at) { heard.push_back(at ? at->name() : "nothing"); }
  // Takes a number, which a step doesn't supply: the step that names it must leave the list empty.
  void count(int) { heard.push_back("never"); }
  void rest() { heard.push_back("rest"); }
  void fail() { throw std::runtime_error("no ink"); }
};

Setup withClerk() {
  Setup setup;
  // The game's own types come first, then the clerk. rest is registered apart from the others, as
  // private, so that the two kinds of call can be told from each other.
  setup.registerTypes = [] {
    registerGameTypes();
    types()
        .add<Clerk>()
        .operations<&Clerk::greet, &Clerk::take, &Clerk::look, &Clerk::count, &Clerk::fail>()
        .privateOperations<&Clerk::rest>();
  };
  return setup;
}

class FlowTest : public EngineTest {
 protected:
  FlowTest() : EngineTest(withClerk()) { clerk = Object::make("Office")->add<Clerk>(); }
  AutoOpenFlow& flows(const std::string& xml) {
    return *make("<object name=\"Flows\"><AutoOpenFlow>" + xml + "</AutoOpenFlow></object>")
                ->get<AutoOpenFlow>();
  }
  // Hands over the list and empties it, so a check sees just what came since the last one.
  std::vector<std::string> taken() { return std::exchange(clerk->heard, {}); }

  Ref<Clerk> clerk;
};
using Lines = std::vector<std::string>;

}  // namespace

TEST_F(FlowTest, AStepCallsWhatItNames) {
  struct Case {
    std::string step;
    Lines heard;
  };
  const Case cases[] = {
      {R"(methodName="greet")", {"hello"}},
      {R"(methodName="take" pObjectString="ink")", {"ink"}},
      {R"(methodName="take")", {"0"}},
      {R"(methodName="look" pObjectName="Office")", {"Office"}},
      {R"(methodName="look" pObjectName="Attic")", {"nothing"}},
      {R"(methodName="look")", {"Flows(Clone)"}},
      {R"(methodName="count")", {}},
      {R"(methodName="fail")", {}},
      {R"(methodName="rest")", {}},
      {R"(methodName="rest" actionType="CallPrivateMethod")", {"rest"}},
      {R"(methodName="greet" actionType="CallPrivateMethod")", {}},
      {R"(methodName="write")", {}},
  };
  for (const Case& one : cases) {
    AutoOpenFlow& walker =
        flows("<flow flowName=\"Only\"><step scriptTypeName=\"Clerk\" " + one.step + "/></flow>");
    walker.start(walker.RunFlowAndChained("Only"));
    EXPECT_EQ(taken(), one.heard) << one.step;
    destroyNow(walker.object());
  }
  // The whole list is compared: only the exception is reported, while unknown and unsuitable
  // methods are passed over in silence.
  EXPECT_EQ(errors, Lines{"[AutoOpenFlow] Error invoking method: no ink"});
}

TEST_F(FlowTest, FlowsFollowEachOtherAndEachRunsOnce) {
  // Names are matched without regard to case or a leading "the", so "first" finds "The First" and
  // the flow "First" is never reached. Blank entries between the commas are skipped. The second
  // flow names a next one too, but has that switched off.
  AutoOpenFlow& walker = flows(R"(
    <flow flowName="The First" nextFlowNames=" , second,,the first">
      <step actionType="DelayOnly" delayDuration="2"/>
      <step scriptTypeName="Clerk" methodName="take" pObjectString="one"/>
    </flow>
    <flow flowName="First"><step scriptTypeName="Clerk" methodName="take" pObjectString="never"/></flow>
    <flow flowName="Second" isEnableNextFlow="false" nextFlowNames="First">
      <step scriptTypeName="Clerk" methodName="take" pObjectString="two"/>
    </flow>)");
  walker.start(walker.RunFlowAndChained("first"));
  // The delay of 2 isn't the whole wait: "one" comes between 3.9 and 4.2.
  play(3.9);
  EXPECT_EQ(taken(), Lines{});
  play(0.3);
  EXPECT_EQ(taken(), Lines{"one"});
  play(1);
  EXPECT_EQ(taken(), Lines{"two"});
  // "the first" is another name for the flow that runs already, so it comes once more, and then no more.
  play(10);
  EXPECT_EQ(taken(), Lines{"one"});
  // Both names have been used by now, so asking again starts nothing.
  walker.start(walker.RunFlowAndChained("first"));
  play(10);
  EXPECT_EQ(taken(), Lines{});
}
