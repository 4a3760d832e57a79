#pragma once

#include "core/Engine.h"
#include "core/screens/ClosingBook.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"

/// The book whose covers close over one screen and open on the next. While it is closed the screens change.
class Book_Animation : public Component, public ClosingBook {
 public:
  // Of the scene
  Ref<engine::Animator> BookAnimatorLeft, BookAnimatorRight;
  Asset<engine::AudioClip> clip_close, clip_Open;

  bool isStartGamePlay = false;

  void CloseBook(bool openAutimatically, bool isGamePlayOpen) override;

 protected:
  void onCreate() override;

 private:
  void show(bool on);
  void turn(std::string_view trigger, const Asset<engine::AudioClip>& sound);
  Sequence OpenBook();
  Sequence HideBook();
};
