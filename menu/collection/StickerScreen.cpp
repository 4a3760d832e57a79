#include "menu/collection/StickerScreen.h"

#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Preloading.h"
#include "localisation/sound/AudioManager.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

/// 0: the menu points to new stickers; 1: their tab does; 2: they have been seen.
constexpr const char* newStickers = "IsNewStickers";

/// A page, and where the child's file keeps what stands on it.
struct Kind {
  std::string tab;
  const char *section, *record, *name;

  Ref<Object> items(const Object& pages) const { return pages.child("Screen-" + tab + "/Container"); }
};
const Kind kinds[] = {{"Toy", "GiftsData", "Gift", "GiftName"},
                      {"Stamp", "StampsData", "Stamp", "StampName"},
                      {"Sticker", "StickersData", "Sticker", "StickerName"}};

void showAsWon(Object& item) {
  const Ref<Image> picture = item.get<Image>();
  picture->setMaterial({});
  picture->setAlpha(1);
}

}  // namespace

void StickerScreen::onActive() {
  if (preferences().number(newStickers, 0) == 1) StickerBadge->setActive(true);
}

void StickerScreen::onFirstFrame() {
  BackgroundMusicController::Instance()->PlayAssetBundleSound("my_collection", 0, SoundType::vocal);
  showOrHideStickerCategory(DefaultButtonOpen);
  showCollected();
  start(prepareOtherPages());
}

void StickerScreen::showCollected() {
  for (const Kind& kind : kinds) {
    const Ref<Object> items = kind.items(*ScreenContainer);
    for (const pugi::xml_node won :
         MultiUserController::Instance()->getCurrentChildData(kind.section).children(kind.record)) {
      // What an older or newer game has given stays in the file, unseen.
      const Ref<Object> item = items->child(kind.tab + "-" + won.attribute(kind.name).value());
      if (!item) continue;
      showAsWon(*item);
      item->setSiblingIndex(0);
    }
  }
}

Sequence StickerScreen::prepareOtherPages() {
  co_await seconds(0.5);  // until the tree stands still
  for (const Kind& kind : kinds) co_await preload(Preloading(*kind.items(*ScreenContainer)));
}

// Tabs

void StickerScreen::onCategoryButtonClick(Ref<Object> Btn) {
  if (!Btn) return;
  const std::string& name = Btn->name();
  const std::size_t begin = name.find('-') + 1;
  AudioManager::Instance()->PlayButtonClickSound();
  showOrHideStickerCategory(name.substr(begin, name.find('-', begin) - begin));
}

void StickerScreen::show(const std::string& tab, bool on) {
  const Ref<Object> button = BtnContainer->child("btn-" + tab);
  button->child("SelectedBtn")->setActive(on);
  button->child("DeselectedBtn")->setActive(!on);
  ScreenContainer->child("Screen-" + tab)->setActive(on);
}

void StickerScreen::showOrHideStickerCategory(const std::string& btnName) {
  if (!selectedButton.empty() && selectedButton != btnName) show(selectedButton, false);
  show(btnName, true);
  if (btnName == "Sticker") {
    preferences().set(newStickers, 2);
    StickerBadge->setActive(false);
  }
  selectedButton = btnName;
  _SelectedScreen = ScreenContainer->child("Screen-" + btnName);
  _SelectedScreen->placement().setAnchoredPosition({0, -15});
}

void StickerScreen::onCloseButtonClick() {
  if (!InputController::canInput()) return;
  StackManager::Instance()->OnBackButtonPressed(false);
  AudioManager::Instance()->PlayButtonClickSound();
}
