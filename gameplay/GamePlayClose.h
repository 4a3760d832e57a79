#pragma once

#include "core/LiveInstance.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Slider.h"

/// The way out of a round: a handle that is pulled all the way to the door, so that no stray tap ends a
/// round. Touched, it shows with a hand how that is done. The template binds it to the slider's
/// notifications.
class GamePlayClose : public Component, public LiveInstance<GamePlayClose> {
 public:
  Ref<engine::Slider> slidermenu;
  Ref<Object> BlackBackground, HandObj, Handle;
  /// Keeps what has been pulled so far when the pointer leaves the slider.
  bool isClose = false;
  /// A sticker is being dragged, and nothing else may be.
  static inline PerGame<bool> isDragObject = false;

  void OnPointerDownSlider();
  void OnPointerUpSlider(engine::PointerEvent& event);
  void OnPointerExitSlider(engine::PointerEvent& event);
  void OnDragBegin();
  void OnCloseSlider();
  void OnDRagingEnd();
  /// An enter key pulls the handle all the way.
  void OnSubmit();
  void EnableDisableSliderTouch(bool isEnable);
  void ResetSlider();

 protected:
  void onCreate() override;
  void onDestroy() override;
  void onActive() override;
  void onPause(bool) override { ResetSlider(); }

 private:
  void hideHand();
  void showWay(bool on);
  void leave();
};
