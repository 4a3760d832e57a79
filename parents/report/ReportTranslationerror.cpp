#include "parents/report/ReportTranslationerror.h"

#include "content/InternetConnectionController.h"
#include "core/GameUIController.h"
#include "core/language/CurrentLanguage.h"
#include "core/screens/Feedback.h"
#include "engine/time/DelayedCalls.h"
#include "parents/panel/PanelPress.h"

using namespace engine;

void ReportTranslationerror::OnSendButtonPressed(Ref<Object> button) {
  if (pending(*this, "onClose") || !pressedInPanel(button, 0.5f)) return;
  const std::string words = message();
  if (words.empty()) return InputField->setText("");
  if (!InternetConnectionController::Instance()->IsInternetAvailable()) return onSent(false);
  isOnItsWay_ = true;
  Feedback::sendAboutTranslation(words, CurrentLanguage::locale->languageName,
                                 bind([this](bool hasArrived) { onSent(hasArrived); }));
}

void ReportTranslationerror::onSent(bool hasArrived) {
  isOnItsWay_ = false;
  GameUIController::Instance()->ShowReportTranslationToast(!hasArrived);
  // Long enough to be read, also when this window has gone.
  delayedCalls().once(2.5, unowned([] { GameUIController::Instance()->DisableReportTranslationToast(); }));
  if (!hasArrived) return;
  InputField->setText("");
  once(*this, "onClose", 0.45);
}

void ReportTranslationerror::OnCloseButtonPressed(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) once(*this, "onClose", 0.4);
}
