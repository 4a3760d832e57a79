/*
 * Adds a written-out sum, a line and a sound button to the round in which an answer is dragged.
 * prepareExtras fetches these parts from the board and fills the sum from the two numbers, so it
 * has to run before the methods that show, hide or explain them. At the end an ordinary round
 * clears the sum away, while a help round keeps it, because speakEquation then lets the strip do
 * the explaining.
 */
#include "modes/learning/Multiplication_Mode.h"

#include "core/language/CurrentLanguage.h"
#include "core/motion/CommonAnimationController.h"
#include "engine/time/Tween.h"

using namespace engine;

namespace {
bool isEnglish() { return CurrentLanguage::code() == "EN"; }
}  // namespace

void Multiplication_Mode::prepareExtras() {
  addition = board->child("Bottom-Panel")->get<AdditionStrip>();
  line = board->child("Line");
  listen = board->child("BottomAllSound");
  tweenScale(line, 1, 0.3);
  // The longest row needs the apple's place, since the button has its own.
  const bool isLongest = First_Number == 5;
  board->child("Apple")->setActive(!isLongest);
  if (isLongest)
    addition->placement().setAnchoredPosition(addition->placement().anchoredPosition() - Vec2{42, 0});
  // The number that is repeated goes first and how often it appears second: 3 × 4 passes 4 and 3,
  // for 4 + 4 + 4.
  addition->write(Second_Number, First_Number);
}

void Multiplication_Mode::onReady() {
  listen->setActive(true);
  CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(*listen->child("Image"));
}

// What is said

Sequence Multiplication_Mode::introduce() {
  if (!isHelpLevel) {
    co_await say(isEnglish() ? "Let's learn multiplication" : "learn_to_multiply_using_addition", -1);
    co_return;
  }
  co_await seconds(0.5);
  co_await say("If you can add numbers, you can multiply them", 0.2f);
  // Only English goes on to build a sentence from the labels; elsewhere the help introduction ends
  // here.
  if (!isEnglish()) co_return;
  const Ref<Object> times = TopPanel->child("First_Number/Text"),
                    sign = TopPanel->child("Multiple_Sign/Text"),
                    number = TopPanel->child("Second_Number/Text");
  co_await sayLabel(times);
  CommonAnimationController::Instance()->Object_Shake_Move_Rotate_Animation(*sign);
  co_await say("times_Start");
  co_await sayLabel(number);
  co_await say("is the same as adding");
  // The second number now comes before the first: 3 × 4 is taken up again as 4, then 3, then the
  // sign.
  for (const Ref<Object>& label : {number, times, sign}) {
    co_await sayLabel(label);
    co_await seconds(0.1);
  }
}

void Multiplication_Mode::onSolved() { tweenScale(listen->child("Image"), 0, 0.3); }

Sequence Multiplication_Mode::clearExtras() {
  // In a help round the addition is read out with the equation.
  if (isHelpLevel) co_return;
  tweenScale(line, 0, 0.3);
  addition->hide();
  // The line and the sum get their 0.3 seconds to go before the panel moves.
  co_await seconds(0.3);
  tweenLocalY(TopPanel, 0, 0.5);
}

Sequence Multiplication_Mode::speakEquation() {
  return isHelpLevel ? addition->explain(TopPanel) : DragAnswerRound::speakEquation();
}
