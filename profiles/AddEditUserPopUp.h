#pragma once

#include "core/Engine.h"

/// The list of children, for grown-ups: who plays now, and a way to add, rename and delete. Each row is named
/// like its child; the newest stands on top.
class AddEditUserPopUp : public Component {
 public:
  // Of the template
  Ref<Object> Panel, OptionSelection, HintImage, goStudentDetail, Addbtn, txt_MaxLimit, btnShare;

  /// Set by a page that invites to add a child: its words, which go once somebody does.
  Ref<Object> AddChildSettingScreen;

  void OnAddBtnClick(Ref<Object> button);
  void OnEditClicked(Ref<Object> row);
  void OnDeleteClicked(Ref<Object> row);
  void OnBoolChange(Ref<Object> toggle);
  void onShareClick(Ref<Object> button);
  void OnClosebtnClick(Ref<Object> button);

  // Called by name
  void AddUser();
  void editChild();
  void deleteChild();
  void onShare();
  void onClose();

 protected:
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void showChildren();
  void showChild(Object& row, const std::string& name);

  Ref<Object> selectChild;
};
