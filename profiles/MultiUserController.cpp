#include "profiles/MultiUserController.h"

// Until children are stored, everything reads as missing and nothing is written.

int MultiUserController::GetCurrentChildValueInt(std::string_view) const { return 1; }
std::string MultiUserController::GetCurrentChildValueString(std::string_view) const { return {}; }
void MultiUserController::SetCurrentChildValue(std::string_view, std::string_view, bool) {}
void MultiUserController::SetCurrentChildModeValue(std::string_view, std::string_view, bool) {
  onVisibleModeChange.raise();
}
void MultiUserController::OnWriteReportData(const std::string&, const std::string&, int) {}
void MultiUserController::OnWriteStickersData(const std::string&, const std::string&) {}
void MultiUserController::OnWriteStampData(const std::string&, const std::string&) {}
void MultiUserController::OnWriteGiftData(const std::string&) {}
pugi::xml_node MultiUserController::getCurrentChildData(const std::string&) const { return {}; }
void MultiUserController::onCurrentChildData(const std::string& section, bool) {
  onRemoveCurrentChildData.raise(section);
}
bool MultiUserController::isGiveShowCaseCount() const { return false; }
std::vector<std::string> MultiUserController::LoadCreatedUserDataFromAddUser() const {
  return {CurrentActiveChildName};
}
int MultiUserController::CheckUsersCount() const { return 1; }
bool MultiUserController::IsStudentAddAlready(std::string_view name) const {
  return name == CurrentActiveChildName;
}
void MultiUserController::OnAddNewUser(const std::string&, bool) {}
void MultiUserController::OnEditUserDetails(const std::string&, const std::string&) {}
void MultiUserController::OnDeleteXml(const std::string&) {}
void MultiUserController::SetCurrentActiveChild(const std::string&, bool) {}
bool MultiUserController::IsRateUsFlowEnable() const { return true; }
bool MultiUserController::IsNativeShareEnable() const { return true; }
