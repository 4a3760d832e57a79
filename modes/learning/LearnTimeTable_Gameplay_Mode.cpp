#include "modes/learning/LearnTimeTable_Gameplay_Mode.h"

#include <algorithm>

#include "core/Constants.h"
#include "core/CurrentMode.h"
#include "core/language/CurrentLanguage.h"
#include "core/motion/ClickHint.h"
#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "engine/object/Log.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"
#include "gameplay/choosing/TableChoice.h"
#include "gameplay/pages/EquationBoard.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr const char* automaticKey = "IsSpeakAutomatic";
constexpr double quietTime = 8;

bool hasVoice() { return !Constants::IsMissingSound(); }

Colour toneOf(const Object& row, const Object& part, bool on) {
  if (!on) return Colour::hex(0xC3C3C3);
  if (part.name() == "Result_Number") return Colour::hex(0x4FA900);
  return Colour::hex(row.siblingIndex() % 2 == 0 ? 0xFF1CC2 : 0x315DEB);
}

void colour(const Object& row, bool on) {
  for (const Ref<Object>& part : EquationBoard::partsOf(row))
    tweenColour(part->get<Text>(), toneOf(row, *part, on), 0.3);
}

void light(const Object& row, bool on) { tweenAlpha(row.child("Now")->get<Image>(), on ? 1 : 0, 0.2); }

}  // namespace

bool LearnTimeTable_Gameplay_Mode::isAutomatic() {
  return MultiUserController::Instance()->GetCurrentChildValueInt(automaticKey) == 0;
}

std::vector<Ref<Object>> LearnTimeTable_Gameplay_Mode::rows() const { return page_->rows(); }

void LearnTimeTable_Gameplay_Mode::onActive() {
  board = object().child("ModeGameplay/Main-Board");
  AutoBtn->setActive(hasVoice());
  if (!hasVoice()) MultiUserController::Instance()->SetCurrentChildValue(automaticKey, "0", true);
  Round::onActive();
}

void LearnTimeTable_Gameplay_Mode::onInactive() {
  Round::onInactive();
  silence();
  eventSystem().setMultiTouch(true);
}

// Until the table is written.
void LearnTimeTable_Gameplay_Mode::onFirstFrame() { InputController::Instance()->DisableInput(); }

void LearnTimeTable_Gameplay_Mode::OnGameStart() {
  NumberSelection_Gameplay::over(object());
  start(SetGamePlay());
}

// The board

void LearnTimeTable_Gameplay_Mode::write() {
  TapCountCount.clear();
  if (page_) destroy(page_->object());
  const Ref<Object> page = copy(*TopPanel_Clone, &*board);
  page->setName("Top-Panel");
  page->setActive(true);
  page_ = page->get<EquationBoard>();
  const int table = CurrentMode::Instance()->CurrentTimeTableNumber = TableChoice::current().chosen();
  for (const Ref<Object>& row : rows()) {
    const int number = row->siblingIndex() + 1;
    page_->writeRow(*row, table, number, table * number);
    for (const Ref<Object>& part : EquationBoard::partsOf(*row))
      part->get<Text>()->setColour(toneOf(*row, *part, isAutomatic()).withAlpha(0));
  }
}

Sequence LearnTimeTable_Gameplay_Mode::SetGamePlay() {
  const bool isFirstOfVisit = !page_ && GamePlayUI::Instance()->GameModeScreenCount == 1;
  InputController::Instance()->DisableInput();
  co_await nextFrame();
  write();
  showSwitch();
  tweenScale(AutoBtn, 1, 0.3).ease(Ease::OutBack);
  tweenScale(board, 1, 0.3);
  tweenScale(board->child("Line"), 1, 0.3);
  co_await seconds(0.3);
  eventSystem().setMultiTouch(false);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->ShowingAlphabats(1));
  co_await OnTopPanel_Highlight_Animation();
  if (isFirstOfVisit) co_await say("Let's learn multiplication tables!", 0.2f);
  co_await seconds(0.3);
  GamePlayUI::Instance()->EnableCloseButton();
  co_await seconds(0.2);
  letPlay();
}

Sequence LearnTimeTable_Gameplay_Mode::OnTopPanel_Highlight_Animation() {
  constexpr std::pair<std::size_t, std::size_t> steps[] = {{1, 4}, {2, 5}, {3, 6}, {7, 8}, {9, 10}};
  for (const auto& [one, other] : steps) {
    page_->showRow(*rows()[one - 1]);
    page_->showRow(*rows()[other - 1]);
    play(GamePlaySounds::Instance()->ObjShowSound);
    co_await seconds(0.2);
  }
}

void LearnTimeTable_Gameplay_Mode::letPlay() {
  NumberSelection_Gameplay& selector = NumberSelection_Gameplay::over(object());
  selector.CheckForHelp_NumberSelector();
  InputController::Instance()->EnableInput();
  GamePlayUI::Instance()->isDragObject = false;
  if (!isAutomatic())
    once(*this, "ShowHandHelp", 1);
  else if (!selector.IsfromHelp)
    OnSelectorHelpClosed();
}

void LearnTimeTable_Gameplay_Mode::showSwitch() {
  AutoBtn->get<Button>()->setInteractable(true);
  AutoBtn->child("Image")->get<Image>()->setPicture(isAutomatic() ? AutoImg : ManualImg);
  for (const Ref<Object>& row : rows()) row->get<Button>()->setInteractable(!isAutomatic());
}

void LearnTimeTable_Gameplay_Mode::stopBoard() {
  Round::stopBoard();
  silence();
  AutoBtn->get<Button>()->setInteractable(false);
}

void LearnTimeTable_Gameplay_Mode::AgainResetDataForNextDisplay() { start(EraserBoardData()); }

Sequence LearnTimeTable_Gameplay_Mode::EraserBoardData() {
  co_await seconds(0.2);
  co_await page_->wipe(0.28);
  co_await SetGamePlay();
}

// Reciting

void LearnTimeTable_Gameplay_Mode::recite(Sequence routine) {
  silence();
  reciting_ = start(std::move(routine));
}

void LearnTimeTable_Gameplay_Mode::silence() {
  reciting_.stop();
  cancel(*this, "ShowHandHelp");
  cancel(*this, "StopTime");
  if (hand_) destroy(*hand_);
  BackgroundMusicController::Instance()->StopVocalAudios();
}

void LearnTimeTable_Gameplay_Mode::OnSelectorHelpClosed() {
  if (!hasVoice())
    showNext();
  else if (isAutomatic())
    recite(SpeakAutoNumber());
}

Sequence LearnTimeTable_Gameplay_Mode::SpeakAutoNumber() {
  const std::vector<Ref<Object>> all = rows();
  for (const Ref<Object>& row : all) co_await speakRow(row);
  // Not while the child is choosing another table.
  while (isCovered()) co_await nextFrame();
  start(OnLevelCompleteAnimation());
}

Sequence LearnTimeTable_Gameplay_Mode::speakRow(Ref<Object> row) {
  // Polish children are given more time between the words.
  const double pause = CurrentLanguage::isOneOf({"PL"}) ? 0.5 : 0;
  BackgroundMusicController::Instance()->_Motivational->stop();
  colour(*row, true);
  light(*row, true);
  const std::vector<Ref<Object>> parts = EquationBoard::partsOf(*row);
  for (const Ref<Object>& part : parts) {
    co_await sayLabel(part);
    co_await seconds(pause + (part->name().ends_with("_Sign") ? 0.1 : 0));
  }
  co_await seconds(0.5);
  light(*row, false);
}

void LearnTimeTable_Gameplay_Mode::OnClickTimeTableBtn(Ref<Object> row) {
  if (!InputController::canInput() || isSolved_) return;
  InputController::Instance()->DisableInput();
  NumberSelection_Gameplay::over(object()).hideHand();
  TapCountCount.insert(row->siblingIndex() + 1);
  recite(SpeakTimeTableManual(row));
  LionSpineAnimationController::Instance()->allowmotivation = false;
  once(*this, "StopTime", quietTime);
  once(*this, "ShowHandHelp", 5);
}

void LearnTimeTable_Gameplay_Mode::onRowTouched(PointerEvent& event) {
  Object& row = *event.receiver;
  const bool isRead = InputController::canInput() && row.get<Button>()->usable();
  if (isRead || GamePlayUI::Instance()->isDragObject) return;
  CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(row);
  play(GamePlaySounds::Instance()->ObjShowSound);
  if (isAutomatic() && hasVoice())
    CommonAnimationController::Instance()->Object_Shake_Rotate_Animation(*AutoBtn->child("Image"));
}

Sequence LearnTimeTable_Gameplay_Mode::SpeakTimeTableManual(Ref<Object> row) {
  co_await speakRow(row);
  log::trace("EnableInput");
  InputController::Instance()->DisableInputForDelay(2);
  if (TapCountCount.size() == rows().size()) start(OnLevelCompleteAnimation());
}

void LearnTimeTable_Gameplay_Mode::StopTime() {
  // In some languages a row takes longer.
  if (reciting_.running()) return once(*this, "StopTime", 1);
  LionSpineAnimationController::Instance()->allowmotivation = true;
}

void LearnTimeTable_Gameplay_Mode::OnselectModeBtnClick(Ref<Object> button) {
  if (!InputController::canInput() || isSolved_) return;
  InputController::Instance()->DisableInputForDelay(1);
  AudioManager::Instance()->PlayButtonClickSound();
  CommonAnimationController::Instance()->Object_Scale_Animation(button, 0);
  NumberSelection_Gameplay::over(object()).hideHand();
  silence();
  TapCountCount.clear();
  MultiUserController::Instance()->SetCurrentChildValue(automaticKey, isAutomatic() ? "1" : "0", true);
  showSwitch();
  for (const Ref<Object>& row : rows()) {
    colour(*row, isAutomatic());
    light(*row, false);
  }
  // Zorbi doesn't talk over a table that is recited.
  LionSpineAnimationController::Instance()->allowmotivation = false;
  if (isAutomatic()) return recite(SpeakAutoNumber());
  once(*this, "StopTime", quietTime);
  once(*this, "ShowHandHelp", 0.5);
}

void LearnTimeTable_Gameplay_Mode::ShowHandHelp() {
  const bool isBusy =
      !InputController::canInput() || NumberSelection_Gameplay::over(object()).IsNumberSelectionHelpRunning();
  if (isBusy) return once(*this, "ShowHandHelp", 0.1);
  // Who has tapped a row already needs only the second hint.
  MultiUserController& child = *MultiUserController::Instance();
  const int shown = std::max(child.GetCurrentChildLevel("isHelpFirstTime"), TapCountCount.empty() ? 0 : 1);
  for (const Ref<Object>& row : rows())
    row->get<Button>()->setInteractable(shown > 0 || row->siblingIndex() == 0);
  if (shown > 1) return;
  child.SetCurrentChildValue("isHelpFirstTime", std::to_string(shown + 1), true);
  int next = 1;
  while (TapCountCount.contains(next)) ++next;
  hand_ = showClickHint(*rows()[static_cast<std::size_t>(next - 1)], {132, -6});
  if (hand_) hand_->placement().setScale(0.8f);
}

// The end

Sequence LearnTimeTable_Gameplay_Mode::OnLevelCompleteAnimation() {
  isSolved_ = GamePlayUI::Instance()->isDragObject = true;
  cancel(*this, "ShowHandHelp");
  for (const Ref<Object>& row : rows()) row->get<Button>()->setInteractable(false);
  AutoBtn->get<Button>()->setInteractable(false);
  tweenScale(AutoBtn, 0, 0.3);
  NumberSelection_Gameplay::over(object()).HideButton();
  eventSystem().setMultiTouch(true);
  co_await confettiAndMusic();
  chooseNextTable();
  showNext();
}

void LearnTimeTable_Gameplay_Mode::showNext() {
  // It needs the board's corner.
  tweenScale(board, 0.82f, 0.4).ease(Ease::OutQuad);
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
}

void LearnTimeTable_Gameplay_Mode::chooseNextTable() {
  TableChoice::current().advance();
  CurrentMode::Instance()->CurrentTimeTableNumber = TableChoice::current().chosen();
}

void LearnTimeTable_Gameplay_Mode::OnNextButtonClicked() {
  // There was nothing to hear.
  if (hasVoice()) return;
  NumberSelection_Gameplay::over(object()).HideButton();
  chooseNextTable();
}
