/*
 * Shows the cards of the fun modes a child may play and starts the one that is tapped. When the
 * screen appears, it listens to the mode packs, sets the signs on the cards and lays the cards
 * out; while a pack is on its way, onFrame draws its progress. A card whose pack isn't here asks
 * for it on a tap and starts its mode on a later one. The multiplication chart goes its own way,
 * through an animation and delayed calls that check again whether the screen is still on top.
 */
#include "menu/FunModeSelectionScreen.h"

#include "content/AssetDeliveryGoogleController.h"
#include "core/GameUIController.h"
#include "core/ModeCard.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "menu/CardShelves.h"
#include "menu/MainScreen.h"
#include "profiles/MultiUserController.h"

using namespace engine;

namespace {

using ModeBundle = AssetDeliveryGoogleController::OnDemandBundle;

// Null as long as the pack isn't loaded; the callers use that as their test.
std::shared_ptr<const Bundle> loaded(const ModeBundle& bundle) {
  return AssetDeliveryGoogleController::Instance()->gameAssetManager->GetAssetBundleForName(bundle.name());
}

bool isAllowed(const Mode& mode) {
  // The stored value works as a lock: 0 allows the mode, anything else hides it.
  return MultiUserController::Instance()->GetCurrentChildValueInt(mode.childKey()) == 0;
}

}  // namespace

// Goes by the modes and not by the card objects, so it needs no cards to give its answer.
bool FunModeSelectionScreen::hasCards() {
  return std::any_of(allModes().begin(), allModes().end(),
                     [](const Mode& mode) { return mode.isFun && mode.isThere() && isAllowed(mode); });
}

void FunModeSelectionScreen::onActive() {
  for (const ModeBundle& bundle : AssetDeliveryGoogleController::modeBundles())
    bundle.onDownload.add(this, &FunModeSelectionScreen::onPackResult);
  preferences().set("FunModeBadge", 1);
  MainScreen::Instance()->SetNewTagForFunMode();
  showStates();
  SetModeDisplayByRows();
  // A tap counts as soon as the list has slid in, however long the card that led here has shut the gate.
  InputController::Instance()->DisableInputForDelay(0.4f);
}

void FunModeSelectionScreen::onInactive() {
  // Takes back exactly what onActive added, so a hidden screen gets no results of downloads.
  for (const ModeBundle& bundle : AssetDeliveryGoogleController::modeBundles())
    bundle.onDownload.remove(this, &FunModeSelectionScreen::onPackResult);
}

/// A picture gets its colours back while its mode arrives.
void FunModeSelectionScreen::onFrame() {
  for (const Ref<Object>& card : lstAllModeButtons) {
    const ModeBundle* bundle = AssetDeliveryGoogleController::bundleOf(card->name());
    // Skips cards without a pack, packs nobody asked for and those that have arrived.
    if (!bundle || !bundle->isRequested || loaded(*bundle)) continue;
    const Ref<Object> sign = card->descendant("ProgressIcon");
    // The start of the game asks for modes too.
    if (!sign->activeSelf()) showStates();
    // At a progress of 0.25 the veil still covers 0.75 of the picture.
    const float missing = 1 - AssetDeliveryGoogleController::Instance()->progressOf(*bundle);
    sign->child("Veil")->get<Image>()->setFillAmount(missing);
  }
}

void FunModeSelectionScreen::showStates() {
  for (const Ref<Object>& card : lstAllModeButtons) {
    const ModeBundle* bundle = AssetDeliveryGoogleController::bundleOf(card->name());
    // A mode that needs no pack counts as here, so it can show its alert at once.
    const bool isHere = !bundle || loaded(*bundle);
    if (bundle) {
      signOf(*card, "Download").setActive(!isHere && !bundle->isRequested);
      signOf(*card, "ProgressIcon").setActive(!isHere && bundle->isRequested);
      if (!bundle->isRequested) preferences().set(bundle->arrived, isHere);
    }
    signOf(*card, "Alert").setActive(isHere && modeNamed(card->name()).isNew());
  }
}

// The cards' places

void FunModeSelectionScreen::SetModeDisplayByRows() {
  std::vector<Ref<Object>> cards;
  for (const Ref<Object>& card : lstAllModeButtons) {
    // hasMode comes first, so modeNamed is asked just for names that are known.
    card->setActive(hasMode(card->name()) && isAllowed(modeNamed(card->name())));
    if (card->activeSelf()) cards.push_back(card);
  }
  const int count = static_cast<int>(cards.size());
  // Ten cards still fit without scrolling: two shelves of five make the content 60 + 174 * 5 = 930
  // wide, less than the 953 of the list.
  const bool scrolls = count > 10;
  ScrollRect->object().setActive(scrolls);
  ScrollBar->setActive(scrolls);
  if (scrolls) {
    MainContent->placement().setSizeDelta({953, 460});
    start(ScrollViewUpdate());
    return;
  }
  // One or two cards share the upper shelf. From three on, the upper one gets the odd card: seven
  // become four and three.
  const int above = count <= 2 ? count : (count + 1) / 2;
  putOnShelves(cards, above, *Row_1, *Row_2);
  // A single card or two are there to be seen.
  const float zoom = count <= 2 ? 1.5f : 1;
  Row_1->parent()->placement().setScale(zoom);
  // The width is that of at least two cards, enlarged with the zoom: a single card gives 60 + 1.5
  // * 174 * 2 = 582, seven cards give 60 + 174 * 4 = 756.
  MainContent->placement().setSizeDelta({60 + zoom * 174 * static_cast<float>(std::max(above, 2)), 495});
}

Sequence FunModeSelectionScreen::ScrollViewUpdate() {
  co_await endOfFrame();
  ScrollRect->setVerticalPosition(0);
  // The comparison with 0 below is exact on purpose: it is the value just set, and any scrolling
  // in this time changes it and keeps the list from being moved.
  co_await seconds(0.7);
  // Unless the child has found out already.
  if (ScrollRect->verticalPosition() == 0) tweenVerticalScroll(ScrollRect, 1, 0.5).ease(Ease::Linear);
}

// What is tapped

void FunModeSelectionScreen::SelectGameMode(Ref<Object> button) {
  if (InputController::canInput()) MainScreen::Instance()->startMode(*button, 3);
}

void FunModeSelectionScreen::onPackModeSelect(Ref<Object> button) {
  const ModeBundle* wanted = AssetDeliveryGoogleController::bundleOf(button->name());
  if (!wanted) return SelectGameMode(button);
  // Has to come before loaded(), so that a pack dropped here counts as missing and is asked for
  // again below.
  AssetDeliveryGoogleController::Instance()->dropDamaged(*wanted);
  if (const std::shared_ptr<const Bundle> bundle = loaded(*wanted)) {
    // The pack is here in either case, so it returns without asking for it again; the mode starts
    // only if its template is in the pack.
    if (bundle->has("template", modeNamed(wanted->mode).packTemplate)) SelectGameMode(button);
    return;
  }
  if (!pressedLightly(button)) return;
  AssetDeliveryGoogleController::Instance()->bring(*wanted);
  showStates();
}

void FunModeSelectionScreen::onMultiplicationChartModeSelect(Ref<Object> button) {
  if (!InputController::canInput()) return;
  MainScreen::Instance()->pressCard(*button, 1);
  // Kept for openChart, which runs after the animation and isn't given the button.
  MainScreen::Instance()->ModeName = button->name();
  CommonAnimationController::Instance()->Popup_Open_Delay(button, 0.5f, bind([this](bool) { openChart(); }));
}

/// The first chart is a small one; from then on the child is asked how large it shall be.
void FunModeSelectionScreen::openChart() {
  // Half a second may have passed since the tap, and another screen may lie on top by now.
  if (!isOnTop()) return;
  constexpr const char* level = "MultiplicationChart_LevelCount_5x5";
  GameUIController& game = *GameUIController::Instance();
  game.ParticleDespawnerCalled();
  // -1 means that the small chart has never been started by this child. The 0 written below ends
  // that, so the next tap leads to the choice of sizes even if the first chart wasn't finished.
  if (MultiUserController::Instance()->GetCurrentChildValueInt(level) != -1) {
    StackManager::Instance()->SpawnUIScreen("Chart_Mode_Difficulties");
    return;
  }
  MultiUserController::Instance()->SetCurrentChildValue(level, "0", true);
  game.selectedMultiplicationChart = MultiplicationChart::Chart_5x5;
  game.setGameModeAndName(MainScreen::Instance()->ModeName);
  // Nothing else can be chosen behind the closing book.
  InputController::Instance()->DisableInputForDelay(2);
  // Falls well within the 2 s in which input is shut.
  once(*this, "StartGame_Chart", 0.5);
}

void FunModeSelectionScreen::StartGame_Chart() {
  if (!isOnTop()) return;
  close(true);
  StackManager::Instance()->SpawnUIScreen("GamePlay");
}

void FunModeSelectionScreen::onBackButtonClick(Ref<Object> button) {
  // A tap that pressed() turns down schedules nothing.
  if (pressed(button, 0.5f)) once(*this, "leave", 0.55);
}
