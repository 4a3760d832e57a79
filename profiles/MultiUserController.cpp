#include "profiles/MultiUserController.h"

#include <ctime>
#include <set>

#include "core/Constants.h"
#include "core/ThisRun.h"
#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/Runtime.h"
#include "engine/object/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Http.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Wording.h"
#include "engine/time/Clock.h"
#include "localisation/sound/AudioManager.h"
#include "profiles/DataVersion.h"
#include "profiles/ShownName.h"

using engine::dataFolder, engine::preferences;
namespace device = engine::device;

namespace {
constexpr const char* newProfile = "DataFiles/DefaultChildUser";
constexpr const char* collections[] = {"StickersData", "StampsData", "GiftsData"};
/// What no child gets to: a number beyond it came to harm.
constexpr int highestLevel = 1'000'000;
constexpr int keptRecords = 50;
/// Lies where the file of a child was, until the list is saved without that child.
constexpr const char* deleted = ".deleted";
constexpr const char* noRoomPopup = "NewCCSpaceError";

pugi::xml_node rootOf(const XMLParser::Document& document) {
  return document ? document->document_element() : pugi::xml_node();
}
bool isProfile(pugi::xml_node root) { return root.child("Prefference"); }
bool isRoster(pugi::xml_node root) {
  return root && std::all_of(root.begin(), root.end(), [](pugi::xml_node entry) {
           return entry.name() == std::string_view("StudentName") && entry.attribute("Name");
         });
}
int countOf(pugi::xml_node parent) { return static_cast<int>(std::distance(parent.begin(), parent.end())); }

/// What makes room for a new record: the oldest line of the report. Of its treasures a child keeps one of
/// each, so only the oldest that was won again since; there may be none.
pugi::xml_node spare(pugi::xml_node records) {
  if (records.name() == std::string_view("ReportData")) return records.first_child();
  const auto name = [](pugi::xml_node treasure) {
    return std::string_view(treasure.first_attribute().value());
  };
  std::set<std::string_view> newer;
  pugi::xml_node oldest;
  for (pugi::xml_node one = records.last_child(); one; one = one.previous_sibling())
    if (!newer.insert(name(one)).second) oldest = one;
  return oldest;
}

/// Would the files of a child with this name be those of others?
bool isReserved(std::string_view name) {
  const std::string plain = engine::lowerCase(name);
  return plain == "userdata" || plain.ends_with("_difficulties");
}
}  // namespace

// Start

void MultiUserController::onCreate() {
  current = Ref<ChildValues>(*this, this);
  isLoadFirstTime = true;
  if (preferences().text("CurrentActiveChild").empty()) firstLaunch();
  CurrentActiveChildName = preferences().text("CurrentActiveChild");
  preferences().set("SelectChildName", "");
  ParseDataFiles();
  CheckForUpdateXMLFileOrNot();
  complete(xdoc_currentUser);
  if (DataVersion::takeFromDevice(rootOf(xdoc_currentUser)) &&
      SaveFile(fileOf(CurrentActiveChildName), xdoc_currentUser))
    DataVersion::forgetOnDevice();
  AudioManager::Instance()->initAudioStatus();
  isEnableShowCase = isGiveShowCaseCount();
  isLoadFirstTime = false;
}

void MultiUserController::firstLaunch() {
  preferences().set("LastVersionForUpdateXML", CurrentVersionForUpdateXML);
  preferences().set("IsMergeLangBundlePatchCompleted", "1");
  // To a new family everything is new, so nothing is marked.
  for (const Mode& mode : allModes())
    if (mode.pack.empty() && !mode.newUntil[0].empty()) preferences().set(mode.newUntil[0], 1);
  preferences().set("IsNewUser", 1);
  preferences().set("IsNewStickers", 2);
}

void MultiUserController::ParseDataFiles() {
  xdoc_allUserData = openOrMake(allUserData_XML_Name, "DataFiles/UserData");
  finishDeletions();
  finishRenames();
  listLostChildren();
  if (CheckUsersCount() == 0) OnAddNewUser(DefaultChildName, true);
  // The preferences were lost, or a change of children was cut short.
  if (!child(CurrentActiveChildName))
    if (const auto active = rootOf(xdoc_allUserData).find_child_by_attribute("IsActive", "true")) {
      CurrentActiveChildName = active.attribute("Name").value();
      preferences().set("CurrentActiveChild", CurrentActiveChildName);
    }
  const std::string file = fileOf(CurrentActiveChildName);
  xdoc_currentUser = open(file);
  // The game was ended while this child came to play for the first time.
  const bool isNew =
      child(CurrentActiveChildName) && !XMLParser::fileExists(file, XMLParser::PersistantResource);
  if (!xdoc_currentUser && isNew) xdoc_currentUser = openOrMake(file, newProfile);
  if (xdoc_currentUser) return;
  pugi::xml_node other = child(DefaultChildName);
  if (!other) other = rootOf(xdoc_allUserData).first_child();
  SetCurrentActiveChild(other.attribute("Name").as_string(DefaultChildName), false);
}

/// Whatever became of the list: every child has a file of its own, by which it comes back.
void MultiUserController::listLostChildren() {
  bool hasFound = false;
  const auto add = [&](const std::string& name) {
    if (isReserved(name) || child(name) || !open(fileOf(name))) return;
    engine::log::warning(name, " is listed anew");
    list(name, name == CurrentActiveChildName);
    hasFound = true;
  };
  for (const std::string& file : dataFolder().names()) {
    const std::string name = file.substr(0, file.find(".xml"));
    if (name.size() == file.size()) continue;
    add(name);
    // A whole profile was set aside because it couldn't be read, as after a start with another's rights. The
    // child has begun anew meanwhile.
    if (!file.ends_with(".xml.damaged") || isReserved(name)) continue;
    const XMLParser::Document before = XMLParser::openSetAside(file);
    if (!isProfile(rootOf(before))) continue;
    int number = 2;
    while (IsStudentAddAlready(name + " " + std::to_string(number))) ++number;
    const std::string free = name + " " + std::to_string(number);
    if (XMLParser::moveFile(file, fileOf(free))) add(free);
  }
  if (hasFound) SaveAllChildDataXML();
}

void MultiUserController::CheckForUpdateXMLFileOrNot() {
  const int version = preferences().number("LastVersionForUpdateXML");
  engine::log::trace("the data is of version ", version);
  if (version >= CurrentVersionForUpdateXML) return;
  if (version < 11)
    SetCurrentChildValue("isMoreApps", GetCurrentChildValueInt("isMoreApps") == 1 ? "0" : "1", false);

  const auto update = [&](const std::string& name, const XMLParser::Document& profile) {
    if (!profile) return true;
    DataVersion::updateProfile(rootOf(profile), version);
    complete(profile);
    return SaveFile(fileOf(name), profile);
  };
  bool allSaved = true;
  for (const std::string& name : LoadCreatedUserDataFromAddUser())
    if (name != CurrentActiveChildName) allSaved = update(name, open(fileOf(name))) && allSaved;
  allSaved = update(CurrentActiveChildName, xdoc_currentUser) && allSaved;
  // Else the next start tries again.
  if (!allSaved) return;
  DataVersion::updatePreferences(version);
  preferences().set("LastVersionForUpdateXML", CurrentVersionForUpdateXML);
}

void MultiUserController::onActive() {
  CurrentAPIVersion = device::systemLevel();
  preferences().set("IsDeviceSupportVideo", CurrentAPIVersion < 24 ? 0 : 1);
  preferences().set("IsAndroidVersionAboveSix", CurrentAPIVersion > 23 ? 1 : 0);
  engine::runtime().onQuit.add(this, &MultiUserController::onQuit);
  start(TellOfFullDisk());
}

void MultiUserController::onInactive() {
  saveNow();
  engine::runtime().onQuit.remove(this, &MultiUserController::onQuit);
}

void MultiUserController::onPause(bool paused) {
  if (paused) saveNow();
}

void MultiUserController::onDestroy() {
  saveNow();
  preferences().set("LastOpenedDate", engine::dateText(std::time(nullptr), "MM/dd/yyyy HH:mm:ss"));
}

// Files

/// Empty, which no file can be called, for a name that would lead to the roster.
std::string MultiUserController::fileOf(const std::string& child) {
  const std::string file = child + ".xml";
  return file == allUserData_XML_Name ? std::string() : file;
}

XMLParser::Document MultiUserController::open(const std::string& file) const {
  return OpenFile(file, file == allUserData_XML_Name ? isRoster : isProfile);
}

XMLParser::Document MultiUserController::OpenFile(const std::string& file, XMLParser::Kind isRight) const {
  const auto waiting = waiting_.find(file);
  return waiting != waiting_.end() ? waiting->second : XMLParser::OpenXML(file, isRight);
}

XMLParser::Document MultiUserController::openOrMake(const std::string& file, const std::string& builtIn) {
  if (XMLParser::Document document = open(file)) return document;
  XMLParser::setAside(file);
  XMLParser::Document made = XMLParser::ParseXML(builtIn, XMLParser::ApplicationResource, true);
  saveTwice(file, made);
  return made;
}

bool MultiUserController::SaveFile(const std::string& file, const XMLParser::Document& document) {
  if (document) waiting_[file] = document;
  saveWaiting();
  return !waiting_.contains(file);
}

void MultiUserController::saveTwice(const std::string& file, const XMLParser::Document& document) {
  if (document && SaveFile(file, document)) XMLParser::SaveCopy(*document, file);
}

void MultiUserController::saveWaiting() {
  std::erase_if(waiting_,
                [](const auto& entry) { return XMLParser::SaveXML(*entry.second, entry.first, true); });
  // They tell who plays.
  if (!preferences().isSaved()) preferences().save();
}

Sequence MultiUserController::saveWithFrame() {
  co_await engine::endOfFrame();
  saveNow();
}

void MultiUserController::saveNow() {
  if (std::exchange(isChanged_, false)) waiting_[fileOf(CurrentActiveChildName)] = xdoc_currentUser;
  saveWaiting();
}

bool MultiUserController::isAllSaved() const {
  return waiting_.empty() && waitingElsewhere->empty() && preferences().isSaved();
}

/// A round isn't disturbed for it: the grown-ups are told once, when the menu is in front.
Sequence MultiUserController::TellOfFullDisk() {
  const auto canTell = [this] {
    return !isAllSaved() && InputController::canInput() && StackManager::HasInstance() &&
           StackManager::Instance()->isMenuInFront();
  };
  co_await engine::until(canTell);
  TellNoRoom();
}

void MultiUserController::TellNoRoom() { StackManager::Instance()->SpawnUIScreen(noRoomPopup); }

void MultiUserController::onQuit() {
  saveNow();
  for (const auto& [file, save] : std::map(waitingElsewhere.now())) save();
  if (isAllSaved() || !StackManager::HasInstance() || std::exchange(isToldOnLeaving_, true)) return;
  // Who sees it already, and leaves all the same, knows.
  if (StackManager::Instance()->GetPeekScreenName() == noRoomPopup) return;
  TellNoRoom();
  engine::runtime().stay();
}

void MultiUserController::SaveCurrentActiveChildDataXML() {
  if (!xdoc_currentUser || std::exchange(isChanged_, true)) return;
  // What others leave behind when the game ends is saved at the very end.
  if (object().activeInHierarchy()) start(saveWithFrame());
}

void MultiUserController::SaveAllChildDataXML() { saveTwice(allUserData_XML_Name, xdoc_allUserData); }

// Values

pugi::xml_attribute MultiUserController::valueOf(std::string_view key) const {
  return rootOf(xdoc_currentUser).child("Prefference").child(std::string(key).c_str()).attribute("Value");
}

int MultiUserController::GetCurrentChildValueInt(std::string_view key) const {
  const std::string_view value = valueOf(key).value();
  return value.empty() ? 1 : engine::wholeNumber(value, 0);
}

int MultiUserController::GetCurrentChildLevel(std::string_view key, int first) const {
  const int level = GetCurrentChildValueInt(key);
  return level >= first && level <= highestLevel ? level : first;
}

std::string MultiUserController::GetCurrentChildValueString(std::string_view key) const {
  return valueOf(key).value();
}

void MultiUserController::SetCurrentChildValue(std::string_view key, std::string_view value, bool save) {
  if (!valueOf(key).set_value(std::string(value).c_str()))
    engine::log::error("Else: there is no value \"", key, "\"");
  if (save) SaveCurrentActiveChildDataXML();
}

void MultiUserController::SetCurrentChildModeValue(std::string_view key, std::string_view value, bool save) {
  SetCurrentChildValue(key, value, save);
  isEnableShowCase = isGiveShowCaseCount();
  onVisibleModeChange.raise();
}

// Records

void MultiUserController::addRecord(const char* section, const char* record, const Attributes& attributes) {
  pugi::xml_node profile = rootOf(xdoc_currentUser), records = profile.child(section);
  // Profiles from before a collection came don't have its section.
  if (!records) records = profile.append_child(section);
  pugi::xml_node added = records.append_child(record);
  for (const auto& [name, value] : attributes) added.append_attribute(name) = value.c_str();
  if (countOf(records) > keptRecords) records.remove_child(spare(records));
  SaveCurrentActiveChildDataXML();
}

void MultiUserController::OnWriteReportData(const std::string& Equation, const std::string& ModeName,
                                            int Retry) {
  const std::time_t now = std::time(nullptr);
  addRecord("ReportData", "Report",
            {{"Date", engine::dateText(now, "dd-MM-yyyy")},
             {"time", engine::dateText(now, "hh:mm:ss tt")},
             {"Equation", Equation},
             {"ModeName", ModeName},
             {"Retry", std::to_string(Retry)}});
}

void MultiUserController::OnWriteStickersData(const std::string& name, const std::string& parentName) {
  isEnableShowCase = true;
  addRecord("StickersData", "Sticker", {{"StickerName", name}, {"StickerParentName", parentName}});
}

void MultiUserController::OnWriteStampData(const std::string& name, const std::string& parentName) {
  isEnableShowCase = true;
  addRecord("StampsData", "Stamp", {{"StampName", name}, {"StampParentName", parentName}});
}

void MultiUserController::OnWriteGiftData(const std::string& name) {
  isEnableShowCase = true;
  addRecord("GiftsData", "Gift", {{"GiftName", name}});
}

pugi::xml_node MultiUserController::getCurrentChildData(const std::string& section) const {
  return rootOf(xdoc_currentUser).child(section.c_str());
}

void MultiUserController::onCurrentChildData(const std::string& section, bool save) {
  getCurrentChildData(section).remove_children();
  deleteDifficulties(CurrentActiveChildName);
  if (save) SaveCurrentActiveChildDataXML();
  onRemoveCurrentChildData.raise(section);
}

bool MultiUserController::isGiveShowCaseCount() const {
  return std::any_of(std::begin(collections), std::end(collections),
                     [this](const char* section) { return getCurrentChildData(section).first_child(); });
}

// Children

pugi::xml_node MultiUserController::child(const std::string& name) const {
  return rootOf(xdoc_allUserData).find_child_by_attribute("Name", name.c_str());
}

std::vector<std::string> MultiUserController::LoadCreatedUserDataFromAddUser() const {
  std::vector<std::string> names;
  for (const pugi::xml_node entry : rootOf(xdoc_allUserData))
    names.push_back(entry.attribute("Name").value());
  return names;
}

int MultiUserController::CheckUsersCount() const { return countOf(rootOf(xdoc_allUserData)); }

bool MultiUserController::IsStudentAddAlready(std::string_view name) const {
  const std::vector<std::string> names = LoadCreatedUserDataFromAddUser();
  return isReserved(name) || std::any_of(names.begin(), names.end(), [&](const std::string& taken) {
           return engine::isSameName(taken, name) || engine::isSameName(shownName(taken), name);
         });
}

void MultiUserController::list(const std::string& name, bool isActive) {
  pugi::xml_node entry = rootOf(xdoc_allUserData).append_child("StudentName");
  entry.append_attribute("Name") = name.c_str();
  entry.append_attribute("IsActive") = isActive;
}

void MultiUserController::OnAddNewUser(const std::string& name, bool makeActive) {
  list(name, makeActive);
  // Of another child of that name.
  dataFolder().remove(fileOf(name) + deleted);
  if (makeActive)
    SetCurrentActiveChild(name, true);
  else
    SaveAllChildDataXML();
}

void MultiUserController::SetCurrentActiveChild(const std::string& name, bool notify) {
  if (!isLoadFirstTime) onLoadChildData.raise();
  saveNow();
  const bool isOther = std::exchange(CurrentActiveChildName, name) != name;
  preferences().set("CurrentActiveChild", CurrentActiveChildName);
  xdoc_currentUser = openOrMake(fileOf(CurrentActiveChildName), newProfile);
  // At the start, older data is brought up to date first.
  if (!isLoadFirstTime) complete(xdoc_currentUser);
  if (!notify) return;
  if (isOther) beginForThisChild();
  ToSetBoolValuesOfUsers();
  onCurrentChildChange.raise();
  AudioManager::Instance()->initAudioStatus();
  AudioManager::Instance()->initPlayAudioFirstTime();
  isEnableShowCase = isGiveShowCaseCount();
  onVisibleModeChange.raise();
}

void MultiUserController::complete(const XMLParser::Document& profile) {
  const XMLParser::Document pattern = XMLParser::ParseXML(newProfile, XMLParser::ApplicationResource, true);
  DataVersion::complete(rootOf(profile), rootOf(pattern));
}

void MultiUserController::ToSetBoolValuesOfUsers() {
  for (pugi::xml_node entry : rootOf(xdoc_allUserData)) entry.attribute("IsActive") = false;
  child(CurrentActiveChildName).attribute("IsActive") = true;
  SaveAllChildDataXML();
}

bool MultiUserController::OnEditUserDetails(const std::string& newName, const std::string& oldName) {
  pugi::xml_node entry = child(oldName);
  if (newName == oldName || !entry || child(newName)) return newName == oldName;
  const bool wasActive = oldName == CurrentActiveChildName;
  const bool wasWaiting = waiting_.contains(allUserData_XML_Name);
  saveNow();
  dataFolder().remove(fileOf(newName) + deleted);
  // The roster knows where the files come from before they move, so that the next start can finish it.
  entry.append_attribute("FormerName") = oldName.c_str();
  entry.attribute("Name") = newName.c_str();
  if (!SaveFile(allUserData_XML_Name, xdoc_allUserData)) {
    entry.attribute("Name") = oldName.c_str();
    entry.remove_attribute("FormerName");
    if (!wasWaiting) waiting_.erase(allUserData_XML_Name);
    return false;
  }
  finishRenames();
  if (wasActive) {
    // The same child goes on, with all that the game remembers of this start.
    const std::string name = CurrentActiveChildName = entry.attribute("Name").value();
    SetCurrentActiveChild(name, true);
  }
  onCurrentChildChange.raise();
  return entry.attribute("Name").value() == newName;
}

void MultiUserController::finishRenames() {
  for (pugi::xml_node entry : rootOf(xdoc_allUserData)) {
    const std::string from = entry.attribute("FormerName").value(), to = entry.attribute("Name").value();
    if (!entry.remove_attribute("FormerName")) continue;
    if (!XMLParser::moveFile(fileOf(from), fileOf(to))) {
      // The child keeps its name rather than lose its file.
      entry.attribute("Name") = from.c_str();
    } else {
      (void)XMLParser::moveFile(from + difficultiesEnding, to + difficultiesEnding);
      for (const char* ending : {".xml", difficultiesEnding})
        if (auto waiting = waiting_.extract(from + ending)) {
          waiting.key() = to + ending;
          waiting_.insert(std::move(waiting));
        }
    }
    SaveAllChildDataXML();
  }
}

void MultiUserController::finishDeletions() {
  for (const std::string& name : LoadCreatedUserDataFromAddUser()) {
    const std::string file = fileOf(name);
    // One whose file is still there wasn't deleted after all.
    if (!dataFolder().exists(file + deleted) || dataFolder().exists(file)) continue;
    rootOf(xdoc_allUserData).remove_child(child(name));
    SaveAllChildDataXML();
  }
  if (waiting_.contains(allUserData_XML_Name)) return;
  for (const std::string& file : dataFolder().names())
    if (file.ends_with(deleted)) dataFolder().remove(file);
}

void MultiUserController::OnDeleteXml(const std::string& name) {
  if (CheckUsersCount() <= 1) return;
  const std::string file = fileOf(name);
  const bool wasActive = name == CurrentActiveChildName;
  // An empty file fits on a full disk too. By it the next start knows the child that the list still names.
  (void)dataFolder().write(file + deleted, "", {.lasting = false});
  if (wasActive) isChanged_ = false;
  deleteDifficulties(name);
  waiting_.erase(file);
  XMLParser::deleteFile(file, XMLParser::PersistantResource);
  pugi::xml_node children = rootOf(xdoc_allUserData);
  children.remove_child(child(name));
  const std::string next = children.first_child().attribute("Name").value();
  if (wasActive) children.first_child().attribute("IsActive") = true;
  SaveAllChildDataXML();
  if (wasActive) SetCurrentActiveChild(next, true);
  onCurrentChildChange.raise();
}

void MultiUserController::deleteDifficulties(const std::string& child) {
  waiting_.erase(child + difficultiesEnding);
  XMLParser::deleteFile(child + difficultiesEnding, XMLParser::PersistantResource);
  onDifficultiesDeleted.raise(child);
}

Sequence MultiUserController::OnResetData() {
  for (const std::string& name : LoadCreatedUserDataFromAddUser()) {
    if (name == CurrentActiveChildName) continue;
    if (const XMLParser::Document profile = open(fileOf(name))) {
      for (const char* section : collections) rootOf(profile).child(section).remove_children();
      SaveFile(fileOf(name), profile);
    }
    co_await engine::seconds(0.2);
  }
}

// The device

bool MultiUserController::IsRateUsFlowEnable() const { return Constants::IsRatingPossible(); }
bool MultiUserController::IsNativeShareEnable() const { return !device::isCarDisplay(); }

Sequence MultiUserController::IsInternetAvailableCheck(Action<bool> result) {
  if (device::isOnline()) {
    result(true);
    co_return;
  }
  const auto answer = std::make_shared<std::optional<bool>>();
  const auto take = [answer](const engine::HttpAnswer& received) { *answer = received.ok(); };
  engine::http().get(engine::settings().text("connectivity address"), bind(take));
  const double end = engine::clock().realNow() + 15;
  const auto answered = [answer, end] { return *answer || engine::clock().realNow() >= end; };
  co_await engine::until(answered);
  result(answer->value_or(false));
}
