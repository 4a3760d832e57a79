#include "parents/friends/ShopPopUp.h"

#include "core/Constants.h"
#include "core/GameUIController.h"
#include "core/screens/MenuCover.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "engine/animation/SkeletonData.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Preloading.h"
#include "parents/panel/PanelPress.h"

using namespace engine;

void ShopPopUp::onActive() {
  ChildsWaysOut::onActive();
  MenuCover::OnChangedEvent.raise(true);
  eventSystem().setMultiTouch(false);
  preferences().set("BadgeForMoreAppChild", 1);
  GameUIController::onBadgesChange.raise();
  toys->setActive(hasShop() && Constants::IsToyModuleEnable());
  for (const Ref<Object>& header : headers())
    if (header->activeSelf()) return select(header);
}

void ShopPopUp::onInactive() {
  ChildsWaysOut::onInactive();
  if (world().shuttingDown()) return;
  eventSystem().setMultiTouch(true);
  MenuCover::OnChangedEvent.raise(false);
}

void ShopPopUp::stepAside(bool isCovered) {
  if (Instance() && Instance()->Content) Instance()->Content->setActive(!isCovered);
}

// Pages

void ShopPopUp::HeaderButtonClick(Ref<Object> header) {
  if (pressedInPanel(header, 0.3f)) select(header);
}

void ShopPopUp::select(const Ref<Object>& header) {
  stop("show");
  std::size_t page = 0;
  for (const Ref<Object>& other : headers()) {
    other->child("Enable")->setActive(other == header);
    other->child("Disable")->setActive(other != header);
    contents[page]->setActive(false);
    if (other == header) start(show(contents[page]), "show");
    ++page;
  }
}

Sequence ShopPopUp::show(Ref<Object> page) {
  // Its pictures come bit by bit, so that no frame is late.
  Preloading pictures(*page);
  while (!pictures.step()) co_await nextFrame();
  page->setActive(true);
}

void ShopPopUp::fillPages() {
  struct Tiles {
    int columns;
    Vec2 cell, spacing;
  };
  const auto place = [](Object& all, const Tiles& tiles) {
    GridLayout& grid = *all.get<GridLayout>();
    grid.setColumns(tiles.columns);
    grid.setCell(tiles.cell);
    grid.setSpacing(tiles.spacing);
  };
  constexpr float fourRows = 700;
  const bool isHigh = contents.front()->placement().size().y >= fourRows;
  place(*contents[0]->child("Games"),
        isHigh ? Tiles{3, {156, 162}, {48, 14}} : Tiles{4, {140, 146}, {22, 14}});
  Object& videos = *contents[1]->child("Videos");
  place(videos, isHigh ? Tiles{4, {234, 146}, {20, 14}} : Tiles{5, {198, 123}, {11, 13}});
  videos.placement().setSize({videos.placement().size().x, isHigh ? 630.f : 402.f});
}

// Ways on

void ShopPopUp::OnToysButtonClick(Ref<Object> toy) { press(toy, Place::WoodenToyStore, 0.4); }
void ShopPopUp::OnItemsButtonClick(Ref<Object> item) {
  press(item, item->name().find("book") == std::string::npos ? Place::ShopScreen : Place::ShopStoreBook, 0.4);
}

void ShopPopUp::OnSeeAllClick(Ref<Object> button) {
  if (pressedInPanel(button, 1)) start(seeAll());
}
Sequence ShopPopUp::seeAll() {
  // One friend a frame, so that none is late.
  std::vector<Asset<SkeletonData>> friends;
  for (const char* name : {"characters/pemmi", "characters/tumbo", "characters/mossa"}) {
    friends.push_back(resources().load<SkeletonData>(name));
    co_await nextFrame();
  }
  co_await prepareScreen("MoreAppsMainScreen", 0.4f);
  if (isOnTop()) StackManager::Instance()->SpawnUIScreen("MoreAppsMainScreen");
}
