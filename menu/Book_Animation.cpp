#include "menu/Book_Animation.h"

#include "core/GameUIController.h"
#include "core/InputController.h"
#include "engine/ui/Canvas.h"
#include "localisation/AudioManager.h"

using namespace engine;

void Book_Animation::onCreate() { show(false); }

void Book_Animation::show(bool on) {
  object().get<Canvas>()->setEnabled(on);
  BookAnimatorLeft->setEnabled(on);
  BookAnimatorRight->setEnabled(on);
}

void Book_Animation::turn(std::string_view trigger, const Asset<AudioClip>& sound) {
  BookAnimatorLeft->setTrigger(trigger);
  BookAnimatorRight->setTrigger(trigger);
  if (AudioManager::Instance()->SoundStatus) object().get<AudioSource>()->playOneShot(sound);
}

void Book_Animation::CloseBook(bool openAutimatically, bool isGamePlayOpen) {
  isStartGamePlay = isGamePlayOpen;
  // Of an earlier run: it would uncover the change of screens.
  stop("HideBook");
  show(true);
  turn("close", clip_close);
  if (openAutimatically) start(OpenBook());
}

Sequence Book_Animation::OpenBook() {
  co_await seconds(1.1);
  GameUIController::Instance()->ParticleDespawnerCalled();
  turn("open", clip_Open);
  start(HideBook(), "HideBook");
  co_await seconds(0.4);
  InputController::Instance()->DisableInputForDelay(0.5f);
}

Sequence Book_Animation::HideBook() {
  co_await seconds(0.9);
  show(false);
}
