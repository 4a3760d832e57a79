/*
 * Holds what the reward screens share. While active it listens to the host's events for music and
 * Next; both are static, so onInactive() has to take them off again. The helpers read the child's
 * records, find places by name or by distance and answer touches with a click and a squash, and
 * the logo, if there is one, is scaled between 0 and 1.
 */
#include "gameplay/rewards/Reward.h"

#include "core/motion/Squash.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvases.h"
#include "gameplay/GamePlayUI.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

void Reward::onActive() {
  GamePlayUI::onMusicChangeEvent.add(this, &Reward::onMusicChangeEvent);
  GamePlayUI::OnNextClickedEvent.add(this, &Reward::OnNextButtonClicked);
  if (newLogo) newLogo->placement().setScale(0);
}

void Reward::onInactive() {
  killTweens(object());
  GamePlayUI::onMusicChangeEvent.remove(this, &Reward::onMusicChangeEvent);
  GamePlayUI::OnNextClickedEvent.remove(this, &Reward::OnNextButtonClicked);
}

Sequence Reward::music() { return BackgroundMusicController::Instance()->ToyStickerStampBackgroundMusic(); }

void Reward::onMusicChangeEvent() {
  // Once: the next board has its own.
  GamePlayUI::onMusicChangeEvent.remove(this, &Reward::onMusicChangeEvent);
  start(music());
}

void Reward::open() {
  // Some rounds lock their tiles for good when they are solved.
  GamePlayUI::Instance()->isDragObject = false;
  GamePlayUI::Instance()->EnableCloseButton();
}

void Reward::PlayClip(const GamePlaySounds::Clip& clip, float delay) {
  start(playOnce(thisAudioSource, clip, delay));
}

// Counts on the records being stored oldest first: of fifteen, with atMost 13, it gives the
// fifteenth down to the third. The nodes are handles into the child's data, not copies of it.
std::vector<pugi::xml_node> Reward::newest(const std::string& section, std::size_t atMost) {
  const auto records = MultiUserController::Instance()->getCurrentChildData(section).children();
  std::vector<pugi::xml_node> found(records.begin(), records.end());
  std::reverse(found.begin(), found.end());
  if (found.size() > atMost) found.resize(atMost);
  return found;
}

Ref<Object> Reward::named(const std::vector<Ref<Object>>& places, const pugi::xml_attribute& name) {
  for (const Ref<Object>& place : places)
    if (place->name() == name.value()) return place;
  return nullptr;
}

// Depth doesn't count, and of two equally near places the first wins. There must be at least one
// place, since the result of the search is dereferenced.
Ref<Object> Reward::nearest(const std::vector<Ref<Object>>& places, Vec3 point) {
  const auto distance = [&](const Ref<Object>& place) {
    return (place->placement().worldPosition().xy() - point.xy()).length();
  };
  return *std::min_element(places.begin(), places.end(),
                           [&](const auto& a, const auto& b) { return distance(a) < distance(b); });
}

void Reward::nudge(const Ref<Object>& touched) {
  AudioManager::Instance()->PlayButtonClickSound();
  squashRound(touched);
}

void Reward::nudge(const std::vector<Ref<Object>>& places, const PointerEvent& touch) {
  nudge(nearest(places, canvases().toWorld(touch.position)));
}

void Reward::scaleLogo(float scale) {
  if (newLogo) tweenScale(newLogo, scale, 0.25).ease(Ease::Linear);
}
