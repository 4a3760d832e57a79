/*
 * Lets the child press one of three stamps into a book. enter() prints the latest stamps on their
 * slots, puts three panels on free ones and then opens the board; a press on a panel saves the
 * stamp, prints it under the panel and lets all three panels drop, after which Next comes up. A
 * slot is free while its "StampImage" is inactive, and print() activates that, so the earlier
 * stamps must be printed before the panels are placed. IsStempCollect allows one press.
 */
#include "gameplay/rewards/StampCollection.h"

#include <numeric>

#include "core/ExtentionMenthods.h"
#include "core/effects/ParticleDespawner.h"
#include "core/language/CurrentLanguage.h"
#include "core/motion/ClickHint.h"
#include "core/screens/InputController.h"
#include "engine/animation/Animator.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/Rabbit_Gameplay.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr int stamps = 33;
constexpr std::size_t shownInBook = 9;
constexpr const char* splashes[] = {"stamp_click_effect_orange", "stamp_click_effect_blue",
                                    "stamp_click_effect_pink"};

MultiUserController& store() { return *MultiUserController::Instance(); }

// The name of this picture serves as the stamp's number: OnDragObjectEnd() saves it and print()
// loads the stamped picture by it.
Image& topOf(const Object& panel) { return *panel.child("stamp/top/stamp_sticker")->get<Image>(); }

}  // namespace

void StampCollection::onFirstFrame() { start(enter()); }

Sequence StampCollection::enter() {
  InputController::Instance()->DisableInputForDelay(4.2f);
  co_await seconds(1);
  InputController::Instance()->DisableInputForDelay(4.2f);
  SetStampsData();
  offerStamps();
  co_await seconds(3);
  SpineAnimation();
  if (store().GetCurrentChildValueInt("isStampHelp") == 0)
    StampHelp = showClickHint(*ListOfStampObject.back(), {-10, 36});
}

void StampCollection::SetStampsData() {
  // The newest record comes first and the free slots are asked for again each time, so of two
  // records for one slot the newer is shown. The first that can be printed gets the shine.
  for (const pugi::xml_node record : newest("StampsData", shownInBook)) {
    const Ref<Object> slot = named(freeSlots(), record.attribute("StampParentName"));
    if (slot && print(*slot, record.attribute("StampName").value()) && !StampParticles)
      StampParticles = effect("stamp_shine", *slot->child("StampImage"));
  }
}

bool StampCollection::print(Object& slot, const std::string& number) {
  const Asset<Picture> picture = resources().load<Picture>("Texture/StampPicture/" + number);
  // Nothing has been changed yet, so the slot stays free.
  if (!picture) return false;
  const Ref<Object> place = slot.child("StampImage");
  place->setActive(true);
  place->get<Image>()->setPicture(picture);
  place->get<Image>()->setNativeSize();
  return true;
}

std::vector<Ref<Object>> StampCollection::slots() const {
  return object().child("ModeGameplay/Main-Board/StampParent")->children();
}

std::vector<Ref<Object>> StampCollection::freeSlots() const {
  std::vector<Ref<Object>> free = slots();
  std::erase_if(free, [](const Ref<Object>& slot) { return slot->child("StampImage")->activeSelf(); });
  return free;
}

// Shuffling the numbers 1 to 33 gives three different stamps, and one that the child already has
// can come again. Three slots must be free: with nine stamps shown, the book needs at least
// twelve.
void StampCollection::offerStamps() {
  std::vector<Ref<Object>> free = freeSlots();
  ExtentionMenthods::Shuffle(free);
  std::vector<int> numbers(stamps);
  std::iota(numbers.begin(), numbers.end(), 1);
  ExtentionMenthods::Shuffle(numbers);
  for (std::size_t i = 0; i < std::size(splashes); ++i) {
    const std::string number = std::to_string(i + 1);
    const Ref<Object> panel = object().child("ModeGameplay/MainPanel_" + number);
    panel->setParent(&*free[i]);
    panel->setName("MainPanel" + number);
    // The position counts from the parent, so this comes after setParent().
    panel->placement().setAnchoredPosition({0, 0});
    topOf(*panel).setPicture(
        resources().load<Picture>("Texture/StampTopPicture/" + std::to_string(numbers[i])));
    panel->setActive(true);
    // The order here is that of splashes: a panel's index in this list picks its splash later.
    ListOfStampObject.push_back(panel);
  }
}

void StampCollection::SpineAnimation() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->start(lion->ShowingAlphabats(0));
  const bool isEnglish = CurrentLanguage::code() == "EN";
  BackgroundMusicController::Instance()->PlayAssetBundleSound(
      isEnglish ? "Select your favorite stamp" : "Pick a stamp", 0, SoundType::vocal);
  start(Rabbit_Gameplay::Instance()->RabbitEntry(0));
  showLogo();
  open();
}

void StampCollection::OnDragObjectEnd(Ref<Object> panel) {
  if (IsStempCollect) return;
  if (!InputController::canInput()) return nudge(panel);
  IsStempCollect = true;
  InputController::Instance()->DisableInputForDelay(1);
  // offerStamps() has put the panel below its slot, so the parent is the place to save and print
  // on.
  const Ref<Object> slot = panel->parent();
  const std::string number = topOf(*panel).picture()->name();
  store().OnWriteStampData(number, slot->name());
  store().SetCurrentChildValue("isStampHelp", "1", true);
  if (StampHelp) destroy(*StampHelp);
  PlayClip(StampSound);
  LionSpineAnimationController::Instance()->StickerCollect();
  Rabbit_Gameplay::Instance()->OnRightMatch();
  panel->child("stamp")->get<Animator>()->setTrigger("stamp_click");
  print(*slot, number);
  // Hidden under the stamp until that is pressed
  const Ref<Object> mark = slot->child("StampImage");
  mark->placement().setScale(0.8f);
  tweenScale(mark, 1, 0.1).after(0.2);
  const auto chosen = std::find(ListOfStampObject.begin(), ListOfStampObject.end(), panel);
  effect(splashes[chosen - ListOfStampObject.begin()], *panel, {}, true);
  start(DropStamp(slot));
}

void StampCollection::onPadTouched(PointerEvent& event) {
  // A pad's name must be the end of an effect's name: "blue" gives "stamp_click_effect_blue".
  // Nothing is saved here.
  const std::string splash = "stamp_click_effect_" + event.receiver->name();
  effect(splash.c_str(), *event.receiver, {0, 30})->placement().setScale(0.5f);
  PlayClip(StampSound);
}

Sequence StampCollection::DropStamp(Ref<Object> slot) {
  co_await seconds(0.65);
  // The chosen panel goes too and uncovers the print. Each one rises by 15 and grows for 0.35
  // seconds, then falls for 0.5; Next is enabled 1.3 seconds after the loop.
  for (const Ref<Object>& panel : ListOfStampObject) {
    // In front of whatever it passes
    panel->parent()->setSiblingIndex(panel->parent()->parent()->childCount());
    tweenLocalY(panel, panel->placement().localPosition().y + 15, 0.35);
    tweenScale(panel, 1.25f, 0.35).onComplete(bind([panel] {
      tweenLocalY(panel, -900, 0.5).ease(Ease::InQuad);
    }));
  }
  if (StampParticles) StampParticles->get<ParticleDespawner>()->onParticleDespawner();
  PlayClip(StickerDropSound, 0.2f);
  co_await seconds(0.5);
  effect("stamp_shine", *slot);
  co_await seconds(0.8);
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
}
