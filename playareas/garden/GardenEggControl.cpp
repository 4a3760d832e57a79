#include "playareas/garden/GardenEggControl.h"

#include "core/screens/PackedScreens.h"
#include "engine/object/Random.h"
#include "engine/time/DelayedCalls.h"
#include "localisation/sound/PlayOnce.h"

using namespace engine;

namespace {

const std::string clips = "Garden/Red_Egg_", events = "Game/Brimwell/";

/// The clip that belongs to an event; none where he has nothing to say to that friend.
std::string lineOf(std::string event, bool withPemmi) {
  event.erase(0, events.size());
  std::replace_if(
      event.begin(), event.end(), [](char c) { return c == ' ' || c == '-'; }, '_');
  if (event.starts_with("I_am_so_happy")) return (withPemmi ? "PM_" : "Egg_N_") + event;
  if (event.starts_with("Wave")) return (withPemmi ? "PM_" : "") + event;
  if (event == "Dance_2_Hand_1") event.back() = engine::random().coin() ? '1' : '2';
  return event;
}

}  // namespace

void GardenEggControl::onActive() {
  _eggSpine->completed.add(this, &GardenEggControl::hearEnd);
  _eggSpine->reached.add(this, &GardenEggControl::hear);
  repeat(*this, "CheckEggVisibilityAndSetVolume", 1, 1);
  go(idle());
}

void GardenEggControl::onInactive() {
  _eggSpine->completed.remove(this, &GardenEggControl::hearEnd);
  _eggSpine->reached.remove(this, &GardenEggControl::hear);
  cancel(*this, "CheckEggVisibilityAndSetVolume");
}

void GardenEggControl::OnEggTapped() {
  if (answers_) return;
  go(answer(_currentTouchAnimIndex));
  _currentTouchAnimIndex = (_currentTouchAnimIndex + 1) % 4;
}

void GardenEggControl::applaud() {
  constexpr int leap = 2;
  if (!answers_) go(answer(leap));
}

void GardenEggControl::OnEnterEggFunActivity(const std::string& characterAnimName) {
  withPemmi_ = characterAnimName.find("PM_") != std::string::npos;
  go(singAlong(characterAnimName.find("Wave Wave") != std::string::npos));
}

void GardenEggControl::TriggerIntruption() {
  object().get<AudioSource>()->stop();
  _currentTouchAnimIndex = 0;
  go(idle());
}

void GardenEggControl::CheckEggVisibilityAndSetVolume() {
  const Rect place = _eggSpine->placement().boundsIn(Lawns::Instance()->placement());
  const Lawns::Span seen = Lawns::Instance()->seen();
  const float x = Lawns::Instance()->fromScreen(placement().toScreen().apply({})).x;
  object().get<AudioSource>()->setVolume(x > seen.left - place.width && x < seen.right ? 1 : 0);
}

// What it does

void GardenEggControl::go(Sequence routine) {
  stop("now");
  start(std::move(routine), "now");
}

Sequence GardenEggControl::play(std::string clip) {
  clipEnded_ = false;
  _eggSpine->clear();
  _eggSpine->set(0, clips + clip, false);
  const auto over = [this] { return clipEnded_; };
  co_await until(over);
}

Sequence GardenEggControl::idle() {
  withPemmi_ = isEventAlreadyPlaying = answers_ = false;
  for (;;) {
    for (int breath = 0; breath < 4; ++breath) co_await play("Idle");
    co_await play("Idle_EB");
  }
}

Sequence GardenEggControl::answer(int which) {
  answers_ = true;
  if (which == 2) {
    co_await play("Jump_Happy");
  } else if (which == 3) {
    co_await play("Funny_Face_With_Hand");
    co_await play("Funny_Face_With_Hand_R");
  } else {
    const std::string clip = which == 0 ? "Dance_2_Hand" : "Dizziling";
    co_await play(clip + "_P");
    for (int turn = 0; turn < 3; ++turn) co_await play(clip);
    isEventAlreadyPlaying = false;
    co_await play(clip + "_R");
  }
  co_await idle();
}

Sequence GardenEggControl::singAlong(bool waves) {
  answers_ = true;
  if (waves) {
    co_await play("Wave Wave and say hello");
  } else {
    for (const char* part : {"01", "02", "03", "04", "05_06"})
      co_await play("I_am_so_happy_" + std::string(part));
  }
  co_await idle();
}

void GardenEggControl::hear(const AnimationEntry&, const std::string& event) {
  // Zorbi's laugh; Pemmi has her own.
  if (withPemmi_ && event == events + "Jump_HappySmiling_05-6") return;
  const std::string line = lineOf(event, withPemmi_);
  const bool once =
      event == events + "Dance_2_Hand_1" || event == events + "Dizziling" || event == events + "Jump_Happy";
  if (once && std::exchange(isEventAlreadyPlaying, true)) return;
  CheckEggVisibilityAndSetVolume();  // it may just have come into view
  start(playOnce(object().get<AudioSource>(), PlaceOfScreen(gardenScreen).bundle->load<AudioClip>(line)));
}
