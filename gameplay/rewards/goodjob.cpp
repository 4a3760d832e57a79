/*
 * Runs the feast as a timed sequence with touches on top. onActive() prepares the stage and counts
 * the feast, the game start event launches StartAnimation(), and from then on Pemmi's finished
 * clips choose the next ones. Balloons, poppers and friends react on their own, and what is popped
 * is kept in the child's values to decide whether a later feast shows the hand. The Next button
 * calls the hand off and sends both animals away.
 */
#include "gameplay/rewards/goodjob.h"

#include "core/language/CurrentLanguage.h"
#include "core/layout/ResolutionDetector.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

// Keys of the child's stored values: the number of feasts, whether a balloon was ever popped, and
// whether one was popped in the second feast.
constexpr const char *shown = "Goodjob_HandAnima_Count", *hasPopped = "IsShownHandAnimation_Goodjob",
                     *poppedInSecond = "IsPopBalloonInSecondShow";

MultiUserController& child() { return *MultiUserController::Instance(); }

// Started on the shared sounds object, which leaves thisAudioSource to the firework loop; stopping
// that loop doesn't cut these clips off.
void playShared(const GamePlaySounds::Clip& clip) {
  const Ref<GamePlaySounds> sounds = GamePlaySounds::Instance();
  sounds->start(sounds->PlayClip(clip, 0));
}

}  // namespace

void goodjob::onActive() {
  Reward::onActive();
  board_ = object().child("ModeGameplay/Main-Board");
  GoodJob = board_->child("good_job");
  // A 4:3 screen (1.33) gets this place, a 16:9 one (1.78) keeps that of the template. Pemmi's
  // canvas stays off until GoodJobDance() slides her in.
  if (ResolutionDetector::Instance()->AspectRatio < 1.4f)
    RabbitSpineSkeletonAnimation->placement().setAnchoredPosition({750, 50});
  RabbitSpineSkeletonAnimation->object().get<Canvas>()->setEnabled(false);
  // The stored count is that of earlier feasts, so the first one gives 0 + 1 = 1. It is saved at
  // once, and a feast that is left early counts too.
  helpShowCount = child().GetCurrentChildLevel(shown) + 1;
  child().SetCurrentChildValue(shown, std::to_string(helpShowCount), true);
  GamePlayUI::OnGameStartEvent.add(this, &goodjob::OnGameStart);
  ResolutionDetector::OnResolutionChangedEvent.add(this, &goodjob::onResolutionChanged);
}

void goodjob::onInactive() {
  Reward::onInactive();
  GamePlayUI::OnGameStartEvent.remove(this, &goodjob::OnGameStart);
  ResolutionDetector::OnResolutionChangedEvent.remove(this, &goodjob::onResolutionChanged);
  // The skeleton and the lion are both checked because they may already be gone when the screen
  // closes.
  if (RabbitSpineSkeletonAnimation)
    RabbitSpineSkeletonAnimation->completed.remove(this, &goodjob::RabbitAnimationsCompleteCallbacks);
  if (const auto lion = LionSpineAnimationController::Instance()) lion->leavePodium(0);
}

Sequence goodjob::music() { return BackgroundMusicController::Instance()->GoodJobBackgroundMusic(); }

void goodjob::OnGameStart() {
  start(StartAnimation());
  RabbitSpineSkeletonAnimation->completed.add(this, &goodjob::RabbitAnimationsCompleteCallbacks);
  open();
}

// Counted from the start: the first sound at 0.4 seconds, the voice at 1.4, dance and fireworks at
// 2.4, the buttons at 3.4, and the hand, if it is due, at 5.7.
Sequence goodjob::StartAnimation() {
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  GoodJob->setActive(true);
  GoodJob->get<Canvas>()->setOrder(3);
  lion->start(lion->GoodJobAnimation());
  lion->leapOntoPodium(*board_->child("Zorbi"));
  co_await seconds(0.4);
  playShared(BeforeGoodJobSound);
  co_await seconds(1);
  BackgroundMusicController::Instance()->PlayAssetBundleSound("Good Job", 0, SoundType::motivational);
  co_await seconds(1);

  // The banner gives up its front place just before Pemmi and the fireworks come.
  GoodJob->get<Canvas>()->setOrder(1);
  start(GoodJobDance());
  PlayClip1(FireWork);
  board_->child("blast_color_fireworks")->setActive(true);
  board_->child("Poppers")->setActive(true);
  co_await seconds(1);

  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
  // The hand comes in each feast until a balloon has been popped. After that it returns only in
  // the third, and only if the second passed without a pop.
  const bool isReminder = helpShowCount == 3 && child().GetCurrentChildValueInt(poppedInSecond) == 0;
  if (child().GetCurrentChildValueInt(hasPopped) == 0 || isReminder)
    once(*this, "startHandClickAnimation", 2.3);
}

// Pemmi

void goodjob::dance(std::string_view clip, bool loops) {
  RabbitSpineSkeletonAnimation->clear();
  RabbitSpineSkeletonAnimation->set(0, clip, loops);
}

Sequence goodjob::GoodJobDance() {
  tweenX(RabbitSpineSkeletonAnimation, -125, 0.55);
  RabbitSpineSkeletonAnimation->object().get<Canvas>()->setEnabled(true);
  dance("Dance_P");
  co_await seconds(0.2);
}

// After Dance_P the count goes 0, 1, 2 while Dance is set twice; the next end of Dance sets
// Dance_EB and the count starts again at 0. When Dance_EB reports an end, Dance follows twice
// more. Dance_R is tested first, so that leaving works at any count, and nothing follows
// Lion_Passing.
void goodjob::RabbitAnimationsCompleteCallbacks(const AnimationEntry& ended) {
  const std::string clip = ended.name;
  if (clip == "Dance_R") return dance("Lion_Passing");
  if (rabbitdance < 2) {
    ++rabbitdance;
    if (clip == "Dance_P" || clip == "Dance_EB" || clip == "Dance") dance("Dance");
  } else if (clip == "Dance") {
    dance("Dance_EB", true);
    rabbitdance = 0;
  }
}

void goodjob::OnNextButtonClicked() {
  Reward::OnNextButtonClicked();
  // Without this, a hand that is still waiting for its time would appear while the screen is
  // closing.
  cancel(*this, "startHandClickAnimation");
  handClickAnimation->setActive(false);
  LionSpineAnimationController::Instance()->leavePodium(0.5);
  start(RabbitMoveAfterGoodJOb());
}

Sequence goodjob::RabbitMoveAfterGoodJOb() {
  co_await seconds(0.8);
  // Ends the firework loop, which would otherwise go on by itself.
  thisAudioSource->stop();
  dance("Dance_R");
}

// Zorbi

void goodjob::onResolutionChanged(Vec2) {
  const auto lion = LionSpineAnimationController::Instance();
  if (lion->isOnPodium()) lion->standOnPodium(*board_->child("Zorbi"));
}

// Balloons

void goodjob::onBallonClicked(Ref<Object> balloon) {
  Object& holder = *balloon->parent();
  const Ref<Button> button = balloon->get<Button>();
  // Touch and click both lead here, so the disabled button makes sure that a balloon bursts once.
  // It also takes the balloon out of the search in startHandClickAnimation().
  if (!button->enabled()) return;
  button->setEnabled(false);
  balloon->get<Image>()->setTakesTouches(false);
  // Counted before the burst is added to the same holder. With two children every image fades;
  // with three or more only the balloon and its rope do, and the rest stays.
  const bool holdsMore = holder.childCount() > 2;
  for (const Ref<Object>& part : holder.children())
    if (const Ref<Image> image = part->get<Image>();
        image && (!holdsMore || part == balloon || part->name() == "yellow rop"))
      tweenAlpha(Ref<Graphic>(image), 0, 0.1);

  const Ref<Object> burst = copy(*balloonParticles, &holder);
  burst->placement().setLocalPosition(balloon->placement().localPosition());
  burst->placement().setScale(1);
  burst->setActive(true);
  playShared(balloonTap);

  handClickAnimation->setActive(false);
  child().SetCurrentChildValue(hasPopped, "1", true);
  // Only the second feast writes this; the third one reads it.
  if (helpShowCount == 2) child().SetCurrentChildValue(poppedInSecond, "1", true);
}

// Points at the first balloon that is still whole. When all have burst, the hand stays hidden.
void goodjob::startHandClickAnimation() {
  for (const Ref<Button>& balloon : board_->getAllBelow<Button>())
    if (balloon->enabled()) {
      handClickAnimation->placement().setWorldPosition(balloon->placement().worldPosition());
      return handClickAnimation->setActive(true);
    }
}

/// More paper flies out, beside what it throws by itself.
void goodjob::onPopperTouched(PointerEvent& event) {
  const Ref<Object> cone = event.receiver;
  // A second tap can come in the middle of a punch. The cone is put back to its origin first, or
  // it would shake around a displaced place and stay there.
  killTweens(*cone);
  cone->placement().setAnchoredPosition({0, 0});
  punchPosition(cone, {0, -16, 0}, 0.35, 6, 0.4f);
  effect("rabbit_throw_confetti", *cone->parent()->child("Paper"));
  playShared(balloonTap);
}

void goodjob::onFriendTouched(PointerEvent& event) {
  if (event.receiver->name() != "Zorbi") return nudge(event.receiver);
  // He stands in front of his place, once he is there.
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  if (lion->isOnPodium()) nudge(lion->LionSpineSkeletonAnimation->object());
}

void goodjob::PlayClip1(const GamePlaySounds::Clip& clip) {
  if (!AudioManager::Instance()->SoundStatus) return;
  thisAudioSource->setClip(clip);
  thisAudioSource->play();
  thisAudioSource->setLoop(true);
}

void ChangeGoodJobImage::onActive() {
  if (CurrentLanguage::code() != "EN") object().get<Image>()->setPicture(imgWithEmojo);
}
