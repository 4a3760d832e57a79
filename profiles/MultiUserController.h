#pragma once

#include <pugixml.hpp>

#include "core/Singleton.h"

/// The store of what each child did, likes and has won. Screens and modes ask it for the values of the child
/// that plays now, and add records; others listen for a change of child.
class MultiUserController : public Singleton<MultiUserController> {
 public:
  static inline Event<> onCurrentChildChange, onVisibleModeChange, onLoadChildData, onMoreAppData;
  /// The name of the section that was emptied.
  static inline Event<std::string> onRemoveCurrentChildData;

  std::string CurrentActiveChildName = "Child 1";
  bool isEnableShowCase = false;
  int CurrentAPIVersion = 0;

  // Values of the active child. A key that isn't there reads as 1, or as the empty text, and is never made by
  // a write.
  int GetCurrentChildValueInt(std::string_view key) const;
  std::string GetCurrentChildValueString(std::string_view key) const;
  void SetCurrentChildValue(std::string_view key, std::string_view value, bool save);
  void SetCurrentChildModeValue(std::string_view key, std::string_view value, bool save);

  // Records of the active child, saved at once
  void OnWriteReportData(const std::string& Equation, const std::string& ModeName, int Retry);
  void OnWriteStickersData(const std::string& name, const std::string& parentName);
  void OnWriteStampData(const std::string& name, const std::string& parentName);
  void OnWriteGiftData(const std::string& name);
  pugi::xml_node getCurrentChildData(const std::string& section) const;
  void onCurrentChildData(const std::string& section, bool save);
  bool isGiveShowCaseCount() const;

  // Children
  std::vector<std::string> LoadCreatedUserDataFromAddUser() const;
  int CheckUsersCount() const;
  bool IsStudentAddAlready(std::string_view name) const;
  void OnAddNewUser(const std::string& name, bool makeActive);
  void OnEditUserDetails(const std::string& newName, const std::string& oldName);
  void OnDeleteXml(const std::string& name);
  void SetCurrentActiveChild(const std::string& name, bool notify);

  // What the device allows
  bool IsRateUsFlowEnable() const;
  bool IsNativeShareEnable() const;
};
