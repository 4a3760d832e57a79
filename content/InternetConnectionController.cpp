#include "content/InternetConnectionController.h"

#include "engine/platform/Device.h"

void InternetConnectionController::onCreate() { engine::world().keep(object()); }

bool InternetConnectionController::IsInternetAvailable() const { return engine::device::isOnline(); }
