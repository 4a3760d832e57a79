#include "content/AssetDeliveryGoogleController.h"

#include "engine/object/World.h"

void AssetDeliveryGoogleController::onCreate() {
  takeInstance(*this);
  if (const Ref<Object> registry = engine::world().find("GameAssetManager"))
    gameAssetManager = registry->get<GameAssetManager>();
}
