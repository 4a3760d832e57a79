// What the game says and which music it plays: the switches, the cross-fades, numbers put together from
// clips, and the voice packs.

#include <gmock/gmock.h>

#include <sstream>

#include "app/Game.h"
#include "content/AssetDeliveryGoogleController.h"
#include "core/GameUIController.h"
#include "core/storage/XMLParser.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "engine/time/Tween.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioLanguageSet.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"
#include "tests/CleanLog.h"
#include "tests/GameTest.h"
#include "tests/Tone.h"
#include "tools/builder/Samples.h"
#include "tools/play/Driver.h"

namespace {

using engine::AudioClip, engine::AudioSource;

/// The sources, with a voice pack of tones.
class VoiceTest : public GameTest {
 protected:
  VoiceTest() : GameTest() {
    // The switches are a child's, and a test has no new profile.
    MultiUserController::Instance();
    // Set directly, so that nothing is stored for the child. Each kind of sound gets a source of
    // its own, and a test can listen to one of them alone.
    audio->MusicStatus = audio->SoundStatus = true;
    BackgroundMusicController& controller = *music;
    controller.BackgroundSource = source("Music");
    controller._SFX = source("Effects");
    controller._Vocals = source("Voices");
    controller._Motivational = source("Praise");
  }

  // The source sits on a new object of its own, so the four do not share anything.
  static Ref<AudioSource> source(const char* name) { return Object::make(name)->add<AudioSource>(); }
  /// Makes a pack with clips of these lengths the current one.
  void speak(const std::string& language, const std::map<std::string, double>& clips) {
    // The clips are written as a bundle into the test's folder. The pack and the language are then
    // put in place directly, without a download, a new table of texts or an announced change.
    std::vector<TestAsset> assets;
    for (const auto& [name, seconds] : clips) assets.push_back({"sound", name, toneFile(seconds)});
    writeAssets(folder.path + "/voices", assets);
    AssetDeliveryGoogleController::Current_SoundsBundle =
        std::make_shared<engine::Bundle>("voices", folder.path + "/voices");
    LocaleManager::Instance()->currentLocale.languageLocale = language;
  }
  /// One letter for each tenth of a second: is anything heard from the source?
  std::string heard(const Ref<AudioSource>& from, int tenths) {
    // The first step of 0.05 s moves each look to the middle of its tenth, away from the edges of
    // a clip. A clip of 0.4 s is heard at 0.05, 0.15, 0.25 and 0.35 and gives "xxxx".
    std::string pattern;
    play(.05, 1 / 200.0);
    for (int i = 0; i < tenths; ++i) {
      pattern += from->isPlaying() ? 'x' : '.';
      play(.1, 1 / 200.0);
    }
    return pattern;
  }

  // Made before the body of the constructor runs, which sets the switches and hands out the
  // sources.
  Ref<AudioManager> audio = AudioManager::Instance();
  Ref<BackgroundMusicController> music = BackgroundMusicController::Instance();
};

}  // namespace

TEST_F(VoiceTest, NumbersArePutTogetherAsTheLanguageDoes) {
  // The clips are the expected names with a space between them; an empty text means that the
  // language has no clips for numbers.
  struct Case {
    const char* language;
    int number;
    const char* clips;
  };
  // A number is one clip where there is one for it, otherwise several in spoken order. English
  // says 135 as "100 35". German puts the ones before the tens, so 157 is "hundred_plus seven_plus
  // 50". A name with "_plus" is the form that is spoken when more belongs to it, which is why DE
  // 100 is "100" but 150 begins with "hundred_plus".
  const Case cases[] = {
      {"EN", 0, "0"},
      {"EN", 120, "120"},
      {"EN", 121, "100 21"},
      {"EN", 135, "100 35"},
      {"EN", 200, "200"},
      {"EN", 201, "200 1"},
      {"EN", 240, "200 40"},
      {"FR", 100, "100"},
      {"FR", 101, "hundred_plus 1"},
      {"HI", 199, "hundred_plus 99"},
      {"HI", 215, "two_hundred_plus 15"},
      {"DE", 50, "50"},
      {"DE", 60, "60"},
      {"DE", 61, "one_plus 60"},
      {"DE", 100, "100"},
      {"DE", 150, "hundred_plus 50"},
      {"DE", 157, "hundred_plus seven_plus 50"},
      {"DE", 200, "200"},
      {"DE", 240, "two_hundred_plus 40"},
      {"NL", 57, "seven_plus 50"},
      {"ES", 50, "50"},
      {"ES", 60, "60_plus"},
      {"ES", 63, "60_plus three_plus"},
      {"ES", 170, "hundred_plus 70_plus"},
      {"FIL", 72, "70_plus 2"},
      {"CS", 91, "90 one_plus"},
      {"SK", 92, "90 2"},
      {"RO", 93, "90 three_plus"},
      {"FA", 93, "90 three_plus"},
      {"RU", 151, "hundred_plus 50 1"},
      {"VI", 71, "71"},
      {"VI", 75, "75"},
      {"VI", 76, "70 6"},
      {"VI", 175, "hundred_plus 75"},
      {"IT", 97, "90 7"},
      {"IT", 168, "hundred_plus 68"},
      {"IT", 198, "hundred_plus 98"},
      // Put together, one hundred and five would be 150.
      {"ZHSI", 105, "105"},
      {"VI", 205, "205"},
      {"ZHTR", 115, "115"},
      {"ZHTR", 220, "two_hundred_plus 20"},
      // One "en" in each number
      {"AF", 101, "hundred_and_plus 1"},
      {"AF", 120, "hundred_and_plus 20"},
      {"AF", 121, "hundred_plus 21"},
      {"AF", 140, "hundred_and_plus 40"},
      {"AF", 175, "hundred_plus five_plus 70"},
      {"AF", 205, "two_hundred_and_plus 5"},
      {"AF", 240, "two_hundred_and_plus 40"},
      {"JA", 7, ""},
      {"IW", 120, ""},
  };
  for (const Case& one : cases) {
    std::string clips;
    for (const std::string& clip : AudioManager::clipsOfNumber(one.number, one.language))
      clips += (clips.empty() ? "" : " ") + clip;
    EXPECT_EQ(clips, one.clips) << one.language << ' ' << one.number;
  }
}

TEST_F(VoiceTest, APartOfANumberFollowsATenthOfASecondAfterTheOneBefore) {
  // 135 is "100" and "35": four tenths of sound, one of silence, three of sound, and silence to
  // the end.
  speak("EN", {{"100", .4}, {"35", .3}});
  // The source that is passed in has to exist, but the voice is heard from the vocals source.
  audio->PlayMergeNumbersSounds(135, music->_SFX);
  EXPECT_EQ(heard(music->_Vocals, 10), "xxxx.xxx..");
  // 136 would need a clip "36", which this pack lacks. The first part is still spoken.
  audio->PlayMergeNumbersSounds(136, music->_SFX);
  EXPECT_EQ(heard(music->_Vocals, 10), "xxxx......") << "no clip for its second part";
  audio->PlayMergeNumbersSounds(135, nullptr);
  EXPECT_EQ(heard(music->_Vocals, 2), "..") << "nobody to speak";
  audio->PlayMergeNumbersSounds(135, music->_SFX);
  // Switched off after the start: the second part, which has not begun yet, is spoken all the
  // same.
  audio->SetSoundStatus(false);
  EXPECT_EQ(heard(music->_Vocals, 10), "xxxx.xxx..") << "the switch is read at the start";
  // Now the switch is off beforehand, and neither a number nor a single clip begins.
  audio->PlayMergeNumbersSounds(135, music->_SFX);
  music->PlayAssetBundleSound("35", 0, SoundType::vocal);
  EXPECT_EQ(heard(music->_Vocals, 2), "..") << "switched off";

  audio->SetSoundStatus(true);
  // 57 is "seven_plus" and "50", each a tenth long with a tenth between them, hence "x.x.".
  speak("DE", {{"100", .4}, {"seven_plus", .1}, {"50", .1}});
  audio->PlayMergeNumbersSounds(57, music->_SFX);
  EXPECT_EQ(heard(music->_Vocals, 4), "x.x.");
  // 100 is stopped in the middle of its only clip. 57 is stopped after 0.1 s, when its first clip
  // is over and the second still to come, so stopping the source alone would not be enough.
  for (const int number : {100, 57}) {
    audio->PlayMergeNumbersSounds(number, music->_SFX);
    play(.1);
    music->StopVocalAudios();
    EXPECT_EQ(heard(music->_Vocals, 4), "....") << "nor the rest of it";
  }
}

TEST_F(VoiceTest, ClipsHaveTheirLanguageBehindTheirName) {
  EXPECT_FALSE(music->GetAssetBundleSound("hello")) << "no pack";
  // A clip that does not exist counts as one second long.
  EXPECT_EQ(music->GetAssetBundleSoundLenght("hello"), 1);
  // The lengths tell which clip was found, as each result is a tenth of a second longer than the
  // clip. Without a list of names "hello" gives .2, which is the plain clip of .1 and not
  // "hello_de".
  speak("DE", {{"hello", .1}, {"hello_de", .2}, {"hi_de", .3}, {"hallo_zhsi", .4}});
  EXPECT_NEAR(music->GetAssetBundleSoundLenght("hello"), .2, 1e-3) << "without a list of names";
  // With a list the language is added: "hello" becomes "hello_de", .2 and .1 more. "greeting"
  // stands in it twice and the first entry counts, so it is "hi_de" with .3 and .1 more. "hey" has
  // an empty entry and gives no clip.
  AssetDeliveryGoogleController::objSoundsDetails.now() = {
      {{"hey", ""}, {"greeting", "hi"}, {"greeting", "hello"}}};
  EXPECT_NEAR(music->GetAssetBundleSoundLenght("hello"), .3, 1e-3);
  EXPECT_NEAR(music->GetAssetBundleSoundLenght("greeting"), .4, 1e-3);
  EXPECT_FALSE(music->GetAssetBundleSound("hey"));
  // The ending is written in small letters, so ZHsi finds "hallo_zhsi".
  LocaleManager::Instance()->currentLocale.languageLocale = "ZHsi";
  EXPECT_NEAR(music->GetAssetBundleSoundLenght("hallo"), .5, 1e-3);
  // English has no ending and uses the plain clip again, even with a list.
  LocaleManager::Instance()->currentLocale.languageLocale = "EN";
  EXPECT_NEAR(music->GetAssetBundleSoundLenght("hello"), .2, 1e-3);
}

TEST_F(VoiceTest, MusicFadesFromOneTrackToTheNext) {
  // Twenty seconds are longer than any stretch played here from one start, so a track does not end
  // by itself. The clip is made from bytes in memory and needs no bundle.
  const auto track = [](const char* name) {
    const std::string text = toneFile(20);
    const auto* bytes = reinterpret_cast<const std::byte*>(text.data());
    return std::make_shared<const AudioClip>(name, engine::Bytes(bytes, bytes + text.size()));
  };
  BackgroundMusicController& m = *music;
  AudioSource& playing = *m.BackgroundSource;
  const Asset<AudioClip> before = track("before");
  play(2.2);  // the controller's own start
  // Set only after the controller's own start, so that this start is over before the tracks are
  // there to be faded.
  m.MainMenuMusic = track("menu"), m.GamePlayMusic = track("round"), m.CarModeGamePlayMusic = track("race");
  m.GiftCollectMusic = track("gifts"), m.GoodJobMusic = track("good"), m.LevelCompleted = track("solved");

  using Fade = Sequence (BackgroundMusicController::*)();
  struct Case {
    // The fade is a method that gives a sequence; it runs only once it is handed to start.
    Fade fade;
    Asset<AudioClip> track;
    bool goesOn;  // when it plays already
    // Seconds from the start of the fade: how long the volume goes down, and when the track is
    // changed.
    double down, wait;
  };
  const Case cases[] = {
      {&BackgroundMusicController::ChangeToGamePlayBackgroundMusic, m.GamePlayMusic, true, .3, 1.3},
      {&BackgroundMusicController::ChangeToGamePlayBackgroundMusicForCarMode, m.CarModeGamePlayMusic, true,
       .3, 1.3},
      {&BackgroundMusicController::MainMenuBackgroundMusic, m.MainMenuMusic, true, 1, .9},
      {&BackgroundMusicController::StampBackgroundMusic, m.MainMenuMusic, true, 1, .9},
      {&BackgroundMusicController::GoodJobBackgroundMusic, m.GoodJobMusic, false, 1, .9},
      {&BackgroundMusicController::ToyStickerStampBackgroundMusic, m.GiftCollectMusic, false, 1, .9},
      {&BackgroundMusicController::LevelCompletedMusic, m.LevelCompleted, false, 1.4, 1.3},
  };
  for (const Case& one : cases) {
    const std::string& name = one.track->name();
    // Plays the clip for a second at full volume, starts the fade and stops halfway down, so what
    // follows counts from down / 2.
    const auto begin = [&](const Asset<AudioClip>& clip) {
      playing.setClip(clip);
      playing.setVolume(1);
      playing.play();
      play(1);
      m.start((m.*one.fade)());
      play(one.down / 2);
    };
    begin(before);
    // Halfway through a steady fall from 1 to about .3 the volume is about .65.
    EXPECT_NEAR(playing.volume(), .65, .05) << name;
    // Up to a tenth of a second before the change. For the music of a round that is 1.3 - .15 - .1
    // = 1.05 s more, 1.2 s after the start of the fade.
    play(one.wait - one.down / 2 - .1);
    EXPECT_EQ(playing.clip(), before) << name;
    // Now a tenth of a second after the change, which is why the new track stands at about .1.
    play(.2);
    EXPECT_EQ(playing.clip(), one.track);
    EXPECT_NEAR(playing.time(), .1, .04) << name;
    play(1.4);
    EXPECT_EQ(playing.volume(), 1) << name;

    // The same track again. Where it goes on, the volume is not touched and the time runs past the
    // first second; the others fade and begin anew.
    begin(one.track);
    EXPECT_EQ(playing.volume() == 1, one.goesOn) << name << " again";
    play(one.wait - one.down / 2 + .2);
    EXPECT_EQ(playing.time() > 1, one.goesOn) << name << " again";
    // Lets this fade come to its end, so that it does not reach into the next part.
    play(1.5);

    // Set directly, as SetMusicStatus would stop the source as well. It goes on playing, so the
    // test can see that the fade changes neither track nor volume.
    audio->MusicStatus = false;
    begin(before);
    play(2);
    EXPECT_EQ(playing.clip(), before) << name << " with music off";
    EXPECT_EQ(playing.volume(), 1) << name << " with music off";
    audio->MusicStatus = true;

    begin(before);
    // Here the music is switched off in the middle of a fade, and the change of track still ahead
    // must not start the source again.
    audio->SetMusicStatus(false);
    play(2);
    EXPECT_FALSE(playing.isPlaying()) << name << ", switched off in the meantime";
    audio->SetMusicStatus(true);
  }
}

TEST_F(VoiceTest, TheSolvedBoardsMusicStopsAndARaceHasItsOwn) {
  const auto text = toneFile(5);
  // The three tracks have the same sound and are told apart only as clips.
  writeAssets(folder.path + "/music",
              {{"sound", "round", text}, {"sound", "race", text}, {"sound", "solved", text}});
  const engine::Bundle tracks("music", folder.path + "/music");
  BackgroundMusicController& m = *music;
  AudioSource& playing = *m.BackgroundSource;
  m.GamePlayMusic = tracks.load<AudioClip>("round");
  m.CarModeGamePlayMusic = tracks.load<AudioClip>("race");
  m.LevelCompleted = tracks.load<AudioClip>("solved");

  play(2.2);  // the controller's own start

  m.start(m.LevelCompletedMusic());
  // This track comes in after 1.3 s, so it has begun and its volume is still rising when it is
  // stopped.
  play(1.5);
  m.StopLevelCompletedMusic();
  EXPECT_FALSE(playing.clip());
  // Stopping has to end the running fade too: a volume that still changed in the next second would
  // show that it goes on without a clip.
  const float volume = playing.volume();
  play(1);
  EXPECT_EQ(playing.volume(), volume) << "its fade has ended too";

  m.startGamePlayMusic();
  play(1.5);
  EXPECT_EQ(playing.clip(), m.GamePlayMusic);
  // Stops the music of a solved board only. The source has the music of the round now, so nothing
  // happens.
  m.StopLevelCompletedMusic();
  EXPECT_TRUE(playing.isPlaying()) << "another track goes on";
  // The name of the game mode decides which track a round gets; it is read when the music is
  // started.
  GameUIController::Instance()->gameModeName = "CarRacing";
  m.startGamePlayMusic();
  play(1.5);
  EXPECT_EQ(playing.clip(), m.CarModeGamePlayMusic);
  GameUIController::Instance()->gameModeName = "Multiplication";
  m.startGamePlayMusic();
  play(1.5);
  EXPECT_EQ(playing.clip(), m.GamePlayMusic);

  audio->SetMusicStatus(false);
  EXPECT_FALSE(playing.isPlaying());
  // The stored value is the reverse of its name: 1 means off and 0 means on. The 7 is what would
  // come back if nothing were stored.
  EXPECT_EQ(engine::preferences().number("isMusicEnabled", 7), 1);
  audio->SetMusicStatus(true);
  EXPECT_TRUE(playing.isPlaying());
  EXPECT_EQ(engine::preferences().number("isMusicEnabled", 7), 0);
}

TEST_F(VoiceTest, TheTestPageStepsFrom1To250) {
  const Ref<Object> page = make(R"(
    <object name="Page">
      <AudioLanguageSet fieldBtn="Field" labeltext="Pack" number="First"/>
      <object name="Field"><InputField/></object>
      <object name="Pack"><Text/></object>
      <object name="First"><Text/></object>
    </object>)");
  AudioLanguageSet& steps = *page->get<AudioLanguageSet>();
  engine::InputField& field = *steps.fieldBtn;
  // What the field holds, and what it shows after a step to the left and one to the right. Left of
  // 1 there is nothing, right of 250 neither, and a text that is no number stays.
  struct Case {
    const char *from, *left, *right;
  };
  for (const Case& one : {Case{"1", "1", "2"},
                          {"2", "1", "3"},
                          {"249", "248", "250"},
                          {"250", "250", "250"},
                          {"many", "many", "many"}}) {
    field.setText(one.from);
    steps.leftButtonPressed();
    EXPECT_EQ(field.text(), one.left) << one.from;
    // Filled again, so that the step to the right starts from the same value and not from the
    // result of the one to the left.
    field.setText(one.from);
    steps.rightButtonPressed();
    EXPECT_EQ(field.text(), one.right) << one.from;
  }
}

// Runs the whole game with its real sounds, but only with its main scene, and so shows that the
// parts tested alone above are connected.
TEST(VoicesOfTheGame, TheMenuHasItsMusicAndVoicesAsTheChildWantsThem) {
  engine::Setup setup = gameSetup();
  setup.scenes = {"Scenes/Main"};
  const CleanLog cleanLog;
  Driver driver(std::move(setup));
  driver.wait(3);
  const BackgroundMusicController& music = *BackgroundMusicController::Instance();
  EXPECT_TRUE(music.BackgroundSource->isPlaying());
  EXPECT_EQ(music.BackgroundSource->clip(), music.MainMenuMusic);
  EXPECT_EQ(music.BackgroundSource->volume(), 1);
  EXPECT_GT(music.GetAssetBundleSoundLenght("Good Job"), .4);

  AudioManager& audio = *AudioManager::Instance();
  const MultiUserController& children = *MultiUserController::Instance();
  // Off comes first, so the second round has to bring back what the first switched off.
  for (const bool on : {false, true}) {
    audio.SetMusicStatus(on);
    audio.SetSoundStatus(on);
    // Kept for each child, and in reverse as well: "1" is off.
    EXPECT_EQ(children.GetCurrentChildValueString("isMusicEnabled"), on ? "0" : "1");
    audio.StopBackgroundMusicinOurStory();
    EXPECT_FALSE(music.BackgroundSource->isPlaying()) << "a video plays";
    // The end of the video brings the music back only if it was on before. Otherwise watching one
    // would switch it on against the child's wish.
    audio.StartBackgroundMusicinOurStory();
    EXPECT_EQ(music.BackgroundSource->isPlaying(), on) << "as the child had it before";
    audio.PlayButtonClickSound();
    EXPECT_EQ(audio.audioSource->isPlaying(), on);
    // The switches are turned to the wrong side in memory only. Reading them anew has to bring
    // back what is stored for the child.
    audio.MusicStatus = audio.SoundStatus = !on;
    audio.initAudioStatus();
    EXPECT_EQ(audio.MusicStatus, on);
    EXPECT_EQ(audio.SoundStatus, on);
  }
}

namespace {
/// How many samples pass before something is heard.
std::size_t quietStart(const std::vector<float>& sound) {
  // Counts up to the first sample louder than a fiftieth of the peak: with a peak of .5 that is
  // .01, and noise below it counts as silence. If no sample is loud enough, the result is the
  // whole length. The sound must have at least one sample, as the peak is read straight from the
  // search.
  const float peak = *std::max_element(sound.begin(), sound.end());
  const auto heard =
      std::find_if(sound.begin(), sound.end(), [&](float s) { return std::abs(s) > peak / 50; });
  return static_cast<std::size_t>(heard - sound.begin());
}
}  // namespace

/// The voices as they are built.
class VoicePackTest : public EngineTest {
 protected:
  // Uses the built game and no assets of the test, so these tests check the content rather than
  // the code that plays it.
  VoicePackTest() : EngineTest(gameSetup()) {}

  using Pack = std::shared_ptr<const engine::Bundle>;
  const std::filesystem::path assets = std::filesystem::path(gameSetup().assets).parent_path();
  // A voice is either installed as a folder beside the resources, as the English one is, or a
  // single file among the packs. The folder is tried first.
  Pack open(const std::string& name) const {
    const std::filesystem::path installed = assets / name;
    return std::make_shared<engine::Bundle>(
        name, exists(installed) ? installed : assets / "packs" / (name + ".pack"));
  }
};

TEST_F(VoicePackTest, EveryLanguageHasAllThatItIsAskedFor) {
  // Names the pack for each language code, and so decides which languages are checked.
  const XMLParser::Document map =
      XMLParser::ParseXML("DataFiles/LanguagesBundleNames", XMLParser::ApplicationResource, false);
  // Phrases are gathered from all languages and compared only after the loop, since one that is
  // missing in the first language may turn up in the last.
  std::set<std::string> phrases;  // that another language has
  std::map<std::string, std::set<std::string>> clips;
  for (const pugi::xml_node language : map->document_element().children()) {
    const std::string code = language.attribute("LangCode").value();
    if (code == "FIL") continue;  // nobody here speaks it
    // German clips end in "_de"; English ones have no ending.
    const std::string suffix = code == "EN" ? "" : "_" + engine::lowerCase(code);
    const Pack pack = open(language.attribute("LangBundleName").value());
    // Goes through every number the game can ask for. A language without clips for numbers gives
    // an empty list here and passes.
    for (int n = 0; n <= AudioManager::Instance()->CurrentLanguageMaxNumber(); ++n)
      for (const std::string& clip : AudioManager::clipsOfNumber(n, engine::upperCase(code)))
        EXPECT_TRUE(pack->has("sound", clip + suffix)) << code << ' ' << clip;
    for (const engine::AssetEntry* entry : pack->entries("sound")) {
      // One pack may hold several languages, and the ending picks out those of this one. The empty
      // ending of English fits every name.
      if (!entry->name.ends_with(suffix)) continue;
      const std::string clip = entry->name.substr(0, entry->name.size() - suffix.size());
      clips[code].insert(clip);
      // Clips of numbers are left out, as each language puts its numbers together in its own way:
      // both those with digits and those such as "seven_plus". English adds no phrases, but it is
      // checked against those of the others.
      if (code != "EN" && clip.find("_plus") == clip.npos && clip.find_first_of("0123456789") == clip.npos)
        phrases.insert(clip);
    }
  }
  for (const auto& [code, has] : clips)
    for (const std::string& phrase : phrases) EXPECT_TRUE(has.contains(phrase)) << code << ' ' << phrase;
}

TEST_F(VoicePackTest, APackSpeaksEveryLanguageOfItsName) {
  std::ifstream list(assets / "packs" / "packs.tsv");
  // Guards against an empty result: with a missing or empty list the loop would not run once and
  // nothing would be checked.
  int voices = 0;
  for (std::string line; std::getline(list, line);) {
    const std::string name = line.substr(0, line.find('\t'));
    if (!name.starts_with("sound_")) continue;
    ++voices;
    // The name of a pack lists its languages after "sound_", which is six letters long: "sound_fr"
    // gives "fr", and several codes are separated by "_". The common pack does not name its
    // languages, so they are given here.
    std::istringstream codes(name == "sound_common" ? "iw_my_si_or" : name.substr(6));
    const Pack pack = open(name);
    // For "fil" the expectation is turned round: the clip must not be there.
    for (std::string code; std::getline(codes, code, '_');)
      EXPECT_EQ(pack->has("sound", "Good Job_" + code), code != "fil") << name << ' ' << code;
  }
  EXPECT_GT(voices, 0);
}

TEST_F(VoicePackTest, ClipsAreTightAndEquallyLoud) {
  std::vector<std::filesystem::path> bundles{assets / "englishsound_en"};
  // The unpacked folders are used because the sound files themselves are read, not clips out of a
  // pack.
  for (const auto& pack : std::filesystem::directory_iterator(assets / "unpacked"))
    if (pack.path().filename().string().starts_with("sound_")) bundles.push_back(pack.path());
  for (const std::filesystem::path& folder : bundles) {
    const engine::Bundle bundle("voices", folder);
    for (const engine::AssetEntry* entry : bundle.entries("sound")) {
      // Three clips stand for the whole language. The part before the first "_" is compared, so
      // "7_de" counts as "7" while "70_plus" does not.
      const std::string clip = entry->name.substr(0, entry->name.find('_'));
      if (clip != "7" && clip != "50" && clip != "Good Job") continue;
      const builder::Samples sound = builder::readSound(folder / entry->file);
      EXPECT_NEAR(builder::loudness(sound), -18, .5) << folder << ' ' << entry->name;
      // The silence at the beginning and at the end together must stay below a twentieth of a
      // second; at 44100 samples a second that is 2205 samples. The end is measured by reading the
      // sound backwards.
      EXPECT_LT(quietStart(sound.data) + quietStart({sound.data.rbegin(), sound.data.rend()}),
                static_cast<std::size_t>(sound.rate) / 20)
          << folder << ' ' << entry->name;
      // The other side of the limit above: a clip that was cut too far would have no silence
      // either, but it would be too short.
      EXPECT_GT(sound.length(), .15) << folder << ' ' << entry->name;
    }
  }
}
