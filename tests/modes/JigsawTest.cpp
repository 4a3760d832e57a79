// A picture under twelve pieces, and a column of answers.
#include <algorithm>
#include <set>

#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "modes/fun/MultiplicationPuzzle_mode.h"
#include "modes/fun/PuzzleDraggable.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

using Mode = MultiplicationPuzzle_mode;

// The set drops equal products, so it is as large as the number of pieces only if no two pieces
// share an answer. The 300 draws also have to show a first factor of 10 or more at least once for
// levels 5 and 30, and not once for 0 and 4.
TEST(Jigsaw, EachAnswerFitsOnePieceOnly) {
  for (const int level : {0, 4, 5, 30}) {
    SCOPED_TRACE(level);
    bool hasLarge = false;
    for (int i = 0; i < 300; ++i) {
      std::set<int> products;
      for (const Mode::PuzzlePieceData& piece : Mode::GenerateQuestionsForLevel(level)) {
        products.insert(piece.correctAnswer());
        hasLarge |= piece.firstNumber >= 10;
      }
      ASSERT_EQ(products.size(), static_cast<std::size_t>(Mode::TOTAL_PIECES));
    }
    EXPECT_EQ(hasLarge, level > 4);
  }
}

// Opens the puzzle before each test and waits until there is a piece to answer, then another
// second for the board to settle. The constructor uses EXPECT because the ASSERT macros return
// from the function, which a constructor doesn't allow.
class JigsawTest : public RoundTest {
 protected:
  JigsawTest() {
    EXPECT_TRUE(child.choose("MultiplicationPuzzle"));
    EXPECT_TRUE(driver.waitUntil([] { return bool(mode().nextPair().first); }));
    driver.wait(1);
  }
  static Mode& mode() { return *host().currentGameMode->get<Mode>(); }
  // Completed pieces are added up as booleans, each counting 1.
  static int found() {
    int count = 0;
    for (const Mode::PuzzlePieceData& piece : mode().questions()) count += piece.isCompleted;
    return count;
  }
};

// The direction of the first movement decides who gets the finger: the column that scrolls or the
// tile that is carried. The same tile is tried both ways.
TEST_F(JigsawTest, AFingerThatMovesDownScrollsAndOneThatMovesAcrossTakesTheAnswer) {
  const Ref<ScrollView> column = mode().sideBoardContent->getAbove<ScrollView>();
  const Ref<Object> tile = mode().sideBoardContent->child(1);
  const Vec2 place = driver.middle(tile->name());
  driver.press(place);
  // The finger also strays 8 to the side, as a real one would, but 150 along the column outweighs
  // that and the tile must stay where it is.
  driver.moveTo(place + Vec2{8, 150});
  EXPECT_FALSE(tile->get<PuzzleDraggable>()->carried);
  driver.release();
  driver.wait(1);
  EXPECT_LT(column->verticalPosition(), 0.99f);
  // Scrolling may have moved the tile out of view, so it is brought back and its middle is read
  // anew before the next press.
  column->centre(*tile);
  driver.wait(0.1);
  driver.press(driver.middle(tile->name()));
  driver.moveTo(driver.middle(tile->name()) - Vec2{200, 0});
  EXPECT_TRUE(tile->get<PuzzleDraggable>()->carried);
  // Taken away, it comes home and is there again.
  eventSystem().loseAll();
  driver.wait(1);
  // The finger is lifted only after its touch was taken away. Neither the tile nor the host may
  // still believe in a drag, and no piece may be filled by it.
  driver.release();
  EXPECT_FALSE(tile->get<PuzzleDraggable>()->carried);
  EXPECT_FALSE(host().isDragObject);
  EXPECT_EQ(found(), 0);
  child.answer(false);
  EXPECT_EQ(found(), 0);
  child.answer(true);
  EXPECT_EQ(found(), 1);
}

// Both fingers carry the same tile to a piece it doesn't fit. Only the finger that took it first
// may try it, so the attempts go from 0 to 1, not to 2.
TEST_F(JigsawTest, TwoFingersOnAnAnswerTryItOnce) {
  const auto tries = [](int piece) {
    return mode().questions()[static_cast<std::size_t>(piece)].wrongAttemptCount;
  };
  const Ref<Object> tile = mode().sideBoardContent->child(1);
  const Vec2 place = driver.middle(tile->name());
  // The comparison serves as an index: 0 if the tile doesn't fit the first piece, 1 if it does. As
  // no two pieces share an answer, a tile that fits piece 0 can't fit piece 1, so the chosen piece
  // is wrong either way.
  const int wrong = mode().questions()[0].correctAnswer() == tile->get<PuzzleDraggable>()->optionValue;
  // Pieces are named from 1 but stored from 0, so index 1 is Piece_2.
  const Vec2 there = driver.middle("Piece_" + std::to_string(wrong + 1) + "/QuestionText");
  Finger second(engine::runtime(), 1);
  driver.press(place);
  second.press(place);
  driver.moveTo(there);
  second.moveTo(there);
  second.release();
  EXPECT_EQ(tries(wrong), 0) << "the first one holds it";
  driver.release();
  EXPECT_EQ(tries(wrong), 1);
}

// Two visits with two puzzles each must show four different pictures. The list outlives the visit,
// so leaving the mode may not start the sequence again.
TEST_F(JigsawTest, EachPuzzleHidesAnotherPicture) {
  std::vector<Asset<Picture>> seen;
  for (int visit = 0; visit < 2; ++visit) {
    for (int i = 0; i < 2; ++i) {
      const Asset<Picture> picture = mode().mainBG->get<Image>()->picture();
      EXPECT_EQ(std::count(seen.begin(), seen.end(), picture), 0) << visit << i;
      seen.push_back(picture);
      ASSERT_TRUE(child.solve());
      ASSERT_TRUE(child.waitForNext());
      driver.tap("Next/NextButton");
      // Two seconds are less than the puzzle waits before it moves on by itself, so a change in
      // that time comes from the button.
      EXPECT_TRUE(driver.waitUntil([] { return !mode().isSolved(); }, 2)) << "the button is covered";
      ASSERT_TRUE(child.waitForQuestion());
    }
    ASSERT_TRUE(child.leave());
    ASSERT_TRUE(child.choose("MultiplicationPuzzle"));
  }
}

// The board is switched off while the last tile is on its way. Once it is switched on again the
// puzzle has to count as solved, and the next one has to start empty and playable.
TEST_F(JigsawTest, HiddenWhileTheLastPieceFliesItIsWholeAfterwards) {
  while (found() < Mode::TOTAL_PIECES - 1) child.answer(true);
  const auto [piece, tile] = mode().nextPair();
  driver.drag(tile->name(), piece->name() + "/QuestionText");
  mode().object().setActive(false);
  driver.wait(1);
  mode().object().setActive(true);
  ASSERT_TRUE(child.next());
  EXPECT_EQ(found(), 0);
  child.answer(true);
  EXPECT_EQ(found(), 1);
}

// The help status stays 0 through the first piece and turns 1 with the second. From then on the
// hand stays away until three wrong answers call it back.
TEST_F(JigsawTest, ANewChildIsShownTwoPiecesAndOthersWhereTheyErr) {
  const auto isShown = [this] {
    return driver.waitUntil([this] { return bool(driver.find("hand_click")); }, 4);
  };
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(store().GetCurrentChildValueInt("MultiplicationPuzzleModeHelpCompleteStatus"), 0);
    EXPECT_TRUE(isShown());
    child.answer(true);
  }
  EXPECT_EQ(store().GetCurrentChildValueInt("MultiplicationPuzzleModeHelpCompleteStatus"), 1);
  EXPECT_FALSE(isShown());
  for (int i = 0; i < 3; ++i) child.answer(false);
  EXPECT_TRUE(isShown());
  const Ref<Object> column = mode().sideBoardContent->parent();
  // The wheel has to move the column whichever end it is near, so it turns down from the upper
  // half and up from the lower one.
  const bool isHigh = column->getAbove<ScrollView>()->verticalPosition() > 0.5f;
  Finger(engine::runtime(), Input::mouse).wheel(Finger::middle(*column), {0, isHigh ? -30.f : 30.f});
  driver.wait(0.1);
  EXPECT_FALSE(driver.find("hand_click")) << "it would fetch an answer that has left the column";
  EXPECT_TRUE(isShown());
}

TEST_F(JigsawTest, WhoOnlyTouchesThingsIsShownHowToPlay) {
  store().SetCurrentChildValue("MultiplicationPuzzleModeHelpCompleteStatus", "1", false);
  store().SetCurrentChildValue("IsHintShowEverytime", "1", false);
  // The fixture has already opened the mode, so it is left and entered again to start with the
  // flags in place.
  ASSERT_TRUE(child.leave() && child.choose("MultiplicationPuzzle"));
  const auto isShown = [this] { return bool(driver.find("hand_click")); };
  // A tap every 2 seconds means that the child never rests for long. The hand has to come all the
  // same, within about 20 seconds.
  for (int second = 0; second < 20 && !isShown(); second += 2) {
    driver.tap(mode().sideBoardContent->child(1)->name());
    driver.wait(2);
  }
  EXPECT_TRUE(isShown());
  const std::string question = "Piece_5/QuestionText";
  driver.tap(question);
  driver.wait(0.1);
  EXPECT_GT(driver.get(question).placement().scale().x, 1) << "it answers";
}

// Once the picture has been seen to grow past 1.05, the next puzzle may not come for 3 seconds and
// must come within the 3 after that.
TEST_F(JigsawTest, ThePictureBreathesAndTheNextOneComesByItself) {
  ASSERT_TRUE(child.solve() && child.waitForNext());
  EXPECT_TRUE(driver.waitUntil([] { return mode().mainBG->parent()->placement().scale().x > 1.05f; }, 1));
  EXPECT_FALSE(driver.waitUntil([] { return !mode().isSolved(); }, 3));
  EXPECT_TRUE(driver.waitUntil([] { return !mode().isSolved(); }, 3));
}

}  // namespace
