#include "playareas/garden/activities/IdleWalkingActivity.h"

#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/characters/CharacterDragControl.h"

using engine::seconds;

namespace {

/// So long he stands, and so long he walks.
constexpr double IdleTime = 15;

}  // namespace

void IdleWalkingActivity::begin() {
  end();
  start(live(), "live");
}

void IdleWalkingActivity::end() {
  stop("live");
  moves_ = false;
}

ICharacter& IdleWalkingActivity::who() const { return *object().get<CharacterDragControl>(); }

Sequence IdleWalkingActivity::live() {
  for (;;) {
    co_await rest();
    co_await walk();
  }
}

Sequence IdleWalkingActivity::rest() {
  who().setCurrentStatus(Status::Idle);
  const bool isPemmi = who().characterName() == CharacterName::Pemmi;
  const char* const clips[] = {
      "Idle", "Idle", "Idle", "Idle", "Idle_EB", "Front_Hi", isPemmi ? "Brave" : "Zo_Brave", "Idle_New"};
  const double over = engine::clock().now() + IdleTime;
  // Two who wave at the same moment would talk at once.
  for (std::size_t i = isPemmi ? 3 : 0; engine::clock().now() < over; i = (i + 1) % std::size(clips)) {
    if (clips[i] == std::string_view("Front_Hi") && who().isInScreen())
      AudioControlNewCC::Instance()->SetSpicificAudio(who().GetActivitySongWithPrefix("Hello4"), 0,
                                                      who().characterName());
    co_await seconds(who().play(clips[i]));
  }
}

Sequence IdleWalkingActivity::walk() {
  right_ = placement().localPosition().x < Lawns::Instance()->width() / 2;
  if (isAtEnd()) right_ = !right_;
  // Who has never been grabbed waits for it at the house, where the child was shown how.
  const bool waits = right_ && who().characterName() == CharacterName::Zorbi &&
                     engine::preferences().number("IsIntroHandhelp") != 1;
  if (waits) co_return;
  happy_ = std::exchange(isHappyWalking, !isHappyWalking);
  const double over = engine::clock().now() + IdleTime;
  const auto goesOn = [&] {
    return engine::clock().now() < over || !who().isInScreen() ||
           !who().hasRoomAt(placement().localPosition().x);
  };
  for (; goesOn(); right_ = !right_) {
    who().setCurrentStatus(right_ ? (happy_ ? Status::HappyIdleWalkingLeft : Status::IdleWalkingLeft)
                                  : (happy_ ? Status::HappyIdleWalkingRight : Status::IdleWalkingRight));
    co_await seconds(step("Idle_To_"));
    moves_ = true;
    const double round = step("", "", true);
    do {
      co_await seconds(round);
    } while (goesOn() && !isAtEnd());
    moves_ = false;
    co_await seconds(step("", "_R"));
  }
}

double IdleWalkingActivity::step(const char* before, const char* after, bool loop) const {
  // "Left" and "right" in their names are his own, who faces the child.
  const std::string kind = happy_ ? "Happy_Walk" : "Walk";
  return who().play("Common/" + kind + "/Zo_" + before + kind + (right_ ? "_Left" : "_Right") + after, loop);
}

bool IdleWalkingActivity::isAtEnd() const {
  constexpr float fromHouse = 500, fromGate = 200, fromEdge = 130;
  const float x = placement().localPosition().x;
  const Lawns::Span seen = Lawns::Instance()->seen();
  return right_ ? x > std::min(Lawns::Instance()->width() - fromGate, seen.right - fromEdge)
                : x < std::max(fromHouse, seen.left + fromEdge);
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
