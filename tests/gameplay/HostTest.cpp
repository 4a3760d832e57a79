// What the host of the modes does for those that ask for more than a board.
#include <gtest/gtest.h>

#include "core/GameUIController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Round.h"
#include "tests/GameTest.h"

using namespace engine;

namespace {

/// A mode that only notes what it is asked for.
class NotedRound : public Round {
 public:
  static inline int counted = 0;
  void EnableButtonAndHelp() override { ++counted; }

 protected:
  void OnGameStart() override {}
  bool isSolved() const override { return false; }
  void showHelp() override {}
};

std::string modeTemplate(const std::string& name, const std::string& fields) {
  return "<object name=\"" + name + "\"><NotedRound " + fields + R"(/>
    <object name="ModeGameplay">
      <object name="Main-Board" active="false"/><object name="Answer-Board" active="false"/>
    </object></object>)";
}

class HostTest : public GameTest {
 protected:
  HostTest()
      : GameTest({{"template", "Prefabs/GameMode/Exam_2_Mode",
                   modeTemplate("Exam_2_Mode", "slidesAnswerBoard=\"true\"")},
                  {"template", "Prefabs/GameMode/Learning_Mode",
                   modeTemplate("Learning_Mode", "hidesBoardAtFirst=\"true\"")}}) {
    engine::types().add<NotedRound>().inherit<Round>();
    NotedRound::counted = 0;
    screen = make(R"(<object name="GamePlay"><Canvas/>
      <GamePlayUI LionCanvas="Lion" ExitToast="Toast" gameplayCloseTransform="Close"
                  nextButtonTransform="Next" replayButtonTransfrom="Replay"/>
      <object name="Lion"><Canvas/><Skeleton/><LionSpineAnimationController LionSpineSkeletonAnimation="Lion"/></object>
      <object name="Toast"><Canvas/></object>
      <object name="Close"><object name="Slider"/></object>
      <object name="Next"><object name="NextButton"><Button/></object></object>
      <object name="Replay"/></object>)");
    screen->get<GamePlayUI>()->XpositionMove = 1000;
  }
  Ref<Object> open(const char* mode) {
    GameUIController::Instance()->gameModeName = mode;
    screen->get<GamePlayUI>()->StartCurrentMode();
    return screen->get<GamePlayUI>()->currentGameMode;
  }
  static bool isShown(const Ref<Object>& mode, const char* board) {
    return mode->child(std::string("ModeGameplay/") + board)->activeSelf();
  }

  Ref<Object> screen;
};

}  // namespace

TEST_F(HostTest, AnAnswerBoardThatBelongsToTheBoardComesWithIt) {
  const Ref<Object> first = open("Exam_2");
  EXPECT_TRUE(isShown(first, "Main-Board"));
  EXPECT_TRUE(isShown(first, "Answer-Board"));
  const Ref<Object> second = open("Exam_2");
  play(0.1);
  const auto x = [&](const char* board) {
    return second->child(std::string("ModeGameplay/") + board)->placement().anchoredPosition().x;
  };
  EXPECT_EQ(x("Main-Board"), 1000);
  EXPECT_EQ(x("Answer-Board"), 1000);
  play(4);
  EXPECT_EQ(x("Answer-Board"), 0);
}

TEST_F(HostTest, ABoardMayStayUnseenUntilItSlides) {
  EXPECT_TRUE(isShown(open("Learning"), "Main-Board"));
  const Ref<Object> second = open("Learning");
  EXPECT_FALSE(isShown(second, "Main-Board"));
  EXPECT_FALSE(isShown(second, "Answer-Board"));
  play(0.1);
  EXPECT_TRUE(isShown(second, "Main-Board"));
}

TEST_F(HostTest, CountedGroupsAreToldToTheModeUntilItHasExplainedThem) {
  open("Learning");
  int told = 0;
  struct Listener : Component {
    int* told = nullptr;
    void hear() { ++*told; }
  };
  Listener& listener = Object::make("Listener")->add<Listener>();
  listener.told = &told;
  GamePlayUI::OnLearingModeCountEvent.add(&listener, &Listener::hear);
  screen->get<GamePlayUI>()->OnLearingModeCount();
  EXPECT_EQ(NotedRound::counted, 1);
  preferences().set("IsLeaningHelp", 1);
  screen->get<GamePlayUI>()->OnLearingModeCount();
  EXPECT_EQ(NotedRound::counted, 1);
  EXPECT_EQ(told, 2);
}
