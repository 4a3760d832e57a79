#pragma once

#include "core/Singleton.h"
#include "core/screens/GrownUpGate.h"
#include "engine/platform/Outside.h"

/// Sends messages about the game to other families, and pictures to the printer, for every page that offers
/// it. A message always carries something to look at. Where the device can't do it, the grown-up is told and
/// gets the picture in a window of its own; nothing fails unseen.
class NativeShareController : public Singleton<NativeShareController> {
 public:
  /// Goes with a message in English that has no other file. Whoever brings the story's film to the device
  /// writes here where it lies; until then it is empty.
  std::string videopath;

  /// The app that the last message was meant for; "General" leaves the choice to the device.
  std::string selectedSharingOption = "General";
  /// That app as the device knows it; empty when it isn't installed, or nobody asked for one.
  std::string buildIdentifier;
  /// Set by a page that asks for a grown-up first: the button that was pressed there.
  std::string nativeShareButtonName;

  /// To the app after which a button is named. Without a file, or when there is none at that place, the
  /// game's own picture goes along.
  void onNativeShare(const std::string& appName, const std::string& filePath);
  void onNativeShareWithImage(const std::string& filePath);
  /// `orientation` is "Landscape" or "Portrait". The job is named after the game and `screenType`. `then`
  /// hears whether it is on its way.
  void PrintButtonClicked(const std::string& orientation, const std::string& screenType,
                          const std::string& filePath, engine::Action<bool> then);

  /// Puts a picture where other programs find it, and returns its place. When the disk is full, the grown-up
  /// is told and the place is empty.
  static std::string StoreImageAndReturnFilePath(const std::string& fileName, const engine::Bytes& picture);

 protected:
  void onCreate() override;
  void onDestroy() override;

 private:
  void onGrownUp(GrownUpGate::Place place);
  void ShareWithImage(const std::string& filePath);
  /// Of the game.
  static std::string sharePicture();
  /// Shows the file, and says why: by the popup of that name, or "…NorViewer" where nothing can show it.
  Sequence showInstead(std::string file, std::string popup);
};
