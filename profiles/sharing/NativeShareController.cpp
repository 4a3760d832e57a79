#include "profiles/sharing/NativeShareController.h"

#include <filesystem>

#include "core/screens/ParentsRoute.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Folder.h"
#include "localisation/LocaleManager.h"

using namespace engine;

namespace {

/// By the names of the share buttons; the first of them that is installed is taken.
struct Target {
  std::string_view name, first, second;
};
constexpr Target targets[] = {{"Facebook", "com.facebook.katana", "com.facebook.lite"},
                              {"FacebookMessenger", "com.facebook.orca", "com.facebook.mlite"},
                              {"WhatsApp", "com.whatsapp", "com.whatsapp.w4b"},
                              {"Twitter", "com.twitter.android", "com.twitter.android.lite"},
                              {"Email", "com.google.android.gm", ""}};

std::string textOf(const char* id) { return LocaleManager::Instance()->GetTextFromID(id); }

/// The text with the link to the game in its place, or without both.
std::string invitation() {
  std::string text = textOf("txtOurStory_message");
  const std::string link = ParentsRoute::Instance()->RateUsURL;
  std::size_t place = text.find("###"), length = 3;
  if (place == text.npos) return text;
  if (link.empty() && place > 0 && text[place - 1] == ' ') --place, ++length;
  return text.replace(place, length, link);
}

bool isFile(const std::string& path) {
  std::error_code failure;
  return !path.empty() && std::filesystem::is_regular_file(path, failure);
}

}  // namespace

void NativeShareController::onCreate() {
  Singleton::onCreate();
  GrownUpGate::OnPassedEvent.add(this, &NativeShareController::onGrownUp);
}
void NativeShareController::onDestroy() {
  GrownUpGate::OnPassedEvent.remove(this, &NativeShareController::onGrownUp);
}

void NativeShareController::onGrownUp(GrownUpGate::Place place) {
  if (place == GrownUpGate::Place::NativeShare) onNativeShare(nativeShareButtonName, "");
  if (place == GrownUpGate::Place::OurStoryHelp) onNativeShareWithImage("");
}

// Sharing

void NativeShareController::onNativeShare(const std::string& appName, const std::string& filePath) {
  selectedSharingOption = "General";
  buildIdentifier.clear();
  for (const auto& [name, first, second] : targets) {
    if (name != appName) continue;
    for (const std::string_view app : {first, second})
      if (buildIdentifier.empty() && outside().isInstalled(app)) buildIdentifier = app;
    if (!buildIdentifier.empty()) selectedSharingOption = appName;
  }
  ShareWithImage(filePath);
}

void NativeShareController::onNativeShareWithImage(const std::string& filePath) {
  selectedSharingOption = "General";
  buildIdentifier.clear();
  ShareWithImage(filePath);
}

void NativeShareController::ShareWithImage(const std::string& filePath) {
  Sharing message;
  message.title = textOf("txt_gamename");
  message.subject = textOf("txt_shareSubject");
  message.text = invitation();
  message.app = buildIdentifier;
  if (isFile(filePath))
    message.file = filePath;
  else if (filePath.empty() && CurrentLanguage::code() == "EN" && isFile(videopath))
    message.file = videopath;
  else
    message.file = sharePicture();
  if (message.file.empty()) return;  // no room for it, and the grown-up knows
  outside().share(message, bind([this, file = message.file](bool done) {
                    if (!done) start(showInstead(file, "NoMail"));
                  }));
}

// Printing

void NativeShareController::PrintButtonClicked(const std::string& orientation, const std::string& screenType,
                                               const std::string& filePath, Action<bool> then) {
  const std::string file = filePath.empty() ? sharePicture() : filePath;
  if (file.empty()) return then(false);
  outside().print(file, textOf("txt_gamename") + " " + screenType, orientation == "Landscape",
                  bind([this, file, then = std::move(then)](bool done) {
                    if (!done) start(showInstead(file, "NoPrinter"));
                    then(done);
                  }));
}

Sequence NativeShareController::showInstead(std::string file, std::string popup) {
  const auto isShown = std::make_shared<bool>(true);
  outside().openFile(file, unowned([isShown](bool done) { *isShown = done; }));
  // Long enough to hear that there is no viewer; one that is there may stay open for hours.
  co_await seconds(1);
  StackManager::Instance()->SpawnUIScreen(*isShown ? popup : popup + "NorViewer");
}

// Pictures

std::string NativeShareController::StoreImageAndReturnFilePath(const std::string& fileName,
                                                               const Bytes& picture) {
  const std::string_view content(reinterpret_cast<const char*>(picture.data()), picture.size());
  if (cacheFolder().write(fileName, content)) return cacheFolder().pathOf(fileName);
  StackManager::Instance()->SpawnUIScreen("NewCCSpaceError");
  return "";
}

std::string NativeShareController::sharePicture() {
  const Asset<BytesAsset> picture = resources().load<BytesAsset>("share.jpg");
  return picture ? StoreImageAndReturnFilePath("Zorbi Times.jpg", picture->bytes) : "";
}
