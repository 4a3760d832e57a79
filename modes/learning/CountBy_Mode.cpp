#include "modes/learning/CountBy_Mode.h"

#include <numeric>

#include "core/CurrentMode.h"
#include "core/ThisRun.h"
#include "core/language/CurrentLanguage.h"
#include "core/motion/TweenObjectKill.h"
#include "core/screens/InputController.h"
#include "engine/animation/Animator.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Timeline.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "gameplay/DropZone.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"
#include "gameplay/choosing/TableChoice.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "localisation/texts/LocalizationExtention.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr int leaves = 10;

/// What belongs to the flower's colour: petals and leaves that rain down, and the light behind a held tile.
struct FlowerEffects {
  const char *flower, *leaf, *tile;
};
constexpr FlowerEffects effectsOf[] = {{"pink_flower", "yellow_leaf", "ans_back_pink_mode_3"},
                                       {"blue_flower", "yellow_leaf", "ans_back_blue_mode_3"},
                                       {"orange_flower", "red_leaf", "ans_back_orange_mode_3"}};

struct Flowers {
  int solved = 0;
  /// Of hidden numbers, not used yet.
  std::vector<int> counts;
};

constexpr Vec2 middleOfSign{251, -204}, roomOnSign{146, 76};
constexpr float lettersOnSign = 30;
/// A "?" shines on its slot, and is pale on a petal that still waits: yellow can hardly be seen there.
const Colour markOnSlot = Colour::hex(0xFFC73C), markOnPetal = Colour::hex(0xFFF3D8);

Ref<Graphic> textOf(const Ref<Object>& part) { return part->get<Text>(); }
Ref<Graphic> imageOf(const Ref<Object>& part) { return part->get<Image>(); }

/// "big-Leaf" or "small-Leaf"
void move(const Ref<Object>& leaf, const char* part, const char* trigger) {
  leaf->child(part)->get<Animator>()->setTrigger(trigger);
}

void fadeMark(const Ref<Object>& leaf, float slot, float mark, double seconds) {
  tweenAlpha(imageOf(leaf->child("Result/SubResult/Image")), slot, seconds);
  const Ref<Graphic> text = textOf(leaf->child("Result/SubResult/txt-answer"));
  text->setColour((slot > 0 ? markOnSlot : markOnPetal).withAlpha(text->colour().a));
  tweenAlpha(text, mark, seconds);
}

/// Behind the flower: in front of it, they would turn an 8 into a 3.
void rain(const char* petals, Object& board) { effect(petals, board, {3, -25}, true); }

/// A picture swells, and a number springs up when its leaf has opened.
void pulse(const Ref<Object>& picture, double delay = 0) {
  TweenObjectKill::watch(*picture);
  timeline()
      .append(tweenScale(picture, 1.2f, 0.22))
      .append(tweenScale(picture, 0.9f, 0.24))
      .append(tweenScale(picture, 1, 0.22))
      .after(delay);
}
void springUp(const Ref<Object>& number, double delay = 0) {
  TweenObjectKill::watch(*number);
  timeline()
      .append(tweenScale(number, 1.4f, 0.15))
      .append(tweenScale(number, 0.8f, 0.1))
      .append(tweenScale(number, 1.2f, 0.11))
      .append(tweenScale(number, 1, 0.12))
      .after(delay + 0.42);
}

}  // namespace

void CountBy_Mode::onCreate() {
  board = object().child("ModeGameplay/Main-Board");
  Answer_Board = object().child("ModeGameplay/Answer-Board");
  isHelpLevel = MultiUserController::Instance()->GetCurrentChildValueInt("isModeCountByHelp") == 0;
  DisplayFlowerId = isHelpLevel ? 1 : std::max(preferences().number("CountByDisplay_Bg", 0), 0) % 3 + 1;
  preferences().set("CountByDisplay_Bg", DisplayFlowerId);
  Ans_Back_ParticleName = effectsOf[DisplayFlowerId - 1].tile;
}

void CountBy_Mode::onFirstFrame() {
  // Until the flower has opened.
  InputController::Instance()->DisableInput();
  GamePlayUI::Instance()->isHelpLevel = isHelpLevel;
}

void CountBy_Mode::onInactive() {
  TileMode::onInactive();
  eventSystem().setMultiTouch(true);
}

Ref<Object> CountBy_Mode::leaf(int multiplier) const {
  return TopPanel->child("Table/Option_" + std::to_string(multiplier));
}

bool CountBy_Mode::hides(int multiplier) const {
  return std::find(lstResultNumber.begin(), lstResultNumber.end(), multiplier) != lstResultNumber.end();
}

// A new flower

Sequence CountBy_Mode::OnLoadData(bool isFromChangeNumber) {
  InputController::Instance()->DisableInput();
  NumberSelection_Gameplay::over(object()).EnableDisableNumberSelectButton(false);
  if (isFromChangeNumber) co_await clearBoard();
  makeFlower();
  eventSystem().setMultiTouch(false);
  co_await sayTitle();

  const Ref<Object> heart = TopPanel->child("Yellow-Flower");
  pulse(heart);
  pulse(heart->child(0), 0.06);
  rain(effectsOf[DisplayFlowerId - 1].leaf, *board);
  once(*this, "FlowerParticles", 1.3);
  co_await setLeafDisplayAnimation();
  co_await seconds(0.5);
  start(setAnswerPanelData());
  co_await setLeafQuestionAnimationLight();
  co_await setBigLeafDisplayCloseAnimation();
}

Sequence CountBy_Mode::clearBoard() {
  const Ref<Object> old = std::exchange(TopPanel, nullptr);
  tweenScale(old, 0, 0.3);
  for (const Ref<Object>& tile : tiles()) vanish(*tile);
  tweenLocalX(Answer_Board, 900, 1);
  co_await seconds(0.3);
  destroy(*old);
}

void CountBy_Mode::makeFlower() {
  TableNumber = TableChoice::current().chosen();
  preferences().set("Mode_First_Number", TableNumber);
  hideNumbers();
  TopPanel = copy(*TopPanel_Clone, &*board);
  TopPanel->setName("Top-Panel");
  writeTitle();
  for (int multiplier = 1; multiplier <= leaves; ++multiplier) writeLeaf(multiplier);
}

void CountBy_Mode::hideNumbers() {
  // Two at first, then three, and later each count once before any comes again.
  auto& [solved, counts] = thisChild<Flowers>();
  if (counts.empty()) counts = {2, 3, 4, 5};
  const int drawn = engine::random().whole(0, static_cast<int>(counts.size()));
  Total_Display_Quetions = solved < 2 ? 2 + solved : counts[static_cast<std::size_t>(drawn)];
  std::erase(counts, Total_Display_Quetions);
  Total_True_Answer = WrongAnswer = 0;

  lstResultNumber.resize(leaves);
  std::iota(lstResultNumber.begin(), lstResultNumber.end(), 1);
  // In a help round the first leaf is one of them.
  ExtentionMenthods::Shuffle(lstResultNumber);
  if (isHelpLevel)
    std::iter_swap(lstResultNumber.begin(), std::find(lstResultNumber.begin(), lstResultNumber.end(), 1));
  lstResultNumber.resize(static_cast<std::size_t>(Total_Display_Quetions));
  std::sort(lstResultNumber.begin(), lstResultNumber.end());
}

void CountBy_Mode::writeLeaf(int multiplier) {
  const Ref<Object> place = leaf(multiplier), value = place->child("big-Leaf/txt-value");
  showNumber(*place->child("small-Leaf/txt-multiple"), multiplier);
  showNumber(*value, TableNumber * multiplier);
  if (!hides(multiplier)) return;
  const Ref<Object> gap = copy(*CountBy_Result, &*place);
  gap->setName("Result");
  gap->placement().setRotation(value->placement().rotation());
  gap->placement().setScale(0);
  gap->child("SubResult/txt-answer")->get<Text>()->setString(ArabicLanguageController::questionMark());
  gap->get<DropZone>()->finalResultValue = TableNumber * multiplier;
  gap->get<DropZone>()->setEnabled(false);
}

void CountBy_Mode::writeTitle() {
  const Ref<Object> heart = TopPanel->child("Yellow-Flower/Text"), sign = TopPanel->child("txt-title");
  showNumber(*heart, TableNumber);
  const std::string number = heart->get<Text>()->string();
  const bool isReadFromRight = ArabicLanguageController::Instance()->IsArabicLanguage;
  heart->get<Text>()->setString(isReadFromRight ? "×" + number : number + "×");

  Text& words = *sign->child("Text")->get<Text>();
  // Where the words begin with the number, it stands above them; other words have the sign to themselves.
  const std::string id = "txt_xx_times_table", gap = CurrentLanguage::code() == "GU" ? "###" : "### ";
  if (LocaleManager::Instance()->GetTextFromID(id).starts_with(gap)) {
    showNumber(*TopPanel->child("txt-title-number/Text"), TableNumber);
    return LocalizationExtention::setFormattedTextWithID(words, id, {gap, ""});
  }
  sign->placement().setAnchoredPosition(middleOfSign);
  sign->placement().setSize(roomOnSign);
  words.setLargest(lettersOnSign);
  LocalizationExtention::setFormattedTextWithID(words, id, {"###", number});
}

Sequence CountBy_Mode::sayTitle() {
  const Ref<Graphic> number = textOf(TopPanel->child("txt-title-number/Text")),
                     words = textOf(TopPanel->child("txt-title/Text"));
  const bool isApart = !number->object().get<Text>()->string().empty();
  tweenAlpha(isApart ? number : words, 1, 0.6);
  co_await say(std::to_string(TableNumber), 0.1f);
  tweenAlpha(words, 1, 0.6);
  co_await say("Times Table", 0.1f);
}

void CountBy_Mode::FlowerParticles() { rain(effectsOf[DisplayFlowerId - 1].flower, *board); }

Sequence CountBy_Mode::setLeafDisplayAnimation() {
  play(FlowerShow);
  tweenScale(TopPanel->child("Table/Back"), 1, 1.1).ease(Ease::OutBack);
  const Wait beat = seconds(0.1);
  for (int multiplier = 1; multiplier <= leaves; ++multiplier) {
    const Ref<Object> opening = leaf(multiplier);
    move(opening, "small-Leaf", "Small_leaf");
    springUp(opening->child("small-Leaf/txt-multiple"));
    move(opening, "big-Leaf", "Big_leaf");
    springUp(opening->child(hides(multiplier) ? "Result" : "big-Leaf/txt-value"), 0.03);
    co_await beat;
  }
}

Sequence CountBy_Mode::setLeafQuestionAnimationLight() {
  const Wait beat = seconds(0.1);
  for (const int multiplier : lstResultNumber) {
    const Ref<Object> waiting = leaf(multiplier);
    tweenAlpha(imageOf(waiting->child("big-Leaf")), 0.3f, 0.3);
    fadeMark(waiting, 0, 0.8f, 0.3);
    tweenAlpha(imageOf(waiting->child("small-Leaf")), 0.3f, 0.3);
    tweenAlpha(textOf(waiting->child("small-Leaf/txt-multiple")), 0.3f, 0.3);
    co_await beat;
  }
}

// A question

Sequence CountBy_Mode::setBigLeafDisplayCloseAnimation() {
  const Ref<Object> opening = leaf(lstResultNumber[static_cast<std::size_t>(Total_True_Answer)]);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->ShowingAlphabats(1));
  play(FlowerOpenClose, 1);
  fadeMark(opening, 0, 0, 0.3);
  move(opening, "big-Leaf", "Big_leaf_close");
  co_await seconds(0.1);
  move(opening, "small-Leaf", "Big_leaf_close");
  co_await seconds(1);
  opening->child("Result")->placement().setScale(0);
  move(opening, "small-Leaf", "Small_leaf");
  imageOf(opening->child("small-Leaf"))->setAlpha(1);
  tweenAlpha(textOf(opening->child("small-Leaf/txt-multiple")), 1, 0.01);
  co_await seconds(0.1);
  move(opening, "big-Leaf", "Big_leaf");
  imageOf(opening->child("big-Leaf"))->setAlpha(1);
  fadeMark(opening, 1, 1, 0.01);
  springUp(opening->child("Result"), 0.03);
  co_await seconds(0.6);
  letPlay();
}

std::vector<int> CountBy_Mode::chooseAnswers() const {
  const int answer = slotToFill()->get<DropZone>()->finalResultValue;
  const int count = CurrentMode::Instance()->displayAnswerInMode;
  std::vector<int> answers =
      answersAround(answer, isHelpLevel ? 3 : count, isHelpLevel ? 3 : 5, Other_Result_Max);
  if (isHelpLevel && Total_True_Answer == 0)
    std::swap(answers[0], answers[1]);
  else
    mix(answers);
  return answers;
}

Sequence CountBy_Mode::setAnswerPanelData() {
  const bool isFirst = Total_True_Answer == 0;
  GamePlayUI::Instance()->isDragObject = true;
  QuestionAnim = leaf(lstResultNumber[static_cast<std::size_t>(Total_True_Answer)]);
  for (const Ref<Object>& tile : tiles()) destroy(*tile);
  if (isFirst) tweenLocalX(Answer_Board, 385, 0.5);
  co_await seconds(0.3);
  makeTiles(chooseAnswers());
  co_await seconds(0.3);
  // They keep their places when one is taken.
  Answer_Board->get<LayoutGroup>()->setEnabled(false);
  for (const Ref<Object>& tile : tiles()) {
    popIn(*tile);
    play(GamePlaySounds::Instance()->ObjShowSound);
    co_await seconds(0.1);
  }
  // Above its neighbours, it takes what is dropped beside it as well.
  QuestionAnim->setSiblingIndex(leaves);
  slotToFill()->get<DropZone>()->setEnabled(true);
  if (isFirst && GamePlayUI::Instance()->GameModeScreenCount == 1)
    PlayObjectSound("Let's learn multiplication tables!");
}

void CountBy_Mode::letPlay() {
  shakeQuestionFromNowOn();
  isClickObjectSound = true;
  InputController::Instance()->EnableInput();
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
  NumberSelection_Gameplay& selector = NumberSelection_Gameplay::over(object());
  selector.EnableDisableNumberSelectButton(true);
  if (selector.CheckForHelp_NumberSelector() == 0) CheckForHelp(false);
}

Ref<Object> CountBy_Mode::slotToFill() const {
  return QuestionAnim ? QuestionAnim->child("Result") : nullptr;
}

Ref<Object> CountBy_Mode::questionMark() const {
  const Ref<Object> slot = slotToFill();
  return slot ? slot->child("SubResult/txt-answer") : nullptr;
}

void CountBy_Mode::QuestionAnimRandom() {
  const Ref<Object> slot = slotToFill();
  if (!slot) return;
  TileMode::QuestionAnimRandom();
  pulse(slot->child("SubResult/Image"));
  effect("Que_higlight", *slot->child("SubResult"), {0, 0}, true);
  move(QuestionAnim, "big-Leaf", "Big_leaf_idle");
}

void CountBy_Mode::onLeafClick(Ref<Object> pressed) {
  const Ref<Object> gap = pressed->parent()->child("Result");
  if (!gap) return onTopPanelObjectClick(pressed->child(0));
  if (!InputController::canInput()) return;
  pulse(gap->child("SubResult"));
  play(GamePlaySounds::Instance()->ObjShowSound);
}

void CountBy_Mode::speakElement(Object& label) {
  pulse(label);
  speak(label);
}

// An answer

void CountBy_Mode::onResultWrong(Ref<Object> target) {
  ++WrongAnswer;
  TileMode::onResultWrong(target);
}

void CountBy_Mode::OnResultSuccessfully(Ref<Object> tile) {
  GamePlayUI::Instance()->isHelpLevel = false;
  MultiUserController::Instance()->SetCurrentChildValue("isModeCountByHelp", "1", true);
  InputController::Instance()->DisableInputForDelay(1.5f);
  cancel(*this, "QuestionAnimRandom");
  hush();
  play(GamePlaySounds::Instance()->ObjPickRightPlace, 0.1f);
  settle(*tile);
  const int multiplier = lstResultNumber[static_cast<std::size_t>(Total_True_Answer++)];
  report(TableNumber, multiplier, TableNumber * multiplier, std::exchange(WrongAnswer, 0));
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->isObjectiveMove = false;
  if (isSolved()) {
    recordBoard();
    lion->HappyJump(false);
    NumberSelection_Gameplay::over(object()).HideButton();
  } else {
    if (Total_True_Answer > 1) Rabbit_Gameplay::Instance()->RabbitEnterWithBoard();
    lion->MotivateAnimation(Total_True_Answer);
  }
  start(OnResultSuccessfullyAnimation(tile), "OnResultSuccessfullyAnimation");
  CheckForHelp(false);
}

void CountBy_Mode::recordBoard() const {
  ++thisChild<Flowers>().solved;
  TableChoice::current().advance();
  MultiUserController& child = *MultiUserController::Instance();
  const std::string boards = child.GetCurrentChildValueString("isModeCountByFixEquation");
  if (isHelpLevel || std::count(boards.begin(), boards.end(), ';') > 3) return;
  child.SetCurrentChildValue(
      "isModeCountByFixEquation",
      boards + std::to_string(TableNumber) + "_" + std::to_string(Total_Display_Quetions) + ";", true);
}

Sequence CountBy_Mode::OnResultSuccessfullyAnimation(Ref<Object> tile) {
  const Ref<Object> filled = std::exchange(QuestionAnim, nullptr), slot = filled->child("Result"),
                    value = filled->child("big-Leaf/txt-value"), button = tile->child("Ans_Button");
  co_await seconds(0.02);
  GamePlayUI::Instance()->isDragObject = true;
  dropGlow(*tile);
  tile->placement().setAnchoredPosition({0, 0});
  effect("font_back_effect_mode_3", *slot, {0, 0}, true);
  if (isSolved()) {
    effect("Board_Particles_1", *board, {0, 0}, true);
    play(GamePlaySounds::Instance()->TaskCompleteboardsurrounding);
    GamePlayUI::Instance()->PlaySoundTaskOverCondition();
  }
  move(filled, "big-Leaf", "Big_leaf_fitt");
  slot->child("SubResult")->setActive(false);
  tweenScale(button, 0.5f, 0.1).onComplete(bind([value, button] {
    tweenScale(value, 1, 0.5);
    tweenAlpha(textOf(value), 1, 0.5);
    tweenScale(button, 0.75f, 0.5);
    tweenAlpha(imageOf(button), 0, 0.5);
    tweenAlpha(textOf(button->child("Text")), 0, 0.5);
  }));
  co_await seconds(0.2);
  for (const Ref<Object>& other : tiles()) vanish(*other);
  co_await seconds(1);
  destroy(*slot);
  if (isSolved()) {
    co_await celebrate();
  } else {
    start(setAnswerPanelData());
    co_await setBigLeafDisplayCloseAnimation();
  }
}

Sequence CountBy_Mode::celebrate() {
  eventSystem().setMultiTouch(true);
  tweenLocalX(Answer_Board, 900, 1);
  co_await completeLevel();
  start(OncompleteAnimation(), "OncompleteAnimation");
}

Sequence CountBy_Mode::OncompleteAnimation() {
  co_await seconds(1);
  pulse(TopPanel->child("Yellow-Flower"));
  co_await seconds(0.6);
  const Wait beat = seconds(0.05);
  for (const char* part : {"small-Leaf", "big-Leaf"}) {
    for (int multiplier = 1; multiplier <= leaves; ++multiplier) {
      move(leaf(multiplier), part, "leaf_level_comp");
      co_await beat;
    }
    co_await seconds(0.35);
  }
  co_await seconds(0.65);
  // From now on it sways in the wind.
  const Ref<Object> table = TopPanel->child("Table");
  tweenRotation(table, -5, 1).ease(Ease::InOutSine).onComplete(bind([table] {
    tweenRotation(table, 5, 2).ease(Ease::InOutSine).after(0.1).endless();
  }));
  co_await seconds(0.5);
  start(OncompleteWave(), "OncompleteWave");
}

Sequence CountBy_Mode::OncompleteWave() {
  const Wait beat = seconds(0.75);
  while (true) {
    move(TopPanel->child("Table/Option_" + lstNumberAnimation.draw()), "big-Leaf", "Big_leaf_idle");
    co_await beat;
  }
}

void CountBy_Mode::OnNextButtonClicked() {
  stop("OncompleteAnimation");
  stop("OncompleteWave");
}
