#pragma once

#include <deque>

#include "engine/object/Event.h"
#include "engine/ui/Graphic.h"
#include "engine/video/VideoStream.h"

namespace engine {

struct Voice;
class Texture;

/// Plays a video with its sound, as large as its rectangle lets it. It is read in the background first, and
/// decoded while it plays.
///
/// Picture and sound keep to real time, less what the app is paused. Switched off or inactive it stops.
class VideoPlayer : public Graphic {
 public:
  VideoPlayer();
  ~VideoPlayer() override;

  /// Another source ends the one that plays.
  void setFile(std::string path) { setSource({std::move(path), nullptr}); }
  const Asset<BytesAsset>& clip() const { return source_.clip; }
  void setClip(Asset<BytesAsset> clip) { setSource({"", std::move(clip)}); }

  /// Its length is known from then on.
  void prepare();
  bool isPrepared() const { return state_ != State::Stopped && state_ != State::Preparing; }
  /// From the start, as soon as it is prepared.
  void play();
  void pause();
  void resume();
  /// Nothing is seen any more, and it has to be prepared anew.
  void stop();
  bool isPlaying() const { return state_ == State::Playing; }
  /// Seconds into the video; at its end, all of it.
  double time() const;
  double length() const { return length_; }

  /// Hidden, it plays on. What was seen last doesn't come back with it.
  bool shown() const { return shown_; }
  void setShown(bool on);

  Event<> prepared, started, ended;
  /// It can't be played, and why.
  Event<std::string> failed;

  void draw(Mesh& mesh, float pixelsPerUnit) override;

 protected:
  void onFrame() override;
  void onInactive() override { stop(); }
  void onPause(bool paused) override;

 private:
  enum class State { Stopped, Preparing, Ready, Playing, Paused, Ended };
  /// What the background hands over when it has read the beginning.
  struct Opened;
  void setSource(VideoSource source);
  void take(Opened& opened);
  void begin();
  void halt();
  void goOn();
  void readAhead();

  VideoSource source_;
  State state_ = State::Stopped;
  long attempt_ = 0;  // what was asked for before the last stop isn't wanted any more
  bool playsSoon_ = false, reading_ = false, shown_ = true;
  double length_ = 0;
  double begun_ = 0;  // real time of the video's beginning; while it waits, how far it is
  std::shared_ptr<VideoStream> stream_;
  std::unique_ptr<SoundStream> sound_;
  std::shared_ptr<Voice> voice_;
  std::deque<VideoStream::Shot> coming_;
  PixelImage image_;  // to be drawn next
  std::shared_ptr<Texture> texture_;
};

}  // namespace engine
