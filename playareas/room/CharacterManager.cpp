#include "playareas/room/CharacterManager.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "playareas/room/RoomSounds.h"
#include "playareas/room/ZorbiRoomAudioController.h"
#include "playareas/room/ZorbiRoomCharacterAnimations.h"

using namespace engine;

const CharacterManager::Body& CharacterManager::zorbi() {
  return ZorbiRoomCharacterAnimations::Instance()->ZorbiCCSkelton;
}

namespace {

template <class Entry>
void toTheEnd(std::vector<Entry>& list) {
  if (list.size() > 1) std::rotate(list.begin(), list.begin() + 1, list.end());
}

}  // namespace

CharacterManager::SpineCharcterInfo* CharacterManager::find(std::string_view name) {
  for (SpineCharcterInfo& one : _Characters)
    if (orZorbi(one.skeletonGraphic)->object().name() == name) return &one;
  return nullptr;
}

CharacterManager::Body CharacterManager::skeletonOf(std::string_view name) {
  const SpineCharcterInfo* found = find(name);
  return found ? orZorbi(found->skeletonGraphic) : nullptr;
}

void CharacterManager::ChacterButtonClick(Ref<Object> _Character) {
  SpineCharcterInfo* found = find(_Character->name());
  if (!found) return log::trace("nobody here is called ", _Character->name());
  if (!found->AnimatioName.empty())
    orZorbi(found->skeletonGraphic)->set(0, found->AnimatioName.front(), false);
  if (!found->audioClip.empty())
    ZorbiRoomAudioController::Instance()->PlayClip(found->audioClip.front(), 0, false);
  toTheEnd(found->AnimatioName);
  toTheEnd(found->audioClip);
}

void CharacterManager::PlaySpecificAnimation(std::string_view _AnimationName, const Body& _SkeletonGraphic,
                                             bool Isloop) {
  const Body& body = orZorbi(_SkeletonGraphic);
  if (!Isloop) body->clear();
  body->set(0, _AnimationName, Isloop);
}

void CharacterManager::PlayAndAddAnimation(const std::vector<std::string>& AnimationList,
                                           const Body& _SkeletonGraphic, bool Isloop) {
  const Body& body = orZorbi(_SkeletonGraphic);
  body->clear();
  for (const std::string& clip : AnimationList)
    if (&clip == &AnimationList.front())
      body->set(0, clip, false);
    else
      body->add(0, clip, Isloop);
}

double CharacterManager::GetAnimationDuartion(const Body& _SkeletonGraphic) const {
  return orZorbi(_SkeletonGraphic)->current().length;
}

void CharacterManager::PlayClip(const Clip& audioClip, float Delay, bool IsplayOneShot) {
  start(play(audioClip, Delay, IsplayOneShot), "PlayClip");
}

Sequence CharacterManager::play(Clip clip, float delay, bool over) {
  if (over) {
    co_await playOnce(audioSource, clip, delay);
  } else {
    if (delay > 0) co_await seconds(delay);
    playInstead(*audioSource, clip);
  }
}
