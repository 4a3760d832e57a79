#include "core/GameUIController.h"

#include "core/ThisRun.h"
#include "core/motion/Squash.h"
#include "core/motion/TweenObjectKill.h"
#include "core/screens/ClosingBook.h"
#include "core/screens/Feedback.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"

using namespace engine;

void GameUIController::onFirstFrame() {
  beginForThisChild();
  RateUsURL = settings().text("store page");
}

Ref<ParentsRoute> ParentsRoute::Instance() { return GameUIController::Instance(); }

std::string ParentsRoute::youTubeURL() { return settings().text("video channel"); }

std::any& memoryOfThisRun(std::type_index kind) { return GameUIController::Instance()->memories_[kind]; }

namespace {
struct OfThisChild {
  std::map<std::type_index, std::any> memories;
};
}  // namespace

std::any& memoryOfThisChild(std::type_index kind) { return thisRun<OfThisChild>().memories[kind]; }

void beginForThisChild() {
  thisRun<OfThisChild>() = {};
  for (const char* session : {"Mode_1_Display_Session", "Mode_1_MathMunchies_Display_Session",
                              "Mode_2_Display_Session", "Mode_4_Display_Session"})
    preferences().set(session, 0);
}

void GameUIController::ShowBookAnimation(bool isStartGamePlay) {
  eventSystem().setMultiTouch(true);
  if (const Ref<ClosingBook> book = LoadingBookAnimation ? LoadingBookAnimation->get<ClosingBook>() : nullptr)
    book->CloseBook(true, isStartGamePlay);
}

void GameUIController::ShowReportTranslationToast(bool isNetworkError) {
  const Ref<Object> panel = ToastMessage->object().child("Panel");
  panel->child("Offline")->setActive(isNetworkError);
  panel->child("Sent")->setActive(!isNetworkError);
  ToastMessage->setEnabled(true);
}

void GameUIController::DisableReportTranslationToast() { ToastMessage->setEnabled(false); }

void GameUIController::postuserfeedback(const std::string& feedback, const std::string& language) {
  Feedback::sendComment(feedback, language);
}

void GameUIController::Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay) {
  squashRound(thisTransform, SetDelay);
}

void GameUIController::KillTweenObj(Object& obj) { TweenObjectKill::watch(obj); }
