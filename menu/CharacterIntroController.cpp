/*
 * Runs the greetings in the menu as rounds. Starting a round fills the list of names and schedules
 * StartFirstAnimation, which takes one name out and marks a greeting as running.
 * AgainCounterForAnimation ends that greeting and schedules the next until the list is empty.
 * Changes of screen in between cancel the waiting call and may begin the wait anew.
 */
#include "menu/CharacterIntroController.h"

#include "core/ExtentionMenthods.h"
#include "core/screens/StackManager.h"
#include "engine/object/Template.h"
#include "engine/time/DelayedCalls.h"
#include "menu/LionSpineMainScreenController.h"
#include "menu/MainScreen.h"
#include "menu/MainScreenRabbitSpine.h"

using namespace engine;

void CharacterIntroController::onCreate() {
  // The first instance is kept across scenes, so one that a later scene brings along removes
  // itself before it takes the instance's place.
  if (Instance() && Instance() != this) return destroy(object());
  takeInstance(*this);
  world().keep(object());
}

void CharacterIntroController::onDestroy() {
  StackManager::OnScreenStatusUpdatedEvent.remove(this,
                                                  &CharacterIntroController::OnScreenStatusUpdatedEventFire);
}

void CharacterIntroController::scheduleNext(double delay) {
  // Cancelling first leaves at most one call waiting. If the menu isn't in front, nothing is
  // scheduled, and the event for "MainScreen" starts the wait later.
  cancel(*this, "StartFirstAnimation");
  if (StackManager::Instance()->isMenuInFront()) once(*this, "StartFirstAnimation", delay);
}

void CharacterIntroController::StartAnimationFromMainScreen() {
  // exchange gives back the old value, so the listener is added at the first start and not again
  // in later rounds.
  if (!std::exchange(isEventRegister, true))
    StackManager::OnScreenStatusUpdatedEvent.add(this,
                                                 &CharacterIntroController::OnScreenStatusUpdatedEventFire);
  isAnyOtherAnimationWorking = false;
  lstCharacterName = {"Lion", "Rabbit"};
  lstDisplayAnimationLocation = {"Main_Left", "Main_Left"};
  ExtentionMenthods::Shuffle(lstDisplayAnimationLocation);
  startMainScreenAnimation = true;
  scheduleNext(5);
}

void CharacterIntroController::StopAnimationFromMainScreen() {
  // With both flags down, later screen events do nothing until a new round starts.
  startMainScreenAnimation = isAnyOtherAnimationWorking = false;
  cancel(*this, "StartFirstAnimation");
  if (Current_Spine) destroy(*Current_Spine);
}

void CharacterIntroController::OnScreenStatusUpdatedEventFire(bool, std::string screenName) {
  if (!startMainScreenAnimation || isAnyOtherAnimationWorking) return;
  // Whatever screen it is, the waiting greeting is dropped. One that was 4 s into its wait of 5 s
  // has to wait a full 10 s once the menu is back.
  cancel(*this, "StartFirstAnimation");
  // Not while the list of children hangs open over the menu.
  if (screenName == "MainScreen") once(*this, "StartFirstAnimation", 10);
}

void CharacterIntroController::StartFirstAnimation() {
  if (lstCharacterName.empty()) return;
  // Who was second the last time is first now.
  std::size_t next = 0;
  // Holds for the first greeting of a round, while both names are left. firstShowCharName starts
  // as "Rabbit", so the lion at index 0 begins; in the next round it is "Lion", and index 1, the
  // rabbit, begins.
  if (lstCharacterName.size() == 2) {
    next = firstShowCharName == "Lion" ? 1 : 0;
    firstShowCharName = lstCharacterName[next];
  }
  const std::string name = lstCharacterName[next];
  lstCharacterName.erase(lstCharacterName.begin() + static_cast<std::ptrdiff_t>(next));
  if (Current_Spine) destroy(*Current_Spine);
  isAnyOtherAnimationWorking = true;
  // The lion has a controller of its own: it takes no place from the list and leaves Current_Spine
  // unset.
  if (name == "Lion") return LionSpineMainScreenController::Instance()->Lion_IntroductionAnimation();

  // Never empty here: a round puts in two places, and just the rabbit takes one.
  const std::string place = lstDisplayAnimationLocation.back();
  lstDisplayAnimationLocation.pop_back();
  Current_Spine =
      StackManager::Instance()->SpawnPrefabFromResources("Prefabs/Rabbit_Spine", false, nullptr, true);
  Current_Spine->setName("Other_Spine");
  MainScreen::Instance()->setCharacterAnimationInMainScreen(*Current_Spine, place);
  Current_Spine->placement().setLocalPosition({0, 0, 0});
  Current_Spine->placement().setScale(1);
  Current_Spine->setActive(true);
  Current_Spine->get<MainScreenRabbitSpine>()->startCharacterAnimation(place);
}

void CharacterIntroController::AgainCounterForAnimation() {
  isAnyOtherAnimationWorking = false;
  // It leaves by itself.
  Current_Spine = nullptr;
  // The round is over once nobody is left; screen events are then ignored until
  // StartAnimationFromMainScreen fills the list again.
  if (lstCharacterName.empty())
    startMainScreenAnimation = false;
  else
    scheduleNext(10);
}
