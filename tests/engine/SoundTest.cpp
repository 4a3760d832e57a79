/*
 * Checks sound from three sides: what a source says of itself by game time, how loud the mixer's
 * output is, and what decoding yields for exact, streamed and damaged files. Tones are made in
 * memory, wrapped as clips and played through the fixture's source. Tests that hear call
 * mixer().listen() first, then step the game and take the same span of sound from the mixer,
 * comparing it with a level measured at the start. The loudspeaker test stands apart, with a mixer
 * and a process of its own.
 */
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/object/Random.h"
#include "tests/Fixture.h"
#include "tests/Tone.h"

using namespace engine;

namespace {

// The text is a local, so its bytes are copied into the result before it goes.
Bytes toneBytes(double seconds, double hertz = 400, int rate = 32000) {
  const std::string text = toneFile(seconds, hertz, rate);
  const auto* bytes = reinterpret_cast<const std::byte*>(text.data());
  return {bytes, bytes + text.size()};
}

Asset<AudioClip> tone(double seconds, double hertz = 400) {
  return std::make_shared<const AudioClip>("tone", toneBytes(seconds, hertz));
}

class Sound : public EngineTest {
 protected:
  AudioSource& source = Object::make("Sounding")->add<AudioSource>();

  /// Runs the game for a while and returns how loud it was (root mean square of the left side), in steps.
  std::vector<float> levels(double seconds, double step) {
    std::vector<float> list;
    // Stopping half a step early keeps rounding in `t` from adding a step: 0.2 s in steps of 0.1
    // gives exactly two levels.
    for (double t = 0; t < seconds - step / 2; t += step) {
      play(step);
      const std::vector<float> heard = mixer().hear(step);
      double sum = 0;
      // Left and right alternate, so each second sample is taken. That is half of them, hence the
      // `* 2` in the mean below.
      for (std::size_t i = 0; i < heard.size(); i += 2) sum += heard[i] * heard[i];
      list.push_back(static_cast<float>(std::sqrt(sum * 2 / static_cast<double>(heard.size()))));
    }
    return list;
  }
};

}  // namespace

TEST_F(Sound, APlayingClipGoesByGameTime) {
  // The steps share one source and build on each other: each starts from the state the last one
  // left, so one can't be moved or taken out alone. `time` is the clip's; one-shots make the
  // source play but leave it at 0.
  struct Step {
    const char* what;
    std::function<void(AudioSource&)> act;
    double wait;
    bool playing;
    double time;
  };
  const Asset<AudioClip> second = tone(1), longer = tone(1.5);
  // From 0.75, looping for 2.5 s gives 3.25, so 0.25 into a pass. With one-shots, the first ends a
  // second after its start, while the second, begun 0.5 s later, still has 0.25 s to go.
  const std::vector<Step> steps = {
      {"without a clip", [](auto& s) { s.play(); }, .5, false, 0},
      {"plays", [&](auto& s) { s.setClip(second), s.play(); }, .5, true, .5},
      {"the same clip again changes nothing", [&](auto& s) { s.setClip(second); }, .25, true, .75},
      {"ends", [](auto&) {}, .25, false, 0},
      {"resume doesn't start it", [](auto& s) { s.resume(); }, .25, false, 0},
      {"play is from the start", [](auto& s) { s.play(); }, .25, true, .25},
      {"also while it plays", [](auto& s) { s.play(); }, .25, true, .25},
      {"pause", [](auto& s) { s.pause(); }, 5, false, .25},
      {"goes on", [](auto& s) { s.resume(); }, .5, true, .75},
      {"looped while playing", [](auto& s) { s.setLoop(true); }, 2.5, true, .25},
      {"paused in a loop", [](auto& s) { s.pause(); }, 2.5, false, .25},
      {"goes on in the loop", [](auto& s) { s.resume(); }, 1, true, .25},
      {"the last pass", [](auto& s) { s.setLoop(false); }, .5, true, .75},
      {"is the last", [](auto&) {}, .5, false, 0},
      {"looping after the end starts nothing", [](auto& s) { s.setLoop(true); }, .5, false, 0},
      {"stop", [](auto& s) { s.play(), s.stop(); }, .25, false, 0},
      {"resume after stop", [](auto& s) { s.resume(); }, .25, false, 0},
      {"another clip", [&](auto& s) { s.play(), s.setClip(longer); }, .25, false, 0},
      {"which plays when told", [](auto& s) { s.play(); }, 1.25, true, 1.25},
      {"switched off", [](auto& s) { s.setEnabled(false); }, .25, false, 0},
      {"can't play", [&](auto& s) { s.play(), s.playOneShot(second); }, .25, false, 0},
      {"switched on it waits to be told", [](auto& s) { s.setEnabled(true); }, .25, false, 0},
      {"and plays", [](auto& s) { s.play(); }, .25, true, .25},
      {"inactive", [](auto& s) { s.object().setActive(false), s.object().setActive(true); }, .25, false, 0},
      {"a one-shot", [&](auto& s) { s.playOneShot(second); }, .5, true, 0},
      {"overlaps another", [&](auto& s) { s.playOneShot(second); }, .75, true, 0},
      {"both are over", [](auto&) {}, .25, false, 0},
      {"stop ends one-shots", [&](auto& s) { s.playOneShot(second), s.stop(); }, .25, false, 0},
      {"the clip is cleared", [&](auto& s) { s.play(), s.setClip(nullptr); }, .25, false, 0},
      {"an absent one-shot", [](auto& s) { s.playOneShot(nullptr); }, .25, false, 0},
  };
  for (const Step& step : steps) {
    step.act(source);
    // A 64th of a second is exact in binary, as are the waits, so the times add up without
    // rounding and an end falls exactly on a frame.
    play(step.wait, 1 / 64.0);
    EXPECT_EQ(source.isPlaying(), step.playing) << step.what;
    EXPECT_NEAR(source.time(), step.time, 1e-9) << step.what;
  }
  EXPECT_EQ(lengthOf(nullptr), 0);
}

TEST_F(Sound, NothingPassesWhileTheAppIsPaused) {
  source.setClip(tone(1));
  source.play();
  play(.5);
  runtime.setPaused(true);
  // Five seconds would be far past the end of a clip of one second, so both checks below fail if a
  // pause lets time through.
  play(5);
  runtime.setPaused(false);
  EXPECT_TRUE(source.isPlaying());
  EXPECT_NEAR(source.time(), .5, 1e-9);
}

TEST_F(Sound, IsHeardAsTheSourceSays) {
  mixer().listen();
  const auto quiet = [](float level) { return level < 1e-4f; };
  source.setClip(tone(.5));
  source.play();
  // The second level is taken, here and below, since the first step may still hold the change from
  // what came before.
  const float full = levels(.2, .1)[1];
  EXPECT_GT(full, .2f);
  source.setVolume(.5f);
  EXPECT_NEAR(levels(.2, .1)[1], full / 2, .01f);
  // The two measurements above took 0.4 s of the clip's 0.5, so the second step here, from 0.6 to
  // 0.8 s, lies past its end.
  EXPECT_TRUE(quiet(levels(.4, .2)[1])) << "over after half a second";

  source.setVolume(1);
  source.setLoop(true);
  source.play();
  // At 400 Hz, half a second is 200 whole waves, so the end joins the beginning smoothly and a gap
  // in a step of 0.1 s would lower its level.
  for (float level : levels(3, .1)) EXPECT_NEAR(level, full, full * .03f) << "a loop without gaps";
  source.setLoop(false);
  EXPECT_TRUE(quiet(levels(1, .5)[1])) << "the last pass";

  source.playOneShot(tone(1, 500));
  levels(.1, .1);
  source.playOneShot(tone(1, 800));
  // Tones of different pitch add up in power, not in height: twice the power is √2 times the
  // level. With equal pitches the result would depend on how the waves happen to meet.
  EXPECT_NEAR(levels(.2, .1)[1], full * std::numbers::sqrt2_v<float>, .02f) << "two at once";
  source.stop();
  EXPECT_TRUE(quiet(levels(.2, .1)[1])) << "stopped";

  source.setLoop(true);
  source.play();
  levels(.1, .1);
  source.pause();
  EXPECT_TRUE(quiet(levels(.2, .1)[1])) << "paused";
  source.resume();
  EXPECT_NEAR(levels(.2, .1)[1], full, .01f) << "goes on";
  runtime.setPaused(true);
  EXPECT_TRUE(quiet(levels(.2, .1)[1])) << "nobody sees the game";
  runtime.setPaused(false);
  EXPECT_NEAR(levels(.2, .1)[1], full, .01f) << "seen again";
  const auto expectToGoSoftly = [&](const char* what) {
    source.stop();
    // Asks for a fade: the first tenth of a second after stopping still has more than half the
    // level, and the fifth is silent.
    const std::vector<float> going = levels(.5, .1);
    EXPECT_GT(going[0], full / 2) << what << " doesn't break off";
    EXPECT_TRUE(quiet(going[4])) << what << " is soon gone";
  };
  expectToGoSoftly("a loop");
  source.playOneShot(tone(3));
  levels(.1, .1);
  expectToGoSoftly("a song");
}

TEST_F(Sound, LengthsAreExactToTheSample) {
  for (const auto& [seconds, rate] : std::initializer_list<std::pair<double, int>>{
           {.013, 48000}, {.5, 32000}, {1.23456, 44100}, {20, 22050}}) {
    const AudioClip clip("tone", toneBytes(seconds, 300, rate));
    // A length is a whole number of samples, so it may miss the wish by half of one: 1.23456 s at
    // 44100 is 54444.096 samples, of which 54444 can be there.
    EXPECT_NEAR(clip.length(), seconds, .5 / rate);
    // 1000 samples more than needed, so that read() returns what the clip has and not what the
    // buffer holds.
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * rate) + 1000);
    const auto stream = decode(std::make_shared<AudioClip>(clip));
    EXPECT_EQ(static_cast<double>(stream->read(samples)) / rate, clip.length());
  }
}

TEST_F(Sound, MusicIsReadFromItsFileWhileItIsHeard) {
  const std::string place = folder.path + "/music", tune = toneFile(1.3);
  writeAssets(place, {{"sound", "tune", tune}});
  auto bundle = std::make_unique<Bundle>("music", place);
  const auto music = std::make_shared<const AudioClip>("tune", bundle->open("0.txt"));
  bundle = nullptr;  // the file stays open

  std::vector<std::int16_t> fromDisk(50000), fromMemory(50000);
  // read() fills the vector first, and only then is it cut to the number read. 1.3 s at 32000 are
  // 41600 samples, so 50000 hold the whole tune.
  fromDisk.resize(decode(music)->read(fromDisk));
  fromMemory.resize(decode(tone(1.3).shared())->read(fromMemory));
  EXPECT_EQ(fromDisk, fromMemory);
  EXPECT_EQ(music->length(), 1.3);

  mixer().listen();
  source.setClip(music);
  source.setLoop(true);
  source.play();
  const float full = levels(.2, .1)[1];
  EXPECT_GT(full, .2f);
  // Four seconds cross the end of the tune three times, so reading from the file has to start over
  // without a gap too.
  for (float level : levels(4, .1)) EXPECT_NEAR(level, full, full * .03f) << "a loop without gaps";
}

namespace {

/// A file stands in for a loudspeaker: it can't be opened before its folder is there.
bool isHeardOncePluggedIn() {
  const TemporaryFolder folder;
  const std::filesystem::path home = folder.path, loudspeaker = home / "plugged-in/heard.wav";
  std::filesystem::create_directories(home / "pulse/native");
  std::ofstream(home / "openal.conf") << "drivers = wave\n[wave]\nfile = " << loudspeaker.string() << "\n";
  // Both variables are set before the mixer is made, since OpenAL looks at its settings when it is
  // first used.
  setenv("ALSOFT_CONF", (home / "openal.conf").c_str(), 1);
  setenv("XDG_RUNTIME_DIR", home.c_str(), 1);
  Mixer mixer(false);
  mixer.play(decode(tone(1).shared()), 1, true);
  // The mixer has been playing for a while with nothing to play on before the folder appears. This
  // is the case tested: it has to find the loudspeaker later, by itself.
  std::this_thread::sleep_for(std::chrono::milliseconds(100));
  std::filesystem::create_directories(loudspeaker.parent_path());
  const auto isHeard = [&] {
    std::ifstream file(loudspeaker, std::ios::binary);
    const std::string sound{std::istreambuf_iterator<char>(file), {}};
    // The head of a WAV file isn't zero even when the sound is silent, so the search for a byte
    // other than zero starts behind it.
    constexpr std::size_t head = 100;
    return sound.size() > head && sound.find_first_not_of('\0', head) != sound.npos;
  };
  // Looks ten times a second for up to about ten seconds, and returns as soon as something is
  // heard.
  for (int tenths = 0; tenths < 100; ++tenths) {
    if (isHeard()) return true;
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
  }
  return false;
}

}  // namespace

TEST(MixerTest, SoundComesWhenALoudspeakerDoes) {
  // In a process of its own, since OpenAL reads its settings only once.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  // The answer leaves the child process as its exit code, 0 for heard. The variables set there
  // don't reach the other tests.
  EXPECT_EXIT(std::exit(isHeardOncePluggedIn() ? 0 : 1), testing::ExitedWithCode(0), "");
}

TEST_F(Sound, BrokenFilesAreMissingOrSilent) {
  const Bytes good = toneBytes(.3);
  // Nothing at all, a thousand bytes of something else, and a good file cut after 40 bytes: each
  // has to be refused when the clip is made.
  EXPECT_THROW(AudioClip("empty", Bytes()), DataError);
  EXPECT_THROW(AudioClip("other", Bytes(1000, std::byte('x'))), DataError);
  EXPECT_THROW(AudioClip("cut", Bytes(good.begin(), good.begin() + 40)), DataError);
  Random chance(1);
  for (int round = 0; round < 300; ++round) {
    Bytes bad = good;
    const auto place = [&] {
      return static_cast<std::size_t>(chance.whole(0, static_cast<int>(bad.size())));
    };
    // Counts down to 0 inclusive, so there are 1 to 8 changes. They come before the cut, which can
    // leave no bytes and so no place to change.
    for (int i = chance.whole(0, 8); i >= 0; --i) bad[place()] = static_cast<std::byte>(chance.whole(0, 256));
    if (chance.coin()) bad.resize(place());
    try {
      const auto stream = decode(std::make_shared<const AudioClip>("bad", std::move(bad)));
      std::vector<std::int16_t> samples(20000);
      // Reads and rewinds up to five times, since damage may show only after going back to the
      // start. A DataError is accepted from making the clip, decoding or reading; another
      // exception fails the test.
      for (int i = 0; i < 5 && stream->read(samples) > 0; ++i) stream->rewind();
    } catch (const DataError&) {
      // Reads as missing.
    }
  }
}
