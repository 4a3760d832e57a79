/*
 * Chooses between two colours for the keyboard's highlight, from two sides. Each change of screen
 * sets the colour by the name of the screen in front. While the menu is in front, the controller
 * also calls in with every new target, and the colour then depends on what the highlight lies on.
 * Both ways end in the same step, which paints the highlight and its glow alike, so the latest
 * call decides.
 */
#include "core/keys/HighlightColorChange.h"

#include "core/ExtentionMenthods.h"
#include "core/keys/KeyboardNavigationController.h"
#include "core/screens/StackManager.h"
#include "engine/ui/Graphic.h"

using namespace engine;

void HighlightColorChange::onCreate() {
  takeInstance(*this);
  // Stays subscribed while inactive, since only onDestroy takes it off again. The colour is
  // therefore already right when the highlight is next shown.
  StackManager::OnScreenStatusUpdatedEvent.add(this, &HighlightColorChange::OnScreenStatusUpdatedEventFire);
  // The screen now in front was announced before this object listened, so its colour is fetched by
  // hand. The flag given here has no effect.
  OnScreenStatusUpdatedEventFire(true, StackManager::Instance()->GetPeekScreenName());
}
void HighlightColorChange::onDestroy() {
  // Needs the same object and method as the add in onCreate. Left in the event, the entry would
  // outlive this component.
  StackManager::OnScreenStatusUpdatedEvent.remove(this,
                                                  &HighlightColorChange::OnScreenStatusUpdatedEventFire);
}

void HighlightColorChange::onInactive() {
  // There may be no controller any more when this runs, as when a scene is torn down, so it is
  // asked for first.
  if (KeyboardNavigationController::HasInstance())
    KeyboardNavigationController::Instance()->ResetHighlightImageProperties();
}

void HighlightColorChange::show(Colour colour) {
  // Either part may be without a picture, and the glow may be missing altogether; such a part is
  // passed by.
  for (const Ref<Object>& part : {Ref<Object>(object()), object().child("glow")})
    if (const Ref<Graphic> graphic = part ? part->get<Graphic>() : nullptr) graphic->setColour(colour);
}

void HighlightColorChange::OnScreenStatusUpdatedEventFire(bool, std::string screenName) {
  // A screen whose name isn't in this list gets defaultColor, so a new screen on paper has to be
  // entered here, and a renamed one changed. "GamePlay" gives SettingColor.
  const bool isOnPaper = ExtentionMenthods::isOneOf(screenName, {"Setting_Panel",
                                                                 "AboutUs_Popup",
                                                                 "GamePlay",
                                                                 "RateUs_Game",
                                                                 "VisibleMode",
                                                                 "Dropdown List",
                                                                 "Chart_Mode_Difficulties",
                                                                 "ShopScreenBanner2",
                                                                 "ShopScreenBanner1",
                                                                 "MoreAppsInitialHelpPopup",
                                                                 "ParentSectionPopUp",
                                                                 "WorksheetHelpPopup",
                                                                 "QuitConfirmPopup",
                                                                 "RateForGame",
                                                                 "SelectLanguagePopup",
                                                                 "NumberSelection_Gameplay",
                                                                 "LearnTable_SelectRange",
                                                                 "workSheetPopup",
                                                                 "ShopItemBuyConformationPopup",
                                                                 "LanguageChangePopup",
                                                                 "worksheetZoomPopup",
                                                                 "NoInternetConnectionErrorPopup",
                                                                 "OurStoryInitialHelpPopup",
                                                                 "WayToSupportShare",
                                                                 "ShopInMainScreenPopup",
                                                                 "LearnTable_Mode",
                                                                 "Practics_Mode",
                                                                 "AddUserDetails",
                                                                 "AddEditUser",
                                                                 "DeleteUserFromGame",
                                                                 "EditUserDetails",
                                                                 "YoutubeWatchVideoScreen",
                                                                 "OnBoardingHelpPopup",
                                                                 "Exam_Mode",
                                                                 "ReportTranslationerror"});
  show(isOnPaper ? SettingColor : defaultColor);
}

void HighlightColorChange::suit(const Object& target) {
  // On other screens the colour set by the last change of screen stays.
  if (!StackManager::Instance()->isMenuInFront()) return;
  // Both names must fit: "Item 3" in "Content" gets SettingColor, "Item 3" in another parent gets
  // defaultColor. The parent is looked at only after the first test, so just targets named like
  // this need one. Renaming these objects in the scene changes the colour.
  const bool isName = target.name().starts_with("Item") && target.parent()->name() == "Content";
  show(isName ? SettingColor : defaultColor);
}
