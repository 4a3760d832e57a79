#include "core/GameUIController.h"

#include "core/CommonAnimationController.h"
#include "menu/Book_Animation.h"

using namespace engine;

void GameUIController::onCreate() {}
void GameUIController::onFirstFrame() {}

void GameUIController::ShowBookAnimation(bool isStartGamePlay) {
  if (const Ref<Book_Animation> book =
          LoadingBookAnimation ? LoadingBookAnimation->get<Book_Animation>() : nullptr)
    book->CloseBook(true, isStartGamePlay);
}

void GameUIController::Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay) {
  CommonAnimationController::Instance()->Object_Scale_Animation(thisTransform, SetDelay);
}

void GameUIController::KillTweenObj(Object& obj) { obj.getOrAdd<TweenObjectKill>().obj = obj; }
