#include "modes/practice/Exam_Mode_2.h"

#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/EventSystem.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LineUp.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "gameplay/Slerp.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* helpKey = "isModeExamMode_2_Help";

int drawFactor(int highest) {
  const int drawn = engine::random().whole(1, highest + 1);
  const bool isStale = drawn == preferences().number("Mode_First_Number") ||
                       drawn == preferences().number("Mode_Second_Number");
  return isStale ? engine::random().whole(1, highest + 1) : drawn;
}

/// "Option_7" or "black_3"
int numberOf(const Object& key) { return std::stoi(key.name().substr(key.name().find('_') + 1)); }

}  // namespace

void Exam_Mode_2::onActive() {
  board = object().child("ModeGameplay/Main-Board");
  TopPanel = board->child("Top-Panel");
  Answer_Board = object().child("ModeGameplay/Answer-Board");
  Round::onActive();
}

void Exam_Mode_2::onInactive() {
  cancel(*this, "QuestionAnimRandom");
  Round::onInactive();
  eventSystem().setMultiTouch(true);
}

// The question

void Exam_Mode_2::onFirstFrame() {
  InputController::Instance()->DisableInput();
  isHelpLevel = MultiUserController::Instance()->GetCurrentChildValueInt(helpKey) == 0;
  chooseNumbers();
  expected_ = std::to_string(Final_Result);
  for (int digit = 0; digit <= 9; ++digit)
    showNumber(*Answer_Board->child("Option_" + std::to_string(digit) + "/Ans_Button/Text"), digit);
  const std::vector<Ref<Object>> all = slots();
  for (std::size_t i = 0; i < all.size(); ++i) all[i]->setActive(i < expected_.size());
}

void Exam_Mode_2::chooseNumbers() {
  First_Number = isHelpLevel ? 3 : drawFactor(12);
  Second_Number = isHelpLevel ? 4 : drawFactor(10);
  preferences().set("Mode_First_Number", First_Number);
  preferences().set("Mode_Second_Number", Second_Number);
  Final_Result = First_Number * Second_Number;
}

std::vector<Ref<Object>> Exam_Mode_2::slots() const {
  return TopPanel->child("Result/SubResult")->children();
}

void Exam_Mode_2::OnGameStart() { start(begin()); }

Sequence Exam_Mode_2::begin() {
  eventSystem().setMultiTouch(false);
  GamePlayUI::Instance()->OnExam_Mode_2_Font_Changes(static_cast<int>(expected_.size()));
  lineUp(TopPanel->children(), 20);
  showNumber(*TopPanel->child("First_Number/Text"), First_Number);
  showNumber(*TopPanel->child("Second_Number/Text"), Second_Number);
  showNumber(*TopPanel->child("Result/Text"), Final_Result);
  for (const Ref<Object>& slot : slots())
    slot->child("Text")->get<Text>()->setString(ArabicLanguageController::questionMark());
  showAnswerBox("ans-gray", 1, 0.6);
  co_await showRow();

  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->ShowingAlphabats(0));
  if (GamePlayUI::Instance()->GameModeScreenCount == 1) co_await say("Do you know the answer");
  co_await seconds(0.5);
  GamePlayUI::Instance()->EnableCloseButton();
  GamePlayUI::Instance()->isDragObject = false;
  isGameStart = isClickObjectSound = true;
  shakeFromNowOn();
  InputController::Instance()->EnableInput();
  if (isHelpLevel) showHelp();
}

Sequence Exam_Mode_2::showRow() {
  const Wait beat = seconds(0.2);
  for (const Ref<Object>& element : TopPanel->children()) {
    if (element->name() != "Result") {
      CommonAnimationController::Instance()->Text_Object_Scale_Fading_Animation(*element->child("Text"),
                                                                                false);
      co_await beat;
      continue;
    }
    for (const Ref<Object>& slot : slots()) {
      if (!slot->activeSelf()) continue;
      CommonAnimationController::Instance()->Text_Object_Scale_Fading_Animation(*slot->child("Text"), false);
      co_await beat;
    }
  }
}

void Exam_Mode_2::showAnswerBox(const char* look, float alpha, double seconds) {
  tweenAlpha(TopPanel->child("Result/AnswerBackground")->child(look)->get<Image>(), alpha, seconds);
}

// The slot that waits

void Exam_Mode_2::shakeFromNowOn() {
  cancel(*this, "QuestionAnimRandom");
  repeat(*this, "QuestionAnimRandom", 4, 4);
}

void Exam_Mode_2::QuestionAnimRandom() {
  if (InsertUserText.size() < expected_.size())
    CommonAnimationController::Instance()->Object_Question_Shake_Animation(
        *slots()[InsertUserText.size()]->child("Text"), 0);
}

void Exam_Mode_2::showHelp() {
  if (InsertUserText.size() < expected_.size())
    tapAt(*Answer_Board->child(std::string("Option_") + digitToShow()), {16, -82});
}

// The keys

void Exam_Mode_2::note(const GamePlaySounds::Clip& clip, Object& key, Vec2 place) {
  effect("musical_notes", key, place);
  play(clip);
}

void Exam_Mode_2::OnPointerDownCalled(PointerEvent& event) {
  if (!isGameStart) return;
  Object& key = *event.receiver->parent();
  note(lstWhiteKeySound[static_cast<std::size_t>(numberOf(key))], key, {0, 60});
  event.receiver->get<Image>()->setColour(Colour::hex(0xFFE57A));
  tweenScaleY(event.receiver, 0.97f, 0.05);
}

void Exam_Mode_2::OnPointerUpCalled(PointerEvent& event) {
  event.receiver->get<Image>()->setColour(Colour::hex(0xFFFFFF));
  tweenScaleY(event.receiver, 1, 0.05);
}

void Exam_Mode_2::OnPianoDownCalled(PointerEvent& event) {
  if (!isGameStart) return;
  note(lstBlackKeySound[static_cast<std::size_t>(numberOf(*event.receiver) - 1)], *event.receiver, {0, 40});
  event.receiver->get<Image>()->setPicture(pianoPressKeyDown);
}

void Exam_Mode_2::OnPianoUpCalled(PointerEvent& event) {
  event.receiver->get<Image>()->setPicture(pianoPressKeyUp);
}

void Exam_Mode_2::onNumberPressed(Ref<Object> button) {
  if (!isGameStart || !InputController::canInput() || InsertUserText.size() >= expected_.size()) return;
  const Ref<Object> key = button->parent();
  const char digit = key->name().back();
  // A new child is led from key to key.
  if (isHelpLevel && digit != digitToShow()) return;
  hideHelp();
  cancel(*this, "QuestionAnimRandom");
  sayNow(std::string(1, digit));
  InsertUserText += digit;
  if (InsertUserText.size() < expected_.size())
    InputController::Instance()->DisableInputForDelay(0.2f);
  else
    InputController::Instance()->DisableInput();  // until it has been checked
  start(fly(key, InsertUserText.size() - 1, digit));
}

Sequence Exam_Mode_2::fly(Ref<Object> key, std::size_t slot, char digit) {
  const Ref<Object> place = slots()[slot], popup = copy(*displayNumber, &*key);
  showNumber(*popup, digit - '0');
  popup->placement().setAnchoredPosition({0, -50});  // from the key's own digit
  popup->placement().setScale(0);
  popup->setActive(true);
  popup->setParent(&object(), Keep::PlaceOnScreen);  // over the piano
  tweenScale(popup, 0.9f, 0.15);
  co_await seconds(0.15);
  tweenRotation(popup, 8, 0.12).onComplete(bind([popup] { tweenRotation(popup, 0, 0.12); }));
  co_await seconds(0.24);
  const Ref<Text> text = place->child("Text")->get<Text>();
  tweenAlpha(text, 0, 0.5);
  tweenColour(popup->get<Text>(), Colour::hex(0xFFF3D8), 0.4);
  const Vec3 from = popup->placement().worldPosition(), to = place->placement().worldPosition();
  popup->get<Slerp>()->startAnimation(from.x, from.y, from.z, to.x, to.y, to.z);
  tweenScale(popup, 1.2f, 0.35);
  co_await seconds(Slerp::timeToTravel);
  destroy(*popup);
  showNumber(text->object(), digit - '0');
  text->setColour(Colour::hex(0xFFF3D8));
  punchScale(place->child("Text"), {0.25f, 0.25f, 0}, 0.35, 3, 0.3f);
  co_await seconds(0.5);
  if (slot + 1 == expected_.size()) {
    check();
  } else {
    shakeFromNowOn();
    if (isHelpLevel) showHelp();
  }
}

// The answer

void Exam_Mode_2::check() {
  if (InsertUserText != expected_) {
    ++WrongAnswer;
    start(refuse());
    return;
  }
  isSolved_ = true;
  isGameStart = isClickObjectSound = false;
  MultiUserController::Instance()->SetCurrentChildValue(helpKey, "1", true);
  report(First_Number, Second_Number, Final_Result, WrongAnswer);
  start(celebrate());
}

Sequence Exam_Mode_2::refuse() {
  LionSpineAnimationController::Instance()->WrongAnimationCall();
  play(GamePlaySounds::Instance()->ObjPickWrongPlace);
  showAnswerBox("ans-wrong", 1, 0.3);
  co_await seconds(0.3);
  CommonAnimationController::Instance()->Object_Question_Shake_Animation(*TopPanel->child("Result/SubResult"),
                                                                         0);
  co_await seconds(0.7);
  showAnswerBox("ans-wrong", 0, 0.5);
  for (const Ref<Object>& slot : slots()) {
    const Ref<Text> text = slot->child("Text")->get<Text>();
    text->setString(ArabicLanguageController::questionMark());
    text->setColour(Colour::hex(0xFFC73C));
    text->setAlpha(0);
    tweenAlpha(text, 1, 0.3);
  }
  co_await seconds(0.4);
  InsertUserText.clear();
  InputController::Instance()->EnableInput();
  shakeFromNowOn();
}

Sequence Exam_Mode_2::celebrate() {
  InputController::Instance()->DisableInputForDelay(1.5f);
  const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance();
  LionSpineAnimationController::Instance()->HappyJump(false);
  play(GamePlaySounds::Instance()->ObjPickRightPlace, 0.1f);
  effect("font_back_effect_mode_3", *TopPanel->child("Result"), {0, 0}, true);
  showAnswerBox("ans-right", 1, 0.4);
  for (const Ref<Object>& slot : slots())
    tweenColour(slot->child("Text")->get<Text>(), Colour::hex(0x17422B), 0.4);
  co_await seconds(1);
  tweenLocalY(Answer_Board, -800, 1.3);
  tweenLocalY(board, 40, 1.3);
  co_await seconds(1.5);
  effect("Board_Particles_3", *board, {0, 0}, true);
  play(GamePlaySounds::Instance()->TaskCompleteboardsurrounding);
  GamePlayUI::Instance()->PlaySoundTaskOverCondition();
  start(rabbit->RabbitEntry(0));
  co_await seconds(1);
  std::vector<Ref<Object>> row;
  for (const Ref<Object>& element : TopPanel->children()) row.push_back(element->child("Text"));
  co_await speakAll(std::move(row));
  eventSystem().setMultiTouch(true);
  rabbit->OnRightMatch();
  co_await completeLevel();
}

void Exam_Mode_2::speakElement(Object& label) {
  // The answer is written in slots; its own label isn't seen.
  const Ref<Object> element = label.parent();
  const Ref<Object> seen = element->name() == "Result" ? element->child("SubResult") : Ref<Object>(label);
  CommonAnimationController::Instance()->Object_Shake_Move_Rotate_Animation(*seen);
  speak(label);
}

void Exam_Mode_2_Changes::onActive() {
  GamePlayUI::OnResultChangedEvent.add(this, &Exam_Mode_2_Changes::onResultChange);
}
void Exam_Mode_2_Changes::onInactive() {
  GamePlayUI::OnResultChangedEvent.remove(this, &Exam_Mode_2_Changes::onResultChange);
}
void Exam_Mode_2_Changes::onResultChange(int length) {
  if (length != 2) placement().setSizeDelta(length == 1 ? Display_1_SizeDelta : Display_3_SizeDelta);
}
