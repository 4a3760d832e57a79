#include "modes/fun/MemoryMatchCardsModeController.h"

#include <algorithm>

#include "core/ExtentionMenthods.h"
#include "core/ThisRun.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/InputController.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/questions/Choices.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* levelKey = "MemoryMatchCards_CurrentLevel";
constexpr const char* helpKey = "MemoryMatchCardsModeHelpCompleteStatus";
constexpr float idleHintDelaySeconds = 10;
constexpr int wrongAttemptsForHint = 3;
/// Two cards beside each other: from their middle to that of each, and how far from the mat's they may meet.
constexpr float halfPair = 96, farthestPair = 215;
/// "=" covers the cards' edges where they meet: what stands on them moves so far aside, and is smaller.
constexpr float besideEquals = 12, sizeBesideEquals = 0.9f;
/// Where the mat hangs, and where the one that is done does: beside Next.
constexpr Vec2 matPlace{137, -31}, donePlace{58, 0};

MultiUserController& child() { return *MultiUserController::Instance(); }
MemoryMatchCardView& viewOf(const Ref<Object>& card) { return *card->get<MemoryMatchCardView>(); }

/// It and its partner have just been tapped; they leave in a moment.
bool isFound(const Ref<Object>& card) {
  const MemoryMatchCardView& view = viewOf(card);
  return view.judgedWith && view.isPartnerOf(viewOf(view.judgedWith));
}
bool isOpen(const Ref<Object>& card) { return card->get<Button>()->interactable() && !isFound(card); }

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
  rest();
}

void MemoryMatchCardView::rest() {
  judgedWith = nullptr;
  SetSelected(false);
  killTweens(object());
  placement().setRotation(0);
  placement().setScale(object().get<Button>()->interactable() ? 1.f : 0.f);
}

bool MemoryMatchCardView::isPartnerOf(const MemoryMatchCardView& other) const {
  return isQuestion != other.isQuestion && AnswerValue == other.AnswerValue;
}

void MemoryMatchCardView::SetSelected(bool on) {
  object().child("Selected")->setActive(on);
  object().child("Wrong")->setActive(false);
  killTweens(object());
  tweenScale(object(), on ? 1.08f : 1, 0.2).ease(Ease::OutBack);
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

void MemoryMatchCardsModeController::onActive() {
  Round::onActive();
  HandHelp_Gameplay::OnTapShown.add(this, &MemoryMatchCardsModeController::lightShown);
  if (currentBoardLevel == 0) return;
  // It was hidden in the middle of a board, which ended whatever was going on.
  clearMat();
  for (const Ref<Object>& card : gridRoot->children()) viewOf(card).rest();
  firstSelectedCard = nullptr;
  isDealt_ = true;
  if (isSolved())
    start(HandleLevelCompleteSequence());
  else
    armHint();
}

void MemoryMatchCardsModeController::onInactive() {
  HandHelp_Gameplay::OnTapShown.remove(this, &MemoryMatchCardsModeController::lightShown);
  Round::onInactive();
}

void MemoryMatchCardsModeController::OnGameStart() {
  struct Played {
    bool warmup = false;
  };
  isSessionWarmupBoard = !std::exchange(thisChild<Played>().warmup, true);
  BuildCurrentLevelBoard();
}

void MemoryMatchCardsModeController::BuildCurrentLevelBoard() {
  currentBoardLevel = isSessionWarmupBoard ? 1 : child().GetCurrentChildLevel(levelKey, 1);
  resolvedPairsCount = wrongAttemptsCount = 0;
  firstSelectedCard = nullptr;
  isDealt_ = false;
  GamePlayUI::Instance()->isHelpLevel = child().GetCurrentChildValueInt(helpKey) == 0;

  std::vector<std::pair<int, int>> cards;
  for (const auto& [first, second] : GenerateUniquePairs(currentBoardLevel)) {
    cards.emplace_back(first, second);
    cards.emplace_back(first * second, 0);
  }
  ExtentionMenthods::Shuffle(cards);
  clearMat();
  const std::vector<Ref<Object>> views = gridRoot->children();
  for (std::size_t i = 0; i < views.size(); ++i) {
    viewOf(views[i]).Initialize(cards[i].first, cards[i].second);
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
  isDealt_ = true;
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  InputController::Instance()->EnableInput();
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(CurrentLanguage::code() == "EN" ? lion->TileCrashModeInstructionAnimation(modeInstructionSound)
                                              : lion->ShowingAlphabats(1));
  if (child().GetCurrentChildValueInt(helpKey) == 0 && wantsHints()) {
    child().SetCurrentChildValue(helpKey, "1", true);
    GamePlayUI::Instance()->isHelpLevel = false;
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

Ref<Object> MemoryMatchCardsModeController::partnerOf(const Ref<Object>& card) const {
  for (const Ref<Object>& other : gridRoot->children())
    if (isOpen(other) && viewOf(other).isPartnerOf(viewOf(card))) return other;
  return nullptr;
}

std::pair<Ref<Object>, Ref<Object>> MemoryMatchCardsModeController::firstOpenPair() const {
  for (const Ref<Object>& card : gridRoot->children())
    if (isOpen(card) && viewOf(card).isQuestion) return {card, partnerOf(card)};
  return {};
}

void MemoryMatchCardsModeController::showHelp() {
  isGuided_ = true;
  // Who has chosen a card is shown the other one.
  if (firstSelectedCard) return tapAt(*partnerOf(firstSelectedCard), {-10, -38});
  if (const auto [question, answer] = firstOpenPair(); question) hand().ShowHelpPath({question, answer});
}

void MemoryMatchCardsModeController::lightShown(Ref<Object> card) {
  if (viewOf(card).isQuestion) {
    for (const Ref<Object>& one : lit_) viewOf(one).light(false);
    lit_.clear();
  }
  viewOf(card).light(true);
  lit_.push_back(card);
}

void MemoryMatchCardsModeController::hideHelp() {
  Round::hideHelp();
  for (const Ref<Object>& card : std::exchange(lit_, {}))
    if (card != firstSelectedCard) viewOf(card).light(false);
}

// Taps

bool MemoryMatchCardsModeController::isBusy() const {
  return !isDealt_ || std::ranges::any_of(gridRoot->children(), [](const Ref<Object>& card) {
    return bool(viewOf(card).judgedWith);
  });
}

void MemoryMatchCardsModeController::OnCardTapped(Ref<Object> card) {
  MemoryMatchCardView& view = viewOf(card);
  if (!isDealt_ || !isOpen(card)) return;
  const bool wasGuided = std::exchange(isGuided_, false);
  armHint();
  play(cardSound);
  const Ref<Object> first = std::exchange(firstSelectedCard, nullptr);
  if (card == first) return view.SetSelected(false);
  // One that was wrong a moment ago may be right now.
  if (view.judgedWith) view.rest();
  view.SetSelected(true);
  if (first) {
    start(EvaluatePair(first, card));
    return;
  }
  firstSelectedCard = card;
  // The hand goes on to the other one.
  if (wasGuided) pointAfter(1.5f);
}

Sequence MemoryMatchCardsModeController::EvaluatePair(Ref<Object> first, Ref<Object> second) {
  viewOf(first).judgedWith = second;
  viewOf(second).judgedWith = first;
  co_await seconds(0.35);
  if (viewOf(first).isPartnerOf(viewOf(second))) {
    if (!viewOf(first).isQuestion) std::swap(first, second);
    start(HandleCorrectPair(first, second));
  } else {
    co_await HandleWrongPair(first, second);
  }
}

Sequence MemoryMatchCardsModeController::HandleCorrectPair(Ref<Object> question, Ref<Object> answer) {
  const bool isLast = ++resolvedPairsCount == TotalPairs;
  LionSpineAnimationController::Instance()->NewLionCorrectAnimation();
  play(correctMatchSound);
  // The cards themselves are gone at once, so that the next ones can be chosen; copies of them fly.
  const Vec2 from = question->placement().anchoredPosition(), to = answer->placement().anchoredPosition();
  const Vec2 middle{std::clamp((from.x + to.x) / 2, -farthestPair, farthestPair), (from.y + to.y) / 2};
  std::vector<Ref<Object>> pair;
  for (const Ref<Object>& card : {question, answer}) {
    viewOf(card).SetCorrectMatched();
    viewOf(card).rest();
    effect("card-leaves", *mainBoard, card->placement().anchoredPosition(), true);
    const Ref<Object> flying = pair.emplace_back(copyOfFound(card));
    flying->placement().setScale(1);
    tweenScale(flying, 1.1f, 0.3).ease(Ease::OutBack).loops(2, Loop::ThereAndBack);
    const float side = card == question ? -halfPair : halfPair;
    tweenPosition(flying, middle + Vec2{side, 0}, 0.45).after(0.15).ease(Ease::InOutQuad);
  }
  co_await seconds(0.6);
  play(pairSound);
  effect("pair-found", *mainBoard, middle);
  for (const Ref<Object>& card : pair) punchScale(card, {0.1f, 0.1f, 0}, 0.25, 2, 0.3f);
  co_await seconds(0.55);
  for (const Ref<Object>& card : pair) {
    tweenPosition(card, middle + Vec2{0, 60}, 0.3).ease(Ease::InQuad);
    tweenScale(card, 0, 0.3).ease(Ease::InBack);
  }
  co_await seconds(0.3);
  for (const Ref<Object>& card : pair) destroy(*card);
  if (!isLast) co_return;
  child().SetCurrentChildValue(helpKey, "1", true);
  GamePlayUI::Instance()->isHelpLevel = false;
  CheckForHelp(true);
  co_await HandleLevelCompleteSequence();
}

Ref<Object> MemoryMatchCardsModeController::copyOfFound(const Ref<Object>& card) const {
  const Ref<Object> made = copy(*card, &*flight), label = made->child("Text");
  tweenX(label, viewOf(card).isQuestion ? -besideEquals : besideEquals, 0.45).after(0.15);
  tweenScale(label, sizeBesideEquals, 0.45).after(0.15);
  return made;
}

Sequence MemoryMatchCardsModeController::HandleWrongPair(Ref<Object> first, Ref<Object> second) {
  LionSpineAnimationController::Instance()->WrongAnimationCall();
  play(wrongMatchSound);
  // A quick child may have taken one of them for the next pair.
  const std::pair<Ref<Object>, Ref<Object>> pair[] = {{first, second}, {second, first}};
  for (const auto& [card, other] : pair) {
    if (viewOf(card).judgedWith != other) continue;
    viewOf(card).SetWrong(true);
    viewOf(card).PlayWrongShakeAnimation();
  }
  co_await seconds(0.8);
  for (const auto& [card, other] : pair) {
    if (viewOf(card).judgedWith != other) continue;
    viewOf(card).judgedWith = nullptr;
    viewOf(card).SetWrong(false);
  }
  if (++wrongAttemptsCount < wrongAttemptsForHint) co_return;
  wrongAttemptsCount = 0;
  if (GamePlayUI::Instance()->isHelpLevel || wantsHints()) pointAfter(0);
}

// The end of a board

Sequence MemoryMatchCardsModeController::HandleLevelCompleteSequence() {
  play(confiticheer, 0.4f);
  showAllPairs();
  co_await completeLevel();
  goOnAfter(5);
}

void MemoryMatchCardsModeController::showAllPairs() {
  tweenScale(mainBoard, 0.78f, 0.5).ease(Ease::InOutQuad);
  tweenPosition(mainBoard, donePlace, 0.5).ease(Ease::InOutQuad);
  const std::vector<Ref<Object>> cards = gridRoot->children();
  std::size_t place = 0;
  double at = 0.4;
  for (const Ref<Object>& question : cards) {
    if (!viewOf(question).isQuestion) continue;
    const auto answer = std::find_if(cards.begin(), cards.end(), [&](const Ref<Object>& card) {
      return viewOf(card).isPartnerOf(viewOf(question));
    });
    tweenScale(equals->child(place / 2), 1, 0.3).after(at + 0.15).ease(Ease::OutBack);
    for (const Ref<Object>& card : {question, *answer}) {
      const Ref<Object> shown = copyOfFound(card);
      shown->placement().setAnchoredPosition(cards[place++]->placement().anchoredPosition());
      shown->placement().setScale(0);
      tweenScale(shown, 1, 0.3).after(at).ease(Ease::OutBack);
    }
    at += 0.12;
  }
}

void MemoryMatchCardsModeController::clearMat() {
  for (const Ref<Object>& copy : flight->children()) destroy(*copy);
  for (const Ref<Object>& sign : equals->children()) {
    killTweens(sign);
    sign->placement().setScale(0);
  }
  killTweens(mainBoard);
  mainBoard->placement().setScale(1);
  mainBoard->placement().setAnchoredPosition(matPlace);
}

void MemoryMatchCardsModeController::OnNextButtonClicked() {
  if (!isSolved()) return;
  Round::OnNextButtonClicked();
  BackgroundMusicController::Instance()->startGamePlayMusic();
  if (!std::exchange(isSessionWarmupBoard, false))
    child().SetCurrentChildValue(levelKey, std::to_string(currentBoardLevel + 1), true);
  BuildCurrentLevelBoard();
}
