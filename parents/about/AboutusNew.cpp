/*
 * Runs the page that holds the picture-book story and the letter to parents. Opening it shows the
 * story, fades it in and starts the wait for the review form; closing it ends that wait. Both
 * headings lead through choose, which swaps the contents, the looks of the headings and the light,
 * and remembers the name of the chosen one. The rail works both ways: a press on it scrolls the
 * story to a chapter, and moveHandle turns the scrolled distance back into a place for the leaf.
 * Both rely on topOf, and so on the headers and dots that ScrollPositionManager holds.
 */
#include "parents/about/AboutusNew.h"

#include "core/screens/GrownUpGate.h"
#include "core/screens/ScreenPreparation.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/time/DelayedCalls.h"
#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Preloading.h"
#include "localisation/LocaleManager.h"
#include "parents/ShopController.h"
#include "parents/about/Sharing.h"
#include "parents/panel/PanelPress.h"
#include "parents/panel/PanelSize.h"
#include "parents/stars/NativeReview_Manager.h"
#include "parents/stars/Rating.h"

using namespace engine;

namespace {
std::string textOf(const char* id) { return LocaleManager::Instance()->GetTextFromID(id); }
}  // namespace

void AboutusNew::onActive() {
  shareButton->setActive(!device::isCarDisplay());
  invitation->setActive(!ShopController::linkOf("Instagram").empty());
  writeSignature();
  choose(*ButtonOurStory);
  start(showStory());
  // Everything above is needed on each opening; only the review part below is left out when rating
  // is over or impossible here.
  if (rating::isOver() || !rating::isPossible()) return;
  if (!NativeReview_Manager::Instance()->isRequestSuccess)
    NativeReview_Manager::Instance()->RequestReviewFlow();
  // The request goes out now and the check follows 15 seconds later; onInactive cancels it if the
  // page goes away sooner.
  once(*this, "CheckReviewConditions", 15);
}

void AboutusNew::onInactive() { cancel(*this, "CheckReviewConditions"); }

void AboutusNew::onSizeChange() {
  if (Content) fitToScreen(*Content, placement().size());
  if (!ForParentText.empty()) fitLetter();
}

void AboutusNew::writeSignature() {
  ForParentsFoundersText->setString("- " + textOf("txt_messagefromorrin1") + " " + textOf("txt_founderof"));
  LocaleManager::Instance()->ChangeFontForText(*ForParentsFoundersText);
}

// Tries sizes from the largest down in steps of half a point and keeps the first at which all
// paragraphs and the gaps between them fit. With a room of 264 it starts at 264 / 12 = 22, then
// 21.5, and so on. If nothing fits, the last size tried stays, which is less than half a point
// above 11 at most. It needs at least one paragraph, whose parent is the box to fill.
void AboutusNew::fitLetter() {
  const Ref<Object> letter = ForParentText.front()->object().parent();
  const float gaps = letter->get<VerticalLayout>()->spacing() * static_cast<float>(ForParentText.size() - 1);
  // On a narrow screen the paper is longer.
  const float room = letter->placement().size().y, largest = std::clamp(room / 12, 19.f, 24.f), smallest = 11;
  for (float size = largest; size >= smallest; size -= 0.5f) {
    float height = gaps;
    for (const Ref<Text>& paragraph : ForParentText) {
      // The size has to be set before the height is asked for, as preferredSize depends on it.
      paragraph->setSize(size);
      height += paragraph->preferredSize().y;
    }
    if (height <= room) return;
  }
}

/// Once its texts and the marks beside it have found their places.
Sequence AboutusNew::showStory() {
  // Hidden at once, so that nothing is seen while things are still being placed.
  const Ref<CanvasGroup> story = OurStoryContent->get<CanvasGroup>();
  story->setAlpha(0);
  co_await seconds(0.6);
  tweenAlpha(story, 1, 0.3).ease(Ease::Linear);
  // ScrollPositionManager places the dots 0.6 seconds after it becomes active. The handle takes
  // its height from them, so it is set a little later than that, at 0.7 seconds.
  co_await seconds(0.1);
  moveHandle();
  // The letter is prepared last, while the reader is busy with the story.
  co_await preload(Preloading(*ForParentContent));
}

// The two headings

void AboutusNew::HeaderButtonClick(Ref<Object> header) {
  // The name is compared first, so a press on the heading that is already chosen ends here and
  // doesn't count as a press at all.
  if (header->name() != currentActiveButton && pressedInPanel(header, 1)) start(turnTo(header));
}

Sequence AboutusNew::turnTo(Ref<Object> header) {
  co_await seconds(0.3);
  choose(*header);
  // choose has just lit the final place. This replaces it in the same step, without a wait between
  // them, so the light is seen on its way for 0.15 seconds before it arrives.
  showLight("ActiveBg_2");
  co_await seconds(0.15);
  showLight(header == ButtonOurStory ? "ActiveBg_1" : "ActiveBg_3");
}

// Headings are told apart by address, not by name, so the argument must be one of the two objects
// themselves. showLetter comes here directly and gets the end state without the light's way there.
void AboutusNew::choose(const Object& header) {
  currentActiveButton = header.name();
  for (const Ref<Object>& each : {ButtonOurStory, ButtonForParents}) {
    each->child(0)->setActive(each.get() == &header);
    each->child(1)->setActive(each.get() != &header);
  }
  const bool isStory = &header == ButtonOurStory.get();
  OurStoryContent->setActive(isStory);
  ForParentContent->setActive(!isStory);
  if (!isStory) fitLetter();
  showLight(isStory ? "ActiveBg_1" : "ActiveBg_3");
  if (!isStory) return;
  // A story that was still gliding would move on from the top otherwise. Position 1 is the top, 0
  // the end.
  scroll->stopMotion();
  scroll->setVerticalPosition(1);
}

void AboutusNew::showLight(const char* place) {
  for (const Ref<Object>& light : BlueActiveBg->children()) light->setActive(light->name() == place);
}

// The rail

float AboutusNew::topOf(std::size_t chapter) const {
  // What doesn't fit into the view, which is as far as the page can scroll. With a content of 3000
  // and a view of 800 that is 2200, so a header 2500 down gives 2200. For a content shorter than
  // the view the limit becomes 0, which also keeps the bounds of clamp in order.
  const float hidden = scroll->content->placement().size().y - scroll->placement().size().y;
  const Ref<Object>& header = scrollPositionManager->sectionHeaders[chapter];
  return std::clamp(-header->placement().anchoredPosition().y, 0.f, std::max(hidden, 0.f));
}

void AboutusNew::OnCurrentValuechanged(int section) {
  if (!pressedInPanel(nullptr, 1)) return;
  const float end = topOf(scrollPositionManager->sectionHeaders.size() - 1);
  // With nothing to scroll there is no way to go, and the division below would be by zero.
  if (end <= 0) return;
  // A glide or an earlier press still under way would pull against the new movement.
  scroll->stopMotion();
  killTweens(scroll);
  // Sections count from 1 and chapters from 0. If the last chapter is on top at 2200 and this one
  // at 550, the target is 1 - 550 / 2200 = 0.75.
  tweenVerticalScroll(scroll, 1 - topOf(static_cast<std::size_t>(section - 1)) / end, 0.5);
  // It is in a hurry.
  const Ref<Object> leaf = handle->child("Leaf");
  tweenScale(leaf, 1.3f, 0.15);
  // The wait is as long as the scrolling, so the leaf shrinks again once the chapter is reached.
  tweenScale(leaf, 1, 0.2).after(0.5).ease(Ease::OutQuad);
}

// Finds the chapter that is on top and moves the leaf from its dot towards the next one by the
// part of the chapter already passed. With tops at 0, 500 and 900 and the page at 600, that is
// chapter 1 and a part of 0.25; between dots at -100 and -200 the leaf stands at -125. It needs at
// least two dots.
void AboutusNew::moveHandle() {
  const std::vector<Ref<Object>>& dots = scrollPositionManager->sectionButtons;
  const float at = scroll->content->placement().anchoredPosition().y;
  // The search stops at the last dot but one, so that chapter + 1 exists below.
  std::size_t chapter = 0;
  while (chapter + 2 < dots.size() && topOf(chapter + 1) <= at) ++chapter;
  const float begin = topOf(chapter), way = topOf(chapter + 1) - begin;
  // Chapters that share the end of the page have no way between them; the part is 0 then instead
  // of a division by zero.
  const float part = way > 0 ? std::clamp((at - begin) / way, 0.f, 1.f) : 0;
  const auto heightOf = [&](std::size_t dot) { return dots[dot]->placement().anchoredPosition().y; };
  handle->placement().setAnchoredPosition(
      {0, heightOf(chapter) + part * (heightOf(chapter + 1) - heightOf(chapter))});
}

// Ways on

void AboutusNew::OnShareButtonClick(Ref<Object> button) {
  if (pressedInPanel(button, 1)) start(shareAsGrownUp(GrownUpGate::Place::OurStoryHelp));
}

void AboutusNew::onPageClick(Ref<Object> button) {
  if (pressedInPanel(button, 0.5f)) start(openPage(button->name()));
}

// The name is taken by value because the sequence still needs it after the wait, when the caller's
// string may be gone.
Sequence AboutusNew::openPage(std::string name) {
  co_await prepareScreen(name, 0.3f);
  // Something else may have been opened while the screen was being prepared; the press is dropped
  // then.
  if (isOnTop()) StackManager::Instance()->SpawnUIScreen(name);
}

void AboutusNew::OnBtnCloseClick(Ref<Object> button) {
  if (pressedInPanel(button, 1)) once(*this, "Close", 0.3);
}

// The store's own form for a review, where there is one, for those who read for a while

void AboutusNew::CheckReviewConditions() {
  // No form is asked for in this country, and the check isn't repeated either.
  if (ShopController::Instance()->detectedCountryCode == "IN") return;
  // A small page lies above it, or the gate.
  if (!isOnTop()) return once(*this, "CheckReviewConditions", 5);
  preferences().set("ShouldShowNativeReview", 1);
  NativeReview_Manager::Instance()->DisplayReviewConditions(0);
}
