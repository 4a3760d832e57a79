#pragma once

#include "core/Singleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"

/// The list of children, for grown-ups: who plays now, and a way to add, rename and delete. Each row is named
/// like its child; the newest stands on top.
class AddEditUserPopUp : public Singleton<AddEditUserPopUp> {
 public:
  // Of the template
  Ref<Object> OptionSelection, HintImage, goStudentDetail, Addbtn, txt_MaxLimit, btnShare;
  /// Lies over the rows while they must not be touched.
  Ref<engine::Image> StopToggle;

  void OnAddBtnClick(Ref<Object> button);
  void OnEditClicked(Ref<Object> row);
  void OnDeleteClicked(Ref<Object> row);
  void OnBoolChange(Ref<Object> toggle);
  void onShareClick(Ref<Object> button);
  void OnClosebtnClick(Ref<Object> button);
  /// The row is gone for good.
  void forget(Object& row);

  // Called by name
  void AddUser();
  void editChild();
  void deleteChild();
  void onShare();
  void onClose();

 protected:
  void onCreate() override {}
  void onActive() override;
  void onFirstFrame() override;
  void onInactive() override;

 private:
  void cover(bool on);
  void showChildren();
  void addRow(const std::string& name);
  void markActive();
  void onCurrentChildChange();

  Ref<Object> selectChild;
  /// The user changes toggles, and not the list itself.
  bool isChildChange = false;
};
