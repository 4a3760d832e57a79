// What all screens share: the mode that is played, the looks of answers, the animations of buttons, and
// effects on their way.
#include "tests/GameTest.h"

#include "core/GameUIController.h"
#include "core/effects/DestroyObject.h"
#include "core/effects/ParticleDespawner.h"
#include "core/effects/ParticleSpawner.h"
#include "core/motion/ButtonAnimation_Controller.h"
#include "core/motion/CommonAnimationController.h"
#include "core/motion/HandClickReviewAnimation.h"
#include "engine/animation/Animator.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Text.h"
#include "gameplay/ShuffledBag.h"
#include "localisation/sound/AudioManager.h"
#include "parents/StoreEventManager.h"

using namespace engine;
using Words = std::vector<std::string>;

// Checks the state and helpers that screens have in common: the mode, the marks and colours of
// answers, button animations, pooled effects, and conversions of lists and links. GameTest is
// given a few small assets in the fixture's constructor, and the controllers and a canvas are
// taken once it is set up; the derived fixtures add answers or an effect pool to that. Time passes
// only through play() and frames(), so the tests place their checks just before and just after a
// moment when something should change.
class GameStateTest : public GameTest {
 protected:
  GameStateTest()
      : GameTest({{"template", "Effects/glow", R"(<object><ParticleDespawner Delay="1"/></object>)"},
                  {"template", "Effects/spark", R"(<object><DestroyObject Delay="1"/></object>)"},
                  {"animator", "button", R"(<animator triggers="Idol"><state name="Rest"/>
                               <state name="Idle" length="0.5" next="Rest"/><go to="Idle" when="Idol"/></animator>)"}}) {
  }

  Ref<GameUIController> ui = GameUIController::Instance();
  Ref<CommonAnimationController> animations = CommonAnimationController::Instance();
  Ref<Object> canvas = make(R"(<object name="Canvas"><Canvas/></object>)");
};

// The mode

TEST_F(GameStateTest, AModeIsKnownByItsExactName) {
  const Ref<AudioManager> audio = AudioManager::Instance();
  // Gives the mode's number and the largest number it uses. The calls below build on each other,
  // because an unknown name keeps the largest number of the one before.
  const auto play = [&](const char* name) {
    ui->setGameModeAndName(name);
    return std::pair(ui->gameMode, audio->CurrentModeMaxNumber());
  };
  using Mode = std::pair<int, int>;
  EXPECT_EQ(play("Exam_Beginner"), Mode(6, 240));
  EXPECT_EQ(play("MathMunchies"), Mode(14, 144));
  EXPECT_EQ(play("Multiplication"), Mode(1, 50));
  EXPECT_EQ(play("Bingo"), Mode(1, 50)) << "others keep the largest number of the mode before";
  EXPECT_EQ(play("CountBy"), Mode(3, 200));
  // Case counts: the name isn't known, so the mode falls back to 1 while the 200 of CountBy stays.
  EXPECT_EQ(play("countby"), Mode(1, 200));
}

TEST_F(GameStateTest, EachOfABagComesOnceBeforeAnyComesAgain) {
  BagOf<int> bag({0, 1, 2, 3, 4});
  for (int round = 0; round < 3; ++round) {
    std::set<int> drawn;
    // Five draws fill a set of five only if none came twice; the later rounds show that the bag
    // fills up again.
    for (int i = 0; i < 5; ++i) drawn.insert(bag.draw());
    EXPECT_EQ(drawn, (std::set{0, 1, 2, 3, 4}));
  }
}

// Answers

class AnswerTest : public GameStateTest {
 protected:
  Ref<Object> answer(const std::string& name) {
    return make("<object name=\"" + name + R"("><Image/>
        <object name="Txt" active="false"><Text/><Outline/></object>
        <object name="Txt_1"><Text/><Outline/></object>
        <object name="Txt_2"><Text/><Outline/></object>
        <object name="UnderLine_1"><Text/></object>
        <object name="CenterLine"><Image/>
          <object name="GreenLine" active="false"/><object name="RedLine" active="false"/>
        </object></object>)",
                &*canvas);
  }
  /// How the answer is marked: by the rims of its words, and by its line.
  std::string mark(const Ref<Object>& answer) const {
    const Colour rim = answer->child("Txt_2")->get<Outline>()->colour();
    const bool green = answer->child("CenterLine/GreenLine")->activeSelf();
    const bool red = answer->child("CenterLine/RedLine")->activeSelf();
    // The plain line shows exactly when neither coloured one does.
    EXPECT_EQ(answer->child("CenterLine")->get<Image>()->enabled(), !green && !red);
    if (rim == ui->colorCorrect && green && !red) return "right";
    if (rim == ui->colorWrong && red && !green) return "wrong";
    // A rim and a line that disagree give "mixed", which no test expects, so half a mark fails.
    return rim == ui->colorDefault && !red && !green ? "none" : "mixed";
  }
  Ref<Object> a = answer("A"), b = answer("B");
};

// The first is marked at 0 and cleared at 1 by the second. At 2 the first one's delay, due at 1.2,
// has passed without touching the second, whose own ends at 2.2; at 2.3 it is gone.
TEST_F(AnswerTest, TheMarkGoesWithTheDelayOrWithTheNextWrongOne) {
  ui->SetWrongSprite(*a, true, 1.2f);
  EXPECT_EQ(mark(a), "wrong");
  play(1);
  ui->SetWrongSprite(*b, true, 1.2f);
  EXPECT_EQ(mark(a), "none");
  play(1);
  EXPECT_EQ(mark(b), "wrong") << "the first answer's delay doesn't count for the second";
  play(0.3);
  EXPECT_EQ(mark(b), "none");
  EXPECT_FALSE(ui->spriteObj);
}

TEST_F(AnswerTest, ARightOneLeavesTheMarkBeforeItAlone) {
  ui->SetWrongSprite(*a, true, 1.2f);
  ui->SetCorrectAnsSprite(*b, true, 1.2f);
  EXPECT_EQ(mark(b), "right");
  play(1.3);
  EXPECT_EQ(mark(b), "none");
  // Its delay of 1.2 is over too, but the later call has taken its place, so this mark stays until
  // it is reset by hand.
  EXPECT_EQ(mark(a), "wrong");
  ui->resetSprite(a);
  EXPECT_EQ(mark(a), "none");
}

TEST_F(AnswerTest, WordsTakeTheColourOfTheVerdict) {
  const auto tones = [&] {
    std::vector<Colour> list;
    for (const char* part : {"Txt", "Txt_1", "Txt_2", "UnderLine_1"})
      list.push_back(a->child(part)->get<Text>()->colour());
    return list;
  };
  const Colour before = a->child("Txt")->get<Text>()->colour(), right = ui->colorCorrectTxt,
               wrong = ui->colorWrongTxt, usual = ui->colorDefaultTxt;
  ui->SetCorrectColorOnTxt(*a);
  // A verdict leaves Txt as it was.
  EXPECT_EQ(tones(), (std::vector{before, right, right, right}));
  ui->SetWrongColorOnTxt(*a);
  // UnderLine_1 isn't touched by the wrong colour; it still has the one from the call before, and
  // keeps it through the default below. The order of the three calls therefore matters.
  EXPECT_EQ(tones(), (std::vector{before, wrong, wrong, right}));
  EXPECT_EQ(a->child("CenterLine")->get<Image>()->colour(), wrong);
  ui->SetDefaultColorOnTxt(*a);
  EXPECT_EQ(tones(), (std::vector{usual, usual, usual, right}));
}

// Animations

TEST_F(GameStateTest, AHiddenButtonStaysAsItIsAndRecoversWithTheNextPress) {
  const Ref<Object> button = Object::make("button", canvas.get());
  int called = 0;
  // Caught in the middle of the animation, which takes about 0.3 in all, so the scale is neither
  // at its start nor at its end.
  animations->Object_Scale_Animation(button, 0);
  animations->Popup_Open_Delay(button, 0.2f, animations->bind([&](bool) { ++called; }));
  play(0.1);
  button->setActive(false);
  const Vec3 squashed = button->placement().scale();
  EXPECT_NE(squashed, Vec3(1, 1, 1));
  play(0.4);
  EXPECT_EQ(button->placement().scale(), squashed);
  // At 0.5 the callback is still due and it comes by 0.6, so the 0.2 that was asked for is only
  // part of the wait.
  EXPECT_EQ(called, 0);
  play(0.1);
  EXPECT_EQ(called, 1) << "what the press does comes all the same";
  button->setActive(true);
  // A new press must start from the full size, not from the squashed one that was left behind.
  ui->Object_Scale_Animation(button, 0);
  play(0.35);
  EXPECT_EQ(button->placement().scale().xy(), Vec2(1, 1));
}

TEST_F(GameStateTest, EveryAnimationEndsAtRest) {
  const Ref<Object> words = make("<object><Text colour=\"#00000000\"/></object>", &*canvas);
  // Looks just at what the animations below move; x and the scale in depth are left out.
  const auto atRest = [&] {
    const Placement& placement = words->placement();
    return placement.scale().xy() == Vec2(1, 1) && placement.rotation() == Vec3() &&
           placement.localPosition().y == 0;
  };
  // Each length is tried from both sides: 0.87 must still be moving at 0.82 and be at rest at
  // 0.92. All share one object, so each begins where the last one ended.
  const std::pair<double, std::function<void()>> cases[] = {
      {0.30, [&] { animations->Object_Scale_Animation(words, 0); }},
      {0.30, [&] { ui->Object_Scale_Animation(words, 0); }},
      {0.87, [&] { animations->Object_Shake_Move_Rotate_Animation(*words); }},
      {0.45, [&] { animations->Object_Shake_Rotate_Animation(*words); }},
      {0.80, [&] { animations->Object_Question_Shake_Animation(*words, 0.2f); }},
      {0.60, [&] { animations->Text_Object_Scale_Fading_Animation(*words, false); }}};
  for (const auto& [length, begin] : cases) {
    begin();
    play(length - 0.05);
    EXPECT_FALSE(atRest()) << length;
    play(0.1);
    EXPECT_TRUE(atRest()) << length;
  }
  // The text began fully transparent; the fading animation, last in the list, has brought it in.
  EXPECT_EQ(words->get<Text>()->colour().a, 1);
}

TEST_F(GameStateTest, ButtonsIdleInTurn) {
  // Closes the object it is put into as well, so the pieces below only open theirs.
  const std::string button = "<Animator data=\"button\"/></object>";
  const Ref<Object> row = make(R"(<object>
      <ButtonAnimation_Controller lstAnimationObjects="A; Off; Below/Hidden; B"/>
      <object name="A">)" + button +
                                   "<object name=\"Off\" active=\"false\">" + button +
                                   "<object name=\"Below\" active=\"false\"><object name=\"Hidden\">" +
                                   button + "</object><object name=\"B\">" + button + "</object>",
                               &*canvas);
  std::string played;
  for (int beat = 1; beat <= 8; ++beat) {
    play(1.5);
    // Lets the animator take up the trigger. Idle lasts 0.5, less than a beat of 1.5, so one turn
    // isn't counted twice.
    frames(2);
    for (const char* name : {"A", "B"})
      if (row->child(name)->get<Animator>()->state() == "Idle") played += name + std::to_string(beat) + " ";
  }
  EXPECT_EQ(played, "A2 B4 A6 B8 ") << "one that is off is left out, one below something hidden has its beat";
}

TEST_F(GameStateTest, AHandThatGoesLetsItsButtonGo) {
  const Ref<Object> scene = make(R"(<object><HandClickReviewAnimation ButtonClick="Button"/>
                                      <object name="Button"/></object>)",
                                 &*canvas);
  const Placement& button = scene->child("Button")->placement();
  scene->get<HandClickReviewAnimation>()->onEventTriggerCalled();
  play(0.1);
  EXPECT_LT(button.scale().x, 1);
  // Switched off while the button is pressed in; the button must still come back to its full size.
  scene->get<HandClickReviewAnimation>()->setEnabled(false);
  play(0.2);
  EXPECT_EQ(button.scale(), Vec3(1, 1, 1));
}

// Effects

class PooledEffectTest : public GameStateTest {
 protected:
  PooledEffectTest() {
    make(R"(<object name="ParticleSpawn"><EffectPool/><ParticleSpawner/></object>)");
    // The pool and the spawner get a frame to start before a test asks them for an effect.
    frames(1);
  }
  Ref<Object> spawn(const char* name) { return ParticleSpawner::ParticlePool->spawn(name, *canvas); }
};

TEST_F(PooledEffectTest, EffectsGoBackByThemselvesOrAtACall) {
  const Ref<Object> glow = spawn("glow"), spark = spawn("spark");
  // Both have a delay of 1, yet are still there at 1.9 and gone by 2.1: going back takes about
  // another second after the delay.
  play(1.9);
  EXPECT_TRUE(glow->activeInHierarchy());
  EXPECT_TRUE(spark->activeInHierarchy());
  EXPECT_NE(glow->parent(), canvas) << "on its way";
  play(0.2);
  EXPECT_FALSE(glow->activeInHierarchy());
  EXPECT_FALSE(spark->activeInHierarchy());

  // The same object comes out again instead of a new one.
  EXPECT_EQ(spawn("glow"), glow);
  play(0.5);
  // Called at 0.5, it is due at 1.5. The second call at 1.0 changes nothing: the effect is there
  // at 1.4 and gone at 1.6.
  ui->ParticleDespawnerCalled();
  play(0.5);
  glow->get<ParticleDespawner>()->onParticleDespawner();
  play(0.4);
  EXPECT_TRUE(glow->activeInHierarchy());
  play(0.2);
  EXPECT_FALSE(glow->activeInHierarchy()) << "a second call neither hastens nor delays it";
  EXPECT_TRUE(errors.empty());
}

// Lists and languages

TEST_F(GameStateTest, ListsAsTextsAndBack) {
  using UI = GameUIController;
  // Either separator splits, and empty pieces are dropped, whether in the middle or at the end.
  EXPECT_EQ(UI::StringToListConvert("3_4__5", '_', '0'), (Words{"3", "4", "5"}));
  EXPECT_EQ(UI::StringToListConvert("1,2_3,", '_', ','), (Words{"1", "2", "3"}));
  EXPECT_EQ(UI::StringToListConvert("", '_', ','), Words());
  EXPECT_EQ(UI::ListToStringConvert({"1", "2", "3"}, ','), "1,2,3");
  EXPECT_EQ(UI::ListToStringConvert({}, ','), "");
}

TEST_F(GameStateTest, RoomForADownload) {
  // Exactly the room that is needed is enough; one megabyte less is not.
  settings().set("free megabytes", "500");
  EXPECT_FALSE(GameUIController::ISRunningLowMemory(500));
  settings().set("free megabytes", "499");
  EXPECT_TRUE(GameUIController::ISRunningLowMemory(500));
}

TEST_F(GameStateTest, ALinkNamesAnEventOfTheStore) {
  // Set before the component is added, which reads it as it starts.
  outside().startLink = "zorbi://open?event=wordproblem";
  Object::make("Events")->add<StoreEventManager>();
  const Ref<StoreEventManager>& events = StoreEventManager::Instance();
  EXPECT_EQ(events->myEventName, "wordproblem") << "it has started the game";
  // Taken in this order: a link without an event leaves "bingo" from the one before. What follows
  // a second equals sign is cut off.
  const std::pair<const char*, const char*> links[] = {{"zorbi://open?event=bingo", "bingo"},
                                                       {"zorbi://open?event=Bingo", "bingo"},
                                                       {"zorbi://open", "bingo"},
                                                       {"zorbi://open?event=mothersday=2", "mothersday"}};
  for (const auto& [link, name] : links) {
    outside().onLink.raise(link);
    EXPECT_EQ(events->myEventName, name) << link;
  }
  EXPECT_EQ(preferences().number("IsNewStickers"), 1);
}
