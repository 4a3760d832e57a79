#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/ui/Button.h"
#include "gameplay/rewards/Reward.h"
#include "gameplay/rewards/StickerDropZone.h"

/// A picture to be filled with stickers. The newest ones of earlier visits are where the child put them; from
/// a tray below it takes one more and drops it on the picture, where it goes to the nearest free place.
class CollectSticker : public Reward {
 public:
  using Clip = GamePlaySounds::Clip;

  // Of the template
  Ref<engine::Skeleton> RabbitSpineSkeletonAnimation;
  Clip StickerPickSound, DropRightSound, Rabbitlaugh;
  /// One of the tray.
  Ref<Object> cloneObjBottom;
  Ref<engine::Button> btnNext, btnPrevious;

  void onBoardTouched(engine::PointerEvent& event) { nudge(board->object().children(), event); }
  // The tray's arrows
  void OnNextButtonClick(Ref<Object> pressed);
  void OnPreviousButtonClick(Ref<Object> pressed);

 protected:
  void onCreate() override;
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  // Opening
  Sequence enter();
  void SetStickersData();
  Sequence fillTray(std::vector<int> ids);
  Sequence BottomBoardUp();
  void StickerCollectScreenRabit();

  // The hand that shows what to do, until the child has done it once
  static bool isHintWanted();
  void ShowHelpAnimation();
  void KillHandHelp();

  // A sticker
  void OnObjectTouchStartEndEvent(Ref<Object> objDrag, bool isStart, bool isPlaceOnWrong);
  void OnResultSuccessfully(Ref<Object> objDrag, Ref<Object> objDropOn);
  Sequence StickerCompleteParticle(Ref<Object> slot);
  std::vector<Ref<Object>> freeSlots() const;
  /// None when there is no such sticker.
  static Ref<Object> stick(const std::string& name, Object& slot);

  bool isArrowPressed(const Ref<Object>& arrow) const;
  /// The tray always stops with whole stickers in it.
  void scrollBy(int stickers);

  /// Its children are the places for stickers, each with a bubble while it is free.
  Ref<StickerDropZone> board;
  Ref<Object> stickerParent;  // the row in the tray
  float scrollContentSize = 0;
  int firstInView_ = 0;
  Ref<Object> PreviosStickerParticles, stickerHint;
};
