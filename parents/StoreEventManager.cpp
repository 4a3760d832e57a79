/*
 * Takes the name of an event out of links into the game and keeps it if it is on the list. The
 * first instance stays through changes of scene and listens for links; the link that started the
 * game takes the same path as later ones. A link without "=" or with an unknown name leaves the
 * earlier name standing.
 */
#include "parents/StoreEventManager.h"

#include <algorithm>

#include "engine/object/World.h"
#include "engine/platform/Outside.h"
#include "engine/platform/Preferences.h"

namespace {
// Compared letter for letter, capitals included: "NewToys" is found, "newtoys" isn't.
constexpr std::string_view events[] = {"NewToys",
                                       "newstamps",
                                       "multiplyby10",
                                       "woodentoys",
                                       "eastertheme",
                                       "mothersday",
                                       "zorbinewactivity",
                                       "environmentday",
                                       "chocolateday",
                                       "arrowmode",
                                       "pemmiinagrden",
                                       "backtoschool",
                                       "multiplicationsquares",
                                       "negativemultiplication",
                                       "halloween",
                                       "wordproblem",
                                       "multiplicationpyramid",
                                       "carrymultiplication",
                                       "wintertheme",
                                       "racinggame",
                                       "multiplywithpuzzle",
                                       "bingo",
                                       "tilecrash",
                                       "newmemorymatch",
                                       "multiplicationmatch"};
}  // namespace

void StoreEventManager::onCreate() {
  // A second one goes before it subscribes, so a link isn't handled twice.
  if (Instance()) return destroy(object());
  takeInstance(*this);
  engine::world().keep(object());
  engine::outside().onLink.add(this, &StoreEventManager::onDeepLinkActivated);
  if (!engine::outside().startLink.empty()) onDeepLinkActivated(engine::outside().startLink);
}

void StoreEventManager::onDeepLinkActivated(std::string url) {
  engine::log::trace("onDeepLinkActivated: ", url);
  const std::size_t equals = url.find('=');
  if (equals == url.npos) return;
  // The name ends at the next "=" or at the link's end. In "a=bingo=1" the signs are at 1 and 7,
  // so 7 - 1 - 1 = 5 letters are taken. Without a second sign the count is huge, and substr stops
  // at the end.
  const std::string name = url.substr(equals + 1, url.find('=', equals + 1) - equals - 1);
  if (std::find(std::begin(events), std::end(events), name) == std::end(events)) return;
  myEventName = name;
  if (name == "mothersday") engine::preferences().set("IsNewStickers", 1);
}
