#include "tools/play/ChildEyes.h"

#include <algorithm>
#include <cmath>

#include "core/GameUIController.h"
#include "core/language/CurrentLanguage.h"
#include "engine/object/World.h"
#include "engine/platform/Window.h"
#include "engine/text/Characters.h"
#include "engine/text/Markup.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Text.h"

using namespace engine;

namespace {

/// Fainter or lower letters aren't meant to be read yet.
constexpr float opaque = 0.6f, lowest = 6;

/// The zero of the digits that languages of their own have.
char32_t zeroOf(std::string_view language) {
  constexpr std::pair<std::string_view, char32_t> zeros[] = {
      {"AR", 0x660}, {"FA", 0x6F0}, {"HI", 0x966}, {"MR", 0x966}, {"NE", 0x966}, {"BN", 0x9E6},
      {"PA", 0xA66}, {"GU", 0xAE6}, {"TE", 0xC66}, {"KN", 0xCE6}, {"TH", 0xE50}};
  for (const auto& [code, zero] : zeros)
    if (code == language) return zero;
  return U'0';
}

std::optional<Writing> look(const Object& object) {
  const Ref<Text> text = object.get<Text>();
  if (!text || !text->active() || text->string().empty()) return std::nullopt;
  const float size = text->shownSize() * object.placement().worldScale().y * canvases().pixelsPerUnit();
  const Writing seen{utf8(Markup(characters(text->string()), text->readsTags()).shown), eyes::roomOf(object),
                     const_cast<Object&>(object)};
  const bool isOnScreen = Rect{0, 0, window().size().x, window().size().y}.contains(seen.middle());
  if (!isOnScreen || std::abs(size) < lowest) return std::nullopt;
  if (text->shownColour().a * eyes::opacityAt(object, seen.middle()) < opaque) return std::nullopt;
  return seen;
}

void collect(const Object& object, std::vector<Writing>& found) {
  if (!object.activeInHierarchy() || object.doomed()) return;
  if (std::optional<Writing> seen = look(object)) found.push_back(std::move(*seen));
  for (const auto& child : object.childList()) collect(*child, found);
}

/// Letters of one line lie beside each other, whatever their size.
bool isInLine(const Writing& one, const Writing& other) {
  return std::abs(one.middle().y - other.middle().y) <= std::min(one.room.height, other.room.height) / 2;
}

std::vector<Writing> inOrder(std::vector<Writing> found) {
  std::stable_sort(found.begin(), found.end(),
                   [](const Writing& a, const Writing& b) { return a.middle().y > b.middle().y; });
  for (auto line = found.begin(); line != found.end();) {
    const auto end = std::find_if(line, found.end(), [&](const Writing& w) { return !isInLine(*line, w); });
    std::stable_sort(line, end,
                     [](const Writing& a, const Writing& b) { return a.middle().x < b.middle().x; });
    line = end;
  }
  return found;
}

}  // namespace

std::optional<int> Writing::number() const {
  std::string plain = eyes::withPlainDigits(text);
  constexpr std::string_view minus = "−";
  const bool isNegative = plain.starts_with(minus);
  if (isNegative) plain.erase(0, minus.size());
  if (plain.empty() || plain.size() > 6 || plain.find_first_not_of("0123456789") != plain.npos)
    return std::nullopt;
  return isNegative ? -std::stoi(plain) : std::stoi(plain);
}

std::vector<Writing> eyes::read(const Object& place) {
  std::vector<Writing> found;
  collect(place, found);
  return inOrder(std::move(found));
}

std::vector<Writing> eyes::read() {
  std::vector<Writing> found;
  for (const Scene* scene : {&world().scene(), &world().kept()})
    for (const auto& root : scene->roots()) collect(*root, found);
  return inOrder(std::move(found));
}

std::vector<Writing> eyes::readNumbers(const Object& place) {
  std::vector<Writing> found = read(place);
  std::erase_if(found, [](const Writing& writing) { return !writing.number(); });
  return found;
}

std::vector<Writing> eyes::within(const Object& place, const std::vector<Writing>& writings) {
  const auto isBelow = [&](const Object* object) {
    while (object && object != &place) object = object->parent().get();
    return object != nullptr;
  };
  std::vector<Writing> found;
  for (const Writing& writing : writings)
    if (isBelow(writing.label.get())) found.push_back(writing);
  return found;
}

Rect eyes::roomOf(const Object& object) {
  const Placement& placement = object.placement();
  const Rect rect = placement.rect();
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (const Vec2 corner :
       {rect.min(), Vec2{rect.right(), rect.y}, Vec2{rect.right(), rect.top()}, Vec2{rect.x, rect.top()}}) {
    const Vec2 there = canvases().fromLocal(corner, placement);
    low = {std::min(low.x, there.x), std::min(low.y, there.y)};
    high = {std::max(high.x, there.x), std::max(high.y, there.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

float eyes::opacityAt(const Object& object, Vec2 point) {
  float opacity = 1;
  bool isCut = true;
  for (const Object* above = &object; above; above = above->parent().get()) {
    if (const Ref<CanvasGroup> group = above->get<CanvasGroup>(); group && group->active())
      opacity *= group->alpha();
    if (const Ref<Mask> mask = above->get<Mask>(); isCut && above != &object && mask && mask->active())
      if (!roomOf(*above).contains(point)) return 0;
    if (const Ref<Canvas> canvas = above->get<Canvas>()) {
      if (!canvas->enabled() || canvas->offScreen()) return 0;
      if (canvas->overridesSorting()) isCut = false;
    }
  }
  return opacity;
}

std::string eyes::joined(const std::vector<Writing>& writings) {
  std::string text;
  for (const Writing& writing : writings) text += withPlainDigits(writing.text);
  std::erase(text, ' ');
  return text;
}

std::string eyes::withPlainDigits(std::string_view text) {
  const char32_t zero = GameUIController::isGameplayLocalize() ? zeroOf(CurrentLanguage::code()) : U'0';
  std::u32string letters = characters(text);
  for (char32_t& letter : letters)
    if (letter >= zero && letter < zero + 10)
      letter = U'0' + (letter - zero);
    else if (letter >= U'0' && letter <= U'9')
      letter = U'#';
  return utf8(letters);
}

std::vector<int> eyes::numbersIn(std::string_view text) {
  std::vector<int> numbers;
  const std::string plain = withPlainDigits(text);
  for (std::size_t at = plain.find_first_of("0123456789"); at != plain.npos;) {
    const std::size_t end = std::min(plain.find_first_not_of("0123456789", at), plain.size());
    numbers.push_back(std::stoi(plain.substr(at, end - at)));
    at = plain.find_first_of("0123456789", end);
  }
  return numbers;
}
