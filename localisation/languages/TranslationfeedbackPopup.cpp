/*
 * Takes a remark about the translation, sends it with the name of the current language, and closes
 * with thanks once it has arrived. The send button is switched by the text while typing and stays
 * off while a message is on its way; onSent gets the outcome and either closes the popup or lets
 * the user try again.
 */
#include "localisation/languages/TranslationfeedbackPopup.h"

#include "content/InternetConnectionController.h"
#include "core/screens/Feedback.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Outline.h"
#include "localisation/LocaleManager.h"

using namespace engine;

void TranslationfeedbackPopup::onActive() { InputField->setText(""); }

void TranslationfeedbackPopup::OnStartInputField(Ref<Object> btnAddObj) {
  const bool canSend = !data::trim(InputField->text()).empty();
  btnAddObj->get<Button>()->setInteractable(canSend);
  // Full white when there is something to send, else about 59 percent opaque (150 of 255).
  btnAddObj->get<Image>()->setColour(Colour::hex(0xFFFFFF).withAlpha(canSend ? 1 : 150 / 255.f));
  if (const auto outline = btnAddObj->child("Text")->get<Outline>()) outline->setEnabled(canSend);
}

void TranslationfeedbackPopup::OnEnterFieldEnd() { Currentfeedback = InputField->text(); }

void TranslationfeedbackPopup::OnSendBtnClick(Ref<Object> clicked) {
  // Once a message has arrived the closing is pending, and further taps do nothing.
  if (pending(*this, "CloseInvoke") || !pressedLightly(clicked)) return;
  if (!InternetConnectionController::Instance()->IsInternetAvailable()) {
    StackManager::Instance()->SpawnUIScreen("NoInternetConnectionErrorPopup");
    return;
  }
  // Not twice
  clicked->get<Button>()->setInteractable(false);
  // Currentfeedback is sent, not the field itself, so OnEnterFieldEnd must have run after the last
  // edit.
  Feedback::sendAboutTranslation(Currentfeedback, LocaleManager::Instance()->currentLocale.languageName,
                                 bind([this, clicked](bool hasArrived) { onSent(hasArrived, clicked); }));
}

void TranslationfeedbackPopup::onSent(bool hasArrived, const Ref<Object>& sender) {
  if (hasArrived) {
    once(*this, "CloseInvoke", 0.1);
    once(*this, "showEnjoyingGamePopup", 0.1);
    return;
  }
  sender->get<Button>()->setInteractable(true);
  // The answer may come late, when another screen already covers this one; then no popup is put
  // over it.
  if (isOnTop()) StackManager::Instance()->SpawnUIScreen("NoInternetConnectionErrorPopup");
}

void TranslationfeedbackPopup::OnCloseBtnClick(Ref<Object> clicked) {
  if (pressedLightly(clicked)) once(*this, "CloseInvoke", 0.1);
}

void TranslationfeedbackPopup::showEnjoyingGamePopup() {
  StackManager::Instance()->SpawnUIScreen("ThanksPopup");
}
