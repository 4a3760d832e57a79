#include "engine/object/Types.h"

#include "content/AssetBundleDownloadController.h"
#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"

void registerContentTypes(engine::Types& types) {
  types.add<AssetBundleDownloadController>();
  types.add<AssetDeliveryGoogleController>()
      .privateOperations<&AssetDeliveryGoogleController::LoadSpeechBundleWithDelay,
                         &AssetDeliveryGoogleController::LoadPatchSoundBundle>();
  types.add<GameAssetPack>();
  types.add<InternetConnectionController>();
}
