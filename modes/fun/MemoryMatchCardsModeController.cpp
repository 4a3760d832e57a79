#include "modes/fun/MemoryMatchCardsModeController.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/language/CurrentLanguage.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/Choices.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* levelKey = "MemoryMatchCards_CurrentLevel";
constexpr const char* helpKey = "MemoryMatchCardsModeHelpCompleteStatus";
constexpr float idleHintDelaySeconds = 10;
constexpr int wrongAttemptsForHint = 3;

MultiUserController& child() { return *MultiUserController::Instance(); }
MemoryMatchCardView& viewOf(const Ref<Object>& card) { return *card->get<MemoryMatchCardView>(); }

}  // namespace

// A card

void MemoryMatchCardView::Initialize(int first, int second) {
  isQuestion = second != 0;
  AnswerValue = isQuestion ? first * second : first;
  const Ref<Object> label = object().child("Text");
  label->get<Text>()->setString(isQuestion ? Round::written(first) + " × " + Round::written(second)
                                           : Round::written(first));
  object().get<Image>()->setPicture(isQuestion ? questionCardSprite : answerCardSprite);
  object().get<Button>()->setInteractable(true);
  object().child("Selected")->setActive(false);
  object().child("Wrong")->setActive(false);
}

void MemoryMatchCardView::SetSelected(bool on) {
  object().child("Selected")->setActive(on);
  object().child("Wrong")->setActive(false);
}

void MemoryMatchCardView::SetWrong(bool on) {
  object().child("Selected")->setActive(false);
  object().child("Wrong")->setActive(on);
}

void MemoryMatchCardView::SetCorrectMatched() {
  SetSelected(false);
  object().get<Image>()->setPicture(selectedCardSprite);
  object().get<Button>()->setInteractable(false);
}

void MemoryMatchCardView::PlayWrongShakeAnimation() {
  tweenScale(object(), 0.92f, 0.1).onComplete(bind([this] { tweenScale(object(), 1, 0.14).after(0.45); }));
  double at = 0.1;
  for (const float turn : {11.f, -11.f, 7.f, -7.f, 4.f, -4.f, 2.f, -2.f, 0.f}) {
    tweenRotation(object(), turn, 0.052).after(at).ease(Ease::InOutSine);
    at += 0.052;
  }
}

// The board

std::vector<std::pair<int, int>> MemoryMatchCardsModeController::GenerateUniquePairs(int level) {
  return factorsOfDifferentProducts(TotalPairs, level > 5);
}

void MemoryMatchCardsModeController::OnGameStart() {
  isSessionWarmupBoard = !std::exchange(sessionWarmupShown, true);
  BuildCurrentLevelBoard();
}

void MemoryMatchCardsModeController::BuildCurrentLevelBoard() {
  currentBoardLevel = isSessionWarmupBoard ? 1 : std::max(1, preferences().number(levelKey, 1));
  resolvedPairsCount = wrongAttemptsCount = 0;
  firstSelectedCard = nullptr;
  isInputLocked_ = true;
  GamePlayUI::Instance()->isHelpLevel = child().GetCurrentChildValueInt(helpKey) == 0;

  std::vector<std::pair<int, int>> cards;
  for (const auto& [first, second] : GenerateUniquePairs(currentBoardLevel)) {
    cards.emplace_back(first, second);
    cards.emplace_back(first * second, 0);
  }
  ExtentionMenthods::Shuffle(cards);
  const std::vector<Ref<Object>> views = gridRoot->children();
  for (std::size_t i = 0; i < views.size(); ++i) {
    viewOf(views[i]).Initialize(cards[i].first, cards[i].second);
    killTweens(*views[i]);
    views[i]->placement().setScale(0);
  }
  start(PlayBoardIntroSequence());
}

Sequence MemoryMatchCardsModeController::PlayBoardIntroSequence() {
  mainBoard->placement().setScale(0);
  tweenScale(mainBoard, 1, 0.4).ease(Ease::OutBack);
  co_await seconds(0.4);
  const Wait beat = seconds(0.05);
  for (const Ref<Object>& card : gridRoot->children()) {
    tweenScale(card, 1, 0.25).ease(Ease::OutBack);
    play(cardSound);
    co_await beat;
  }
  co_await seconds(0.25);
  isInputLocked_ = false;
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(CurrentLanguage::code() == "EN" ? lion->TileCrashModeInstructionAnimation(modeInstructionSound)
                                              : lion->ShowingAlphabats(1));
  if (child().GetCurrentChildValueInt(helpKey) == 0 && wantsHints()) {
    child().SetCurrentChildValue(helpKey, "1", true);
    pointAfter(0);
  } else {
    armHint();
  }
}

// The hand

void MemoryMatchCardsModeController::armHint() {
  CheckForHelp(true);
  if (GamePlayUI::Instance()->isHelpLevel || wantsHints()) pointAfter(idleHintDelaySeconds);
}

std::pair<Ref<Object>, Ref<Object>> MemoryMatchCardsModeController::firstOpenPair() const {
  const std::vector<Ref<Object>> cards = gridRoot->children();
  const auto isOpen = [](const Ref<Object>& card) { return card->get<Button>()->interactable(); };
  for (const Ref<Object>& question : cards)
    if (isOpen(question) && viewOf(question).isQuestion)
      for (const Ref<Object>& answer : cards)
        if (isOpen(answer) && !viewOf(answer).isQuestion &&
            viewOf(answer).AnswerValue == viewOf(question).AnswerValue)
          return {question, answer};
  return {};
}

void MemoryMatchCardsModeController::showHelp() {
  const auto [question, answer] = firstOpenPair();
  if (question && !firstSelectedCard) hand().ShowHelpPath({question, answer});
}

// Taps

void MemoryMatchCardsModeController::OnCardTapped(Ref<Object> card) {
  if (isInputLocked_) return;
  armHint();
  play(cardSound);
  if (card == firstSelectedCard) {
    viewOf(card).SetSelected(false);
    firstSelectedCard = nullptr;
    return;
  }
  viewOf(card).SetSelected(true);
  punchScale(card, {0.06f, 0.06f, 0}, 0.2, 2, 0.3f);
  if (!firstSelectedCard) {
    firstSelectedCard = card;
    return;
  }
  isInputLocked_ = true;
  start(EvaluatePair(firstSelectedCard, card));
}

Sequence MemoryMatchCardsModeController::EvaluatePair(Ref<Object> first, Ref<Object> second) {
  co_await seconds(0.35);
  firstSelectedCard = nullptr;
  const MemoryMatchCardView &a = viewOf(first), &b = viewOf(second);
  if (a.isQuestion != b.isQuestion && a.AnswerValue == b.AnswerValue)
    co_await HandleCorrectPair(first, second);
  else
    co_await HandleWrongPair(first, second);
  isInputLocked_ = isSolved();
}

Sequence MemoryMatchCardsModeController::HandleCorrectPair(Ref<Object> first, Ref<Object> second) {
  LionSpineAnimationController::Instance()->NewLionCorrectAnimation();
  play(correctMatchSound);
  for (const Ref<Object>& card : {first, second}) {
    viewOf(card).SetCorrectMatched();
    tweenScale(card, 1.08f, 0.2).ease(Ease::OutQuad);
  }
  co_await seconds(0.35);
  for (const Ref<Object>& card : {first, second}) {
    effect("ring", *gridRoot, card->placement().anchoredPosition());
    tweenScale(card, 0, 0.3).ease(Ease::InBack);
  }
  ++resolvedPairsCount;
  co_await seconds(0.3);
  if (!isSolved()) co_return;
  child().SetCurrentChildValue(helpKey, "1", true);
  GamePlayUI::Instance()->isHelpLevel = false;
  CheckForHelp(true);
  start(HandleLevelCompleteSequence());
}

Sequence MemoryMatchCardsModeController::HandleWrongPair(Ref<Object> first, Ref<Object> second) {
  LionSpineAnimationController::Instance()->WrongAnimationCall();
  play(wrongMatchSound);
  for (const Ref<Object>& card : {first, second}) {
    viewOf(card).SetWrong(true);
    viewOf(card).PlayWrongShakeAnimation();
  }
  co_await seconds(0.8);
  for (const Ref<Object>& card : {first, second}) viewOf(card).SetWrong(false);
  if (++wrongAttemptsCount < wrongAttemptsForHint) co_return;
  wrongAttemptsCount = 0;
  if (GamePlayUI::Instance()->isHelpLevel || wantsHints()) pointAfter(0);
}

// The end of a board

Sequence MemoryMatchCardsModeController::HandleLevelCompleteSequence() {
  play(confiticheer, 0.4f);
  tweenScale(mainBoard, 0, 0.4).after(0.6).ease(Ease::InCubic);
  co_await completeLevel();
  goOnAfter(5);
}

void MemoryMatchCardsModeController::OnNextButtonClicked() {
  if (!isSolved()) return;
  Round::OnNextButtonClicked();
  if (!std::exchange(isSessionWarmupBoard, false)) preferences().set(levelKey, currentBoardLevel + 1);
  BuildCurrentLevelBoard();
}
