#pragma once

#include "core/Engine.h"

/// The treasure tree: all toys, stamps and stickers that a child can win, on a page for each kind. What it
/// has won comes first, the newest before all; the rest are shapes that make curious. The menu opens it.
class StickerScreen : public Component {
 public:
  // Of the template
  /// "Toy", "Stamp" or "Sticker".
  std::string DefaultButtonOpen;
  /// Hold what is named after them: "btn-Toy" and "Screen-Toy".
  Ref<Object> BtnContainer, ScreenContainer;
  /// There are stickers that the child hasn't seen yet.
  Ref<Object> StickerBadge;

  /// The tab and the page now shown.
  std::string selectedButton;
  Ref<Object> _SelectedScreen;

  void onCategoryButtonClick(Ref<Object> Btn);
  void showOrHideStickerCategory(const std::string& btnName);
  void onCloseButtonClick();

 protected:
  void onActive() override;
  void onFirstFrame() override;

 private:
  void show(const std::string& tab, bool on);
  void showCollected();
  /// Loads the pictures of the pages that aren't seen yet.
  Sequence prepareOtherPages();
};
