#include "core/screens/PackedScreens.h"

#include "core/startup/GameAssetManager.h"
#include "engine/object/World.h"

PlaceOfScreen::PlaceOfScreen(const std::string& screen)
    : bundle(&engine::resources()), path("Prefabs/UIScreens/" + screen) {
  const Ref<GameAssetManager> packs = engine::world().first<GameAssetManager>();
  for (const PackedScreen& known : packedScreens) {
    if (screen != known.name || !packs) continue;
    const auto pack = packs->GetAssetBundleForName(std::string(known.pack));
    if (!pack) continue;
    bundle = pack.get();
    path = known.pattern;
  }
}
