#include "gameplay/Round.h"

#include "core/CurrentMode.h"
#include "core/ExtentionMenthods.h"
#include "core/motion/ClickHint.h"
#include "core/motion/CommonAnimationController.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/time/Clock.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/EventSystem.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

void Round::onActive() {
  GamePlayUI::OnReplayClickedEvent.add(this, &Round::OnReplayButtonClicked);
  GamePlayUI::OnNextClickedEvent.add(this, &Round::OnNextButtonClicked);
  GamePlayUI::OnGameStartEvent.add(this, &Round::OnGameStart);
  GamePlayUI::onMusicChangeEvent.add(this, &Round::onMusicChangeEvent);
  StackManager::OnScreenStatusUpdatedEvent.add(this, &Round::onScreenInFront);
}

void Round::onInactive() {
  killTweens(object());
  cancel(*this, "StartHelpWithDelay");
  cancel(*this, "AutoMoveAfterDelay");
  GamePlayUI::OnReplayClickedEvent.remove(this, &Round::OnReplayButtonClicked);
  GamePlayUI::OnNextClickedEvent.remove(this, &Round::OnNextButtonClicked);
  GamePlayUI::OnGameStartEvent.remove(this, &Round::OnGameStart);
  GamePlayUI::onMusicChangeEvent.remove(this, &Round::onMusicChangeEvent);
  StackManager::OnScreenStatusUpdatedEvent.remove(this, &Round::onScreenInFront);
}

void Round::onMusicChangeEvent() {
  // Once: the next board has its own.
  GamePlayUI::onMusicChangeEvent.remove(this, &Round::onMusicChangeEvent);
  BackgroundMusicController::Instance()->startGamePlayMusic();
}

void Round::stopBoard() {
  // Another finger may still hold a tile.
  eventSystem().loseAll();
  stopAll();
  killTweens(object());
  cancel(*this, "EnableClickObjectSound");
  isClickObjectSound = false;
  CheckForHelp(true);
  BackgroundMusicController::Instance()->StopVocalAudios();
  if (const Ref<Rabbit_Gameplay> rabbit = Rabbit_Gameplay::Instance()) rabbit->OnRightMatch();
  GamePlayUI::Instance()->isDragObject = true;
  GamePlayUI::Instance()->DisableNextAndReplayButton();
  InputController::Instance()->DisableInput();
}

// The hint hand

void Round::CheckForHelp(bool isStopHelp) {
  cancel(*this, "StartHelpWithDelay");
  if (isStopHelp || isSolved()) return hideHelp();
  if (GamePlayUI::Instance()->isHelpLevel)
    once(*this, "StartHelpWithDelay", 0);
  else if (isHelpForAll || wantsHints())
    once(*this, "StartHelpWithDelay", helpDelay());
}

float Round::helpDelay() const { return CurrentMode::Instance()->delayForStartHelpHint; }

void Round::restartHelp() {
  CheckForHelp(true);
  CheckForHelp(false);
}

void Round::pointAfter(float seconds) {
  CheckForHelp(true);
  once(*this, "StartHelpWithDelay", seconds);
}

void Round::pointIfWanted(float seconds) {
  CheckForHelp(true);
  if (wantsHints()) pointAfter(seconds);
}

void Round::pointFirst(float seconds, std::string_view helpKey) {
  firstHelp_ = helpKey;
  pointAfter(seconds);
}

bool Round::isFirstHelpDue(std::string_view helpKey) {
  return MultiUserController::Instance()->GetCurrentChildValueInt(helpKey) == 0;
}

bool Round::wantsHints() {
  return MultiUserController::Instance()->GetCurrentChildValueInt("IsHintShowEverytime") == 1;
}

void Round::setCovered(bool on) {
  if (std::exchange(isCovered_, on) != on) CheckForHelp(on);
}

void Round::StartHelpWithDelay() {
  if (isSolved() || isCovered_) return;
  showHelp();
  if (const std::string key = std::exchange(firstHelp_, {}); !key.empty())
    MultiUserController::Instance()->SetCurrentChildValue(key, "1", true);
}

void Round::hideHelp() {
  if (tappingHand_) destroy(*tappingHand_);
  if (const Ref<Object> hand = object().child("HandHelp_Gameplay"))
    hand->get<HandHelp_Gameplay>()->DisableHelp();
}

HandHelp_Gameplay& Round::hand() {
  if (!object().child("HandHelp_Gameplay"))
    StackManager::Instance()->SpawnPrefabFromResources("Prefabs/GameMode/HandHelp_Gameplay", true, object(),
                                                       true);
  return *object().child("HandHelp_Gameplay")->get<HandHelp_Gameplay>();
}

void Round::tapAt(Object& target, Vec2 place, float size) {
  hideHelp();
  tappingHand_ = showClickHint(target, place);
  if (!tappingHand_) return;
  Placement& hand = tappingHand_->placement();
  hand.setScale(size);
  const float turn = turnOfHand(hand, hand.toScreen().apply({}), {-23, -110, 120, 133});
  hand.setRotation(turn);
  // From above it touches a number's upper right instead of its lower right.
  if (turn > 90) hand.setAnchoredPosition(place + Vec2{4, 58} * size);
}

void Round::report(int first, int second, int answer, int wrongAnswers) {
  report(std::to_string(first) + " x " + std::to_string(second) + " = " + std::to_string(answer),
         wrongAnswers);
}

void Round::report(const std::string& equation, int wrongAnswers) {
  const std::string mode(CurrentMode::Instance()->mode().report);
  if (GamePlayUI::Instance()->isReportGenerate)
    MultiUserController::Instance()->OnWriteReportData(equation, mode, wrongAnswers);
}

// Sounds

void Round::play(const GamePlaySounds::Clip& clip, float delay) {
  start(playOnce(thisAudioSource, clip, delay));
}

std::string Round::ReturnSoundName(const Object& label) const {
  const std::string number = ArabicLanguageController::Instance()->GetEnglishNumber(label);
  if (number == "x" || number == "×") return "times";
  return number == "=" ? equalsSign : number;
}

int Round::putTogether(const std::string& name) {
  return BackgroundMusicController::Instance()->GetAssetBundleSound(name)
             ? 0
             : ExtentionMenthods::TryParseInt(name, 0);
}

std::vector<std::string> Round::clipsOf(const Object& label) const {
  const std::string name = ReturnSoundName(label);
  if (const int number = putTogether(name); number > 0)
    if (auto clips = AudioManager::Instance()->clipsOfNumber(number); !clips.empty()) return clips;
  return {name};
}

double Round::timeToHear(const std::vector<std::string>& clips) {
  double length = 0;
  if (AudioManager::Instance()->SoundStatus)
    for (const std::string& clip : clips)
      if (BackgroundMusicController::Instance()->GetAssetBundleSound(clip))
        length += PlayObjectSoundLength(clip);
  return length;
}

void Round::speak(const Object& label) {
  BackgroundMusicController::Instance()->StopVocalAudios();
  heardAt_ = engine::clock().now() + timeToHear(clipsOf(label));
  const std::string name = ReturnSoundName(label);
  if (const int number = putTogether(name); number > 0)
    AudioManager::Instance()->PlayMergeNumbersSounds(number, thisAudioSource);
  else
    PlayObjectSound(name);
}

double Round::untilHeard() const { return std::max(0., heardAt_ - engine::clock().now()); }

void Round::speakElement(Object& label) {
  CommonAnimationController::Instance()->Object_Shake_Move_Rotate_Animation(label);
  speak(label);
}

Sequence Round::speakAll(std::vector<Ref<Object>> labels) {
  constexpr double beat = 0.85;
  for (const Ref<Object>& label : labels) {
    speakElement(*label);
    // In some languages a number takes longer.
    co_await seconds(std::max(beat, untilHeard()));
  }
}

void Round::readOut(std::vector<Ref<Object>> labels) {
  hush();
  reading_ = start(speakAll(std::move(labels)));
}

void Round::onTopPanelObjectClick(Ref<Object> element) {
  if (!InputController::canInput() || !std::exchange(isClickObjectSound, false)) return;
  once(*this, "EnableClickObjectSound", 1);
  hush();
  speakElement(*element);
}

void Round::PlayObjectSound(const std::string& name) {
  BackgroundMusicController::Instance()->PlayAssetBundleSound(name, 0, SoundType::vocal);
}

void Round::sayNow(const std::string& clip) {
  BackgroundMusicController::Instance()->StopVocalAudios();
  PlayObjectSound(clip);
}

float Round::PlayObjectSoundLength(const std::string& name) {
  return BackgroundMusicController::Instance()->GetAssetBundleSoundLenght(name);
}

Sequence Round::say(std::string clip, float rest) {
  PlayObjectSound(clip);
  co_await seconds(PlayObjectSoundLength(clip) + rest);
}

Sequence Round::sayLabel(Ref<Object> label) {
  CommonAnimationController::Instance()->Object_Shake_Move_Rotate_Animation(*label);
  const std::vector<std::string> clips = clipsOf(*label);
  for (const std::string& clip : clips) co_await say(clip);
}

Sequence Round::confettiAndMusic() {
  LionSpineAnimationController::Instance()->LionWhistle();
  effect("confetti", *object().child("ModeGameplay/Main-Board"), {0, 70}, true);
  co_await seconds(0.5);
  start(BackgroundMusicController::Instance()->LevelCompletedMusic());
  co_await seconds(1);
}

Sequence Round::completeLevel() {
  co_await confettiAndMusic();
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
}

void Round::goOnAfter(float seconds) {
  cancel(*this, "AutoMoveAfterDelay");
  once(*this, "AutoMoveAfterDelay", seconds);
}
void Round::AutoMoveAfterDelay() { GamePlayUI::Instance()->AutomaticNext(); }

void Round::OnNextButtonClicked() {
  cancel(*this, "AutoMoveAfterDelay");
  CheckForHelp(true);
}

std::string Round::written(int number) {
  return ArabicLanguageController::Instance()->NumberConvertToArabic(std::to_string(number), nullptr, 0, true,
                                                                     false);
}

void Round::showNumber(Object& label, int number) {
  label.get<Text>()->setString(ArabicLanguageController::Instance()->NumberConvertToArabic(
      std::to_string(number), label, 0, true, false));
}
