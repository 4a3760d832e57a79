/*
 * Keeps the child's switches for music and sound, plays clicks, and turns numbers into clips that
 * are spoken one after another. A changed switch is stored first and then announced by an event,
 * on which the music starts or stops. For speech, clipsOfNumber picks the clip names by language,
 * and PlayMergeNumbersSounds starts them with growing delays. The clips themselves are found and
 * played by BackgroundMusicController.
 */
#include "localisation/sound/AudioManager.h"

#include <array>

#include "core/screens/InputController.h"
#include "core/storage/ChildValues.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Wording.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/BackgroundMusicController.h"

void AudioManager::onCreate() {
  if (!audioSource) audioSource = object().getOrAdd<engine::AudioSource>();
}

void AudioManager::onActive() {
  InputController::OnButtonPressedEvent.add(this, &AudioManager::PlayButtonClickSound);
}
void AudioManager::onInactive() {
  InputController::OnButtonPressedEvent.remove(this, &AudioManager::PlayButtonClickSound);
}

// The switches. Stored as 0 for on.

namespace {

constexpr std::string_view musicKey = "isMusicEnabled", soundKey = "isSoundEnabled";

bool isOnForChild(std::string_view key) { return ChildValues::current->GetCurrentChildValueInt(key) == 0; }

// Written twice, to the preferences and to the child's values; isOnForChild reads the child's copy
// back.
void store(std::string_view key, bool on) {
  engine::preferences().set(key, on ? 0 : 1);
  engine::preferences().save();
  ChildValues::current->SetCurrentChildValue(key, on ? "0" : "1", true);
}

}  // namespace

void AudioManager::initAudioStatus() {
  MusicStatus = isOnForChild(musicKey);
  SoundStatus = isOnForChild(soundKey);
}

// initAudioStatus must have run before, or the listeners hear of the previous state.
void AudioManager::initPlayAudioFirstTime() {
  OnMusicStatusChangedEvent.raise(MusicStatus);
  OnSoundStatusChangedEvent.raise(SoundStatus);
}

void AudioManager::SetMusicStatus(bool Status) {
  MusicStatus = Status;
  store(musicKey, Status);
  OnMusicStatusChangedEvent.raise(MusicStatus);
}

void AudioManager::SetSoundStatus(bool Status) {
  SoundStatus = Status;
  store(soundKey, Status);
  OnSoundStatusChangedEvent.raise(SoundStatus);
}

void AudioManager::StopBackgroundMusicinOurStory() {
  // Not stored, so that StartBackgroundMusicinOurStory can fetch the child's own choice again.
  MusicStatus = false;
  OnMusicStatusChangedEvent.raise(MusicStatus);
}

void AudioManager::StartBackgroundMusicinOurStory() {
  MusicStatus = isOnForChild(musicKey);
  OnMusicStatusChangedEvent.raise(MusicStatus);
}

void AudioManager::playOnce(const Asset<engine::AudioClip>& clip) {
  if (SoundStatus) audioSource->playOneShot(clip);
}
void AudioManager::PlayButtonClickSound() { playOnce(buttonClickSound); }
void AudioManager::PlayGameplayClickSound() { playOnce(gamePlayClickSound); }

// Spoken numbers

namespace {

using Codes = std::initializer_list<std::string_view>;

bool among(std::string_view language, Codes codes) {
  return std::find(codes.begin(), codes.end(), language) != codes.end();
}

NumberMergeType mergeTypeOf(std::string_view language) {
  if (language == "EN") return NumberMergeType::From_121_240;
  if (among(language, {"FR", "HI", "MR", "NE", "TA", "TE", "KN", "BN", "PA", "AR", "ML", "GU"}))
    return NumberMergeType::From_101_240;
  if (among(language,
            {"FIL", "EL", "PL", "ES", "TR", "AF", "ZHSI", "MS", "DE", "PT", "NL", "NO", "VI", "SK", "IN",
             "SR",  "CS", "IT", "RU", "SV", "SW", "HU",   "HR", "CA", "FI", "LT", "UK", "RO", "FA", "ZHTR"}))
    return NumberMergeType::From_51_240;
  // A language in none of the lists gets no clips at all, so its numbers stay silent.
  return NumberMergeType::None;
}

/// Some numbers run together or sound like another one when they are put together: Italian drops a vowel,
/// Vietnamese one and five change, "one hundred five" is 150 in Chinese and Vietnamese, and a Chinese ten is
/// "one ten" after a hundred.
bool isOneWord(int number, std::string_view language) {
  // With 105, unit is 5 and rest is 5. In Vietnamese that is one clip, as is 21; in Chinese 115 is
  // one too, since its rest of 15 is below 20.
  const int unit = number % 10, rest = number % 100;
  if (number < 100)
    return (language == "VI" && (unit == 1 || unit == 5)) || (language == "IT" && (unit == 1 || unit == 8));
  return rest > 0 && ((language == "VI" && rest < 10) || (among(language, {"ZHSI", "ZHTR"}) && rest < 20));
}

/// Afrikaans has one "en" in a number: "honderd en vyf", "honderd en twintig", "honderd vyf-en-twintig".
bool takesAnd(int rest, std::string_view language) {
  return language == "AF" && (rest <= 20 || rest % 10 == 0);
}

/// 51 to 99, from the tens and the unit.
void addTwoDigits(int number, std::string_view language, std::vector<std::string>& clips) {
  // 73 gives "three_plus", "70" in German, "70_plus", "three_plus" in Spanish and "70", "3" in
  // Polish. Czech says 71 as "70", "one_plus", but 73 as "70", "3".
  const int unit = number % 10;
  std::string tens = std::to_string(number - unit), rest = std::to_string(unit);
  if (among(language, {"ES", "FIL"})) tens += "_plus";
  const bool joined = among(language, {"DE", "AF", "NL", "ES", "RO", "PT", "SW", "FA"});
  if (joined || (unit == 1 && among(language, {"CS", "SK"})))
    rest = AudioManager::GetStringNameFromNumber(unit) + "_plus";
  // These languages say the unit before the tens. A round number has no unit to say, so it isn't
  // swapped.
  if (unit > 0 && among(language, {"DE", "AF", "NL"})) std::swap(tens, rest);
  clips.push_back(tens);
  if (unit > 0) clips.push_back(rest);
}

std::string currentLanguage() {
  // The language lists hold upper-case codes and are compared letter by letter.
  return engine::upperCase(LocaleManager::Instance()->currentLocale.languageLocale);
}

}  // namespace

std::string AudioManager::GetStringNameFromNumber(int number) {
  constexpr std::array names = {"zero", "one", "two",   "three", "four",
                                "five", "six", "seven", "eight", "nine"};
  // Ten and above, and negative numbers, come out in digits, so the array is never read out of its
  // range.
  return number >= 0 && number < std::ssize(names) ? names.at(static_cast<std::size_t>(number))
                                                   : std::to_string(number);
}

// First looks for one clip for the whole number, then splits off the hundreds and says the rest.
// 135 becomes "100", "35" in English and "hundred_plus", "35" in Hindi; 173 in German becomes
// "hundred_plus", "three_plus", "70".
std::vector<std::string> AudioManager::clipsOfNumber(int number, std::string_view language) {
  const NumberMergeType type = mergeTypeOf(language);
  if (type == NumberMergeType::None) return {};
  // Up to here every number has a clip of its own.
  const int single = type == NumberMergeType::From_121_240   ? 120
                     : type == NumberMergeType::From_101_240 ? 100
                                                             : 50;
  // 100 and 200 must leave here, or a rest of 0 would be spoken after them.
  if (number <= single || number == 100 || number == 200 || isOneWord(number, language))
    return {std::to_string(number)};
  std::vector<std::string> clips;
  if (number > 100) {
    // Just one and two hundred are known, so numbers have to stay below 300.
    const int hundreds = number > 200 ? 200 : 100;
    // From here on number is the rest without its hundreds, and takesAnd and the last step rely on
    // that. In Afrikaans 120 leaves 20 and takes "hundred_and_plus"; 125 leaves 25 and takes
    // "hundred_plus".
    number -= hundreds;
    if (language == "EN")
      clips.push_back(std::to_string(hundreds));
    else
      clips.push_back(std::string(hundreds == 200 ? "two_hundred" : "hundred") +
                      (takesAnd(number, language) ? "_and_plus" : "_plus"));
  }
  // The rest may be one word again: 155 in Vietnamese ends with the single clip "55", and 168 in
  // Italian with "68".
  if (number > single && type == NumberMergeType::From_51_240 && !isOneWord(number, language))
    addTwoDigits(number, language, clips);
  else
    clips.push_back(std::to_string(number));
  return clips;
}

std::vector<std::string> AudioManager::clipsOfNumber(int number) const {
  return clipsOfNumber(number, currentLanguage());
}

NumberMergeType AudioManager::GetNumberMergeTypeForCurrentLanguage() const {
  return mergeTypeOf(currentLanguage());
}

void AudioManager::PlayMergeNumbersSounds(int number, Ref<engine::AudioSource> currentSource) {
  if (!SoundStatus || !currentSource) return;
  // All clips are started at once, each with the summed length of those before it as its delay.
  // With lengths of 0.7 and 0.9 seconds the third clip starts after 1.6.
  float delay = 0;
  for (const std::string& clip : clipsOfNumber(number)) {
    PlayObjectSound(clip, delay, currentSource);
    delay += PlayObjectSoundLength(clip);
  }
}

void AudioManager::PlayObjectSound(const std::string& number, float Delay,
                                   Ref<engine::AudioSource> currentSource) {
  // StopVocalAudios stops the waiting clips by this name, so both places must use the same one.
  start(PlayClip(BackgroundMusicController::Instance()->GetAssetBundleSound(number), Delay, currentSource),
        "PlayObjectSound");
}

float AudioManager::PlayObjectSoundLength(const std::string& name) const {
  return BackgroundMusicController::Instance()->GetAssetBundleSoundLenght(name);
}

Sequence AudioManager::PlayClip(Asset<engine::AudioClip> CurrentClip, float Delay,
                                Ref<engine::AudioSource> currentSource) {
  // The switch is looked at before the wait, not after it.
  if (!SoundStatus || !CurrentClip) co_return;
  if (Delay != 0) co_await engine::seconds(Delay);
  if (currentSource)
    BackgroundMusicController::Instance()->PlaySoundInAudioMixer(CurrentClip, SoundType::vocal);
}
