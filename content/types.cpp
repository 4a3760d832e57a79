#include "engine/object/Types.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/DownloadingLanguage.h"
#include "content/InternetConnectionController.h"

void registerContentTypes(engine::Types& types) {
  types.add<AssetDeliveryGoogleController>("AssetDeliveryGoogleController");
  types.add<DownloadingLanguage>("DownloadingLanguage")
      .field("downloadingProgress", &DownloadingLanguage::downloadingProgress)
      .field("downloadingContent", &DownloadingLanguage::downloadingContent)
      .field("bar", &DownloadingLanguage::bar)
      .field("closeButton", &DownloadingLanguage::closeButton)
      .operation("OnCloseButtonPressed", &DownloadingLanguage::OnCloseButtonPressed)
      .operation("EnableCloseButton", &DownloadingLanguage::EnableCloseButton)
      .operation("ShowContinueInEnglish", &DownloadingLanguage::ShowContinueInEnglish);
  types.add<InternetConnectionController>("InternetConnectionController");
}
