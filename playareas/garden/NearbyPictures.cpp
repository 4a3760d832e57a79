/*
 * Loads and releases atlas pages as the garden scrolls. The first frame collects, for each page,
 * where the images drawn from it stand; every later decision uses these stored places and the span
 * that Lawns reports as seen. A page is kept as long as one of its images is near.
 */
#include "playareas/garden/NearbyPictures.h"

#include "engine/ui/Image.h"
#include "playareas/garden/Lawns.h"

using namespace engine;

namespace {

/// From the edges of the screen. A finger scrolls some 2000 units a second at most.
constexpr float soon = 900, far = 1500;

// A place holds a left end in x and a right end in y, so this asks whether the two spans overlap.
bool isWithin(const std::vector<Vec2>& places, Lawns::Span span, float beside) {
  return std::any_of(places.begin(), places.end(), [&](Vec2 place) {
    return place.x < span.right + beside && place.y > span.left - beside;
  });
}

}  // namespace

Vec2 NearbyPictures::placeOf(const Graphic& graphic) const {
  const Rect place = graphic.placement().boundsIn(placement());
  return Vec2{place.x, place.right()} - Vec2{1, 1} * placement().rect().x;
}

bool NearbyPictures::isSeenAtFirst(const Graphic& graphic) const {
  constexpr float widestScreen = 1600;
  return placeOf(graphic).x < widestScreen;
}

void NearbyPictures::onFirstFrame() {
  for (const Ref<Image>& image : object().getAllBelow<Image>(Inactive::Include)) {
    const auto* page =
        image->picture() ? dynamic_cast<const AtlasPage*>(image->picture()->texture()) : nullptr;
    // Images without a picture, or with a texture that is no atlas page, are left alone.
    if (!page) continue;
    auto known =
        std::find_if(pages_.begin(), pages_.end(), [&](const Page& one) { return one.page.get() == page; });
    if (known == pages_.end()) known = pages_.insert(known, {page->shared_from_this(), {}});
    known->places.push_back(placeOf(*image));
  }
}

void NearbyPictures::onFrame() {
  const Lawns::Span seen = Lawns::Instance()->seen();
  // Pages rest beyond 1500 but load within 900; the gap keeps one at the border from going back
  // and forth.
  for (const Page& page : pages_)
    if (!isWithin(page.places, seen, far)) page.page->rest();
  // One after another, so that no frame takes long.
  for (const Page& page : pages_)
    if (isWithin(page.places, seen, soon) && !page.page->load()) return;
}
