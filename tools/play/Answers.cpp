#include "tools/play/Answers.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "core/Constants.h"
#include "core/screens/InputController.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/Round.h"
#include "localisation/sound/AudioManager.h"
#include "modes/fun/CarRacingBubble.h"
#include "modes/learning/MultiplyByLines_Mode.h"
#include "profiles/MultiUserController.h"
#include "tools/play/ChildEars.h"
#include "tools/play/ChildEyes.h"
#include "tools/play/ChildMaths.h"

using namespace engine;

// Whoever plays here looks at the board, works out what is asked, and takes what shows it; and hears what is
// said meanwhile. Whatever can't be true is thrown as a fault of the game.

namespace {

using Writings = std::vector<Writing>;

const Object& mode() { return *GamePlayUI::Instance()->currentGameMode; }
/// Where to look: a part of the board, or all of it.
const Object& board(std::string_view part = "") {
  const Ref<Object> whole = mode().child("ModeGameplay/Main-Board");
  return part.empty() ? *whole : *whole->child(part);
}
const Object& answers() { return *mode().child("ModeGameplay/Answer-Board"); }

[[noreturn]] void complain(const std::string& what) { throw std::runtime_error(what); }

/// Looks until there is something to see.
template <class Look>
auto lookFor(Driver& driver, const std::string& what, Look look) {
  decltype(look()) seen;
  const auto isThere = [&] { return InputController::canInput() && (seen = look()); };
  if (!driver.waitUntil(isThere, 20)) complain("nothing to see: " + what);
  return seen;
}

/// Where this number stands, or another one.
std::optional<Writing> pick(const Writings& offered, int number, bool right) {
  for (const Writing& one : offered)
    if (const std::optional<int> shown = one.number(); shown && (shown == number) == right) return one;
  return std::nullopt;
}

// Touching

void tap(Driver& driver, Vec2 place) {
  driver.press(place);
  driver.moveTo(place, 0.1);
  driver.release();
}

void drag(Driver& driver, Vec2 from, Vec2 to, double seconds = 0.5) {
  driver.press(from);
  driver.moveTo(to, seconds);
  driver.release();
}

bool canSpeak() { return AudioManager::Instance()->SoundStatus && !Constants::IsMissingSound(); }

/// Does something by which the game says a number: this one, and no other.
template <class Touch>
void hearing(Driver& driver, int number, Touch touch) {
  const ChildEars ears;
  touch();
  if (!canSpeak()) return;
  if (!driver.waitUntil([&] { return !ears.numbers().empty(); }, 0.5))
    complain("nobody says " + std::to_string(number));
  // A large one takes two clips.
  if (!driver.waitUntil([&] { return ears.numbers().front() == number; }, number > 100 ? 1.5 : 0))
    complain(std::to_string(number) + " is called " + std::to_string(ears.numbers().front()));
}

// Equations

/// A place that asks for a number, and the one that belongs there.
struct Question {
  Writing gap;
  int answer = 0;
};

/// The smallest part of the board around this writing of which `read` makes something.
template <class Read>
auto readAround(const Writing& writing, const Writings& all, Read read) {
  constexpr std::size_t longest = 12;
  for (Ref<Object> around = writing.label->parent(); around != &mode(); around = around->parent()) {
    const Writings part = eyes::within(*around, all);
    if (part.size() > longest) break;
    if (const auto found = read(part)) return found;
  }
  return decltype(read(all))();
}

/// On the flower, a petal takes the number in the heart as often as its leaf says.
std::optional<int> solvePetal(const Writing& mark, const Writings& all) {
  const auto heart = std::find_if(all.begin(), all.end(), [](const Writing& one) {
    return eyes::numbersIn(one.text).size() == 1 && one.text.find("×") != std::string::npos;
  });
  if (heart == all.end()) return std::nullopt;
  const int times = eyes::numbersIn(heart->text).front();
  return readAround(mark, all, [&](const Writings& petal) -> std::optional<int> {
    Writings numbers = petal;
    std::erase_if(numbers, [](const Writing& one) { return !one.number(); });
    return numbers.size() == 1 ? std::optional(times * *numbers.front().number()) : std::nullopt;
  });
}

/// Of several gaps, the one that is next has light around it.
bool isWaiting(const Writing& mark) {
  const Ref<Object> light = mark.label->parent()->child("Now");
  return light && light->get<Image>()->shownColour().a < 0.5f;
}

std::optional<Question> question() {
  const Writings all = eyes::read(board());
  for (const Writing& mark : all) {
    if (!mark.asks() || isWaiting(mark)) continue;
    std::optional<int> answer =
        readAround(mark, all, [](const Writings& part) { return maths::solve(eyes::joined(part)); });
    if (!answer) answer = solvePetal(mark, all);
    if (answer) return Question{mark, *answer};
  }
  return std::nullopt;
}

/// Where this number stands on a tile, or another one.
std::optional<Writing> tileWith(int number, bool right) {
  const Writings tiles = eyes::readNumbers(answers());
  if (!tiles.empty() && !pick(tiles, number, true)) complain("no tile shows " + std::to_string(number));
  return pick(tiles, number, right);
}

Ref<Object> tileOf(const Writing& number) {
  Ref<Object> tile = number.label;
  while (tile->parent() != &answers()) tile = tile->parent();
  return tile;
}

}  // namespace

std::vector<std::string> equationsOnBoard() {
  std::vector<std::string> found;
  // Among crossing equations, wrong answers stay until they are corrected.
  if (!mode().child("ModeGameplay/Main-Board") || mode().name() == "CrossMath_Mode") return found;
  const Writings all = eyes::read(board());
  for (const Writing& sign : all) {
    if (sign.text != "=") continue;
    Writings line = all;
    std::erase_if(line, [&](const Writing& one) {
      return std::abs(one.middle().y - sign.middle().y) > sign.room.height / 2;
    });
    // Beyond an empty place, something else begins.
    for (const bool isLeft : {true, false}) {
      float edge = sign.middle().x;
      std::ranges::sort(line, {},
                        [&](const Writing& one) { return std::abs(one.middle().x - sign.middle().x); });
      std::erase_if(line, [&](const Writing& one) {
        const float x = one.middle().x;
        if ((x < sign.middle().x) != isLeft) return false;
        if (std::abs(x - edge) > 2.4f * std::max(one.room.height, sign.room.height)) return true;
        edge = x;
        return false;
      });
    }
    std::ranges::sort(line, {}, [](const Writing& one) { return one.middle().x; });
    const auto whole = readAround(sign, line, [](const Writings& part) {
      std::string text = eyes::joined(part);
      if (std::ranges::count(text, '=') != 1) return std::optional<std::string>();
      return maths::holds(text) ? std::optional(std::move(text)) : std::nullopt;
    });
    if (whole) found.push_back(*whole);
  }
  return found;
}

std::string tile(bool right) {
  const std::optional<Question> asked = question();
  if (!asked) return "";
  const std::optional<Writing> number = tileWith(asked->answer, right);
  return number ? "Answer-Board/" + tileOf(*number)->name() : "";
}

void countThings(Driver& driver, int upTo) {
  const int inGroup = eyes::readNumbers(board("Top-Panel")).at(1).number().value();
  for (int counted = GamePlayUI::Instance()->tapObjectCount; counted < upTo; ++counted) {
    const std::string next = "Object_" + std::to_string(counted / inGroup + 1) + "/Grey_Body/Object_" +
                             std::to_string(counted % inGroup + 1);
    driver.waitUntil([&] { return driver.get(next).get<Image>()->takesTouches(); });
    // A group comes to the middle first, and after a tap the next one counts only when half a second is over.
    driver.wait(0.52);
    hearing(driver, counted + 1, [&] { driver.tap(next); });
  }
}

void countCrossings(Driver& driver, int upTo) {
  const int across = eyes::readNumbers(board("Top-Panel")).at(1).number().value();
  for (int counted = GamePlayUI::Instance()->currentGameMode->get<MultiplyByLines_Mode>()->counted();
       counted < upTo; ++counted) {
    const std::string next = "IntersectionObject_" + std::to_string(counted / across + 1) + "_" +
                             std::to_string(counted % across + 1);
    driver.waitUntil([&] { return driver.find(next) && InputController::canInput(); });
    hearing(driver, counted + 1, [&] { driver.tap(next); });
  }
}

namespace {

/// The list of tables may be explaining itself, over the board.
void closeExplanation(Driver& driver) {
  if (driver.find("NumberSelection_Gameplay/Shade")) driver.tap("NumberSelection_Gameplay/Shade");
}

// Tiles

/// Onto the question mark. Some modes don't say what is on the tiles.
void dragSilentTile(Driver& driver, bool right) {
  closeExplanation(driver);
  const Question asked = *lookFor(driver, "a question", question);
  drag(driver, tileWith(asked.answer, right).value().middle(), asked.gap.middle());
}
void dragTile(Driver& driver, bool right) {
  closeExplanation(driver);
  const Question asked = *lookFor(driver, "a question", question);
  const Writing number = tileWith(asked.answer, right).value();
  hearing(driver, *number.number(), [&] { drag(driver, number.middle(), asked.gap.middle()); });
}

/// In a help round the tiles can be taken once all is counted.
void countAndDrag(Driver& driver, bool right) {
  const Question asked = *lookFor(driver, "a question", question);
  const auto isFree = [&] {
    const std::optional<Writing> number = tileWith(asked.answer, right);
    return number && tileOf(*number)->get<CanvasGroup>()->blocksTouches() && InputController::canInput();
  };
  if (!isFree()) countThings(driver, asked.answer);
  driver.waitUntil(isFree);
  dragTile(driver, right);
}

void countOrDrag(Driver& driver, bool right) {
  if (right)
    countCrossings(driver, question()->answer);
  else
    dragTile(driver, false);
}

/// Where row and column of the equation meet.
void dragToCell(Driver& driver, bool right) {
  const Question asked = *lookFor(driver, "an equation", question);
  const std::vector<int> factors = eyes::numbersIn(eyes::joined(eyes::read(board("Top-Panel/Equation_1"))));
  const Writings chart = eyes::read(board("Chart/Grid"));
  const auto corner =
      std::find_if(chart.begin(), chart.end(), [](const Writing& one) { return one.text == "×"; });
  Vec2 cell;
  for (const Writing& head : chart) {
    const Vec2 away = head.middle() - corner->middle();
    const float reach = corner->room.height / 2;
    if (std::abs(away.x) < reach && head.number() == factors.at(0)) cell.y = head.middle().y;
    if (std::abs(away.y) < reach && head.number() == factors.at(1)) cell.x = head.middle().x;
  }
  const Writing number = tileWith(asked.answer, right).value();
  hearing(driver, *number.number(), [&] { drag(driver, number.middle(), cell); });
}

// Choices below the board

/// Taps the choice with this number, or another one. The right one comes to stand where it was asked for.
void choose(Driver& driver, int answer, bool right, Vec2 gap) {
  const Writing choice = *lookFor(driver, "the answer " + std::to_string(answer), [&] {
    const Writings offered = eyes::readNumbers(answers());
    return pick(offered, answer, true) ? pick(offered, answer, right) : std::nullopt;
  });
  driver.wait(0.8);  // until the last one has popped up
  tap(driver, choice.middle());
  if (!right) return;
  const auto isWritten = [&] {
    for (const Writing& one : eyes::readNumbers(mode()))
      if (one.number() == answer && (one.middle() - gap).length() < one.room.height) return true;
    return false;
  };
  if (!driver.waitUntil(isWritten, 3)) complain(std::to_string(answer) + " isn't written where it belongs");
}

/// A story with two numbers in it.
void solveStory(Driver& driver, bool right) {
  const auto numbers = lookFor(driver, "a story", [] {
    const std::vector<int> found = eyes::numbersIn(eyes::joined(eyes::read(board())));
    return found.size() == 2 ? std::optional(found) : std::nullopt;
  });
  const int answer = numbers->at(0) * numbers->at(1);
  const Writing choice = *lookFor(driver, "the answer " + std::to_string(answer), [&] {
    const Writings offered = eyes::readNumbers(answers());
    return pick(offered, answer, true) ? pick(offered, answer, right) : std::nullopt;
  });
  driver.wait(0.8);
  tap(driver, choice.middle());
}

/// A stone is the product of the two that it stands on.
void chooseStone(Driver& driver, bool right) {
  const Question asked = *lookFor(driver, "a stone without a number", []() -> std::optional<Question> {
    const Writings stones = eyes::read(board("Pyramid"));
    for (const Writing& mark : stones) {
      if (!mark.asks()) continue;
      std::optional<Writing> left, side;
      for (const Writing& below : stones) {
        const Vec2 away = below.middle() - mark.middle();
        if (!below.number() || away.y > -mark.room.height / 2 || away.y < -2.2f * mark.room.height) continue;
        std::optional<Writing>& nearest = away.x < 0 ? left : side;
        if (!nearest || std::abs(away.x) < std::abs(nearest->middle().x - mark.middle().x)) nearest = below;
      }
      if (left && side) return Question{mark, *left->number() * *side->number()};
    }
    return std::nullopt;
  });
  choose(driver, asked.answer, right, asked.gap.middle());
}

/// What belongs at this place, as the equation says that runs through it, across or down.
std::optional<int> solveAt(Vec2 gap, const Writings& grid) {
  float pitch = 1e9f;
  for (const Writing& one : grid)
    for (const Writing& other : grid)
      if (&one != &other) pitch = std::min(pitch, (one.middle() - other.middle()).length());
  for (const bool isAcross : {true, false}) {
    // How far each lies along the equation, to the right or down.
    std::vector<std::pair<float, std::string>> cells{{0.f, "?"}};
    for (const Writing& one : grid) {
      const Vec2 away = one.middle() - gap;
      if (std::abs(isAcross ? away.y : away.x) < pitch / 2 && away.length() > pitch / 2)
        cells.emplace_back(isAcross ? away.x : -away.y, eyes::withPlainDigits(one.text));
    }
    std::sort(cells.begin(), cells.end());
    // Only what touches each other belongs together.
    std::string equation;
    for (std::size_t i = 0; i < cells.size(); ++i) {
      if (i > 0 && cells[i].first - cells[i - 1].first > 1.6f * pitch) {
        if (equation.find('?') != equation.npos) break;
        equation.clear();
      }
      equation += cells[i].second;
    }
    if (const std::optional<int> answer = maths::solve(equation)) return answer;
  }
  return std::nullopt;
}

/// For the place in the frame. To a new child, the game may show there what belongs in it.
void chooseInFrame(Driver& driver, bool right, std::string_view grid, const std::string& frame) {
  driver.wait(0.4);  // until the frame has gone there
  Vec2 gap;
  const int answer = *lookFor(driver, "a frame", [&]() -> std::optional<int> {
    const Ref<Object> shown = driver.find(frame);
    if (!shown) return std::nullopt;
    gap = Finger::middle(*shown);
    return solveAt(gap, eyes::read(board(grid)));
  });
  choose(driver, answer, right, gap);
}
void chooseInSquare(Driver& driver, bool right) { chooseInFrame(driver, right, "Boxes", "Boxes/Glow"); }
void chooseInCross(Driver& driver, bool right) { chooseInFrame(driver, right, "Grid", "Grid/Frame"); }

/// Digit by digit, from the ones: each where the mark stands, and what is carried above the tens.
void chooseDigit(Driver& driver, bool right) {
  const auto numberAt = [](std::string_view part) { return eyes::readNumbers(board(part)).at(0); };
  Vec2 gap;
  const int digit = *lookFor(driver, "a mark", [&]() -> std::optional<int> {
    const Ref<Object> wide = driver.find("Page/MarkExtended"), mark = wide ? wide : driver.find("Page/Mark");
    if (!mark || eyes::readNumbers(board("Page")).size() < 3) return std::nullopt;
    const Writing tens = numberAt("Page/Tens"), ones = numberAt("Page/Ones"), times = numberAt("Page/Second");
    const float column = ones.middle().x - tens.middle().x;
    gap = Finger::middle(*mark) - Vec2{wide ? column / 2 : 0, 0};
    if (gap.y > tens.middle().y) return *ones.number() * *times.number() / 10;
    int rest = (*tens.number() * 10 + *ones.number()) * *times.number();
    for (long i = std::lround((ones.middle().x - gap.x) / column); i > 0; --i) rest /= 10;
    return rest % 10;
  });
  choose(driver, digit, right, gap);
}

// Keys, rows and boards

/// Digit by digit, as soon as the one before has been heard.
void typeAnswer(Driver& driver, bool right) {
  std::string digits = std::to_string(lookFor(driver, "a question", question)->answer);
  if (!right) digits.back() = digits.back() == '9' ? '0' : static_cast<char>(digits.back() + 1);
  for (const char digit : digits) {
    driver.waitUntil([] { return InputController::canInput(); });
    const std::optional<Writing> key = pick(eyes::readNumbers(answers()), digit - '0', true);
    if (!key) complain(std::string("no key shows ") + digit);
    // A new child is led from key to key, and another one does nothing.
    const auto press = [&] { tap(driver, key->middle()); };
    right ? hearing(driver, digit - '0', press) : press();
  }
  driver.waitUntil([] { return InputController::canInput(); });
}

/// There is nothing wrong to answer: then the table is left to recite itself, which forgets the rows that
/// have been tapped.
void tapRow(Driver& driver, bool right) {
  closeExplanation(driver);
  const bool isAutomatic = MultiUserController::Instance()->GetCurrentChildValueInt("IsSpeakAutomatic") == 0;
  if (isAutomatic == right) driver.tap("AutoBtn");
  if (!right) return;
  // Rows that have been read are in colour.
  const auto isGrey = [](const Ref<Object>& row) {
    const Colour tone = eyes::read(*row).at(0).label->get<Text>()->colour();
    return tone.r == tone.g && tone.g == tone.b;
  };
  const Ref<Object> next = *lookFor(driver, "a row", [&]() -> std::optional<Ref<Object>> {
    for (const Ref<Object>& row : board("Top-Panel/Questions").children())
      if (isGrey(row) && row->get<Button>()->usable()) return row;
    return std::nullopt;
  });
  const std::string written = eyes::joined(eyes::read(*next));
  if (!maths::holds(written).value_or(false)) complain("the table says " + written);
  const ChildEars ears;
  driver.tap("Questions/" + next->name());
  if (!canSpeak()) return;
  // "130" is heard as "100" first.
  const auto isRead = [&] {
    const std::vector<std::string> said = ears.equations();
    return !said.empty() && said.front() == written;
  };
  if (!driver.waitUntil(isRead, 12)) complain(written + " isn't read out");
}

/// The number that Zorbi thinks of, or another one.
void tapNumber(Driver& driver, bool right) {
  const Writing number = *lookFor(driver, "what Zorbi thinks of", [&]() -> std::optional<Writing> {
    const Writings thought = eyes::read(board("Bubble")), boxes = eyes::readNumbers(board("Board/Boxes"));
    const std::optional<int> product = thought.empty() ? std::nullopt : maths::valueOf(eyes::joined(thought));
    return product && pick(boxes, *product, true) ? pick(boxes, *product, right) : std::nullopt;
  });
  driver.wait(0.5);
  tap(driver, number.middle());
  driver.wait(1.2);
}

/// Counts what is planted, and writes rows × plants in a row = plants into the boxes below. The one that is
/// next has a line in it that blinks.
void tapEntry(Driver& driver, bool right) {
  const Writings tray = eyes::readNumbers(board("Tray"));
  const std::string slot = *lookFor(driver, "a box that blinks", [&]() -> std::optional<std::string> {
    for (const char* zone : {"Zone0", "Zone1"})
      for (const char* one : {"/Slot0", "/Slot1", "/Slot2"})
        if (driver.find(zone + std::string(one) + "/Line")) return zone + std::string(one);
    return std::nullopt;
  });
  const std::string zone = slot.substr(0, slot.find('/'));
  const std::vector<Ref<Object>> beds = board(zone + "/Plot").children();
  const int rows = static_cast<int>(beds.size()), inRow = beds.front()->childCount();
  int wanted = rows * inRow;
  if (!slot.ends_with('2')) {
    const Writings other = eyes::readNumbers(board(zone + (slot.ends_with('0') ? "/Slot1" : "/Slot0")));
    wanted = other.empty() ? (slot.ends_with('0') ? rows : inRow) : wanted / *other.front().number();
  }
  // No factor is as large as the largest number there.
  const auto largest = std::max_element(
      tray.begin(), tray.end(), [](const Writing& a, const Writing& b) { return *a.number() < *b.number(); });
  const std::optional<Writing> number = right ? pick(tray, wanted, true) : std::optional(*largest);
  if (!number) complain("no number in the tray for " + std::to_string(wanted) + " things");
  hearing(driver, *number->number(), [&] { tap(driver, number->middle()); });
  driver.wait(1.5);
}

/// From the column to the first piece that is left, or to the one after it.
void dragToPiece(Driver& driver, bool right) {
  const Writings pieces = *lookFor(driver, "pieces", []() -> std::optional<Writings> {
    Writings all = eyes::read(board("Puzzle/Pieces"));
    return all.empty() ? std::nullopt : std::optional(std::move(all));
  });
  const int product = maths::valueOf(eyes::joined({pieces.front()})).value();
  const Object& column = board("SideBoard");
  const Ref<ScrollView> list = column.getBelow<ScrollView>();
  std::optional<Writing> number;
  for (float height = 1; !number && height > -0.1f; height -= 0.1f) {
    list->setVerticalPosition(std::max(0.f, height));
    driver.wait(0.05);
    number = pick(eyes::readNumbers(column), product, true);
  }
  if (!number) complain("no answer shows " + std::to_string(product));
  drag(driver, number->middle(), pieces.at(right ? 0 : 1).middle());
  driver.wait(1.2);
}

/// Two cards, that belong together or don't.
void tapPair(Driver& driver, bool right) {
  const auto pair = lookFor(driver, "two cards", [&]() -> std::optional<std::pair<Writing, Writing>> {
    const Writings cards = eyes::read(board("Mat/Cards"));
    for (const Writing& sum : cards) {
      if (sum.number()) continue;
      const std::optional<int> product = maths::valueOf(eyes::joined({sum}));
      if (const std::optional<Writing> answer = pick(cards, product.value(), right))
        return std::pair(sum, *answer);
    }
    return std::nullopt;
  });
  tap(driver, pair->first.middle());
  tap(driver, pair->second.middle());
  driver.wait(right ? 0.6 : 2);
}

/// Along a line with the wanted product, or with another one; then until the tiles lie still again. When all
/// lines have the same product, nothing wrong can be answered.
void drawLine(Driver& driver, bool right) {
  driver.wait(0.5);  // until the new number hangs there
  const Writings tiles = eyes::read(board("Grid"));
  const int wanted = eyes::readNumbers(board("Target")).at(0).number().value();
  const float step = eyes::roomOf(board("Grid")).width / 5;
  const auto at = [&](Vec2 place) {
    for (const Writing& tile : tiles)
      if ((tile.middle() - place).length() < step / 2) return tile.number();
    return std::optional<int>();
  };
  for (const Writing& sign : tiles)
    for (const Vec2 way : {Vec2{step, 0}, Vec2{0, -step}}) {
      const std::optional<int> first = at(sign.middle() - way), second = at(sign.middle() + way);
      if (sign.number() || !first || !second || (*first * *second == wanted) != right) continue;
      drag(driver, sign.middle() - way, sign.middle() + way, 0.2);
      driver.waitUntil(
          [] { return !GamePlayUI::Instance()->isDragObject || mode().get<Round>()->isSolved(); });
      return;
    }
  if (right) complain("no line makes " + std::to_string(wanted));
}

/// Drives until the car has touched such a bubble. Those of the upper lane want a jump.
void touchBubble(Driver& driver, bool right) {
  const int target = lookFor(driver, "a number", [] {
                       const Writings shown = eyes::readNumbers(*mode().child("Target"));
                       return shown.empty() ? std::nullopt : shown.front().number();
                     }).value();
  const auto wanted = [&] {
    std::vector<Ref<CarRacingBubble>> ahead;
    for (const Ref<CarRacingBubble>& bubble : mode().child("Right/Bubbles")->getAllBelow<CarRacingBubble>())
      if (const Writings sum = eyes::read(bubble->object());
          !sum.empty() && (maths::valueOf(eyes::joined(sum)) == target) == right &&
          bubble->object().get<Collider>()->enabled())
        ahead.push_back(bubble);
    return ahead;
  };
  const Ref<Object> car = mode().descendant("Driver");
  while (!GamePlayUI::Instance()->isDragObject) {
    const std::vector<Ref<CarRacingBubble>> ahead = wanted();
    driver.wait(1 / 60.0);
    for (const Ref<CarRacingBubble>& bubble : ahead) {
      if (!bubble || !bubble->object().get<Collider>()->enabled()) return;
      // Those of the lower lane never come so near.
      const float away = bubble->placement().worldPosition().x - car->placement().worldPosition().x;
      if (std::abs(away) < 1) driver.tap("Touch");
    }
  }
}

/// By a card in the menu, and one in the popup that it opens.
std::function<void(Driver&)> fromPopup(const char* card, const char* popup, const char* mode) {
  return [=](Driver& driver) {
    driver.tap(std::string("Cards/") + card);
    driver.waitUntil([&] { return driver.find(popup) && InputController::canInput(); });
    driver.wait(1);
    driver.tap(mode);
  };
}

/// By its card in the list of fun modes.
std::function<void(Driver&)> fromFunList(const char* mode) {
  return [mode](Driver& driver) {
    driver.tap("Cards/FunModes");
    driver.waitUntil([&] { return driver.find("FunModeSelectionScreen") && InputController::canInput(); });
    // A long list shows first that there is more.
    driver.wait(1.5);
    Object& card = driver.get(mode);
    if (const Ref<ScrollView> list = card.getAbove<ScrollView>()) list->centre(card);
    driver.tap(mode);
  };
}

/// Who has played it before is asked how large the chart shall be: the largest.
void openChart(Driver& driver) {
  MultiUserController::Instance()->SetCurrentChildValue("MultiplicationChart_LevelCount_5x5", "0", false);
  fromFunList("MultiplicationChart")(driver);
  driver.waitUntil([&] { return driver.find("Chart_Mode_Difficulties") && InputController::canInput(); });
  driver.wait(1);
  driver.tap("Chart_12x12");
}

}  // namespace

const std::vector<Answers>& allAnswers() {
  static const std::vector<Answers> all = {
      {"Multiplication", dragTile, {}, 1, true},
      {"Multiplicationew", dragSilentTile},
      {"Learning", countAndDrag, {}, 1, true},
      {"MultiplyByLines", countOrDrag, {}, 1, true},
      {"LearnTimeTable", tapRow, {}, 10},
      {"LearnTable_1", dragTile, fromPopup("LearnTable", "LearnTable_Mode", "LearnTable_1"), 12},
      {"LearnTable_2", dragTile, fromPopup("LearnTable", "LearnTable_Mode", "LearnTable_2"), 12},
      {"LearnTable_3", dragTile, fromPopup("LearnTable", "LearnTable_Mode", "LearnTable_3"), 12},
      {"Practics_1", dragTile, fromPopup("Practics", "Practics_Mode", "Practics_1"), 6},
      {"Practics_2", dragTile, fromPopup("Practics", "Practics_Mode", "Practics_2"), 6},
      {"BalancedEquation", dragTile, fromFunList("BalancedEquation"), Answers::untilSolved},
      {"WordProblem", solveStory, fromFunList("WordProblem")},
      {"MultiplyPyramid", chooseStone, fromFunList("MultiplyPyramid"), 3},
      {"MultiplySquare", chooseInSquare, fromFunList("MultiplySquare"), 3},
      {"CrossMath", chooseInCross, fromFunList("CrossMath"), Answers::untilSolved},
      {"MultiplicationCarry", chooseDigit, fromFunList("MultiplicationCarry"), Answers::untilSolved},
      {"Exam_1", dragTile, fromPopup("Exam", "Exam_Mode", "Exam_1"), 1, true},
      {"Exam_2", typeAnswer, fromPopup("Exam", "Exam_Mode", "Exam_2"), 1, true},
      {"Exam_3", dragTile, fromPopup("Exam", "Exam_Mode", "Exam_3"), 1, true},
      {"MultiplicationNegative", dragSilentTile},
      {"Bingo", tapNumber, fromFunList("Bingo"), Answers::untilSolved},
      {"MultiplicationMatch", tapEntry, fromFunList("MultiplicationMatch"), Answers::untilSolved},
      {"MultiplicationPuzzle", dragToPiece, fromFunList("MultiplicationPuzzle"), Answers::untilSolved},
      {"MemoryMatchCards", tapPair, fromFunList("MemoryMatchCards"), Answers::untilSolved},
      {"MathMunchies", dragTile, fromFunList("MathMunchies"), 1, true},
      {"CountBy", dragTile, fromFunList("CountBy"), Answers::untilSolved},
      {"MultiplicationChart", dragToCell, openChart, Answers::untilSolved},
      {"CarRacing", touchBubble, fromFunList("CarRacing"), Answers::untilSolved},
      {"TileCrash", drawLine, fromFunList("TileCrash"), Answers::untilSolved},
  };
  return all;
}

const Answers& answersOf(std::string_view mode) {
  const auto found = std::find_if(allAnswers().begin(), allAnswers().end(),
                                  [&](const Answers& answers) { return answers.mode == mode; });
  if (found == allAnswers().end()) throw std::runtime_error("nobody knows how to play " + std::string(mode));
  return *found;
}
