// What Zorbi and his things do in his own room.

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/object/Random.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "playareas/room/RoomProp.h"
#include "playareas/room/ZorbiRoomAnimations.h"
#include "playareas/room/ZorbiRoomCharacterAnimations.h"

using namespace engine;

namespace {

/// What he takes from the wall or the basket, what he does with it, and the seconds until it is back.
struct Toy {
  // Must equal the name of the object in the room, because take finds the row by it.
  std::string_view name;
  std::vector<std::string> clips;
  // Counted by the clock from the moment the clips are set, not taken from their lengths; a longer
  // clip needs a larger number here.
  double seconds;
};
const Toy toys[] = {
    {"flute", {"Music_Game/Zo_Flute"}, 7},
    {"whistle", {"Blowing_Whistle"}, 2.5},
    {"bugle", {"Music_Game/Zo_Front_Bugal"}, 3},
    {"trumpet", {"Music_Game/Zo_Trumpet_P", "Music_Game/Zo_Trumpet", "Music_Game/Zo_Trumpet_R"}, 4},
    {"saxophone", {"Music_Game/Zo_Sexophone_P", "Music_Game/Zo_Sexophone", "Music_Game/Zo_Sexophone_R"}, 4},
    {"balls", {"Zo_Juggling"}, 3.5},
};

const Ref<ZorbiRoomCharacterAnimations>& mascot() { return ZorbiRoomCharacterAnimations::Instance(); }

}  // namespace

void ZorbiRoomAnimations::ClickonDrawerButton(Ref<Object>) {
  // The scale is put back to 1 so that a quick second tap doesn't punch a drawer still swollen
  // from the first.
  chestDrawer->setActive(!chestDrawer->activeSelf());
  chestDrawer->placement().setScale(1);
  punchScale(chestDrawer, {0.03f, 0.05f, 0}, 0.3, 6);
}

void ZorbiRoomAnimations::OnpotButtonClick(Ref<Object> pot) {
  // The counter moves on first: after 0 comes 1, the sunflower, and with three sounds 2 leads back
  // to 0. PotSounds needs at least one sound and at most as many as there are names below, since
  // the same number picks both.
  potSoundCounter = (potSoundCounter + 1) % PotSounds.size();
  PlayClip(PotSounds[potSoundCounter], 0, true);
  const std::string names[] = {"pot-tulips", "pot-sunflower", "pot-cactus"};
  for (const std::string& name : names) pot->child(name)->setActive(name == names[potSoundCounter]);
  pot->get<RoomProp>()->play(names[potSoundCounter]);
}

// The monkey

void ZorbiRoomAnimations::_OnPointerDown(Ref<Object> monkey) {
  // Breaks off the name scene and so frees the buttons, or the next line would only nudge the
  // monkey.
  mascot()->stopMusing();
  if (!ButtonsClickble) return RoomProp::nudge(monkey);
  mascot()->CheckCoruotineIsRunning();
  ButtonsClickble = false;
  // Set a second before the laugh begins, so that isBeyondHimself refuses a tickle in between.
  // ZorbiCompleteCallBacks removes it and frees the buttons when the laugh has ended.
  mascot()->BigBlockImage->setActive(true);
  MonkeyAnimator->play(engine::random().coin() ? "Monkey BTN Touch Extreme" : "Monkey BTN Touch");
  PlayClip(MonkeyjumpSound, 0, true);
  start(laughAtMonkey());
}

Sequence ZorbiRoomAnimations::laughAtMonkey() {
  co_await seconds(1);
  struct Laugh {
    const char* clip;
    const Clip& voice;
  };
  const Laugh laughs[] = {{"N2/Zo_N_ROLF", Zo_N_ROLF},
                          {"N2/Zo_Laugh_03_Tummy_Hand", Tummy_Hand_1},
                          {"N2/Zo_N_Left_Point_Laugh", Point_Laugh},
                          {"N2/Zo_N_Left_Point_Laugh_2", Point_Laugh_Flip}};
  const Laugh& laugh = laughs[NewAnimNumber];
  // The four laughs take turns: after 3 comes 0 again.
  NewAnimNumber = (NewAnimNumber + 1) % std::size(laughs);
  mascot()->PlayClip(laugh.voice, 0, false);
  PlaySpecificAnimation(laugh.clip);
}

// What he takes

void ZorbiRoomAnimations::OnMusicInstruMentCalled(Ref<Object> instrument) {
  if (!begin(instrument)) return;
  mascot()->BlockImage->setActive(true);
  start(take(instrument));
}

Sequence ZorbiRoomAnimations::take(Ref<Object> thing) {
  co_await seconds(afterSquash);
  const auto toy = std::find_if(std::begin(toys), std::end(toys),
                                [&](const Toy& one) { return one.name == thing->name(); });
  if (toy == std::end(toys)) {
    log::trace("he can't play on ", thing->name());
    // Even without a row the thing goes through here, because this call also removes BlockImage
    // and frees the buttons.
    SetActiveGameObejct(thing);
    co_return;
  }
  thing->setActive(false);
  PlayAndAddAnimation(toy->clips);
  // The whistle and the balls have no mark in ZorbiEventCallBacks, so their sounds start here, the
  // whistle's half a second late.
  if (toy->name == "whistle") mascot()->PlayClip(Blowing_Whistle, 0.5f, false);
  if (toy->name == "balls") mascot()->PlayClip(juggleSound, 0, false);
  // A finger that tickles him ends it.
  const double end = engine::clock().now() + toy->seconds;
  // Looks every frame instead of waiting the whole time, so a flute due back after 7 seconds
  // returns at once when a touch clip begins.
  while (engine::clock().now() < end && !zorbi()->current().name.starts_with("Intro/Zorbi_Room_Touch/"))
    co_await nextFrame();
  SetActiveGameObejct(thing);
}

void ZorbiRoomAnimations::SetActiveGameObejct(const Ref<Object>& thing) {
  thing->setActive(true);
  thing->placement().setScale(0.6f);
  tweenScale(thing, 1, 0.3).ease(Ease::OutBack);
  const Placement& place = thing->placement();
  sparkle->placement().setWorldPosition(place.worldPosition());
  // Off and on again, so that the sparkle starts afresh even if it is still active from the last
  // toy.
  sparkle->setActive(false);
  sparkle->setActive(true);
  PlayClip(AppearSound, 0, true);
  mascot()->BlockImage->setActive(false);
  ButtonsClickble = true;
}

// The radio

void ZorbiRoomAnimations::OnClickOfDanceButton(Ref<Object> button) {
  // The order matters: begin isn't called at all while the room's things are shut.
  if (!ZorbiRoomItemsClickble || !begin(button)) return;
  mascot()->BlockImage->setActive(true);
  start(dance());
}

Sequence ZorbiRoomAnimations::dance() {
  co_await seconds(afterSquash);
  mascot()->PlayClip(DanceSound, 0, false);
  mascot()->Radio->setActive(true);
  // Nothing here waits for the end. ZorbiCompleteCallBacks knows the dance by its "Intro/Dance/"
  // beginning, then switches the radio and BlockImage off and frees the buttons, so the folder
  // must stay the same in both places.
  PlaySpecificAnimation("Intro/Dance/Zo_" + dances_.draw());
}
