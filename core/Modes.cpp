#include "core/Modes.h"

#include <algorithm>

#include "engine/platform/Packs.h"
#include "engine/platform/Preferences.h"

namespace {

using Next = Mode::Next;
using Lion = Mode::Lion;
using Act = Mode::Act;
using Hand = Mode::Hand;
using Music = Mode::Music;

constexpr Mode modes[] = {
    // Learning
    {.name = "Multiplication",
     .report = "txt_multiplication",
     .id = 1,
     .largestNumber = 50,
     .lion = Lion::RoomyCorner},
    {.name = "Multiplicationew",
     .report = "txt_multiplying",
     .newUntil = {"MultiplicatioNewTag"},
     .answers = 3,
     .lion = Lion::RoomyCorner},
    {.name = "Learning", .report = "txt_learning", .id = 2, .largestNumber = 25, .lion = Lion::RoomyCorner},
    {.name = "CountBy", .report = "txt_count_by", .isFun = true, .id = 3, .largestNumber = 200},
    {.name = "LearnTimeTable", .act = Act::UsualOrQuiet},
    {.name = "LearnTable_1",
     .card = "LearnTable",
     .report = "txt_times_table",
     .id = 10,
     .largestNumber = 240},
    {.name = "LearnTable_2",
     .card = "LearnTable",
     .report = "txt_times_table",
     .id = 11,
     .largestNumber = 240},
    {.name = "LearnTable_3",
     .card = "LearnTable",
     .report = "txt_times_table",
     .id = 12,
     .largestNumber = 240},
    {.name = "MultiplicationChart",
     .report = "txt_MultiplicationChart",
     .isFun = true,
     .id = 13,
     .largestNumber = 144,
     .lion = Lion::RoomyCorner},
    {.name = "MultiplyByLines",
     .report = "txt_multiply_by_lines",
     .id = 4,
     .largestNumber = 36,
     .lion = Lion::Elsewhere},

    // Practice
    {.name = "PracticsMode",
     .card = "Practics",
     .report = "txt_practics_mode",
     .id = 5,
     .largestNumber = 240},
    {.name = "Practics_1", .card = "Practics", .report = "txt_practics_mode", .id = 5, .largestNumber = 240},
    {.name = "Practics_2", .card = "Practics", .report = "txt_practics_mode", .id = 9, .largestNumber = 240},
    {.name = "Exam_1", .card = "Exam", .report = "txt_exam_mode", .id = 6, .largestNumber = 240},
    {.name = "Exam_Beginner", .card = "Exam", .report = "txt_exam_mode", .id = 6, .largestNumber = 240},
    {.name = "Exam_2", .card = "Exam", .report = "txt_exam_mode", .id = 7, .largestNumber = 240},
    {.name = "Exam_Intermediate", .card = "Exam", .report = "txt_exam_mode", .id = 7, .largestNumber = 240},
    {.name = "Exam_3", .card = "Exam", .report = "txt_exam_mode", .id = 8, .largestNumber = 240},
    {.name = "Exam_Advanced", .card = "Exam", .report = "txt_exam_mode", .id = 8, .largestNumber = 240},
    {.name = "MathMunchies",
     .report = "Math_Munchies",
     .isFun = true,
     .newUntil = {"MunchiesNewTag"},
     .id = 14,
     .largestNumber = 144,
     .next = Next::NoButton,
     .firstGround = 5,
     .lion = Lion::AtMachine,
     .hand = Hand::All},
    {.name = "BalancedEquation",
     .report = "txt_BalanceEquation",
     .isFun = true,
     .newUntil = {"BalancedEquationNewTag"}},
    {.name = "MultiplicationNegative",
     .report = "txt_NegativeMultiplication",
     .newUntil = {"MultiplicationNegativeNewTag"},
     .answers = 3,
     .lion = Lion::RoomyCorner},
    {.name = "MultiplicationCarry",
     .isFun = true,
     .newUntil = {"MultiplicationCarryBadge"},
     .next = Next::NewInstanceAfterLevel,
     .ground = 7},
    {.name = "WordProblem",
     .isFun = true,
     .newUntil = {"WordProblemBadge"},
     .id = 15,
     .largestNumber = 144,
     .ground = 6},

    // Puzzles
    {.name = "CrossMath", .isFun = true, .newUntil = {"CrossMathNewTag"}, .lion = Lion::RoomyCorner},
    {.name = "MultiplySquare",
     .isFun = true,
     .newUntil = {"MultiplySquareNewTag"},
     .chosen = "MultiplySquareOpenForFirst",
     .lion = Lion::RoomyCorner},
    {.name = "MultiplyPyramid",
     .isFun = true,
     .newUntil = {"MultiplyPyramidBadge"},
     .id = 16,
     .largestNumber = 144,
     .ground = 6,
     .act = Act::Walk},

    // Fun
    {.name = "CarRacing",
     .isFun = true,
     .newUntil = {"isnewCarRacingModeOpened"},
     .next = Next::NoButton,
     .music = Music::Race,
     .pack = "carmode",
     .packTemplate = "CarRacing_Mode"},
    {.name = "MultiplicationPuzzle",
     .isFun = true,
     .newUntil = {"isnewMultiplicationPuzzleModeOpened"},
     .next = Next::SameInstance,
     .hand = Hand::All,
     .pack = "multiplicationpuzzlemode",
     .packTemplate = "MultiplicationPuzzle_Mode"},
    {.name = "Bingo",
     .isFun = true,
     .newUntil = {"isBingoModeOpened"},
     .next = Next::SameInstance,
     .pack = "bingomode",
     .packTemplate = "BingoMode_Mode"},
    {.name = "TileCrash",
     .isFun = true,
     .newUntil = {"isnewTileCrashModeOpened"},
     .id = 17,
     .largestNumber = 144,
     .next = Next::SameInstance,
     .hand = Hand::HighBoard,
     .pack = "tilecrashmode",
     .packTemplate = "TileCrash_Mode"},
    {.name = "MemoryMatchCards",
     .isFun = true,
     .newUntil = {"isnewMemoryMatchCardsModeOpened", "MemoryMatchCardsBadge"},
     .id = 18,
     .largestNumber = 144,
     .next = Next::SameInstance,
     .hand = Hand::HighBoard,
     .pack = "memorymatchcardsmode",
     .packTemplate = "MemoryMatchCards_Mode"},
    {.name = "MultiplicationMatch",
     .isFun = true,
     .newUntil = {"isnewMultiplicationMatchModeOpened", "MultiplicationMatchBadge"},
     .id = 19,
     .largestNumber = 144,
     .ground = 8,
     .pack = "multiplicationmatchmode",
     .packTemplate = "MultiplicationMatch_Mode"},
};
constexpr Mode usual{};

}  // namespace

bool Mode::isNew() const {
  return std::any_of(newUntil.begin(), newUntil.end(), [](std::string_view key) {
    return !key.empty() && engine::preferences().number(key) == 0;
  });
}

void Mode::noteChoice() const {
  for (const std::string_view key : {newUntil[0], newUntil[1], chosen})
    if (!key.empty()) engine::preferences().set(key, 1);
}

bool Mode::isThere() const { return pack.empty() || engine::packs().isOffered(pack); }

std::span<const Mode> allModes() { return modes; }

const Mode& modeNamed(std::string_view name) {
  const Mode* found =
      std::find_if(std::begin(modes), std::end(modes), [&](const Mode& mode) { return mode.name == name; });
  return found == std::end(modes) ? usual : *found;
}
