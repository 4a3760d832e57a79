#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Animations.h"
#include "engine/animation/SkeletonData.h"
#include "engine/object/Event.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// An animation that a skeleton plays, has played or will play.
struct AnimationEntry {
  std::string name;
  double length = 0;
  bool loop = false;
};

/// A character on a canvas, standing on its rectangle's pivot. Modes, toys and the menu tell it what to play
/// and go on when it says that this is over.
///
/// What it shows is the neutral pose plus the present animation, into which it eases from the pose before. An
/// animation that doesn't exist is logged and replaced by a still pose of 1 s, so that whoever waits for its
/// end goes on.
///
/// Of an entry it tells the start, its events and the end, or that another has interrupted it; that comes
/// before the other one's start. Each notification goes to all handlers, in the order added, before the next
/// one. Handlers may play, clear, add and remove whatever they like: what that causes is told after them.
/// While the skeleton is inactive it stands still and tells nothing.
class Skeleton : public Graphic, public Animated {
 public:
  /// An entry begins to play.
  Event<const AnimationEntry&> started;
  /// It has been played to its end; a loop says so after every pass.
  Event<const AnimationEntry&> completed;
  /// `set` has put another one in its place, without a `clear` before. The new one is there already.
  Event<const AnimationEntry&> interrupted;
  /// One of its own events has come, told by name.
  Event<const AnimationEntry&, const std::string&> reached;

  /// What it plays at first, unless somebody has told it otherwise before.
  std::string animation;
  bool loop = true;

  // A skeleton has one track, number 0.
  /// Plays this from its start at once, in place of all that plays or waits.
  void set(int track, std::string_view animation, bool loop);
  /// Plays it once the one before has ended; a loop ends with its present pass.
  void add(int track, std::string_view animation, bool loop);
  /// Nothing plays any more, and nobody is told. The last pose stays.
  void clear(int track = 0);
  /// What plays, or has ended and keeps its last pose; without one, no name and length 0.
  AnimationEntry current(int track = 0) const;
  SkeletonData::Pose pose() const;
  /// What of him is at a point of his rectangle (see `Canvases::toLocal`), in the present pose: a part by its
  /// name in rig.md, or the next one that it hangs on and that is `wanted`. With "head" and "body" an eye is
  /// "head", a paw "body". Nothing beside him.
  std::string partAt(Vec2 point, const std::vector<std::string>& wanted = {}) const;
  /// His mouth moves for as long as a voice speaks, over whatever he does.
  void talk(double seconds);

  bool has(std::string_view animation) const;
  double length(std::string_view animation) const;

  const Asset<SkeletonData>& data() const { return data_; }
  void setData(Asset<SkeletonData> data);
  /// Layout units for each unit of the drawing, on top of the object's own scale.
  float zoom() const { return zoom_; }
  void setZoom(float zoom);
  /// Hidden, it is not drawn, but goes on playing and telling.
  bool shown() const { return shown_; }
  void setShown(bool on);

  void animate() override;
  void draw(Mesh& mesh, float pixelsPerUnit) override;

 protected:
  void onCreate() override;
  void onActive() override;
  void onInactive() override;

 private:
  struct Playing;
  enum class News { Started, Reached, Completed, Interrupted };
  struct Notice {
    News news;
    std::shared_ptr<const Playing> about;
    std::size_t event = 0;
  };
  std::shared_ptr<Playing> entry(int track, std::string_view name, bool loops) const;
  void begin(std::shared_ptr<Playing> next);
  /// Puts this in the place of what is seen.
  void show(std::shared_ptr<Playing> next);
  SkeletonData::Pose plainPose() const;
  SkeletonData::Pose easedPose() const;
  void note(News news, std::shared_ptr<Playing> about, std::size_t event = 0);
  void tellAll();

  Asset<SkeletonData> data_;
  float zoom_ = 1;
  bool shown_ = true;
  std::shared_ptr<Playing> playing_;  // or has ended and is still the present one
  std::shared_ptr<Playing> seen_;     // whose pose is shown, also after a clear
  std::deque<std::shared_ptr<Playing>> waiting_;
  std::deque<Notice> untold_;
  bool telling_ = false, animating_ = false;
  double animatedAt_ = 0;
  double talksSince_ = 0, talksFor_ = 0;
  /// When another animation came: the pose until then, and that with which the new one begins.
  double easesSince_ = 0;
  bool eases_ = false;
  SkeletonData::Pose before_, first_;
};

}  // namespace engine
