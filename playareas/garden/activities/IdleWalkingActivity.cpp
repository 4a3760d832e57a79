#include "playareas/garden/activities/IdleWalkingActivity.h"

#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "playareas/garden/AudioControlNewCC.h"
#include "playareas/garden/Lawns.h"
#include "playareas/garden/characters/CharacterDragControl.h"
#include "playareas/garden/drawing/TexturePainter.h"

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
  // Two who wave at the same moment would talk at once.
  for (std::size_t i = isPemmi ? 3 : 0; engine::clock().now() < over; i = (i + 1) % std::size(clips)) {
    // Nor does he greet and hum while the other one sings or calls.
    const bool hasVoice = i == 5 || i == 6;
    const char* const clip = hasVoice && who().isOnlooker() ? "Idle" : clips[i];
    if (clip == std::string_view("Front_Hi") && who().isInScreen())
      AudioControlNewCC::Instance()->SetSpicificAudio(who().GetActivitySongWithPrefix("Hello4"), 0,
                                                      who().characterName());
    co_await seconds(who().play(clip));
  }
}

Sequence IdleWalkingActivity::walk() {
  const float x = placement().localPosition().x, aside = wayAside();
  const bool leaves = aside != 0;
  right_ = leaves ? (aside > 0) == who().hasRoomAt(x + aside) : x < Lawns::Instance()->width() / 2;
  if (isAtEnd()) right_ = !right_;
  // Who has never been grabbed waits for it at the house, where the child was shown how.
  const bool waits = right_ && who().characterName() == CharacterName::Zorbi &&
                     engine::preferences().number("IsIntroHandhelp") != 1;
  if (!leaves && (waits || isAtEnd())) co_return;
  happy_ = leaves || std::exchange(isHappyWalking, !isHappyWalking);
  const double over = engine::clock().now() + IdleTime;
  const auto goesOn = [&] {
    if (wayAside() != 0) return true;
    if (leaves) return false;
    return engine::clock().now() < over || !who().isInScreen() ||
           !who().hasRoomAt(placement().localPosition().x);
  };
  while (goesOn()) {
    who().setCurrentStatus(right_ ? (happy_ ? Status::HappyIdleWalkingLeft : Status::IdleWalkingLeft)
                                  : (happy_ ? Status::HappyIdleWalkingRight : Status::IdleWalkingRight));
    co_await seconds(step("Idle_To_"));
    moves_ = true;
    const double round = step("", "", true);
    const auto arrives = [&] { return isAtEnd() || !goesOn(); };
    if (leaves)
      co_await engine::until(arrives);
    else
      do co_await seconds(round);
      while (!arrives());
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
  constexpr float fromHouse = 500, fromGate = 200, stride = 150;
  // Out of a picture he may go as far as he is seen at all.
  const bool leaves = wayAside() != 0;
  const float fromEdge = leaves ? 40 : 130;
  if (!leaves && who().isInScreen() && wayAside(right_ ? stride : -stride) != 0) return true;
  const float x = placement().localPosition().x;
  const Lawns::Span seen = Lawns::Instance()->seen();
  return right_ ? x > std::min(Lawns::Instance()->width() - fromGate, seen.right - fromEdge)
                : x < std::max(fromHouse, seen.left + fromEdge);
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
