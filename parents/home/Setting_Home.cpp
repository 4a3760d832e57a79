#include "parents/home/Setting_Home.h"

#include "content/InternetConnectionController.h"
#include "core/Constants.h"
#include "core/language/LanguageFeatures.h"
#include "core/screens/Feedback.h"
#include "core/screens/ParentsRoute.h"
#include "core/screens/ScreenPreparation.h"
#include "core/screens/StackManager.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Settings.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Image.h"
#include "engine/ui/Preloading.h"
#include "localisation/LocaleManager.h"
#include "localisation/texts/ArabicLanguageController.h"
#include "parents/ShopController.h"
#include "parents/about/AboutusNew.h"
#include "parents/panel/PanelPress.h"
#include "parents/panel/Setting_Panel_New.h"
#include "parents/panel/Waving.h"
#include "parents/stars/Rating.h"
#include "parents/worksheets/Setting_Worksheet.h"
#include "profiles/sharing/NativeShareController.h"
#include "profiles/sharing/OurStoryDownloadController.h"

using namespace engine;

namespace {

bool isSet(const char* address) { return !settings().text(address).empty(); }
Setting_Panel_New& panel() { return *Setting_Panel_New::Instance(); }
bool isPanelInFront() { return StackManager::Instance()->PeekScreen() == &panel().object(); }

}  // namespace

void Setting_Home::onActive() {
  LocaleManager::OnLocaleChangedEvent.add(this, &Setting_Home::OnLocaleChanged);
  arrange();
  start(wave());
  once(*this, "CheckRateusConditions", 1);
}

void Setting_Home::onInactive() {
  LocaleManager::OnLocaleChangedEvent.remove(this, &Setting_Home::OnLocaleChanged);
  cancel(*this, "CheckRateusConditions");
}

void Setting_Home::onSizeChange() {
  if (block && object().activeInHierarchy()) UpdateRightSizeButtonsVisibility();
}

// What is there

void Setting_Home::arrange() {
  const bool isSpoken = LanguageFeatures::isSpeechAvailable();
  (isSpoken ? greeting : message)->setActive(false);
  start(show(isSpoken ? message : greeting), "show");
  UpdateRightSizeButtonsVisibility();
  placeFriends();
}

/// Its pictures come bit by bit, so that no frame is late.
Sequence Setting_Home::show(Ref<Object> part) {
  co_await preload(Preloading(*part));
  part->setActive(true);
}

void Setting_Home::UpdateRightSizeButtonsVisibility() {
  const bool hasLinks = isSet("links address"),
             isRateable = Constants::IsRatingPossible() && isSet("store page"),
             hasFeedback = CurrentLanguage::code() != "EN" && Feedback::isRead();
  for (const Ref<Object>& button : {btnRateUs, btnRateUs_2}) button->setActive(isRateable);
  for (const Ref<Object>& button : {feedbackbtn, feedbackbtn_2}) button->setActive(hasFeedback);
  // Elsewhere it is read.
  const bool isFilm = Constants::IsOurstoryVideoEnable();
  for (const char* look : {"Face/Low", "Face/High"})
    rows[0]->child(look)->child("Picture/Film")->setActive(isFilm);
  Image& sign = *full->child("Ways/Buttons/btnOurstory/Text/Icon")->get<Image>();
  sign.setPicture(resources().load<Picture>(isFilm ? "icons/line-play" : "icons/book"));
  sign.setColour(Colour::hex(isFilm ? 0x5C1420 : 0xFFFFFF));
  btn_Youtube->setActive(!ParentsRoute::youTubeURL().empty());
  // Nobody is sent to the shop at the very first start.
  shopPage->setActive(ShopController::IsValidCountryForShop &&
                      preferences().number("CurrentLaunchCountForInitalHelp", 0) != 1);
  // Only now, since the strip counts its pages when it appears.
  plain->setActive(!hasLinks);
  full->setActive(hasLinks);

  rows.back()->setActive(isRateable || hasFeedback);
  fillHeight();
}

/// A fourth row makes the others lower. On a narrow screen pictures take what there is to spare.
void Setting_Home::fillHeight() {
  constexpr float usual = 474;
  const float room = std::max(placement().size().y - 48, usual);
  const bool isNarrow = room > usual + 150;
  const auto setHeight = [](Object& object, float height) {
    object.placement().setSize({object.placement().size().x, height});
  };
  const auto choose = [](Object& place, const char* one, const char* other, bool isOther) {
    place.child(one)->setActive(!isOther);
    place.child(other)->setActive(isOther);
  };

  setHeight(*block, room);
  choose(*greeting, "Picture", "Tall", isNarrow);
  setHeight(*greeting->child("Words"), room - (isNarrow ? 480 : 353));

  constexpr float heights[2][4] = {{174, 198, 82, 0}, {152, 156, 68, 68}};
  const float zoom = isNarrow ? 1 : room / usual;
  for (std::size_t row = 0; row < rows.size(); ++row)
    setHeight(*rows[row], heights[rows.back()->activeSelf()][row] * zoom);
  const float story = rows[0]->placement().size().y;
  if (isNarrow) setHeight(*rows[0], story + room - usual);
  choose(*rows[0]->child("Face"), "Low", "High", isNarrow);
  const float height = std::min(story - 36, 150.f);
  rows[0]->child("Face/Low/Picture")->placement().setSize({height * 560 / 360, height});
  for (const Ref<Object>& list : rows[1]->children())
    choose(*list->child("Face"), "Low", "High", rows[1]->placement().size().y > 190);

  // With links
  constexpr float picture = 193;
  full->child("Ways/Story")->setActive(isNarrow);
  setHeight(*full->child("Ways/Buttons"), isNarrow ? room - picture : room);
  // Whoever has the place of two is tall there.
  choose(*full->child("Side/btn_giphy/Face"), "Picture", "Tall", isNarrow && !feedbackbtn_2->activeSelf());
}

void Setting_Home::placeFriends() {
  const auto tabs = std::count_if(panel().tabs.begin(), panel().tabs.end(),
                                  [](const Ref<PanelTab>& tab) { return tab->object().activeSelf(); });
  constexpr float tab = 168, end = 1000;
  const float begin = 40 + tab * static_cast<float>(tabs);
  const std::size_t all = friends.size() - (LanguageFeatures::isSpeechAvailable() ? 0 : 1);
  const std::size_t count = std::min(all, static_cast<std::size_t>((end - begin) / 62));
  const float room = (end - begin) / static_cast<float>(count);
  const bool isArabic = ArabicLanguageController::Instance()->IsArabicLanguage;
  for (std::size_t i = 0; i < friends.size(); ++i) {
    friends[i]->object().setActive(i < count);
    const float x = begin + room * (static_cast<float>(i) + 0.5f), width = placement().size().x;
    Placement& place = friends[i]->placement();
    place.setAnchoredPosition({isArabic ? width - x : x, place.anchoredPosition().y});
  }
}

Sequence Setting_Home::wave() {
  co_await seconds(0.5);
  for (bool on = true;; on = !on) {
    for (const Ref<Skeleton>& each : friends) {
      if (!each->object().activeSelf()) continue;
      letWave(*each, on);
      co_await seconds(0.3);
    }
    co_await seconds(4);
  }
}

// Ways on

bool Setting_Home::leads(const Ref<Object>& button) {
  if (!pressedInPanel(button, 0.5f)) return false;
  OnWayOutEvent.raise();
  return true;
}

void Setting_Home::openScreen(const Ref<Object>& button, const char* screen) {
  if (leads(button)) start(openFromPanel(screen));
}

void Setting_Home::openLink(const Ref<Object>& button) {
  if (leads(button)) start(openLater(ShopController::linkOf(button->name())));
}

Sequence Setting_Home::openLater(std::string url) {
  co_await seconds(0.4);
  ShopController::OpenExternalURL(url);
}

void Setting_Home::onSocialPlatfomFollowButtonClicked(Ref<Object> button) {
  const std::string& name = button->name();
  if (name == "Share") {
    if (leads(button)) NativeShareController::Instance()->onNativeShareWithImage("");
  } else if (name != "Youtube") {
    openLink(button);
  } else if (!InternetConnectionController::Instance()->IsInternetAvailable()) {
    openScreen(button, "NoInternetConnectionErrorPopup");
  } else if (leads(button)) {
    preferences().set("IsYouTubeVideoWatched", 1);
    start(openLater(ParentsRoute::youTubeURL()));
  }
}

void Setting_Home::onRateUsButtonClicked(Ref<Object> button) {
  if (leads(button)) once(*StackManager::Instance(), "OpenRateUS", 0.3);
}

void Setting_Home::onOurStoreVideoButtonClicked(Ref<Object> button) {
  openScreen(button, OurStoryDownloadController::screenOfStory());
}

void Setting_Home::onLetterClicked(Ref<Object> button) {
  if (leads(button)) start(openLetter());
}

Sequence Setting_Home::openLetter() {
  co_await openFromPanel("AboutUs_Popup");
  if (const Ref<AboutusNew>& page = AboutusNew::Instance()) page->showLetter();
}

void Setting_Home::onWorksheetsClicked(Ref<Object> button) {
  if (!leads(button)) return;
  Setting_Worksheet::wanted = button->name();
  panel().selectDisplayTab(Setting_Panel_New::Worksheets);
}

void Setting_Home::onTranslationFeedbackButtonClicked(Ref<Object> button) {
  openScreen(button, "TranslationFeedbackPopup");
}

// Stars

void Setting_Home::CheckRateusConditions() {
  const rating::Occasion why = rating::occasion();
  if (why == rating::Occasion::None || !isPanelInFront()) return;
  if (why != rating::Occasion::StoreReview) {
    start(showRateUsAutoLaunch());
  } else if (InternetConnectionController::Instance()->IsInternetAvailable()) {
    rating::asked(why);
    panel().RateUSCallFrom5Star(1);
  }
}

Sequence Setting_Home::showRateUsAutoLaunch() {
  co_await prepareScreen("StarForGame", 1);
  // It counts only when it is seen.
  if (!isPanelInFront()) co_return;
  OnWayOutEvent.raise();
  StackManager::Instance()->SpawnUIScreen("StarForGame");
  rating::asked(rating::occasion());
}
