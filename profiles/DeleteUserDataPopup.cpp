#include "profiles/DeleteUserDataPopup.h"

#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "localisation/LocaleManager.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/texts/LocalizationExtention.h"
#include "profiles/MainScreenUserPopup.h"
#include "profiles/MultiUserController.h"
#include "profiles/ShownName.h"

void DeleteUserDataPopup::onFirstFrame() {
  LocalizationExtention::setFormattedTextWithID(*ObjText, "txtDeleteProfileConfirm",
                                                {"###", shownName(ObjToDelete->name())});
  LocaleManager::Instance()->ChangeFontForText(*ObjText);
}

void DeleteUserDataPopup::OnYesBtnClick() {
  // The tap that opened this may be a double one.
  if (!ObjToDelete || !InputController::canInput()) return;
  MultiUserController& store = *MultiUserController::Instance();
  store.OnDeleteXml(ObjToDelete->name());
  if (store.CheckUsersCount() == 1) engine::preferences().set("IsFirstTimeUserAdd", 0);
  if (const auto& menu = MainScreenUserPopup::Instance()) menu->CheckUserBtnOnOff();
  OnCloseBtnClick();
}

void DeleteUserDataPopup::OnCloseBtnClick() {
  if (!InputController::canInput()) return;
  AudioManager::Instance()->PlayButtonClickSound();
  StackManager::Instance()->OnBackButtonPressed(false);
}
