#include "modes/practice/MathMunchies_Mode.h"

#include "core/CurrentMode.h"
#include "core/language/CurrentLanguage.h"
#include "core/motion/CommonAnimationController.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;

float MathMunchies_Mode::helpDelay() const { return CurrentMode::Instance()->delayForStartHelpHint_15Sec; }

void MathMunchies_Mode::onActive() {
  DragAnswerRound::onActive();
  BottomPanel = board->child("Bottom-Panel")->get<AdditionStrip>();
  listen = board->child("BottomAllSound");
}

void MathMunchies_Mode::onInactive() {
  DragAnswerRound::onInactive();
  if (const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance())
    lion->SetLionSizeDefault();
}

// The question

void MathMunchies_Mode::chooseOptions() {
  const int count = CurrentMode::Instance()->displayAnswerInMode;
  lstRandomNumberOption = answersAround(Final_Result, count, count, Other_Result_Max);
}

void MathMunchies_Mode::slideTiles(bool in) {
  // The tray stays; what is left on it can't be taken until the next question is there.
  if (!in) {
    GamePlayUI::Instance()->isDragObject = true;
    return;
  }
  for (const char* part : {"Answer-Board", "Answer-Board-BG"})
    tweenY(Answer_Board->parent()->child(part), 0, 0.5);
}

void MathMunchies_Mode::prepareExtras() {
  play(Answer_Change);
  BottomPanel->write(Second_Number, First_Number);
  // Ten numbers stand closer together than two.
  constexpr float room = 536;
  BottomPanel->placement().setScale(std::min(1.f, room / BottomPanel->width()));
}

Sequence MathMunchies_Mode::showExtras() {
  co_await BottomPanel->show();
  if (!playParticle) co_return;
  for (const Ref<Object>& tile : tiles()) effect("font_back_effect", *tile, {0, 0}, true);
}

Sequence MathMunchies_Mode::introduce() {
  if (playParticle) co_return;
  const bool isEnglish = CurrentLanguage::code() == "EN";
  co_await say(isEnglish ? "Let's learn multiplication" : "Let's learn to multiply using groups!", -1);
}

void MathMunchies_Mode::onReady() {
  listen->setActive(true);
  listen->child("Image")->placement().setScale(1);
  CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(*listen->child("Image"));
}

// The child's hand

void MathMunchies_Mode::onObjectTouchStartEventFunction(Ref<Object> tile) {
  DragAnswerRound::onObjectTouchStartEventFunction(tile);
  machine->watch(tile);
}

void MathMunchies_Mode::onObjectTouchEndEventFunction(Ref<Object> tile, bool isObjectDragSuccessfully) {
  DragAnswerRound::onObjectTouchEndEventFunction(tile, isObjectDragSuccessfully);
  machine->watch(nullptr);
}

void MathMunchies_Mode::onResultWrong(Ref<Object> target) {
  DragAnswerRound::onResultWrong(target);
  play(Machine_Wrong, 0.1f);
  machine->ShakeMachineOnWrong(
      {TopPanel->child("Result"), TopPanel->child("First_Number"), TopPanel->child("Second_Number")});
}

// The right answer

void MathMunchies_Mode::onSolved() {
  playParticle = true;
  preferences().set("Mode_1_MathMunchies_Display_Session", 1);
  breath = 0.1;
  machine->watch(nullptr);
  tweenScale(listen->child("Image"), 0, 0.3);
}

void MathMunchies_Mode::rejoice() {
  play(engine::random().whole(0, 2) == 0 ? Quiz_Correct_Answer1 : Quiz_Correct_Answer2);
  start(feed(), "feed");
}

Sequence MathMunchies_Mode::feed() {
  co_await seconds(0.3);
  play(Machine_ON);
  machine->switchOn();
  co_await seconds(0.2);
  play(Machine_Run);
  machine->start(machine->AnimateMachineandZorbiforFood());
  co_await seconds(0.2);
  LionSpineAnimationController::Instance()->Look_Towards_Food(false, machine->servesGreens());
}

Sequence MathMunchies_Mode::clearExtras() {
  // In a help round the addition is read out with the equation.
  if (!isHelpLevel) BottomPanel->hide();
  closeRanks(0.3);
  co_await seconds(0.3);
}

Sequence MathMunchies_Mode::speakEquation() {
  return isHelpLevel ? BottomPanel->explain(TopPanel) : DragAnswerRound::speakEquation();
}

Sequence MathMunchies_Mode::celebrate() {
  co_await seconds(0.5);
  co_await speakEquation();
  if (const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance()) rabbit->OnRightMatch();
  co_await seconds(0.5);
  start(BackgroundMusicController::Instance()->LevelCompletedMusic());
  co_await seconds(1);
  co_await wave();
  co_await seconds(3);
  co_await ResetData();
  co_await OnLoadData();
}

Sequence MathMunchies_Mode::ResetData() {
  // After the help round the hand shows the way once more.
  GamePlayUI::Instance()->isHelpLevel = std::exchange(isHelpLevel, false);
  onMusicChangeEvent();
  BottomPanel->hide();
  for (const Ref<Object>& text : equationTexts()) tweenAlpha(Ref<Graphic>(text->get<Text>()), 0, 0.3);
  co_await seconds(0.3);
  for (const Ref<Object>& tile : Answer_Board->children()) destroyNow(*tile);
  const Ref<Object> slot = slotToFill();
  for (const Ref<Object>& part : slot->children())
    if (part->name().starts_with("Option_")) destroyNow(*part);
  slot->child("SubResult/ans-gray")->get<Image>()->setAlpha(0);
  slot->placement().setScale(1);
  QuestionPanel->get<Text>()->setAlpha(0);
  QuestionPanel->setActive(true);
  missingPart()->placement().setScale(0);
}
