/*
 * Hands a link to the platform and shows the "NoBrowser" screen if a failure is reported within
 * ten seconds of the call.
 */
#include "core/screens/WebPage.h"

#include "core/screens/StackManager.h"
#include "engine/platform/Outside.h"
#include "engine/time/Clock.h"

using namespace engine;

void openPage(const std::string& link) {
  // Captured by value below, since the answer may come after this function has returned.
  const double begin = engine::clock().realNow();
  outside().openLink(link, unowned([begin](bool done) {
                       // A browser that was there may have been used for hours.
                       constexpr double atOnce = 10;
                       if (!done && engine::clock().realNow() - begin < atOnce)
                         StackManager::Instance()->SpawnUIScreen("NoBrowser");
                     }));
}
