#pragma once

#include <functional>
#include <map>

#include "core/Singleton.h"
#include "core/storage/ChildValues.h"
#include "core/storage/XMLParser.h"

/// The store of what each child did, likes and has won. Screens and modes ask it for the values of the child
/// that plays now, and add records; others listen for a change of child. What a frame has changed is saved at
/// its end, in one go; what the disk refuses stays in memory, and goes with the next save. The grown-ups are
/// told, and once more when the game is left before it could be saved.
class MultiUserController : public Singleton<MultiUserController>, public ChildValues {
 public:
  static inline Event<> onCurrentChildChange, onVisibleModeChange, onLoadChildData, onMoreAppData;
  /// The name of the section that was emptied.
  static inline Event<std::string> onRemoveCurrentChildData;
  /// What was hard for a child is forgotten; its name.
  static inline Event<std::string> onDifficultiesDeleted;
  /// The child's name with this behind it is the file of which questions were hard.
  static constexpr const char* difficultiesEnding = "_Difficulties.xml";

  static constexpr const char* DefaultChildName = "Child 1";
  std::string CurrentActiveChildName = DefaultChildName;
  /// Has the active child won anything yet?
  bool isEnableShowCase = false;
  int CurrentAPIVersion = 0;

  // Values of the active child. A key that isn't there reads as 1, or as the empty text, and is never made by
  // a write.
  int GetCurrentChildValueInt(std::string_view key) const override;
  /// A level, or how often something was played or shown. What can't be one reads as the first.
  int GetCurrentChildLevel(std::string_view key, int first = 0) const;
  std::string GetCurrentChildValueString(std::string_view key) const;
  void SetCurrentChildValue(std::string_view key, std::string_view value, bool save) override;
  /// For the modes that a grown-up shows and hides.
  void SetCurrentChildModeValue(std::string_view key, std::string_view value, bool save);

  // Records of the active child, saved with the frame. A section keeps the last 50, oldest first.
  void OnWriteReportData(const std::string& Equation, const std::string& ModeName, int Retry);
  void OnWriteStickersData(const std::string& name, const std::string& parentName);
  void OnWriteStampData(const std::string& name, const std::string& parentName);
  void OnWriteGiftData(const std::string& name);
  /// "ReportData", "StickersData", "StampsData" or "GiftsData".
  pugi::xml_node getCurrentChildData(const std::string& section) const;
  /// Empties the section, and forgets which questions were hard.
  void onCurrentChildData(const std::string& section, bool save);
  bool isGiveShowCaseCount() const;

  // Children, in the order in which they were added
  std::vector<std::string> LoadCreatedUserDataFromAddUser() const;
  int CheckUsersCount() const;
  /// In any letter case, whatever the script. Also true for names whose files would be those of others.
  bool IsStudentAddAlready(std::string_view name) const;
  void OnAddNewUser(const std::string& name, bool makeActive);
  /// False when the disk refuses the new name; the child keeps the old one then.
  bool OnEditUserDetails(const std::string& newName, const std::string& oldName);
  /// The last child stays.
  void OnDeleteXml(const std::string& name);
  void SetCurrentActiveChild(const std::string& name, bool notify);
  /// Takes the stickers, stamps and gifts of all children but the active one.
  Sequence OnResetData();

  // What the device allows
  bool IsRateUsFlowEnable() const;
  bool IsNativeShareEnable() const;
  /// Asks the network itself when the device says that there is none.
  Sequence IsInternetAvailableCheck(Action<bool> result);
  void onMoreAppOptionClicked() { onMoreAppData.raise(); }

  /// With the frame.
  void SaveCurrentActiveChildDataXML();
  void SaveAllChildDataXML();
  // Any file of a child's
  XMLParser::Document OpenFile(const std::string& file, XMLParser::Kind isRight) const;
  /// False when the disk refuses it now; it is saved once there is room.
  bool SaveFile(const std::string& file, const XMLParser::Document& document);
  /// Files that others keep for the children and the disk has refused, each with what saves it at once. The
  /// grown-ups are told of them as well; who has saved one takes it off.
  static inline PerGame<std::map<std::string, std::function<void()>>> waitingElsewhere;
  /// Tells the grown-ups that the disk is full.
  void TellNoRoom();

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;
  void onPause(bool paused) override;
  void onDestroy() override;

 private:
  static constexpr int CurrentVersionForUpdateXML = 33;
  static constexpr const char* allUserData_XML_Name = "UserData.xml";

  // Files
  static std::string fileOf(const std::string& child);
  XMLParser::Document open(const std::string& file) const;
  XMLParser::Document openOrMake(const std::string& file, const std::string& builtIn);
  /// The file before it says the same then: no child vanishes with a damaged roster, or a new one with a
  /// damaged profile.
  void saveTwice(const std::string& file, const XMLParser::Document& document);
  void saveWaiting();
  Sequence saveWithFrame();
  void saveNow();
  bool isAllSaved() const;
  Sequence TellOfFullDisk();
  void onQuit();

  // Start
  void firstLaunch();
  void ParseDataFiles();
  void listLostChildren();
  void finishDeletions();
  void finishRenames();
  void CheckForUpdateXMLFileOrNot();

  pugi::xml_node child(const std::string& name) const;
  void list(const std::string& name, bool isActive);
  void complete(const XMLParser::Document& profile);
  pugi::xml_attribute valueOf(std::string_view key) const;
  void ToSetBoolValuesOfUsers();
  using Attributes = std::initializer_list<std::pair<const char*, std::string>>;
  void addRecord(const char* section, const char* record, const Attributes& attributes);
  void deleteDifficulties(const std::string& child);

  /// The children, and what the active one did.
  XMLParser::Document xdoc_allUserData, xdoc_currentUser;
  /// What isn't on the disk yet, by file.
  std::map<std::string, XMLParser::Document> waiting_;
  /// The profile of the active child is to be saved.
  bool isChanged_ = false;
  bool isLoadFirstTime = false, isToldOnLeaving_ = false;
};
