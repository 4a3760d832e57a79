#include "profiles/DeleteUserDataPopup.h"

#include "core/InputController.h"
#include "core/StackManager.h"
#include "localisation/AudioManager.h"
#include "localisation/LocaleManager.h"
#include "localisation/LocalizationExtention.h"
#include "profiles/AddEditUserPopUp.h"
#include "profiles/MainScreenUserPopup.h"
#include "profiles/MultiUserController.h"

void DeleteUserDataPopup::onFirstFrame() {
  LocalizationExtention::setFormattedTextWithID(*ObjText, "txtDeleteProfileConfirm",
                                                {"###", ObjToDelete->name()});
  LocaleManager::Instance()->ChangeFontForText(*ObjText);
}

void DeleteUserDataPopup::OnYesBtnClick() {
  if (!ObjToDelete) return;
  const Ref<Object> row = std::exchange(ObjToDelete, nullptr);
  MultiUserController::Instance()->OnDeleteXml(row->name());
  AddEditUserPopUp::Instance()->forget(*row);
  if (const auto& menu = MainScreenUserPopup::Instance()) menu->CheckUserBtnOnOff();
  OnCloseBtnClick();
}

void DeleteUserDataPopup::OnCloseBtnClick() {
  if (!InputController::canInput()) return;
  AudioManager::Instance()->PlayButtonClickSound();
  StackManager::Instance()->OnBackButtonPressed(false);
}
