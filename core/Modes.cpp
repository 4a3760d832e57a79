#include "core/Modes.h"

#include <algorithm>

#include "engine/platform/Packs.h"

namespace {

using Next = Mode::Next;
using Lion = Mode::Lion;
using Act = Mode::Act;

constexpr Mode modes[] = {
    // Learning
    {.name = "Multiplication", .id = 1, .largestNumber = 50, .lion = Lion::RoomyCorner},
    {.name = "Multiplicationew", .answers = 3, .lion = Lion::RoomyCorner},
    {.name = "Learning", .id = 2, .largestNumber = 25, .lion = Lion::RoomyCorner},
    {.name = "CountBy", .id = 3, .largestNumber = 200},
    {.name = "LearnTimeTable", .act = Act::UsualOrQuiet},
    {.name = "LearnTable_1", .id = 10, .largestNumber = 240},
    {.name = "LearnTable_2", .id = 11, .largestNumber = 240},
    {.name = "LearnTable_3", .id = 12, .largestNumber = 240},
    {.name = "MultiplicationChart", .id = 13, .largestNumber = 144, .lion = Lion::RoomyCorner},
    {.name = "MultiplyByLines", .id = 4, .largestNumber = 36, .lion = Lion::Elsewhere},

    // Practice
    {.name = "PracticsMode", .id = 5, .largestNumber = 240},
    {.name = "Practics_1", .id = 5, .largestNumber = 240},
    {.name = "Practics_2", .id = 9, .largestNumber = 240},
    {.name = "Exam_1", .id = 6, .largestNumber = 240},
    {.name = "Exam_Beginner", .id = 6, .largestNumber = 240},
    {.name = "Exam_2", .id = 7, .largestNumber = 240},
    {.name = "Exam_Intermediate", .id = 7, .largestNumber = 240},
    {.name = "Exam_3", .id = 8, .largestNumber = 240},
    {.name = "Exam_Advanced", .id = 8, .largestNumber = 240},
    {.name = "MathMunchies",
     .id = 14,
     .largestNumber = 144,
     .next = Next::NoButton,
     .firstGround = 5,
     .lion = Lion::AtMachine},
    {.name = "BalancedEquation"},
    {.name = "MultiplicationNegative", .answers = 3, .lion = Lion::RoomyCorner},
    {.name = "MultiplicationCarry", .next = Next::NewInstanceAfterLevel, .ground = 7},
    {.name = "WordProblem", .id = 15, .largestNumber = 144, .ground = 6},

    // Puzzles
    {.name = "CrossMath", .lion = Lion::RoomyCorner},
    {.name = "MultiplySquare", .lion = Lion::RoomyCorner},
    {.name = "MultiplyPyramid", .id = 16, .largestNumber = 144, .ground = 6, .act = Act::Walk},

    // Fun
    {.name = "CarRacing", .next = Next::NoButton, .pack = "carmode", .packTemplate = "CarRacing_Mode"},
    {.name = "MultiplicationPuzzle",
     .next = Next::SameInstance,
     .pack = "multiplicationpuzzlemode",
     .packTemplate = "MultiplicationPuzzle_Mode"},
    {.name = "Bingo", .next = Next::SameInstance, .pack = "bingomode", .packTemplate = "BingoMode_Mode"},
    {.name = "TileCrash",
     .id = 17,
     .largestNumber = 144,
     .next = Next::SameInstance,
     .pack = "tilecrashmode",
     .packTemplate = "TileCrash_Mode"},
    {.name = "MemoryMatchCards",
     .id = 18,
     .largestNumber = 144,
     .next = Next::SameInstance,
     .pack = "memorymatchcardsmode",
     .packTemplate = "MemoryMatchCards_Mode"},
    {.name = "MultiplicationMatch",
     .id = 19,
     .largestNumber = 144,
     .ground = 8,
     .pack = "multiplicationmatchmode",
     .packTemplate = "MultiplicationMatch_Mode"},
};
constexpr Mode usual{};

}  // namespace

bool Mode::isThere() const { return pack.empty() || engine::packs().isOffered(pack); }

std::span<const Mode> allModes() { return modes; }

const Mode& modeNamed(std::string_view name) {
  const Mode* found =
      std::find_if(std::begin(modes), std::end(modes), [&](const Mode& mode) { return mode.name == name; });
  return found == std::end(modes) ? usual : *found;
}
