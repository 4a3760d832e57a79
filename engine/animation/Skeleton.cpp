/*
 * Plays a character's animations one after another and tells handlers how far they have come.
 * Setting or adding makes an entry with its clip and playhead; animate() moves the playhead by the
 * time that has passed and queues notices, which tellAll() hands out in order. What plays and what
 * is seen are held apart, so that a pose can outlive its animation. The pose is built in layers:
 * the clip's own, the easing from the pose before, then speech.
 */
#include "engine/animation/Skeleton.h"

#include <algorithm>

#include "engine/time/Clock.h"

namespace engine {

namespace {

/// Seconds from one animation into the next: too short to be noticed, long enough that nobody jerks.
constexpr double easing = .1;

}  // namespace

// Shared, because a queued notice, the pose that is seen and the loop in animate() may still hold
// it after another has taken its place.
struct Skeleton::Playing {
  AnimationEntry entry;
  /// None: a still pose in place of an animation that doesn't exist.
  const SkeletonData::Clip* clip = nullptr;
  Playhead head;
  bool begun = false;
  /// Replaced or cleared: nothing more is told of it.
  bool dropped = false;

  const std::vector<KeyedEvent>& events() const {
    static const std::vector<KeyedEvent> none;
    return clip ? clip->events : none;
  }
};

// What is played

bool Skeleton::has(std::string_view name) const { return data_ && data_->clip(name); }

double Skeleton::length(std::string_view name) const {
  const SkeletonData::Clip* clip = data_ ? data_->clip(name) : nullptr;
  return clip ? clip->length : 1;
}

std::shared_ptr<Skeleton::Playing> Skeleton::entry(int track, std::string_view name, bool loops) const {
  if (track != 0) throw std::logic_error("a skeleton has one track, number 0");
  auto made = std::make_shared<Playing>();
  made->entry = {std::string(name), length(name), loops};
  made->clip = data_ ? data_->clip(name) : nullptr;
  if (!made->clip) log::error(print(), " has no animation \"", name, "\"");
  return made;
}

void Skeleton::set(int track, std::string_view name, bool loops) {
  std::shared_ptr<Playing> next = entry(track, name, loops);
  const std::shared_ptr<Playing> before = playing_;
  // This marks the old entry as dropped, which silences its untold notices. Its interruption is
  // told nonetheless, and has to be queued before begin() queues the start of the new one.
  clear(track);
  if (before) note(News::Interrupted, before);
  begin(std::move(next));
  tellAll();
}

void Skeleton::add(int track, std::string_view name, bool loops) {
  std::shared_ptr<Playing> next = entry(track, name, loops);
  // While it animates it takes on what waits by itself, with the time that is left.
  if (playing_ && (animating_ || !playing_->head.atEnd())) {
    // A handler of `completed` that adds during animate() gets here although the playhead is at
    // its end; the loop there begins the entry in the same step.
    waiting_.push_back(std::move(next));
    return;
  }
  begin(std::move(next));
  tellAll();
}

void Skeleton::clear(int) {
  if (playing_) playing_->dropped = true;
  playing_ = nullptr;
  waiting_.clear();
}

AnimationEntry Skeleton::current(int) const { return playing_ ? playing_->entry : AnimationEntry(); }

void Skeleton::begin(std::shared_ptr<Playing> next) {
  playing_ = next;
  // Without this the next animate() would move the new entry on by time that passed before it
  // began.
  animatedAt_ = clock().now();
  show(std::move(next));
  if (active()) note(News::Started, playing_);
}

// Notifications

void Skeleton::note(News news, std::shared_ptr<Playing> about, std::size_t event) {
  if (news == News::Started) about->begun = true;
  untold_.push_back({news, std::move(about), event});
}

void Skeleton::tellAll() {
  // A handler that plays something comes back here. Its notices stay queued for the loop that is
  // already running, which keeps them in order.
  if (telling_) return;
  telling_ = true;
  for (; !untold_.empty() && active(); untold_.pop_front()) {
    const Notice notice = untold_.front();
    const AnimationEntry& entry = notice.about->entry;
    if (notice.news == News::Interrupted) {
      interrupted.raise(entry);
      continue;
    }
    if (notice.about->dropped) continue;
    if (notice.news == News::Started) started.raise(entry);
    if (notice.news == News::Reached) reached.raise(entry, notice.about->events()[notice.event].name);
    if (notice.news == News::Completed) completed.raise(entry);
  }
  untold_.clear();
  telling_ = false;
}

void Skeleton::animate() {
  double left = clock().now() - std::exchange(animatedAt_, clock().now());
  // Asked before the flags below fall, so that the first frame after speech or easing is drawn
  // once more, without them.
  if (shown_ && (talksFor_ > 0 || eases_)) redraw();
  if (clock().now() >= talksSince_ + talksFor_) talksFor_ = 0;
  if (clock().now() >= easesSince_ + easing) eases_ = false;
  if (!playing_) return;
  if (!playing_->begun) note(News::Started, playing_);  // it was set while nothing could play
  if (shown_ && !playing_->head.atEnd()) redraw();
  animating_ = true;
  while (playing_ && active()) {
    const std::shared_ptr<Playing> one = playing_;
    const Playhead::Stop stop = one->head.go(left, one->events(), one->entry.length);
    if (stop == Playhead::Stop::Event) note(News::Reached, one, one->head.event());
    if (stop == Playhead::Stop::End) note(News::Completed, one);
    tellAll();
    if (playing_ != one)
      left = 0;  // a handler has begun something else, now
    else if (stop == Playhead::Stop::Nothing)
      break;
    else if (stop == Playhead::Stop::End && !waiting_.empty()) {
      std::shared_ptr<Playing> next = std::move(waiting_.front());
      waiting_.pop_front();
      begin(std::move(next));
    } else if (stop == Playhead::Stop::End && one->entry.loop)
      one->head.rewind();
  }
  animating_ = false;
}

// Looks

void Skeleton::setData(Asset<SkeletonData> data) {
  // The entries point to clips inside the old data, so what plays, waits or is seen goes before
  // the data does. The kept easing poses belong to the old parts as well.
  clear();
  seen_ = nullptr;
  eases_ = false;
  redraw();
  data_ = std::move(data);
}

void Skeleton::setZoom(float zoom) {
  zoom_ = zoom;
  redraw();
}

void Skeleton::setShown(bool on) {
  shown_ = on;
  redraw();
}

void Skeleton::talk(double seconds) {
  talksSince_ = clock().now();
  talksFor_ = seconds;
}

SkeletonData::Pose Skeleton::plainPose() const {
  return seen_ ? data_->pose(seen_->clip, seen_->head.time()) : data_->pose(nullptr, 0);
}

void Skeleton::show(std::shared_ptr<Playing> next) {
  // What nobody has seen yet leaves no trace.
  const bool wasSeen = data_ && active() && shown_ && (eases_ || (seen_ && seen_->head.time() > 0));
  // The order counts: the pose before is taken while `seen_` is still the old entry, the new one's
  // first pose only after the exchange. A change in the middle of an easing thus goes on from the
  // half-eased pose.
  if (wasSeen) before_ = easedPose();
  seen_ = std::move(next);
  if (wasSeen) first_ = plainPose();
  eases_ = wasSeen;
  easesSince_ = clock().now();
  redraw();
}

SkeletonData::Pose Skeleton::easedPose() const {
  SkeletonData::Pose pose = plainPose();
  // Falls from 1 to 0 within `easing`, and the cubic flattens both ends: after .025 s `left` is
  // .75 and the weight .84. At the start the weight is 1, and the whole difference added to the
  // first pose gives the pose before.
  const auto left = static_cast<float>(1 - (clock().now() - easesSince_) / easing);
  if (eases_ && left > 0) data_->lean(first_, before_, left * left * (3 - 2 * left), pose);
  return pose;
}

std::string Skeleton::partAt(Vec2 point, const std::vector<std::string>& wanted) const {
  if (!data_ || !shown_) return "";
  const SkeletonData::Part* part = data_->partAt(pose(), point * (1 / (zoom_ * data_->size)));
  const auto isWanted = [&] {
    return wanted.empty() || std::find(wanted.begin(), wanted.end(), part->name) != wanted.end();
  };
  while (part && !isWanted())
    part = part->parent < 0 ? nullptr : &data_->parts[static_cast<std::size_t>(part->parent)];
  return part ? part->name : "";
}

SkeletonData::Pose Skeleton::pose() const {
  SkeletonData::Pose pose = easedPose();
  if (const double passed = clock().now() - talksSince_; passed < talksFor_)
    data_->speak(passed, talksFor_, pose);
  return pose;
}

void Skeleton::draw(Mesh& mesh, float) {
  if (!shown_ || !data_) return;
  const float unit = zoom_ * data_->size;
  data_->draw(pose(), mesh, Affine::scale({unit, unit}));
}

void Skeleton::onCreate() {
  if (!playing_ && !animation.empty()) set(0, animation, loop);
}

void Skeleton::onActive() {
  // Time spent inactive is not made up for, and an easing from before it isn't continued.
  animatedAt_ = clock().now();
  eases_ = false;
  animations().join(*this);
}

void Skeleton::onInactive() { animations().leave(*this); }

}  // namespace engine
