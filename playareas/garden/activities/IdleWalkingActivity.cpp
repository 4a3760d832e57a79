#include "playareas/garden/activities/IdleWalkingActivity.h"

#include <optional>

#include "core/storage/ChildValues.h"
#include "engine/time/Clock.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/GardenStateInfo.h"
#include "playareas/garden/characters/CharacterDragControl.h"
#include "playareas/garden/drawing/TexturePainter.h"

using engine::seconds;

namespace {

/// So long he stands, and so long he walks.
constexpr double IdleTime = 15;
/// So far before the drawing board he turns.
constexpr float stride = 150;

}  // namespace

void IdleWalkingActivity::begin() {
  end();
  isQuiet_ = true;
  start(live(), "live");
}

void IdleWalkingActivity::end() {
  stop("live");
  moves_ = isQuiet_ = false;
}

ICharacter& IdleWalkingActivity::who() const { return *object().get<CharacterDragControl>(); }

Sequence IdleWalkingActivity::live() {
  for (;;) {
    if (wayAside() == 0) co_await rest();
    co_await walk();
  }
}

Sequence IdleWalkingActivity::rest() {
  who().setCurrentStatus(Status::Idle);
  const bool isPemmi = who().characterName() == CharacterName::Pemmi;
  const char* const clips[] = {
      "Idle", "Idle", "Idle", "Idle", "Idle_EB", "Front_Hi", isPemmi ? "Brave" : "Zo_Brave", "Idle_New"};
  const double over = engine::clock().now() + IdleTime;
  constexpr std::size_t greeting = 5, humming = 6;
  // Two who wave at the same moment look like one.
  std::size_t next = isPemmi ? 3 : 0;
  do {
    const bool talks = next == greeting || next == humming;
    if (talks && who().isOnlooker()) {
      // He waits for his turn.
      co_await seconds(who().play("Idle"));
      continue;
    }
    isQuiet_ = !talks;
    if (next == greeting && who().isInScreen())
      AudioControlNewCC::Instance()->SetSpicificAudio(who().GetActivitySongWithPrefix("Hello4"), 0,
                                                      who().characterName());
    co_await seconds(who().play(clips[next]));
    isQuiet_ = true;
    next = (next + 1) % std::size(clips);
  } while (engine::clock().now() < over && !who().isInTheWay());
}

Sequence IdleWalkingActivity::walk() {
  const float x = placement().localPosition().x, aside = wayAside();
  const bool leaves = aside != 0, makesRoom = who().isInTheWay();
  right_ = x < Lawns::Instance()->width() / 2;
  if (makesRoom) right_ = restingPlace() > x;
  if (leaves) right_ = (aside > 0) == who().hasRoomAt(x + aside);
  if (isAtEnd()) right_ = !right_;
  // Who has never been grabbed waits for it at the house, where the child was shown how.
  const bool waits = right_ && who().characterName() == CharacterName::Zorbi &&
                     ChildValues::current->GetCurrentChildValueInt("IsIntroHandhelp") != 1;
  if (!leaves && (waits || isAtEnd())) co_return;
  happy_ = leaves || std::exchange(isHappyWalking, !isHappyWalking);
  const double over = engine::clock().now() + (makesRoom ? 0 : IdleTime);
  const auto goesOn = [&] {
    if (wayAside() != 0) return true;
    if (leaves) return false;
    constexpr float near = 30;
    return engine::clock().now() < over || !who().isInScreen() ||
           std::abs(restingPlace() - placement().localPosition().x) > near;
  };
  while (goesOn()) {
    who().setCurrentStatus(right_ ? (happy_ ? Status::HappyIdleWalkingLeft : Status::IdleWalkingLeft)
                                  : (happy_ ? Status::HappyIdleWalkingRight : Status::IdleWalkingRight));
    co_await seconds(step("Idle_To_"));
    moves_ = true;
    step("", "", true);
    std::optional<float> goal;
    const auto arrives = [&] {
      if (isAtEnd()) return true;
      if (leaves) return !goesOn();
      if (engine::clock().now() < over || !who().isInScreen() || wayAside() != 0) return false;
      if (!goal) goal = restingPlace();
      const float way = *goal - placement().localPosition().x;
      return right_ ? way <= 0 : way >= 0;
    };
    co_await engine::until(arrives);
    moves_ = false;
    co_await seconds(step("", "_R"));
    right_ = !right_;
    if (isAtEnd()) break;
  }
}

double IdleWalkingActivity::step(const char* before, const char* after, bool loop) const {
  // "Left" and "right" in their names are his own, who faces the child.
  const std::string kind = happy_ ? "Happy_Walk" : "Walk";
  return who().play("Common/" + kind + "/Zo_" + before + kind + (right_ ? "_Left" : "_Right") + after, loop);
}

bool IdleWalkingActivity::isAtEnd() const {
  if (wayAside() == 0 && who().isInScreen() && wayAside(right_ ? stride : -stride) != 0) return true;
  const float x = placement().localPosition().x;
  return right_ ? x > ends().right : x < ends().left;
}

Lawns::Span IdleWalkingActivity::ends() const {
  constexpr float fromHouse = 500, fromGate = 200;
  // Out of a picture he may go as far as he is seen at all.
  const float fromEdge = wayAside() != 0 ? 40 : 130;
  const Lawns::Span seen = Lawns::Instance()->seen();
  return {std::max(fromHouse, seen.left + fromEdge),
          std::min(Lawns::Instance()->width() - fromGate, seen.right - fromEdge)};
}

float IdleWalkingActivity::restingPlace() const {
  constexpr float furthest = 500;
  const Lawns& lawns = *Lawns::Instance();
  const float x = placement().localPosition().x;
  const Lawns::Span span = ends();
  const Object& line = *object().parent();
  const auto isBeforeToy = [&](float place) {
    // Where the child would set his friend down
    constexpr float tummy = 70, face = 120;
    const float feet = lawns.heightOf(line);
    return bool(
        GardenStateInfo::under(lawns.toScreen({place, feet + tummy}), lawns.toScreen({place, feet + face})));
  };
  const auto isFree = [&](float place) {
    return place >= span.left && place <= span.right && who().hasRoomAt(place) && !isBeforeToy(place) &&
           wayAside(place - x - stride) == 0 && wayAside(place - x + stride) == 0;
  };
  return lawns.clearPlace(line, x, furthest, &lawns.object(), isFree);
}

float IdleWalkingActivity::wayAside(float further) const {
  const Ref<TexturePainter>& board = TexturePainter::Instance();
  // Behind it he is in nobody's way.
  if (!board || object().parent() != Lawns::Instance()->BGLayer) return 0;
  return board->wayAside(placement().localPosition().x + further);
}

float IdleWalkingActivity::speed() const {
  // As his clips are drawn: Zorbi walks a little faster to the house.
  const bool hurries = !right_ && who().characterName() == CharacterName::Zorbi;
  const float pace = (happy_ ? 2.f : 1.f) + (hurries ? .2f : 0.f);
  return pace * engine::Placement::unitsPerWorld * placement().scale().x;
}

void IdleWalkingActivity::onFrame() {
  if (!moves_) return;
  Vec3 place = placement().localPosition();
  place.x += (right_ ? speed() : -speed()) * engine::clock().frameLength();
  placement().setLocalPosition(place);
}
