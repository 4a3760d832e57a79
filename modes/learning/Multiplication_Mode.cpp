#include "modes/learning/Multiplication_Mode.h"

#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "localisation/LocaleManager.h"

using namespace engine;

namespace {
bool isEnglish() { return LocaleManager::Instance()->currentLocale.languageLocale == "EN"; }
}  // namespace

const DragAnswerRound::Keys& Multiplication_Mode::keys() const {
  static const Keys keys{"isModeMultiplicationHelp", "isModeMultiplicationFixEquation", "txt_multiplication"};
  return keys;
}

// The addition

Ref<Object> Multiplication_Mode::add(const Ref<Object>& pattern) {
  const Ref<Object> made = copy(*pattern, &*BottomPanel);
  made->setName("number_" + std::to_string(BottomPanel->childCount()));
  made->setActive(true);
  made->placement().setScale(0);
  return made;
}

void Multiplication_Mode::prepareExtras() {
  BottomPanel = board->child("Bottom-Panel");
  line = board->child("Line");
  listen = board->child("BottomAllSound");
  tweenScale(line, 1, 0.3);
  // The longest row needs the apple's place.
  board->child("Apple")->setActive(First_Number < 5);
  for (int i = 1; i <= First_Number; ++i) {
    const Ref<Object> number = add(tras_Number), dots = number->child("Dots");
    showNumber(*number->child("Text"), Second_Number);
    // As many dots as the number says.
    for (int dot = 1; dot < Second_Number; ++dot) copy(*dots->child(0), &*dots);
    if (i < First_Number) add(tras_Plus);
  }
}

Sequence Multiplication_Mode::showExtras() {
  play(GamePlaySounds::Instance()->ObjShowSound);
  for (const Ref<Object>& part : BottomPanel->children()) {
    tweenScale(part, 1, 0.3).ease(Ease::OutBack);
    co_await seconds(0.05);
  }
}

void Multiplication_Mode::onReady() {
  listen->setActive(true);
  CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(*listen->child("Image"));
}

// Listening

void Multiplication_Mode::onBottomPanelObjectClick(Ref<Object> element) {
  if (!InputController::canInput() || !isClickObjectSound) return;
  CheckForHelp(true);
  CheckForHelp(false);
  onTopPanelObjectClick(element);
}

void Multiplication_Mode::onBottomPanelAllObjectClick() {
  if (!InputController::canInput() || reading_.running()) return;
  CheckForHelp(true);
  CheckForHelp(false);
  reading_ = start(OnBottomPanel_Sound_Loop());
}

Sequence Multiplication_Mode::OnBottomPanel_Sound_Loop() {
  const Wait pause = seconds(0.85);
  for (const Ref<Object>& part : BottomPanel->children()) {
    speakElement(*part->child("Text"));
    co_await pause;
  }
}

// What is said

Sequence Multiplication_Mode::introduce() {
  if (!isHelpLevel) {
    co_await say(isEnglish() ? "Let's learn multiplication" : "learn_to_multiply_using_addition", -1);
    co_return;
  }
  co_await seconds(0.5);
  co_await say("If you can add numbers, you can multiply them", 0.2f);
  if (!isEnglish()) co_return;
  const std::string times = std::to_string(First_Number), number = std::to_string(Second_Number);
  co_await say(times);
  co_await say("times_Start");
  co_await say(number);
  co_await say("is the same as adding");
  co_await say(number, 0.1f);
  co_await say(times, 0.1f);
  co_await say("times", 0.1f);
}

void Multiplication_Mode::onSolved() { tweenScale(listen->child("Image"), 0, 0.3); }

Sequence Multiplication_Mode::clearExtras() {
  // In a help round the addition is read out with the equation.
  if (isHelpLevel) co_return;
  tweenScale(line, 0, 0.3);
  for (const Ref<Object>& part : BottomPanel->children()) tweenScale(part, 0, 0.3);
  co_await seconds(0.3);
  tweenLocalY(TopPanel, 0, 0.5);
}

Sequence Multiplication_Mode::sayElement(Ref<Object> text) {
  speakElement(*text);
  co_await seconds(PlayObjectSoundLength(ReturnSoundName(*text)));
}

/// In a help round: "two times one is just like one plus one equals two".
Sequence Multiplication_Mode::speakEquation() {
  if (!isHelpLevel) {
    co_await DragAnswerRound::speakEquation();
    co_return;
  }
  for (const char* part : {"First_Number", "Multiple_Sign", "Second_Number"})
    co_await sayElement(TopPanel->child(part)->child(0));
  // The other languages have no clip for it.
  co_await say(isEnglish() ? "is just like" : "equals");
  for (const Ref<Object>& part : BottomPanel->children()) co_await sayElement(part->child("Text"));
  for (const char* part : {"Equal_Sign", "Result_Number"})
    co_await sayElement(TopPanel->child(part)->child(0));
}
