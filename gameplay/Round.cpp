#include "gameplay/Round.h"

#include "core/GameUIController.h"
#include "core/effects/ParticleSpawner.h"
#include "core/screens/StackManager.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/HandHelp_Gameplay.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

void Round::onActive() {
  GamePlayUI::OnReplayClickedEvent.add(this, &Round::OnReplayButtonClicked);
  GamePlayUI::OnNextClickedEvent.add(this, &Round::OnNextButtonClicked);
  GamePlayUI::OnGameStartEvent.add(this, &Round::OnGameStart);
  GamePlayUI::onMusicChangeEvent.add(this, &Round::onMusicChangeEvent);
}

void Round::onInactive() {
  killTweens(object());
  cancel(*this, "StartHelpWithDelay");
  GamePlayUI::OnReplayClickedEvent.remove(this, &Round::OnReplayButtonClicked);
  GamePlayUI::OnNextClickedEvent.remove(this, &Round::OnNextButtonClicked);
  GamePlayUI::OnGameStartEvent.remove(this, &Round::OnGameStart);
  GamePlayUI::onMusicChangeEvent.remove(this, &Round::onMusicChangeEvent);
}

void Round::onMusicChangeEvent() {
  // Once: the next board has its own.
  GamePlayUI::onMusicChangeEvent.remove(this, &Round::onMusicChangeEvent);
  BackgroundMusicController::Instance()->startGamePlayMusic();
}

// The hint hand

void Round::CheckForHelp(bool isStopHelp) {
  cancel(*this, "StartHelpWithDelay");
  if (isStopHelp || isSolved()) {
    if (const Ref<Object> hand = object().child("HandHelp_Gameplay"))
      hand->get<HandHelp_Gameplay>()->DisableHelp();
    return;
  }
  if (GamePlayUI::Instance()->isHelpLevel)
    once(*this, "StartHelpWithDelay", 0);
  else if (MultiUserController::Instance()->GetCurrentChildValueInt("IsHintShowEverytime") == 1)
    once(*this, "StartHelpWithDelay", GameUIController::Instance()->delayForStartHelpHint);
}

void Round::StartHelpWithDelay() {
  if (!isSolved()) showHelp();
}

HandHelp_Gameplay& Round::hand() {
  if (!object().child("HandHelp_Gameplay"))
    StackManager::Instance()->SpawnPrefabFromResources("Prefabs/GameMode/HandHelp_Gameplay", true, object(),
                                                       true);
  return *object().child("HandHelp_Gameplay")->get<HandHelp_Gameplay>();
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

void Round::speak(const Object& label) { PlayObjectSound(ReturnSoundName(label)); }

void Round::PlayObjectSound(const std::string& name) {
  BackgroundMusicController::Instance()->PlayAssetBundleSound(name, 0, SoundType::vocal);
}

float Round::PlayObjectSoundLength(const std::string& name) {
  return BackgroundMusicController::Instance()->GetAssetBundleSoundLenght(name);
}

Sequence Round::say(std::string clip, float rest) {
  PlayObjectSound(clip);
  co_await seconds(PlayObjectSoundLength(clip) + rest);
}

void Round::showNumber(Object& label, int number) {
  label.get<Text>()->setString(ArabicLanguageController::Instance()->NumberConvertToArabic(
      std::to_string(number), label, 0, true, false));
}

Ref<Object> Round::effect(const char* name, Object& parent, Vec2 position, bool behind) {
  const Ref<Object> made = ParticleSpawner::ParticlePool->spawn(name, parent);
  if (!made) return nullptr;
  made->placement().setAnchoredPosition(position);
  if (behind) made->setSiblingIndex(0);
  return made;
}
