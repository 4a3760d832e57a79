/*
 * Chooses a toy, wraps it and gives it to the child when the box opens. enter() runs the timetable
 * of the entrance and starts two side sequences, one for the hint and one that opens the box by
 * itself; a tap and that timer both end in giftBoxClick(). isGiftBoxClicked lets the box open
 * once, and isGiftShowTital holds it shut until the entrance is done. From there ToyParticle()
 * shows the toy and brings up Next, while the rabbit's clips follow one another through the
 * skeleton's callbacks.
 */
#include "gameplay/rewards/CollectToy.h"

#include "core/motion/ClickHint.h"
#include "core/screens/InputController.h"
#include "engine/animation/Animator.h"
#include "engine/object/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Preloading.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

constexpr int toys = 45;
/// The first few gifts on a device are the finest toys, from this one on.
constexpr int firstOfFinest = 26, finestGifts = 5;

void say(const char* clip) {
  BackgroundMusicController::Instance()->PlayAssetBundleSound(clip, 0, SoundType::motivational);
}

}  // namespace

void CollectToy::onActive() {
  Reward::onActive();
  MainBody = object().child("ModeGameplay/Main-Board");
  ToyParent = MainBody->child("GiftBox/Toy_Parent");
  ToyObj = ToyParent->child("Toy");
  wrap();
}

void CollectToy::onInactive() {
  Reward::onInactive();
  // A child who leaves before the box is open gets the toy all the same.
  if (!isGiftBoxClicked) keepToy();
  if (!RabbitSpineSkeletonAnimation) return;
  RabbitSpineSkeletonAnimation->completed.remove(this, &CollectToy::RabbitAnimationsCompleteCallbacks);
  RabbitSpineSkeletonAnimation->reached.remove(this, &CollectToy::RabbitAnimationEventCallbacks);
}

void CollectToy::onFirstFrame() { entering_ = start(enter()); }

// Coming back from a pause starts the wait for the automatic opening from zero, so the box doesn't
// burst open the moment the child looks again.
void CollectToy::onPause(bool paused) {
  if (paused || isGiftBoxClicked) return;
  opening_.stop();
  opening_ = start(GiftOpenAfterFiveSeconds());
}

void CollectToy::wrap() {
  constexpr const char* papers[] = {"coral", "sky", "leaf", "sun", "lilac"};
  const std::string paper = papers[engine::random().whole(0, std::ssize(papers))];
  const Ref<Object> box = MainBody->child("GiftBox/gift_box_anim_rect");
  // A part that has no picture in the chosen paper keeps the one it has.
  for (const Ref<Image>& part : box->getAllBelow<Image>(Inactive::Include))
    if (const auto picture = resources().load<Picture>("rewards/gift/" + paper + "-" + part->object().name()))
      part->setPicture(picture);
}

Sequence CollectToy::enter() {
  InputController::Instance()->DisableInputForDelay(3);
  opening_ = start(GiftOpenAfterFiveSeconds());
  co_await seconds(0.5);
  RabbitSpineSkeletonAnimation->completed.add(this, &CollectToy::RabbitAnimationsCompleteCallbacks);
  RabbitSpineSkeletonAnimation->reached.add(this, &CollectToy::RabbitAnimationEventCallbacks);
  chooseToy();
  Preloading picture(*ToyObj);
  start(preload(std::move(picture)));
  co_await seconds(2.5);

  tweenY(Header, -60, 0.7).ease(Ease::Linear);
  hinting_ = start(giftBoxHint());
  co_await seconds(0.7);

  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->StopGameplayLionAudioSource();
  lion->Idle();
  lion->start(lion->ShowingAlphabats(0.2f));
  say("Tap the gift");
  co_await seconds(0.7);
  isGiftShowTital = true;
  open();
}

// Toys run from 1 to 45, the finest from 26. The counter is kept in the preferences, not with the
// child, and rises when a toy is chosen, not when the box opens: at 4 a finest toy still comes and
// 5 is stored; from then on it can be any of the 45.
void CollectToy::chooseToy() {
  int toy = engine::random().whole(1, toys + 1);
  const int finest = engine::random().whole(firstOfFinest, toys + 1);
  if (const int given = preferences().number("FirstFiveToys", 0); given < finestGifts) {
    toy = finest;
    preferences().set("FirstFiveToys", given + 1);
  }
  ToyParent->placement().setAnchoredPosition({0, 120});
  const Ref<Image> image = ToyObj->get<Image>();
  image->setPicture(resources().load<Picture>("Texture/Toys/" + std::to_string(toy)));
  image->setNativeSize();
  // Flat toys lie at the foot of their picture.
  if (const auto& picture = image->picture()) {
    // Puts the pivot in the middle of what is drawn, so the toy grows from there. In a picture 200
    // high whose drawing reaches from 0 to 80, the middle is 40 and the pivot 0.2.
    const Vec2 middle = picture->drawn().center(), whole = picture->size();
    ToyObj->placement().setPivot({middle.x / whole.x, middle.y / whole.y});
  }
  // Scale zero hides the toy, and its animator stays off until ToyParticle() switches it on.
  ToyObj->get<Animator>()->setEnabled(false);
  ToyObj->placement().setScale(0);
}

void CollectToy::keepToy() {
  if (const Asset<Picture> toy = ToyObj ? ToyObj->get<Image>()->picture() : nullptr)
    MultiUserController::Instance()->OnWriteGiftData(toy->name());
}

Sequence CollectToy::GiftOpenAfterFiveSeconds() {
  // Longer than the 4.4 seconds that enter() needs before the box may be opened. A wait shorter
  // than that would find isGiftShowTital still false and merely nudge the box.
  co_await seconds(6.5);
  giftBoxClick(MainBody->child("GiftBox/gift_box_anim_rect"));
}

Sequence CollectToy::giftBoxHint() {
  co_await seconds(1);
  ClickHint = showClickHint(*GiftBox, {-3, 56});
  if (ClickHint && preferences().number("GiftHint", 0) != 0)
    ClickHint->child("hand_click")->get<Animator>()->resetTrigger("ClickHint");
}

void CollectToy::giftBoxClick(Ref<Object> box) {
  if (isGiftBoxClicked) return;
  if (!InputController::canInput() || !isGiftShowTital) return nudge(box->parent());
  InputController::Instance()->DisableInputForDelay(0.5f);
  // Set before the toy is saved, so a second tap does nothing and onInactive() doesn't save the
  // toy again.
  isGiftBoxClicked = true;
  keepToy();
  box->parent()->get<Image>()->setTakesTouches(false);
  box->parent()->get<Button>()->setInteractable(false);
  opening_.stop();
  entering_.stop();
  start(RabbitWithSketing());
  PlayClip(TapGift);
  box->get<Animator>()->setTrigger("GiftBlast");
  tweenY(Header, 500, 1).ease(Ease::Linear);
  start(ToyParticle(ToyObj));
  hinting_.stop();
  if (ClickHint) destroy(*ClickHint);
}

// The toy appears 0.7 seconds after the opening, and Next comes after 5.2.
Sequence CollectToy::ToyParticle(Ref<Object> toy) {
  PlayClip(GiftBoxOpen);
  effect("balloon", *MainBody, {0, -100});
  effect("balloon-test", *MainBody, {0, -150});
  say("Wow");
  co_await seconds(0.7);
  toy->get<Animator>()->setEnabled(true);
  toy->get<Animator>()->setTrigger("GiftCollect");
  LionSpineAnimationController::Instance()->GiftCollect();
  co_await seconds(0.4);
  PlayClip(AudianceCheers);
  co_await seconds(0.1);
  effect("gift_back_rays", *ToyParent, {}, true);
  co_await seconds(4);
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
}

void CollectToy::onToyTouched() {
  const Ref<Animator> animator = ToyObj->get<Animator>();
  // Playing "Hop" now would cut the rise short.
  if (animator->state() == "Rise") return;
  animator->play("Hop");
  PlayClip(ToyTap);
}

// Pemmi on her skateboard

void CollectToy::skate(std::string_view clip) {
  RabbitSpineSkeletonAnimation->clear();
  RabbitSpineSkeletonAnimation->set(0, clip, false);
}

Sequence CollectToy::RabbitWithSketing() {
  co_await seconds(0.1);
  const Ref<Object> rabbit = RabbitSpineSkeletonAnimation->object();
  tweenLocalX(rabbit, -830, 6).ease(Ease::Linear).onComplete(bind([rabbit] { rabbit->setActive(false); }));
  skate("Sketboard_Loop");
  const Ref<GamePlaySounds> sounds = GamePlaySounds::Instance();
  sounds->start(sounds->PlayClip(GiftConfitteSound, 2.1f));
  sounds->start(sounds->PlayClip(GiftHappySound, 2.4f));
}

// Each clip is set to play once, so its end leads here and starts the next: loop, throw, kick,
// kick again, loop, throw, kick, loop. The kick is doubled just the first time round, as the count
// is 0 only once. The name is copied first because skate() clears the skeleton's entries.
void CollectToy::RabbitAnimationsCompleteCallbacks(const AnimationEntry& ended) {
  const std::string clip = ended.name;
  if (clip == "Sketboard_Loop") skate("Throw_Confetti");
  if (clip == "Throw_Confetti") skate("Sketboard_Kick");
  if (clip == "Sketboard_Kick") skate(Sketboard_KickCount++ == 0 ? "Sketboard_Kick" : "Sketboard_Loop");
}

void CollectToy::RabbitAnimationEventCallbacks(const AnimationEntry&, const std::string& event) {
  // The name is tested first, so other events leave isCalled alone. When the throwing clip comes
  // round again, no more paper flies.
  if (event != "Confetti_Start" || std::exchange(isCalled, true)) return;
  for (const float side : {225.f, -225.f})
    effect("rabbit_throw_confetti", RabbitSpineSkeletonAnimation->object(), {side, 400});
}
