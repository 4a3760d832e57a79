#include "gameplay/hints/BalancedEquation_Tutorial.h"

#include "engine/time/Tween.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/Round.h"

using namespace engine;

void BalancedEquation_Tutorial::onActive() {
  if (const Ref<GamePlayUI>& host = GamePlayUI::Instance()) host->DisableNextAndReplayButton();
}

void BalancedEquation_Tutorial::onInactive() {
  if (const Ref<GamePlayUI>& host = GamePlayUI::Instance()) host->EnableCloseButton();
}

Ref<Text> BalancedEquation_Tutorial::text(std::string_view name) const {
  return QuestionContent->descendant(name)->get<Text>();
}

void BalancedEquation_Tutorial::SetupQuestion(const BalancedEquation_Details& questionDetails,
                                              Colour txtColor) {
  const auto& [left1, left2, right1, right2, answer, blank, wrong] = questionDetails;
  const Ref<Object> box = QuestionContent->descendant("Result");
  const std::pair<const char*, int> numbers[] = {{"Left1", left1},         {"Left2", left2},
                                                 {"Right1", right1},       {"Right2", right2},
                                                 {"Ans_1", left1 * left2}, {"Ans_2", right1 * right2}};
  for (const auto& [name, number] : numbers) Round::showNumber(text(name)->object(), number);
  Round::showNumber(*box->child("SubResult/txt-answer"), answer);
  for (const char* name : {"Left1", "Sign1", "Left2", "Sign_Equal", "Right1", "Sign2", "Right2"})
    text(name)->setColour(txtColor);

  if (blank < 0 || blank > 3) return;
  const Ref<Text> missing = text(numbers[blank].first);
  missing->setString("");
  box->setParent(&*missing->object().parent());
  box->placement().setAnchoredPosition(missing->placement().anchoredPosition());
  swing(blank < 2);
}

void BalancedEquation_Tutorial::swing(bool leftIsLighter) {
  constexpr float askew = 7;
  const float turn = leftIsLighter ? -askew : askew;
  beam->placement().setRotation(turn);
  tweenRotation(beam, 0, 0.9).after(1.1).ease(Ease::OutBack);
  // The pans go on hanging straight.
  for (const Ref<Object>& pan : beam->children()) {
    pan->placement().setRotation(-turn);
    tweenRotation(pan, 0, 0.9).after(1.1).ease(Ease::OutBack);
  }
}

void BalancedEquation_Tutorial::onBackButtonClick(Ref<Object> button) {
  if (!pressed(button, 0.5f)) return;
  CommonAnimationController::Instance()->Popup_Open_Delay(button, 0.2f, bind([this](bool) { close(true); }));
}
