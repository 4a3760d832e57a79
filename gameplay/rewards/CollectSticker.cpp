/*
 * Runs the reward in which a child drags a sticker from a tray onto a board. On the first frame
 * enter() rebuilds the board from the child's records, starts to fill the tray with the stickers
 * left and later gives input back. Picking up an item hands its value to the drop zone; a
 * successful drop sticks a new picture on the nearest free slot, saves it and brings up Next. The
 * slots' "Bubble" objects are the shared state: an active one marks a free slot, and stick()
 * switches it off.
 */
#include "gameplay/rewards/CollectSticker.h"

#include <numeric>

#include "core/ExtentionMenthods.h"
#include "core/effects/ParticleDespawner.h"
#include "core/motion/ClickHint.h"
#include "core/motion/CommonAnimationController.h"
#include "core/motion/Squash.h"
#include "core/screens/InputController.h"
#include "engine/time/AuthoredTweens.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "gameplay/GamePlayClose.h"
#include "gameplay/GamePlayUI.h"
#include "gameplay/LionSpineAnimationController.h"
#include "gameplay/rewards/StickerDraggable.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

// Stickers are numbered 1 to 91, and the fifteen from 77 on are the newer ones.
constexpr int stickers = 91, firstNewer = 77, newerInFront = 4;
// Only these records take their sticker out of the tray. One that was won longer ago isn't held
// back, so it can be won again.
constexpr std::size_t shownOnBoard = 13;
/// The tray shows so many stickers at once, one a step from the other.
constexpr int inView = 6;
constexpr float step = 113;

Asset<Picture> pictureOf(const std::string& sticker) {
  return resources().load<Picture>("Texture/Stickers/" + sticker);
}

/// Mixed, with some of the newer ones in front.
std::vector<int> inTrayOrder(std::vector<int> ids) {
  // Shuffling comes first, so it is chance which newer ones lead. Each one found is rotated to the
  // front and those it passes move back by one: 5, 80, 12, 77 becomes 80, 5, 12, 77 and then 80,
  // 77, 5, 12.
  ExtentionMenthods::Shuffle(ids);
  auto front = ids.begin();
  for (auto id = ids.begin(); id != ids.end() && front != ids.begin() + newerInFront; ++id)
    if (*id >= firstNewer) std::rotate(front++, id, id + 1);
  return ids;
}

}  // namespace

void CollectSticker::onCreate() {
  board = object().child("ModeGameplay/Main-Board/WoodenBackGround/ParentObject")->get<StickerDropZone>();
  stickerParent = object().child("ModeGameplay/Bottom-Board/StickerBottomScroll/StickerParent");
}

// Both events are static and don't belong to this object, so what is added here has to be removed
// in onInactive().
void CollectSticker::onActive() {
  Reward::onActive();
  StickerDropZone::OnResultSuccessfully.add(this, &CollectSticker::OnResultSuccessfully);
  StickerDraggable::OnObjectTouchStartEndEvent.add(this, &CollectSticker::OnObjectTouchStartEndEvent);
}

void CollectSticker::onInactive() {
  Reward::onInactive();
  StickerDropZone::OnResultSuccessfully.remove(this, &CollectSticker::OnResultSuccessfully);
  StickerDraggable::OnObjectTouchStartEndEvent.remove(this, &CollectSticker::OnObjectTouchStartEndEvent);
}

// Opening

void CollectSticker::onFirstFrame() { start(enter()); }

Sequence CollectSticker::enter() {
  SetStickersData();
  InputController::Instance()->DisableInputForDelay(4);
  start(BottomBoardUp());
  co_await seconds(3.5);
  const Ref<LionSpineAnimationController> lion = LionSpineAnimationController::Instance();
  lion->Idle();
  lion->start(lion->ShowingAlphabats(0.2f));
  BackgroundMusicController::Instance()->PlayAssetBundleSound("Pick a sticker", 0.2f, SoundType::vocal);
  co_await seconds(0.4);
  InputController::Instance()->EnableInput();
  open();
  co_await seconds(0.2);
  StickerCollectScreenRabit();
}

// Goes through the records newest first and asks for the free slots anew each time, so when two
// records name one slot, the newer gets it and the older finds none. The sticker leaves the offer
// in either case.
void CollectSticker::SetStickersData() {
  std::vector<int> offered(stickers);
  std::iota(offered.begin(), offered.end(), 1);
  for (const pugi::xml_node record : newest("StickersData", shownOnBoard)) {
    const std::string name = record.attribute("StickerName").value();
    // A name that is no number gives 0, which isn't among 1 to 91, so nothing is erased.
    std::erase(offered, ExtentionMenthods::TryParseInt(name, 0));
    const Ref<Object> slot = named(freeSlots(), record.attribute("StickerParentName"));
    const Ref<Object> sticker = slot ? stick(name, *slot) : nullptr;
    if (sticker && !PreviosStickerParticles) PreviosStickerParticles = effect("sticker_shine", *slot);
  }
  start(fillTray(inTrayOrder(std::move(offered))));
}

Ref<Object> CollectSticker::stick(const std::string& name, Object& slot) {
  const Asset<Picture> picture = pictureOf(name);
  // Returns before anything is made, so a name without a picture leaves the slot empty and its
  // bubble on.
  if (!picture) return nullptr;
  const Ref<Object> sticker = Object::make(name, &slot);
  sticker->placement().setSize({125, 125});
  sticker->placement().setScale(0.8f);
  Image& image = sticker->add<Image>();
  image.setPicture(picture);
  image.setTakesTouches(false);
  slot.child("Bubble")->setActive(false);
  return sticker;
}

/// A few in each frame, while the board slides in.
Sequence CollectSticker::fillTray(std::vector<int> ids) {
  for (const int id : ids) {
    const Ref<Object> item = copy(*cloneObjBottom, &*stickerParent);
    item->setName(std::to_string(id));
    // Items are placed half a step in: the first at 56.5, the second at 169.5. In the end
    // scrollContentSize is the number of items times 113, from which scrollBy() gets the count
    // back.
    item->placement().setAnchoredPosition({scrollContentSize + step / 2, 0});
    if (id >= 51 && id <= 56) item->placement().setSize({90, 90});
    item->get<Image>()->setPicture(pictureOf(item->name()));
    item->get<StickerDraggable>()->dragStartValue = item->name();
    scrollContentSize += step;
    if (stickerParent->childCount() % 4 == 0) co_await nextFrame();
  }
}

Sequence CollectSticker::BottomBoardUp() {
  co_await seconds(3);
  playTweens(*stickerParent, "BoardUP");
  co_await seconds(0.8);
  showLogo();
  tweenX(stickerParent, 0, 2).ease(Ease::Linear).onComplete(bind([this] { ShowHelpAnimation(); }));
}

/// Pemmi peeks over the board's edge, laughs, and goes.
void CollectSticker::StickerCollectScreenRabit() {
  const Ref<Object> rabbit = RabbitSpineSkeletonAnimation->object();
  rabbit->setActive(true);
  PlayClip(Rabbitlaugh, 0.2f);
  RabbitSpineSkeletonAnimation->set(0, "Sticker_Board", false);
  tweenPosition(rabbit, {244, -64}, 0.5);
  tweenRotation(rabbit, -50, 0.5);
  tweenRotation(rabbit, 0, 0.5).after(3);
  tweenPosition(rabbit, {95, -195}, 0.5).after(3).onComplete(bind([rabbit] { rabbit->setActive(false); }));
}

// The hand

bool CollectSticker::isHintWanted() {
  return MultiUserController::Instance()->GetCurrentChildValueInt("isStickerHint") == 0;
}

void CollectSticker::ShowHelpAnimation() {
  if (!isHintWanted()) return;
  stickerHint = showClickHint(*stickerParent->parent(), {12, 262}, "StickerDrag");
  if (!stickerHint) return;
  const Ref<Object> carried = stickerHint->child("hand_click/butterfly");
  carried->get<Image>()->setPicture(stickerParent->child(0)->get<Image>()->picture());
  carried->setActive(true);
}

void CollectSticker::KillHandHelp() {
  // The flag is saved even when the hand hasn't come yet, so a child who is quicker than the row's
  // slide isn't shown it.
  if (isHintWanted()) MultiUserController::Instance()->SetCurrentChildValue("isStickerHint", "1", true);
  if (stickerHint) destroy(*stickerHint);
}

// A sticker

void CollectSticker::OnObjectTouchStartEndEvent(Ref<Object> objDrag, bool isStart, bool) {
  if (!InputController::canInput()) return;
  if (!isStart) return InputController::Instance()->DisableInputForDelay(0.7f);
  const Ref<StickerDraggable> held = objDrag->get<StickerDraggable>();
  // A full board takes none.
  board->dragDropValue = freeSlots().empty() ? "" : held->dragStartValue;
  PlayClip(StickerPickSound);
  effect("Sticker_trail", *held->SelectedObj);
  KillHandHelp();
}

std::vector<Ref<Object>> CollectSticker::freeSlots() const {
  std::vector<Ref<Object>> slots = board->object().children();
  std::erase_if(slots, [](const Ref<Object>& slot) { return !slot->child("Bubble")->activeSelf(); });
  return slots;
}

void CollectSticker::OnResultSuccessfully(Ref<Object> objDrag, Ref<Object>) {
  const Ref<Object> slot = nearest(freeSlots(), objDrag->placement().worldPosition());
  const Ref<Object> sticker = stick(objDrag->name(), *slot);
  MultiUserController::Instance()->OnWriteStickersData(sticker->name(), slot->name());
  Canvas& aboveOthers = sticker->add<Canvas>();
  aboveOthers.setOverridesSorting(true);
  aboveOthers.setOrder(2);
  // The new sticker starts where the dragged one was let go and glides to its slot. The dragged
  // one has to last until its name and position have been read.
  sticker->placement().setWorldPosition(objDrag->placement().worldPosition());
  tweenPosition(sticker, {0, 0}, 0.12);
  punchScale(sticker, {0.7f, 0.7f, 0.7f}, 0.8, 5, 0).ease(Ease::Linear);
  destroy(*objDrag);
  LionSpineAnimationController::Instance()->StickerCollect();
  PlayClip(DropRightSound);
  start(StickerCompleteParticle(slot));
}

Sequence CollectSticker::StickerCompleteParticle(Ref<Object> slot) {
  playTweens(*stickerParent, "BoardDOWN");
  co_await nextFrame();
  if (PreviosStickerParticles) PreviosStickerParticles->get<ParticleDespawner>()->onParticleDespawner();
  effect("toy_back_effect_New", *slot, {}, true);
  PreviosStickerParticles = effect("sticker_shine", *slot);
  co_await seconds(0.5);
  GamePlayUI::Instance()->OnNextAndReplayButtonEnable();
}

// The tray's arrows

bool CollectSticker::isArrowPressed(const Ref<Object>& arrow) const {
  // Checks and acts in one: a press that counts also locks input for a second, longer than the 0.4
  // seconds of the row's slide. During a drag it is refused without a sound.
  if (!InputController::canInput() || GamePlayClose::isDragObject) return false;
  InputController::Instance()->DisableInputForDelay(1);
  AudioManager::Instance()->PlayButtonClickSound();
  squashRound(arrow);
  return true;
}

void CollectSticker::OnNextButtonClick(Ref<Object> pressed) {
  if (!isArrowPressed(pressed)) return;
  KillHandHelp();
  CommonAnimationController::Instance()->Popup_Open_Delay(pressed, 0,
                                                          bind([this](bool) { scrollBy(inView); }));
}

void CollectSticker::OnPreviousButtonClick(Ref<Object> pressed) {
  if (!isArrowPressed(pressed)) return;
  CommonAnimationController::Instance()->Popup_Open_Delay(pressed, 0,
                                                          bind([this](bool) { scrollBy(-inView); }));
}

// With 91 stickers in the tray, last is 10283 / 113 - 6 = 85, so Next leads from 0 to 6, 12 and on
// to 84, then to 85 and not 90. At 6 the row stands at -678. The tray must hold at least six
// stickers, or the clamp has no valid range.
void CollectSticker::scrollBy(int stickers) {
  const int last = static_cast<int>(scrollContentSize / step) - inView;
  firstInView_ = std::clamp(firstInView_ + stickers, 0, last);
  killTweens(*stickerParent);  // it may still be coming
  tweenX(stickerParent, -step * static_cast<float>(firstInView_), 0.4).onComplete(bind([this, last] {
    btnPrevious->setInteractable(firstInView_ > 0);
    btnNext->setInteractable(firstInView_ < last);
  }));
}
