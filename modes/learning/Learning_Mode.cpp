#include "modes/learning/Learning_Mode.h"

#include "core/motion/ClickHint.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "modes/learning/Learning_Mode_Main_Object.h"

using namespace engine;

void Learning_Mode::onActive() {
  DragAnswerRound::onActive();
  GamePlayUI::OnLearingModeObjectClickEvent.add(this, &Learning_Mode::onLearingModeObjectClickEvent);
}

void Learning_Mode::onInactive() {
  DragAnswerRound::onInactive();
  GamePlayUI::OnLearingModeObjectClickEvent.remove(this, &Learning_Mode::onLearingModeObjectClickEvent);
}

void Learning_Mode::onFirstFrame() {
  DragAnswerRound::onFirstFrame();
  // The groups read it, and the host.
  preferences().set("IsLeaningHelp", isHelpLevel ? 0 : 1);
  isHelpShowInSession = preferences().number("Mode_2_Display_Session", 0) == 0;
}

void Learning_Mode::chooseNumbers() {
  choosePair({2, 3}, 5, 5);
  GamePlayUI::Instance()->totalObjectCount = Final_Result;
}

void Learning_Mode::slideTiles(bool in) { tweenLocalX(Answer_Board, in ? 385 : 900, in ? 0.5 : 1); }

// The picture

/// One that suits the groups and the ground, and wasn't there in the last round.
std::string Learning_Mode::chooseObject() const {
  if (isHelpLevel) return "Candy_Plate";
  const auto row = [](const std::vector<Learning_Object_Name>& rows, int number) {
    return rows.at(static_cast<std::size_t>(number - 1)).lstObjectDisplayName;
  };
  const LearningModeScriptable& pictures = *learingModeScriptableData;
  const std::vector<std::string> here =
      row(pictures.lstGround, preferences().number("LastDisplayGamePlayBG", 1));
  std::vector<std::string> names = row(pictures.lstLearningObjectName, Second_Number);
  std::erase_if(names, [&here](const std::string& name) { return std::ranges::count(here, name) == 0; });
  std::erase(names, preferences().text("LeaningModeObjectDisplay", ""));
  return names.at(static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(names.size()))));
}

void Learning_Mode::onGenerateDisplayObject() {
  const std::string name = chooseObject();
  const Ref<Object> made = StackManager::Instance()->SpawnPrefabFromResources(
      "Prefabs/LearningMode_Object/" + name, true, board->child("Bottom-Panel"), true);
  made->setName(name);
  preferences().set("LeaningModeObjectDisplay", name);
  picture_ = made->get<Learning_Mode_Main_Object>();
  picture_->Object_Instantiate(First_Number, Second_Number);
}

void Learning_Mode::prepareExtras() {
  onGenerateDisplayObject();
  lockTiles(isHelpLevel);
}

Sequence Learning_Mode::showExtras() {
  picture_->Object_Starting_Animation();
  co_await seconds(0.7);
}

Sequence Learning_Mode::introduce() { co_await say("Let's learn to multiply using groups!", 0.2f); }

void Learning_Mode::onReady() {
  // He looks on and cheers while the child counts.
  LionSpineAnimationController::Instance()->isObjectiveMove = false;
  GamePlayUI::Instance()->isLearingObjectTap = false;
  picture_->ObjectVisiable(false);
}

void Learning_Mode::onLearingModeObjectClickEvent() {
  LionSpineAnimationController::Instance()->ResetIdleLoop();
}

// The help round: first count, then take the tile

void Learning_Mode::lockTiles(bool on) {
  areTilesLocked = on;
  for (const Ref<Object>& tile : tiles()) {
    const Ref<CanvasGroup> group = tile->get<CanvasGroup>();
    group->setBlocksTouches(!on);
    tweenAlpha(group, on ? 0.5f : 1, on ? 0 : 0.3);
  }
}

void Learning_Mode::EnableButtonAndHelp() {
  InputController::Instance()->DisableInputForDelay(0.5f);
  lockTiles(false);
  once(*this, "StartHelpWithDelay", 0.1);
}

void Learning_Mode::showHelp() {
  if (!isHelpLevel || areTilesLocked || ClickHint) return;
  const bool isMirrored = ArabicLanguageController::Instance()->IsArabicLanguage;
  ClickHint =
      showClickHint(*board, {440, -40}, isMirrored ? "Learning_Mode_Hint_Arabic" : "Learning_Mode_Hint");
  if (!ClickHint) return;
  const Ref<Object> shape = ClickHint->child("hand_click/shape");
  shape->setActive(true);
  showNumber(*shape->child("Text"), Final_Result);
}

void Learning_Mode::hideHelp() {
  if (ClickHint) destroy(*ClickHint);
}

// The answer

void Learning_Mode::onSolved() {
  preferences().set("Mode_2_Display_Session", 1);
  GamePlayUI::Instance()->onLearingModeSuccessfullyAnswerPlace();
}

Sequence Learning_Mode::clearExtras() {
  if (isHelpLevel || isHelpShowInSession) co_await say("When you multiply, you are adding numbers in groups");
}
