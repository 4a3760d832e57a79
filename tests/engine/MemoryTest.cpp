// What stays in memory, and for how long.
#include "engine/object/Types.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

/// Shows something, and makes copies of a pattern.
struct Board : Component {
  Asset<TextAsset> picture;
  Asset<Template> pattern;
};

class MemoryTest : public EngineTest {
 protected:
  // The resources form a chain: board has tile as its pattern, and tile has apple as its picture.
  // The attributes fill the fields registered below.
  MemoryTest()
      : EngineTest({}, {{"text", "apple", "an apple"},
                        {"template", "tile", "<object name=\"tile\"><Board picture=\"apple\"/></object>"},
                        {"template", "board", "<object name=\"board\"><Board pattern=\"tile\"/></object>"}}) {
    types().add<Board>().fields<&Board::picture, &Board::pattern>();
  }
};

}  // namespace

TEST_F(MemoryTest, TemplatesAndTheirPicturesGoOnceNobodyUsesThem) {
  Asset<Template> board = resources().load<Template>("board");
  // Weak pointers watch without keeping anything alive.
  const std::weak_ptr<const Template> first = board.shared(),
                                      tile = board->prototype().get<Board>()->pattern.shared();
  const std::weak_ptr<const TextAsset> picture = tile.lock()->prototype().get<Board>()->picture.shared();
  releaseUnused();
  EXPECT_FALSE(first.expired()) << "somebody keeps it";

  const Ref<Object> made = board->make();
  // Letting go of the last handle frees nothing yet; that takes releaseUnused().
  board = nullptr;
  EXPECT_EQ(resources().load<Template>("board").shared(), first.lock()) << "stays until it is let go";
  releaseUnused();
  EXPECT_TRUE(first.expired());
  // The object made from board still holds the tile template, which in turn holds the picture.
  EXPECT_FALSE(picture.expired()) << "a copy can still show it";
  EXPECT_TRUE(made->get<Board>()->pattern->make());

  destroy(*made);
  frames(1);
  releaseUnused();
  EXPECT_TRUE(tile.expired());
  EXPECT_FALSE(picture.expired()) << "the tile that was made shows it";
  // This object came from the pattern above. It holds the picture but not its template, which is
  // why tile could go before the picture did.
  destroy(*world().find("tile(Clone)"));
  frames(1);
  EXPECT_TRUE(picture.expired());
  EXPECT_TRUE(resources().load<Template>("board")) << "and is there again when it is wanted";
}
