#include "content/AssetDeliveryGoogleController.h"

#include "engine/object/World.h"
#include "profiles/XMLParser.h"

void AssetDeliveryGoogleController::onCreate() {
  takeInstance(*this);
  if (const Ref<Object> registry = engine::world().find("GameAssetManager"))
    gameAssetManager = registry->get<GameAssetManager>();
  ParseLanguagesBundleNamesXML();
}

void AssetDeliveryGoogleController::ParseLanguagesBundleNamesXML() {
  const XMLParser::Document file =
      XMLParser::ParseXML("DataFiles/LanguagesBundleNames", XMLParser::ApplicationResource, false);
  if (!file) return;
  objLanguagesBundleNames.emplace();
  for (const pugi::xml_node language : file->document_element().children("Language")) {
    const auto text = [&language](const char* name) { return language.attribute(name).value(); };
    objLanguagesBundleNames->lstLanguagesBundleNames.push_back(
        {text("LangName"), text("LangCode"), text("LangBundleName"), text("S3BundleName")});
  }
}
