#include "playareas/garden/activities/PianoActivity.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/time/Tween.h"
#include "playareas/garden/AudioControlNewCC.h"

using engine::seconds;

namespace {

constexpr int keys = 7, middle = 4;
constexpr float width = 96, depth = 6;
/// The tune's, and that of his hops.
constexpr double beat = .6;

/// Where he goes after each key of a verse: one to the left, one to the right, or he stays. At its end he is
/// where he was.
constexpr int fromLeft[] = {0, 1, 1, 1, 0, -1, 0, -1, -1};
constexpr int fromElsewhere[] = {0, -1, 1, 1, 0, -1, -1, 1, 0};

constexpr float placeOf(int key) { return static_cast<float>(key - middle) * width; }

}  // namespace

void PianoActivity::onCreate() { height_ = seat->placement().localPosition().y; }

void PianoActivity::chooseSeat(float x) {
  constexpr float aside = 100;
  KeyCount = x > aside ? 6 : x < -aside ? 1 : middle;
  fromLeft_ = KeyCount == 1;
  seat->placement().setLocalPosition({placeOf(KeyCount), height_});
}

Sequence PianoActivity::visit() {
  // It begins as he is let down; two beats later comes the first key.
  const bool first = std::exchange(BgPianoSound1, !BgPianoSound1);
  AudioControlNewCC::Instance()->SetSpicificAudio(first ? "BgPianoSound1" : "BgPianoSound2", 0,
                                                  rider().characterName());
  co_await play("Toy_Garden/Zo_Hanging_R");
  for (int verse = 0; verse < 2; ++verse) {
    jumpCount = 0;
    co_await play("Toy_Garden/Zo_Piano_Jump");
  }
  start(runOver(), "keys");
  co_await leave();
}

Sequence PianoActivity::leave() { return hopOff("Toy_Garden/Happy_Jumping", .3f, .2f, aside()); }

void PianoActivity::onEvent(const std::string& event) {
  if (event != "Play_Audio" || jumpCount == std::ssize(fromLeft)) return;
  AudioControlNewCC::Instance()->SetRandomAudioFromList("PianoActivity", 0, rider().characterName());
  start(strike(KeyCount), "keys");
  KeyCount += (fromLeft_ ? fromLeft : fromElsewhere)[jumpCount++];
  engine::tweenLocalX(seat, placeOf(KeyCount), beat).ease(engine::Ease::InOutQuart);
}

void PianoActivity::OnKeyClicked(Ref<Object> key) {
  if (!IsactivityFree()) return;
  constexpr std::string_view before = "piano-key-";
  const int number = key->name()[before.size()] - '0';
  AudioControlNewCC::Instance()->PlayClip("Keyboard_Key_W_" + std::to_string(number));
  start(strike(number), "keys");
}

Sequence PianoActivity::strike(int key) {
  constexpr double stays = .26;
  press(key, true);
  notes->children()[static_cast<std::size_t>(key - 1)]->get<engine::ParticleSystem>()->play();
  co_await seconds(stays);
  press(key, false);
}

void PianoActivity::press(int key, bool down) {
  const std::string name = "piano-key-" + std::to_string(key);
  const Ref<Object> lit = object().descendant(name + "-lit");
  lit->setActive(down);
  // It would shine out at the edges.
  object().descendant(name)->get<engine::Graphic>()->setAlpha(down ? 0.f : 1.f);
  const float low = down ? -depth : 0;
  lit->placement().setLocalPosition({0, low});
  engine::tweenLocalY(seat, height_ + low, .05);
  engine::tweenRotation(jaw, down ? -1.f : 0.f, down ? .1 : .25);
}

Sequence PianoActivity::runOver() {
  for (int key = 1; key <= keys; ++key) {
    start(strike(key), "keys");
    co_await seconds(.06);
  }
}

void PianoActivity::reset() {
  AudioControlNewCC::Instance()->StopCharacterAudioLoop(rider());
  stop("keys");
  engine::killTweens(seat);
  for (int key = 1; key <= keys; ++key) press(key, false);
}
