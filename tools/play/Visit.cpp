#include "tools/play/Visit.h"

#include <algorithm>
#include <cstdio>

#include "engine/animation/Skeleton.h"
#include "engine/object/Random.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "localisation/sound/BackgroundMusicController.h"
#include "tools/play/ChildEyes.h"

using namespace engine;

namespace {

std::string contentOf(const Graphic& graphic) {
  if (const auto* text = dynamic_cast<const Text*>(&graphic)) return '"' + text->string() + '"';
  if (const auto* character = dynamic_cast<const Skeleton*>(&graphic))
    return character->shown() ? character->current().name : "hidden";
  const auto* image = dynamic_cast<const Image*>(&graphic);
  return image && image->picture() ? image->picture()->name() : "";
}

/// What it shows, where, how large, how much turned, and in which colour.
std::string described(const Graphic& graphic, float opacity) {
  const Rect room = eyes::roomOf(graphic.object());
  const Colour colour = graphic.shownColour();
  char look[128];
  std::snprintf(look, sizeof look, " at %.0f %.0f, %.0f x %.0f, turned %.0f, colour %.1f %.1f %.1f %.1f",
                room.center().x, room.center().y, room.width, room.height, graphic.placement().rotation().z,
                colour.r, colour.g, colour.b, opacity);
  return graphic.object().path() + " " + contentOf(graphic) + look;
}

void describe(const Object& object, std::vector<std::string>& lines) {
  if (!object.activeInHierarchy() || object.doomed()) return;
  if (const Ref<Graphic> graphic = object.get<Graphic>(); graphic && graphic->enabled()) {
    const float opacity = graphic->shownColour().a * eyes::opacityAt(object, eyes::roomOf(object).center());
    if (opacity > 0.05f) lines.push_back(described(*graphic, opacity));
  }
  for (const auto& child : object.childList()) describe(*child, lines);
}

}  // namespace

void Visit::write(double time, const std::string& line) {
  if (!opened_ && line == "screen GamePlay") {
    opened_ = time;
    engine::random().seed(1);
  }
  if (opened_) notes_.push_back({time - *opened_, line});
}

void Visit::look() {
  std::vector<std::string> lines;
  for (const Scene* scene : {&world().scene(), &world().kept()})
    for (const auto& root : scene->roots()) describe(*root, lines);
  if (const AudioSource& music = *BackgroundMusicController::Instance()->BackgroundSource; music.clip())
    lines.push_back("music " + music.clip()->name() + " at " + std::to_string(music.volume()));
  for (const std::string& line : lines) notes_.push_back({diary_.time() - opened_.value(), "  " + line});
}

std::string Visit::differences(const Notes& one, const Notes& other) {
  // How many lines the rests of both have in common.
  std::vector<std::vector<int>> common(one.size() + 1, std::vector<int>(other.size() + 1));
  for (std::size_t i = one.size(); i-- > 0;)
    for (std::size_t j = other.size(); j-- > 0;)
      common[i][j] = one[i].line == other[j].line ? common[i + 1][j + 1] + 1
                                                  : std::max(common[i + 1][j], common[i][j + 1]);
  std::string lines;
  std::size_t i = 0, j = 0;
  while (i < one.size() || j < other.size()) {
    if (i < one.size() && j < other.size() && one[i].line == other[j].line)
      ++i, ++j;
    else if (j == other.size() || (i < one.size() && common[i + 1][j] >= common[i][j + 1]))
      lines += "-" + Diary::written(one[i].time, one[i].line), ++i;
    else
      lines += "+" + Diary::written(other[j].time, other[j].line), ++j;
  }
  return lines;
}
