#include "engine/object/Types.h"

#include "profiles/AddEditUserPopUp.h"
#include "profiles/DeleteUserDataPopup.h"
#include "profiles/MainScreenUserPopup.h"
#include "profiles/MultiUserController.h"
#include "profiles/UserNamePopup.h"
#include "profiles/UsernameSubmitEventKeyboard.h"

void registerProfileTypes(engine::Types& types) {
  types.add<AddEditUserPopUp>("AddEditUserPopUp")
      .field("Panel", &AddEditUserPopUp::Panel)
      .field("OptionSelection", &AddEditUserPopUp::OptionSelection)
      .field("HintImage", &AddEditUserPopUp::HintImage)
      .field("goStudentDetail", &AddEditUserPopUp::goStudentDetail)
      .field("Addbtn", &AddEditUserPopUp::Addbtn)
      .field("txt_MaxLimit", &AddEditUserPopUp::txt_MaxLimit)
      .field("btnShare", &AddEditUserPopUp::btnShare)
      .operation("OnAddBtnClick", &AddEditUserPopUp::OnAddBtnClick)
      .operation("OnEditClicked", &AddEditUserPopUp::OnEditClicked)
      .operation("OnDeleteClicked", &AddEditUserPopUp::OnDeleteClicked)
      .operation("OnBoolChange", &AddEditUserPopUp::OnBoolChange)
      .operation("onShareClick", &AddEditUserPopUp::onShareClick)
      .operation("OnClosebtnClick", &AddEditUserPopUp::OnClosebtnClick)
      .operation("AddUser", &AddEditUserPopUp::AddUser)
      .operation("editChild", &AddEditUserPopUp::editChild)
      .operation("deleteChild", &AddEditUserPopUp::deleteChild)
      .operation("onShare", &AddEditUserPopUp::onShare)
      .operation("onClose", &AddEditUserPopUp::onClose);
  types.add<DeleteUserDataPopup>("DeleteUserDataPopup")
      .field("ObjText", &DeleteUserDataPopup::ObjText)
      .operation("OnYesBtnClick", &DeleteUserDataPopup::OnYesBtnClick)
      .operation("OnNoBtnClick", &DeleteUserDataPopup::OnNoBtnClick)
      .operation("OnCloseBtnClick", &DeleteUserDataPopup::OnCloseBtnClick);
  types.add<MainScreenUserPopup>("MainScreenUserPopup")
      .field("DropDownBtn", &MainScreenUserPopup::DropDownBtn)
      .field("Img_BlackBG", &MainScreenUserPopup::Img_BlackBG)
      .operation("OnPointerClickClick", &MainScreenUserPopup::OnPointerClickClick)
      .operation("OnBlackBgClick", &MainScreenUserPopup::OnBlackBgClick)
      .operation("OnDropDown_UserChange", &MainScreenUserPopup::OnDropDown_UserChange)
      .operation("announceMenu", &MainScreenUserPopup::announceMenu);
  types.add<MultiUserController>("MultiUserController");
  types.add<UserNamePopup>("UserNamePopup")
      .field("InputField", &UserNamePopup::InputField)
      .field("AlreadyAddText", &UserNamePopup::AlreadyAddText)
      .field("ConfirmButton", &UserNamePopup::ConfirmButton)
      .operation("OnStartField", &UserNamePopup::OnStartField)
      .operation("OnADDBtnClick", &UserNamePopup::OnADDBtnClick)
      .operation("OnCloseButtonPressed", &UserNamePopup::OnCloseButtonPressed)
      .operation("ToastAlreadyAddText", &UserNamePopup::ToastAlreadyAddText)
      .operation("onClose", &UserNamePopup::onClose);
  types.add<AddUserPopupScript>("AddUserPopupScript").inherit<UserNamePopup>();
  types.add<EditUserDetails>("EditUserDetails")
      .inherit<UserNamePopup>()
      .operation("OnInputFieldText", &EditUserDetails::OnInputFieldText);
  types.add<UsernameSubmitEventKeyboard>("UsernameSubmitEventKeyboard")
      .field("DropDownBtn", &UsernameSubmitEventKeyboard::DropDownBtn);
}
