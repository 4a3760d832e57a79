#pragma once

#include "core/LiveInstance.h"
#include "parents/friends/ChildsWaysOut.h"

/// The child's shop, behind a button of the menu: our other games, videos, books and shirts, and wooden toys,
/// each on a page with a button above it. A page is there while it leads somewhere. `apps`, `videos` and
/// `shop` are these buttons.
class ShopPopUp : public ChildsWaysOut, public LiveInstance<ShopPopUp> {
 public:
  // Of the template
  Ref<Object> toys;
  /// The pages, in the order of the buttons.
  std::vector<Ref<Object>> contents;
  /// All that can be seen.
  Ref<Object> Content;

  void HeaderButtonClick(Ref<Object> header);
  void OnToysButtonClick(Ref<Object> toy);
  void OnItemsButtonClick(Ref<Object> item);
  void OnSeeAllClick(Ref<Object> button);

  /// For a page that stands in the same landscape.
  static void stepAside(bool isCovered);

 protected:
  void onCreate() override { takeInstance(*this); }
  void onActive() override;
  void onInactive() override;
  void onSizeChange() override {
    if (!contents.empty()) fillPages();
  }

 private:
  std::array<Ref<Object>, 4> headers() const { return {apps, videos, shop, toys}; }
  void select(const Ref<Object>& header);
  Sequence show(Ref<Object> page);
  /// Where a narrow screen leaves room for it, there are larger tiles in one more row.
  void fillPages();
  Sequence seeAll();
};
