#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Keyframes.h"
#include "engine/render/Mesh.h"
#include "engine/render/Picture.h"

namespace engine {

/// A character as the asset builder hands it over: parts with joints and pictures, the motions that all
/// characters share, and the clips that are composed of them. Asked for as "characters/zorbi".
///
/// It is drawn on a canvas of its own, 600 by 800 with y down; the ground under its feet is at `ground`.
class SkeletonData {
 public:
  static constexpr Vec2 ground{300, 770};
  static constexpr std::size_t mostParts = 64;

  /// What motions change of a part: a turn about its joint (clockwise, in degrees), a shift, scales, which of
  /// its pictures is seen, and how far in front it is drawn.
  enum Property : std::uint8_t { Turn, ShiftX, ShiftY, Scale, ScaleX, ScaleY, Shape, Order, properties };
  using PartPose = std::array<float, properties>;
  struct Pose {
    std::array<PartPose, mostParts> parts;
    /// 1, or -1 when the whole figure is mirrored; in between while it turns round.
    float facing = 1;
  };

  struct Look {
    std::string shape;    // by which motions name it
    std::string picture;  // empty: nothing to see
    Rect place;           // on the character's canvas, by its upper left corner
  };
  struct Part {
    std::string name;
    int parent = -1;
    Vec2 joint;
    float order = 0;
    /// Motions are drawn for Zorbi; others have shorter legs or larger heads.
    float shiftScale = 1;
    std::vector<Look> looks;
  };
  struct Motion {
    std::string name;
    float length = 1;
    bool loops = false;
    std::vector<Track> tracks;
  };
  /// A piece of a motion within a clip.
  struct Phrase {
    enum class Kind : std::uint8_t {
      Follows,   // the figure does this and nothing else
      Replaces,  // over what it does: only the values named by the motion
      Adds,      // on top of what it does
    };
    Kind kind = Kind::Follows;
    std::uint16_t motion = 0;
    float begin = 0, length = 0;  // within the clip
    float from = 0, speed = 1;    // within the motion
    float blend = 0;              // seconds until the pose before it has faded
    bool mirrored = false;
    std::uint64_t parts = ~0ull;  // only these parts follow it, one bit each
    std::string voice{};          // it lasts as long as this sound, if there is one
  };
  struct Clip {
    std::string name;
    double length = 1;
    std::vector<Phrase> phrases;
    std::vector<KeyedEvent> events;
    std::string voice{};  // likewise; everything in the clip is stretched
  };

  /// Layout units for each unit of the canvas; friends and parents have their own size.
  float size = 1;
  std::vector<Part> parts;
  std::vector<Motion> motions;
  std::vector<Clip> clips;  // by name
  Phrase speech;            // moves the mouth while he speaks, over whatever he does

  /// Makes it ready to be posed. Throws DataError when something in it can't be played.
  void prepare();
  const Clip* clip(std::string_view name) const;
  /// How the character stands at a moment of a clip; without one, in its neutral pose.
  Pose pose(const Clip* clip, double time) const;
  /// Lays speech over a pose, `passed` seconds after it began.
  void speak(double passed, double length, Pose& pose) const;
  /// Moves a pose by a part of the way that leads from one pose to another.
  void lean(const Pose& from, const Pose& to, float part, Pose& pose) const;
  /// Adds the character to a mesh, its ground at 0, y up.
  void draw(const Pose& pose, Mesh& mesh, const Affine& place) const;
  /// Where each part stands: from the neutral canvas to the posed one.
  std::array<Affine, mostParts> place(const Pose& pose) const;
  /// The foremost part at a point, from the ground between his feet, y up; none beside him. His shadow isn't
  /// him.
  const Part* partAt(const Pose& pose, Vec2 point) const;

 private:
  friend struct AssetLoader<SkeletonData>;
  struct Drawn {
    Asset<Picture> picture;
    Rect rect;  // of what is drawn of it, y up
  };
  /// From the back to the front.
  std::array<std::uint8_t, mostParts> orderOf(const Pose& pose) const;
  void follow(const Clip& clip, std::size_t phrase, double time, Pose& pose) const;
  void play(const Phrase& phrase, double time, Pose& pose) const;
  void checkMotions() const;
  void checkClips() const;
  void loadPictures(const Bundle& bundle);
  void fitVoices(const Bundle& bundle);

  std::vector<std::vector<Drawn>> drawn_;        // of each part's looks
  std::array<std::uint8_t, mostParts> chain_{};  // parents before their children
};

/// A skeleton's file, as the builder writes it and the game reads it. Whatever is wrong in it is a DataError.
Bytes writeSkeleton(SkeletonData skeleton);
std::shared_ptr<SkeletonData> readSkeleton(const Bytes& file);

template <>
struct AssetLoader<SkeletonData> {
  static constexpr std::string_view kind = "skeleton";
  static constexpr Kept kept = Kept::WhileUsed;
  static std::shared_ptr<const SkeletonData> load(const Bundle& bundle, const AssetEntry& entry);
};

}  // namespace engine
