// Videos, with a clip that the test makes itself: half a second of red, half a second of blue, and a
// tone.
#include "tests/Fixture.h"

#include <thread>

#include "engine/audio/Mixer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/video/VideoPlayer.h"
#include "tests/SmallFilm.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

// Puts a player of 400 by 400 on a canvas and notes its four events in the order in which they
// arrive, so that a test can compare the whole story at once.
class VideoTest : public EngineTest {
 protected:
  VideoTest() {
    // The clip has to be on the disk before the player is given its path below.
    writeSmallFilm(path);
    const Ref<Object> screen = make(
        "<object><Canvas/><CanvasScaler/>"
        "<object name='video' size='400 400'><VideoPlayer/></object></object>");
    video = screen->child("video")->get<VideoPlayer>();
    video->prepared.add(video->bind([this] { told.push_back("prepared"); }));
    video->started.add(video->bind([this] { told.push_back("started"); }));
    video->ended.add(video->bind([this] { told.push_back("ended"); }));
    video->failed.add(video->bind([this](const std::string&) { told.push_back("failed"); }));
    video->setFile(path);
  }
  /// Frames in real time, since the decoder has a thread of its own.
  void waitFor(const std::function<bool()>& condition) {
    // Each turn sleeps as long as the frame it plays, so the game's clock and the decoder advance
    // at about the same pace. After 1000 turns, at least 5 s, it gives up and the check below
    // fails.
    for (int i = 0; i < 1000 && !condition(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
      frames(1, 0.005);
    }
    EXPECT_TRUE(condition());
  }
  /// What is seen at a point, seen from the middle.
  static char seen(Vec2 at) {
    const PixelImage picture = canvases().capture();
    const Vec2 pixel = canvases().toPixels(at);
    // The rows of the picture count from the top but the point from the bottom, hence the flipped
    // height.
    const std::uint32_t colour =
        picture.at(static_cast<int>(pixel.x), picture.height - 1 - static_cast<int>(pixel.y));
    const int red = colour & 255, blue = colour >> 16 & 255;
    // The limits leave room for what compression does to a colour. A dot stands for neither red
    // nor blue, a question mark for a mixture.
    return red > 200 && blue < 50 ? 'r' : blue > 200 && red < 50 ? 'b' : red + blue == 0 ? '.' : '?';
  }

  const std::string path = folder.path + "/clip.mp4";
  Ref<VideoPlayer> video;
  Lines told;
};

}  // namespace

TEST_F(VideoTest, PlaysPicturesAndSoundToTheEnd) {
  mixer().listen();
  video->prepare();
  EXPECT_EQ(told, Lines{}) << "it reads in the background";
  waitFor([&] { return video->isPrepared(); });
  EXPECT_NEAR(video->length(), 1, 0.05);
  // Being prepared shows nothing yet; the first picture comes with playing.
  EXPECT_EQ(seen({0, 0}), '.');
  video->play();
  waitFor([&] { return video->time() > 0.2; });
  EXPECT_EQ(seen({0, 0}), 'r');
  EXPECT_EQ(seen({-195, 0}), 'r') << "to the left edge";
  EXPECT_EQ(seen({195, 0}), 'r') << "to the right edge";
  // The picture fills the width of 400 and is 200 high, so it ends at 100 above the middle, while
  // the player itself reaches to 200.
  EXPECT_EQ(seen({0, 150}), '.') << "twice as wide as it is high";
  float loudest = 0;
  for (const float sample : mixer().hear(0.3)) loudest = std::max(loudest, std::abs(sample));
  EXPECT_GT(loudest, 0.2f);

  video->pause();
  const double held = video->time();
  frames(10);
  EXPECT_EQ(video->time(), held);
  video->resume();
  runtime.setPaused(true);
  // At the usual frame length this would outlast the clip, so the time stands still only if the
  // pause really reaches the player.
  frames(100);
  runtime.setPaused(false);
  EXPECT_NEAR(video->time(), held, 1e-6) << "the app was paused";

  // The blue half begins at 0.5 s.
  waitFor([&] { return video->time() > 0.75; });
  EXPECT_EQ(seen({0, 0}), 'b');
  video->setShown(false);
  video->setShown(true);
  EXPECT_EQ(seen({0, 0}), '.') << "the last picture doesn't come back";
  waitFor([&] { return !video->isPlaying(); });
  // Neither holding nor hiding the video has added a line of its own.
  EXPECT_EQ(told, (Lines{"prepared", "started", "ended"}));
  EXPECT_EQ(video->time(), video->length());

  video->play();
  waitFor([&] { return video->time() > 0.2; });
  EXPECT_EQ(seen({0, 0}), 'r') << "once more from the start";
  video->object().setActive(false);
  // Deactivating the object stops the video rather than merely hiding it.
  EXPECT_FALSE(video->isPlaying());
}

TEST_F(VideoTest, PlaysFromABundleAndSaysWhatItCant) {
  std::ifstream file(path, std::ios::binary);
  const std::string whole{std::istreambuf_iterator<char>(file), {}};
  // Makes an asset of the first bytes of the clip: all of them for a whole one, half for a damaged
  // one.
  const auto clip = [&](std::size_t size) {
    const auto* bytes = reinterpret_cast<const std::byte*>(whole.data());
    return std::make_shared<const BytesAsset>(BytesAsset{{bytes, bytes + size}});
  };
  struct Case {
    const char* what;
    std::function<void()> source;
    Lines told;
  };
  const Case cases[] = {
      {"a clip", [&] { video->setClip(clip(whole.size())); }, {"prepared", "started"}},
      {"a file that isn't there", [&] { video->setFile(folder.path + "/none.mp4"); }, {"failed"}},
      {"nothing", [&] { video->setFile(""); }, {"failed"}},
      {"a file cut in half", [&] { video->setClip(clip(whole.size() / 2)); }, {"failed"}},
      {"another kind of file", [&] { video->setFile(folder.path + "/resources/index.tsv"); }, {"failed"}},
  };
  // One player goes through all the cases. The first clip may still be playing when the next
  // source is set, and as only "failed" is expected then, the change must not report an end.
  for (const Case& one : cases) {
    told.clear();
    one.source();
    video->play();
    waitFor([&] { return told.size() == one.told.size(); });
    EXPECT_EQ(told, one.told) << one.what;
    // Two lines, prepared and started, mark the one case that plays.
    EXPECT_EQ(video->isPlaying(), one.told.size() == 2) << one.what;
  }
}
