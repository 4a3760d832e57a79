#include "engine/object/Types.h"

#include "content/AssetDeliveryGoogleController.h"
#include "content/InternetConnectionController.h"

void registerContentTypes(engine::Types& types) {
  types.add<AssetDeliveryGoogleController>();
  types.add<InternetConnectionController>();
}
