#include "modes/practice/Exam_Mode_1.h"

#include "core/CurrentMode.h"
#include "core/ThisRun.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/choosing/NumberSelection_Gameplay.h"

using namespace engine;

int& Exam_Mode_1::solvedInThisRun() const {
  struct Solved {
    int beginner = 0, advanced = 0;
  };
  return isAdvanced() ? thisChild<Solved>().advanced : thisChild<Solved>().beginner;
}

void Exam_Mode_1::onActive() {
  DragAnswerRound::onActive();
  Other_Result_Max = 120;
}

void Exam_Mode_1::OnGameStart() {
  NumberSelection_Gameplay::over(object());
  DragAnswerRound::OnGameStart();
}

// The question

void Exam_Mode_1::chooseNumbers() {
  const auto& tables = CurrentMode::Instance()->lstCurrentTimesTables;
  const auto drawTable = [&] {
    return tables[static_cast<std::size_t>(engine::random().whole(0, static_cast<int>(tables.size())))];
  };
  // The first questions of a run are small ones.
  const int highest = solvedInThisRun() <= 2 ? 5 : 12;
  const auto drawFactor = [&] { return engine::random().whole(1, highest + 1); };
  First_Number = drawTable();
  if (First_Number == preferences().number("Mode_First_Number")) First_Number = drawTable();
  Second_Number = drawFactor();
  if (Second_Number == preferences().number("Mode_Second_Number")) Second_Number = drawFactor();
  preferences().set("Mode_First_Number", First_Number);
  preferences().set("Mode_Second_Number", Second_Number);
  Final_Result = First_Number * Second_Number;
  if (!isAdvanced()) return;
  const int position = engine::random().whole(1, 3);
  preferences().set("Exam_Mode_3_Display_Number", position);
  missing_ = position == 1 ? "First_Number" : "Second_Number";
}

int Exam_Mode_1::missingNumber() const {
  return !isAdvanced()                                  ? Final_Result
         : missing_ == std::string_view("First_Number") ? First_Number
                                                        : Second_Number;
}

void Exam_Mode_1::showNumbers() {
  DragAnswerRound::showNumbers();
  for (const char* part : {"First_Number", "Second_Number", "Result_Number"})
    TopPanel->child(part)->placement().setScale(missing_ == std::string_view(part) ? 0 : 1);
  // The slot comes where the number is missing.
  slotToFill()->setSiblingIndex(TopPanel->childCount());
  slotToFill()->setSiblingIndex(missingPart()->siblingIndex());
  closeRanks();
}

Sequence Exam_Mode_1::introduce() {
  co_await say(isAdvanced() ? "Fill the correct answer" : "Let's practice multiplication");
}

void Exam_Mode_1::onBegin() {
  if (NumberSelection_Gameplay::over(object()).CheckForHelp_NumberSelector() == 0) CheckForHelp(false);
}

void Exam_Mode_1::onSolved() {
  ++solvedInThisRun();
  NumberSelection_Gameplay::over(object()).HideButton();
}
