#pragma once

#include <memory>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/object/Component.h"

namespace engine {

struct Voice;

/// Where an object's sounds come from: one clip, which can be looped, paused and followed, and any number of
/// one-shots over it.
///
/// What plays and how far it is goes by game time, so that it is the same on every machine, with a sound card
/// or without. Switched off or inactive it is silent, and has to be told to play again afterwards.
class AudioSource : public Component {
 public:
  const Asset<AudioClip>& clip() const { return clip_; }
  /// Another clip, or none, ends the one that plays.
  void setClip(Asset<AudioClip> clip);
  /// 0 to 1, for the clip and all one-shots.
  float volume() const { return volume_; }
  void setVolume(float volume);
  bool loop() const { return loop_; }
  /// Switched off while it plays, the clip ends with its present pass.
  void setLoop(bool loop);

  /// From the start.
  void play();
  /// The clip waits where it is; one-shots go on.
  void pause();
  void resume();
  /// Ends one-shots too.
  void stop();
  /// Is the clip or a one-shot heard?
  bool isPlaying() const;
  /// Seconds into the clip; 0 when it neither plays nor waits.
  double time() const;

  /// Plays a clip over everything else. An absent one plays nothing.
  void playOneShot(const Asset<AudioClip>& clip);

 protected:
  void onInactive() override { stop(); }

 private:
  struct OneShot {
    std::shared_ptr<Voice> voice;
    double end;
  };
  enum class State { Stopped, Playing, Paused };
  bool clipPlays() const;
  void stopClip();
  void endLastPass();

  Asset<AudioClip> clip_;
  float volume_ = 1;
  bool loop_ = false;
  State state_ = State::Stopped;
  double start_ = 0;  // game time of the clip's beginning; while it waits, how far it is
  std::shared_ptr<Voice> voice_;
  std::vector<OneShot> oneShots_;
};

}  // namespace engine
