#include "tools/play/Diary.h"

#include <cstdio>
#include <map>

#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "localisation/sound/BackgroundMusicController.h"

using namespace engine;

namespace {

Ref<BackgroundMusicController> sounds() {
  return BackgroundMusicController::HasInstance() ? BackgroundMusicController::Instance() : nullptr;
}

std::string kindOf(const AudioSource& source) {
  const Ref<BackgroundMusicController> known = sounds();
  if (known && known->BackgroundSource == &source) return "music ";
  return known && (known->_Vocals == &source || known->_Motivational == &source) ? "voice " : "sound ";
}

}  // namespace

/// Stands in the world and looks at it.
class Diary::Eye : public Component {
 public:
  void watch(const Diary& diary) {
    diary_ = &diary;
    StackManager::OnScreenStatusUpdatedEvent.add(this, &Eye::onScreen);
    InputController::OnGateEvent.add(this, &Eye::onGate);
  }

 protected:
  void onFrame() override {
    for (const Ref<Skeleton>& character : world().all<Skeleton>())
      if (Ref<Skeleton>& known = known_[character.get()]; !known) follow(known = character);
    const Ref<BackgroundMusicController> music = sounds();
    const bool isHeard = music && music->BackgroundSource && music->BackgroundSource->isPlaying() &&
                         music->BackgroundSource->volume() > 0;
    if (std::exchange(hasMusic_, isHeard) != isHeard) diary_->write(isHeard ? "music" : "no music");
  }

 private:
  void onScreen(bool, std::string screen) {
    if (std::exchange(screen_, screen) != screen) diary_->write("screen " + screen);
  }
  void onGate(bool isOpen) {
    if (std::exchange(isOpen_, isOpen) != isOpen) diary_->write(isOpen ? "may touch" : "may not touch");
  }
  void follow(const Ref<Skeleton>& character) {
    const std::string who = character->object().name() + ": ";
    if (!character->current().name.empty()) diary_->write(who + character->current().name);
    character->started.add(bind([this, character, who](const AnimationEntry& clip) {
      if (character->shown()) diary_->write(who + clip.name);
    }));
  }

  const Diary* diary_ = nullptr;
  std::map<const Skeleton*, Ref<Skeleton>> known_;
  std::string screen_;
  bool isOpen_ = InputController::canInput(), hasMusic_ = false;
};

Diary::Diary(Writes writes)
    : writes_(std::move(writes)),
      begun_(engine::clock().now()),
      eye_(Object::make("Diary")->add<Eye>()),
      ear_([this](const AudioSource& source, const AudioClip& clip) {
        if (source.volume() > 0) write(kindOf(source) + clip.name());
      }) {
  world().keep(eye_->object());
  eye_->watch(*this);
}

Diary::~Diary() {
  if (eye_) destroyNow(eye_->object());
}

std::string Diary::written(double time, const std::string& line) {
  char seconds[32];
  std::snprintf(seconds, sizeof seconds, "%8.2f  ", time);
  return seconds + line + "\n";
}

double Diary::time() const { return engine::clock().now() - begun_; }

void Diary::write(const std::string& line) const { writes_(time(), line); }
