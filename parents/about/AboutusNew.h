#pragma once

#include "core/LiveInstance.h"
#include "core/screens/Popup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "parents/about/ScrollPositionManager.h"

/// The makers' own page, which children open, too: their story as a picture book, with a rail beside it that
/// leads to each chapter, and behind the second heading a letter to parents. Whatever leads out of the game
/// from here asks for a grown-up, unless one has opened the page from the parents' panel.
class AboutusNew : public Popup, public LiveInstance<AboutusNew> {
 public:
  // Of the template
  /// All of it, which is drawn for a screen of the usual shape.
  Ref<Object> Content;
  /// The headings. Each has a look for when it is chosen, and another one.
  Ref<Object> ButtonOurStory, ButtonForParents;
  /// The light behind the chosen heading: "ActiveBg_1" under the first, "ActiveBg_3" under the second, and
  /// "ActiveBg_2" on its way.
  Ref<Object> BlueActiveBg;
  Ref<Object> OurStoryContent, ForParentContent, shareButton;
  /// Of the story, with the content that it moves.
  Ref<engine::ScrollView> scroll;
  /// Beside the story.
  Ref<engine::Scrollbar> scrollbarPoint;
  Ref<ScrollPositionManager> scrollPositionManager;
  /// The leaf on the rail: it passes a chapter's dot when that chapter is on top.
  Ref<Object> handle;
  /// The paragraphs of the letter, and who signs it.
  std::vector<Ref<engine::Text>> ForParentText;
  Ref<engine::Text> ForParentsFoundersText;
  /// Asks for coloured pages, where there is a place to show them.
  Ref<Object> invitation;

  void HeaderButtonClick(Ref<Object> header);
  /// Turns to the letter at once.
  void showLetter() { choose(*ButtonForParents); }
  /// Leads to a chapter, from 1 on.
  void OnCurrentValuechanged(int section);
  void moveHandle();
  void OnShareButtonClick(Ref<Object> button);
  void OnBtnCloseClick(Ref<Object> button);
  /// Opens the page that is named like the button.
  void onPageClick(Ref<Object> button);
  // Called by name
  void Close() { close(true); }
  void CheckReviewConditions();

 protected:
  void onCreate() override { takeInstance(*this); }
  void onActive() override;
  void onInactive() override;
  void onSizeChange() override;

 private:
  void writeSignature();
  /// All paragraphs have the same letters, as large as there is room.
  void fitLetter();
  Sequence showStory();
  Sequence turnTo(Ref<Object> header);
  Sequence openPage(std::string name);
  /// As it is in the end, without the way there.
  void choose(const Object& header);
  void showLight(const char* place);
  /// How far the page is scrolled when a chapter is on top, counted from 0; the last ones may share the end.
  float topOf(std::size_t chapter) const;

  std::string currentActiveButton;
};
