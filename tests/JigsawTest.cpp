// A picture under twelve pieces.
#include <set>

#include "engine/ui/ScrollView.h"
#include "modes/fun/MultiplicationPuzzle_mode.h"
#include "modes/fun/PuzzleDraggable.h"
#include "tests/RoundTest.h"

using namespace engine;

namespace {

using Mode = MultiplicationPuzzle_mode;

class JigsawTest : public RoundTest {
 protected:
  JigsawTest() {
    EXPECT_TRUE(child.choose("MultiplicationPuzzle"));
    // The board isn't ready as soon as the mode is chosen; an empty first part of the pair means
    // there is nothing to place yet.
    EXPECT_TRUE(driver.waitUntil([] { return bool(mode().nextPair().first); }));
  }
  static Mode& mode() { return *host().currentGameMode->get<Mode>(); }
};

TEST_F(JigsawTest, P) {
  driver.wait(1);
  const auto [piece, tile] = mode().nextPair();
  std::printf("DBG %s %s\n", piece->name().c_str(), tile->name().c_str());
  // The tile may lie outside the visible part of the side board, where a press on its middle would
  // miss it.
  mode().sideBoardContent->getAbove<ScrollView>()->centre(*tile);
  driver.wait(0.1);
  driver.press(driver.middle(tile->name()));
  driver.moveTo(driver.middle(piece->name() + "/QuestionText"), 0.5);
  // Printed before the release, while the finger still holds the tile over the piece.
  std::printf("DBG carried %d drag %d\n", bool(tile->get<PuzzleDraggable>()->carried), host().isDragObject);
  driver.savePicture("/tmp/g/a0.png");
  driver.release();
  driver.wait(1.5);
  driver.savePicture("/tmp/g/a1.png");
}

}  // namespace
