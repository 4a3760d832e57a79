#include "parents/ShopController.h"

#include "engine/platform/Outside.h"

void ShopController::OpenExternalURL(const std::string& url) { engine::outside().openLink(url); }
