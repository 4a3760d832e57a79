#include "menu/Book_Animation.h"

#include "core/GameUIController.h"
#include "core/screens/InputController.h"
#include "engine/ui/Canvas.h"
#include "gameplay/GamePlayBackground.h"
#include "gameplay/GamePlayUI.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;

namespace {
/// The host of the modes, while its screen is open.
Ref<GamePlayUI> gameplay() {
  const Ref<GamePlayUI>& host = GamePlayUI::Instance();
  return host && host->active() ? host : nullptr;
}
}  // namespace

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
  if (isStartGamePlay) start(GamePlayBackground::prepareFirst());
  if (openAutimatically) start(OpenBook());
}

Sequence Book_Animation::OpenBook() {
  co_await seconds(0.6);
  // The menu opens the screen in the same moment; with a popup in its way it doesn't come, and the book opens
  // on the menu again.
  if (isStartGamePlay) {
    co_await seconds(0.2);
    for (int frames = 0; !gameplay() && frames < 10; ++frames) co_await nextFrame();
  }
  const Ref<GamePlayUI> host = isStartGamePlay ? gameplay() : nullptr;
  if (host) {
    host->StartCurrentMode();
    BackgroundMusicController::Instance()->startGamePlayMusic();
    co_await seconds(0.2);
  } else {
    co_await seconds(0.5);
  }
  GameUIController::Instance()->ParticleDespawnerCalled();
  turn("open", clip_Open);
  start(HideBook(), "HideBook");
  co_await seconds(0.4);
  if (host)
    host->StartGamePlay();
  else
    InputController::Instance()->DisableInputForDelay(0.5f);
}

Sequence Book_Animation::HideBook() {
  co_await seconds(0.9);
  show(false);
}
