/*
 * Plays a video as a graphic: tasks open the stream and read pictures ahead, onFrame moves due
 * ones from coming_ to image_, and draw writes that into a texture. prepare leads through take to
 * Ready, begin to Playing, and onFrame to Ended. begun_ is the clock's reading at the video's
 * start while it plays, but the time reached while it is paused. stop empties everything and
 * raises attempt_, so that results of tasks begun before it are dropped.
 */
#include "engine/video/VideoPlayer.h"

#include <algorithm>

#include "engine/audio/Mixer.h"
#include "engine/render/Texture.h"
#include "engine/time/Clock.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace {
/// Pictures that lie ready while it plays.
constexpr std::size_t ahead = 3;
}  // namespace

struct VideoPlayer::Opened {
  std::shared_ptr<VideoStream> stream;
  std::unique_ptr<SoundStream> sound;
  VideoStream::Shot first;
  std::string failure;

  static std::shared_ptr<Opened> open(const VideoSource& source) {
    auto opened = std::make_shared<Opened>();
    // An exception becomes text here, so that take can report it and raise failed.
    try {
      opened->stream = std::make_shared<VideoStream>(source);
      opened->sound = opened->stream->sound();
      opened->first = opened->stream->next(0);
    } catch (const std::exception& failure) {
      opened->failure = failure.what();
    }
    return opened;
  }
};

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

// What it does

void VideoPlayer::setSource(VideoSource source) {
  if (source == source_) return;
  stop();
  source_ = std::move(source);
}

void VideoPlayer::prepare() {
  if (state_ != State::Stopped) return;
  state_ = State::Preparing;
  tasks().run([source = source_] { return Opened::open(source); },
              Action<std::shared_ptr<Opened>>(bind([this, attempt = attempt_](const auto& opened) {
                if (attempt == attempt_) take(*opened);
              })));
}

void VideoPlayer::take(Opened& opened) {
  if (!opened.failure.empty()) {
    log::error(print(), ": ", opened.failure);
    // Stopped before listeners hear, so that one of them may start anew.
    stop();
    return failed.raise(opened.failure);
  }
  state_ = State::Ready;
  stream_ = std::move(opened.stream);
  sound_ = std::move(opened.sound);
  length_ = stream_->length();
  coming_.push_back(std::move(opened.first));
  prepared.raise();
  // A listener to prepared may have called play or stop, so the state is asked again.
  if (state_ == State::Ready && playsSoon_) begin();
}

void VideoPlayer::play() {
  if (!active()) return;
  if (state_ == State::Ready) return begin();
  // Playing, paused or ended, it starts over from nothing; still preparing, it only notes the
  // wish.
  if (state_ != State::Preparing) stop();
  playsSoon_ = true;
  prepare();
}

void VideoPlayer::begin() {
  state_ = State::Playing;
  begun_ = clock().realNow();
  if (sound_) voice_ = mixer().play(std::move(sound_), 1);
  started.raise();
}

void VideoPlayer::pause() {
  if (!isPlaying()) return;
  // Before the state changes, since time() answers by the state.
  halt();
  state_ = State::Paused;
  if (voice_) voice_->paused = true;
}

void VideoPlayer::resume() {
  if (state_ != State::Paused) return;
  goOn();
  state_ = State::Playing;
  if (voice_) voice_->paused = false;
}

void VideoPlayer::stop() {
  state_ = State::Stopped;
  ++attempt_;
  playsSoon_ = reading_ = false;
  length_ = 0;
  stream_ = nullptr;
  sound_ = nullptr;
  if (voice_) voice_->stopped = true;
  voice_ = nullptr;
  coming_.clear();
  image_ = {};
  texture_ = nullptr;
  redraw();
}

// Time

double VideoPlayer::time() const {
  if (state_ == State::Paused) return begun_;
  if (state_ == State::Ended) return length_;
  return isPlaying() ? std::min(clock().realNow() - begun_, length_) : 0;
}

void VideoPlayer::halt() { begun_ = time(); }
// Begun at 100 and halted at 107, begun_ is 7; going on at 150 makes it 143, so time() is 7 again.
void VideoPlayer::goOn() { begun_ = clock().realNow() - begun_; }

void VideoPlayer::onPause(bool paused) {
  if (isPlaying()) paused ? halt() : goOn();
}

void VideoPlayer::onFrame() {
  if (!isPlaying()) return;
  // Late pictures are skipped: of 1.00, 1.04 and 1.08 at time 1.05, the second is shown and the
  // third waits.
  for (; !coming_.empty() && coming_.front().time <= time(); coming_.pop_front()) {
    image_ = std::move(coming_.front().image);
    redraw();
  }
  readAhead();
  if (time() < length_) return;
  state_ = State::Ended;
  ended.raise();
}

void VideoPlayer::readAhead() {
  if (reading_ || coming_.size() >= ahead) return;
  reading_ = true;
  using Shot = std::shared_ptr<VideoStream::Shot>;
  // The task holds the stream itself, so stop can let go of it meanwhile.
  tasks().run(
      [stream = stream_, now = time()] { return std::make_shared<VideoStream::Shot>(stream->next(now)); },
      Action<Shot>(bind([this, attempt = attempt_](const Shot& shot) {
        if (attempt != attempt_) return;
        // After the last one there is nothing more to read.
        reading_ = shot->image.pixels.empty();
        if (!reading_) coming_.push_back(std::move(*shot));
      })));
}

// Looks

void VideoPlayer::setShown(bool on) {
  if (std::exchange(shown_, on) == on) return;
  image_ = {};
  texture_ = nullptr;
  redraw();
}

void VideoPlayer::draw(Mesh& mesh, float) {
  if (!shown_) return;
  // Taken out, so each picture is written to the texture once.
  if (const auto [width, height, pixels] = std::exchange(image_, {}); !pixels.empty()) {
    if (!texture_ || texture_->width() != width || texture_->height() != height)
      texture_ = std::make_shared<Texture>(width, height);
    texture_->write(0, 0, width, height, pixels);
  }
  if (!texture_) return;
  const Rect room = placement().rect();
  const Vec2 size{static_cast<float>(texture_->width()), static_cast<float>(texture_->height())};
  // 1920 by 1080 in a room of 400 by 400 becomes 400 by 225.
  const Vec2 fitting = size * std::min(room.width / size.x, room.height / size.y);
  const Vec2 low = room.center() - fitting * .5f;
  mesh.keep(texture_);
  mesh.quad(texture_.get(), {low.x, low.y, fitting.x, fitting.y}, {0, 0, 1, 1});
}

}  // namespace engine
