#pragma once

#include "core/Singleton.h"
#include "core/startup/GameAssetManager.h"
#include "engine/render/Picture.h"

/// The ten sheets that parents print. The first comes with the game, the others in one pack; a parent takes
/// each by itself all the same, and the device remembers which.
class worksheetController : public Singleton<worksheetController> {
 public:
  struct Worksheets {
    int id;
    /// As a file of it is called.
    std::string WorksheetType;
    std::string assetBundleName;
    /// Its pack is here.
    bool isBundleDownloaded;
    /// It is on its way, and somebody waits for it.
    bool isStartBundleDownload = false;
  };
  static constexpr const char* pack = "worksheet_all";
  /// One of them has come, or hasn't.
  static inline Event<int, bool> OnWorksheetDownloadCompleted;

  std::vector<Worksheets> lstWorksheets;
  /// The ids of those that a parent has taken.
  std::vector<std::string> lstManuallyDownloaded;
  /// The sheet that the large view shows. Whoever opens it sets this just after.
  int currentlyZoomWorksheet = 1;

  bool isWorksheetBundleDownloaded(int id) const;
  bool isWorksheetBundleDownloading(int id) const;
  std::string getWorksheetName(int id) const;
  /// Is the pack here, so that the others come at once?
  bool isPackHere() const;
  /// Takes a sheet, and its pack if need be; run it here. `isFromPatch` does so in the background, without a
  /// word when it fails.
  Sequence DownloadAssetFromServer(int assetBundleId, bool isFromPatch);

  /// The sheet for the screen, none when it isn't here. It is large: nobody keeps it longer than it is seen.
  Asset<engine::Picture> getSpriteFromDownloadAsset(int id) const;
  /// The sheet for the printer: a JPG.
  Asset<engine::BytesAsset> getFile(int id) const;

 protected:
  void onCreate() override;
  void onDestroy() override;
  void onFirstFrame() override { start(FillWorksheetDownloadBundleFromCache()); }

 private:
  const Worksheets* find(int id) const;
  Worksheets* find(int id) { return const_cast<Worksheets*>(std::as_const(*this).find(id)); }
  template <class T>
  Asset<T> load(int id) const;
  void readTaken();
  void addValueInPref(int id);
  Sequence FillWorksheetDownloadBundleFromCache();
  void FillDownloadedWorksheetDataOnOtherScreen(std::string assetName);
};
