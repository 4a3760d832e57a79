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
  const bool isOnline = InternetConnectionController::Instance()->IsInternetAvailable();
  GameUIController::Instance()->ShowReportTranslationToast(!isOnline);
  // Long enough to be read, also when this window has gone.
  delayedCalls().once(2.5, unowned([] { GameUIController::Instance()->DisableReportTranslationToast(); }));
  if (!isOnline) return;
  InputField->setText("");
  Feedback::sendAboutTranslation(words, CurrentLanguage::locale.languageName);
  once(*this, "onClose", 0.45);
}

void ReportTranslationerror::OnCloseButtonPressed(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) once(*this, "onClose", 0.4);
}
