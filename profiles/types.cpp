/*
 * Enters the profile popups and the controllers for users, sharing and the film into the engine's
 * type registry, each with the fields and operations listed for it.
 */
#include "engine/object/Types.h"

#include "profiles/AddEditUserPopUp.h"
#include "profiles/DeleteUserDataPopup.h"
#include "profiles/MainScreenUserPopup.h"
#include "profiles/MultiUserController.h"
#include "profiles/UserNamePopup.h"
#include "profiles/UsernameSubmitEventKeyboard.h"
#include "profiles/sharing/NativeShareController.h"
#include "profiles/sharing/OurStoryDownloadController.h"

// Members are named by pointers in template arguments: renaming or removing one stops the build
// here, but a new one stays out of the registry until somebody adds it to its list.
void registerProfileTypes(engine::Types& types) {
  types.add<AddEditUserPopUp>()
      .fields<&AddEditUserPopUp::Panel, &AddEditUserPopUp::OptionSelection, &AddEditUserPopUp::HintImage,
              &AddEditUserPopUp::goStudentDetail, &AddEditUserPopUp::Addbtn, &AddEditUserPopUp::txt_MaxLimit,
              &AddEditUserPopUp::btnShare>()
      .operations<&AddEditUserPopUp::OnAddBtnClick, &AddEditUserPopUp::OnEditClicked,
                  &AddEditUserPopUp::OnDeleteClicked, &AddEditUserPopUp::OnBoolChange,
                  &AddEditUserPopUp::onShareClick, &AddEditUserPopUp::OnClosebtnClick,
                  &AddEditUserPopUp::AddUser, &AddEditUserPopUp::editChild, &AddEditUserPopUp::deleteChild,
                  &AddEditUserPopUp::onShare, &AddEditUserPopUp::onClose>();
  types.add<DeleteUserDataPopup>()
      .fields<&DeleteUserDataPopup::ObjText>()
      .operations<&DeleteUserDataPopup::OnYesBtnClick, &DeleteUserDataPopup::OnNoBtnClick,
                  &DeleteUserDataPopup::OnCloseBtnClick>();
  types.add<MainScreenUserPopup>()
      .fields<&MainScreenUserPopup::DropDownBtn, &MainScreenUserPopup::Img_BlackBG>()
      .operations<&MainScreenUserPopup::OnPointerClickClick, &MainScreenUserPopup::OnBlackBgClick,
                  &MainScreenUserPopup::OnDropDown_UserChange, &MainScreenUserPopup::announceMenu>();
  // These three are entered as types alone, with no fields or operations listed.
  types.add<MultiUserController>();
  types.add<NativeShareController>();
  types.add<OurStoryDownloadController>();
  types.add<UserNamePopup>()
      .fields<&UserNamePopup::InputField, &UserNamePopup::AlreadyAddText, &UserNamePopup::ConfirmButton>()
      .operations<&UserNamePopup::OnStartField, &UserNamePopup::OnADDBtnClick,
                  &UserNamePopup::OnCloseButtonPressed, &UserNamePopup::ToastAlreadyAddText,
                  &UserNamePopup::hideMessage, &UserNamePopup::onClose>();
  // AddUserPopupScript names UserNamePopup as its base and lists nothing of its own; the base's
  // members are listed once, in the entry above.
  types.add<AddUserPopupScript>().inherit<UserNamePopup>();
  // Only OnInputFieldText is listed here in addition to what the base's entry has.
  types.add<EditUserDetails>().inherit<UserNamePopup>().operations<&EditUserDetails::OnInputFieldText>();
  // MainScreenUserPopup lists a DropDownBtn as well; the class in front of the name tells which
  // one is meant.
  types.add<UsernameSubmitEventKeyboard>().fields<&UsernameSubmitEventKeyboard::DropDownBtn>();
}
