/*
 * Turns a character's parts, motions and clips into poses, and poses into pictures. prepare()
 * checks the tables and sorts the parts, and posing relies on that order and on the checked
 * indexes. pose() starts from the neutral figure, lays the current phrase on it, faded over the
 * one before, then the phrases that lie on top. place() makes a transform for each part of it,
 * which drawing and hit testing share, so that a touch meets what is seen. Loading fetches the
 * pictures and stretches clips to their voices.
 */
#include "engine/animation/SkeletonData.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/audio/AudioClip.h"
#include "engine/object/Log.h"

namespace engine {

namespace {

// Scales rest at 1, the other values that can be added rest at 0; play() needs this to find what a
// motion adds.
constexpr bool isScale(int property) {
  return property == SkeletonData::Scale || property == SkeletonData::ScaleX ||
         property == SkeletonData::ScaleY;
}
constexpr bool jumps(int property) {
  return property == SkeletonData::Shape || property == SkeletonData::Order;
}

/// Linear, but for what can't be mixed: that is taken at once.
void blend(SkeletonData::PartPose& pose, const SkeletonData::PartPose& before, float part) {
  for (int property = 0; property < SkeletonData::properties; ++property)
    if (!jumps(property)) pose[property] = mix(before[property], pose[property], part);
}

/// A pack's figures have their pictures, and some lines, from the game itself.
template <class T>
Asset<T> find(const Bundle& bundle, const std::string& name) {
  Asset<T> own = bundle.load<T>(name);
  return own || &bundle == &resources() ? own : resources().load<T>(name);
}

}  // namespace

void SkeletonData::prepare() {
  // Poses, places and the chain are arrays of this fixed size, and a phrase has one bit for each
  // part.
  if (parts.size() > mostParts) throw DataError("a skeleton with too many parts");
  std::vector<bool> placed(parts.size());
  // Goes over the parts until each has been placed after its parent: if part 0 hangs on part 1 and
  // that on nothing, the first pass takes 1 and the second 0. A pass that places none means a
  // circle or a parent out of range.
  for (std::size_t next = 0; next < parts.size();) {
    const std::size_t before = next;
    for (std::size_t i = 0; i < parts.size(); ++i) {
      const int parent = parts[i].parent;
      if (placed[i] || parent >= static_cast<int>(parts.size())) continue;
      if (parent >= 0 && !placed[static_cast<std::size_t>(parent)]) continue;
      placed[i] = true;
      chain_[next++] = static_cast<std::uint8_t>(i);
    }
    if (next == before) throw DataError("a skeleton with parts that hang on nothing");
  }
  checkMotions();
  checkClips();
}

void SkeletonData::checkMotions() const {
  for (const Motion& motion : motions) {
    // play() divides by this length when a motion loops.
    if (motion.length < .01f) throw DataError("a motion without length");
    for (const Track& track : motion.tracks)
      if (track.part >= parts.size() || track.property >= properties || track.curve.empty())
        throw DataError("a motion of something that isn't there");
  }
}

void SkeletonData::checkClips() const {
  const auto follows = [](const Phrase& phrase) { return phrase.kind == Phrase::Kind::Follows; };
  const auto byTime = [](const auto& a, const auto& b) { return a.time < b.time; };
  const auto byBegin = [](const Phrase& a, const Phrase& b) { return a.begin < b.begin; };
  for (const Clip& clip : clips) {
    const auto fault = [&](const char* what) { throw DataError("clip \"" + clip.name + "\" " + what); };
    if (!(clip.length >= .01 && clip.length <= 600)) fault("is too short or too long");
    // pose() takes the first phrase without looking and steps on only while the next one follows
    // and has begun, so these phrases must stand first and in order of time.
    if (clip.phrases.empty() || !follows(clip.phrases.front())) fault("has nothing to play");
    const auto over = std::partition_point(clip.phrases.begin(), clip.phrases.end(), follows);
    if (!std::is_partitioned(clip.phrases.begin(), clip.phrases.end(), follows) ||
        !std::is_sorted(clip.phrases.begin(), over, byBegin))
      fault("has phrases out of order");
    for (const Phrase& phrase : clip.phrases)
      if (phrase.motion >= motions.size() || phrase.blend < 0) fault("has a phrase that can't be played");
    if (!std::is_sorted(clip.events.begin(), clip.events.end(), byTime)) fault("has events out of order");
    if (!clip.events.empty() && !(clip.events.front().time >= 0 && clip.events.back().time <= clip.length))
      fault("has an event outside its length");
  }
  // Finds neighbours that don't strictly rise, so that a name that occurs twice is refused as
  // well; clip() searches by halves and needs this.
  const auto byName = [](const Clip& a, const Clip& b) { return a.name >= b.name; };
  if (std::adjacent_find(clips.begin(), clips.end(), byName) != clips.end())
    throw DataError("a skeleton with clips out of order");
}

const SkeletonData::Clip* SkeletonData::clip(std::string_view name) const {
  const auto found = std::lower_bound(clips.begin(), clips.end(), name,
                                      [](const Clip& clip, std::string_view n) { return clip.name < n; });
  return found != clips.end() && found->name == name ? &*found : nullptr;
}

SkeletonData::Pose SkeletonData::pose(const Clip* clip, double time) const {
  Pose pose;
  for (std::size_t i = 0; i < parts.size(); ++i) pose.parts[i] = {0, 0, 0, 1, 1, 1, 0, parts[i].order};
  if (!clip) return pose;
  // The last following phrase that has begun counts: with begins at 0, 2 and 5, time 3 gives the
  // one at 2.
  std::size_t main = 0;
  while (main + 1 < clip->phrases.size() && clip->phrases[main + 1].kind == Phrase::Kind::Follows &&
         clip->phrases[main + 1].begin <= time)
    ++main;
  follow(*clip, main, time, pose);
  for (const Phrase& phrase : clip->phrases)
    if (phrase.kind != Phrase::Kind::Follows && phrase.begin <= time && time < phrase.begin + phrase.length)
      play(phrase, time, pose);
  return pose;
}

void SkeletonData::speak(double passed, double length, Pose& pose) const {
  Phrase phrase = speech;
  phrase.length = static_cast<float>(length);
  // checkClips() doesn't look at `speech`, so its motion is tested here.
  if (phrase.motion < motions.size() && passed < length) play(phrase, passed, pose);
}

void SkeletonData::follow(const Clip& clip, std::size_t number, double time, Pose& pose) const {
  const Phrase& phrase = clip.phrases[number];
  const Pose neutral = pose;
  play(phrase, time, pose);
  pose.facing = phrase.mirrored ? -1 : 1;
  // This also keeps a blend of 0 from being divided by.
  if (number == 0 || time >= phrase.begin + phrase.blend) return;
  Pose before = neutral;
  // The phrase before is held at the moment this one began, and is itself still mixed with its
  // predecessor if its own blend wasn't over then; hence the recursion.
  follow(clip, number - 1, phrase.begin, before);
  // At .25 the parts are mixed by a quarter, while a figure turning from 1 to -1 has a facing of
  // .71; halfway it is 0, seen from the edge.
  const float part = static_cast<float>(time - phrase.begin) / phrase.blend;
  for (std::size_t i = 0; i < parts.size(); ++i) blend(pose.parts[i], before.parts[i], part);
  // A figure turns round like a card.
  pose.facing = mix(before.facing, pose.facing, (1 - std::cos(part * std::numbers::pi_v<float>)) / 2);
}

void SkeletonData::play(const Phrase& phrase, double time, Pose& pose) const {
  const Motion& motion = motions[phrase.motion];
  const float passed = static_cast<float>(time) - phrase.begin;
  float at = phrase.from + passed * phrase.speed;
  // A loop wraps, also below 0: with length 2, 5 becomes 1 and -.5 becomes 1.5. Without a loop the
  // motion stays at its end.
  at =
      motion.loops ? at - motion.length * std::floor(at / motion.length) : std::clamp(at, 0.f, motion.length);
  // What lies over the figure comes and goes gently.
  const bool fades = phrase.kind != Phrase::Kind::Follows && phrase.blend > 0;
  // With a blend of .2 and a length of 1 this is .5 at .1 and again at .9. A phrase shorter than
  // two blends never gets to 1.
  const float strength =
      fades ? std::min({1.f, passed / phrase.blend, (phrase.length - passed) / phrase.blend}) : 1;
  for (const Track& track : motion.tracks) {
    if (!(phrase.parts >> track.part & 1)) continue;
    float& value = pose.parts[track.part][track.property];
    const float next = track.curve.at(at);
    // What is added counts from the resting value: a scale of 1.2 at strength .5 adds .1.
    if (phrase.kind == Phrase::Kind::Adds)
      value += jumps(track.property) ? 0 : (next - (isScale(track.property) ? 1 : 0)) * strength;
    else
      value = jumps(track.property) ? next : mix(value, next, strength);
  }
}

void SkeletonData::lean(const Pose& from, const Pose& to, float part, Pose& pose) const {
  for (std::size_t i = 0; i < parts.size(); ++i)
    for (int property = 0; property < properties; ++property) {
      // Part of this difference is added to `pose`, which thus keeps its own movement while it is
      // eased. The remainder below brings a turn to within half a circle: 350 becomes -10.
      float way = to.parts[i][property] - from.parts[i][property];
      // Whoever has turned a somersault doesn't turn it back.
      if (property == Turn) way = std::remainder(way, 360.f);
      // Whoever comes from somewhere else isn't seen flying there.
      if ((property == ShiftX || property == ShiftY) && std::abs(way) > 150) way = 0;
      if (!jumps(property)) pose.parts[i][property] += way * part;
    }
  pose.facing += (to.facing - from.facing) * part;
}

std::array<Affine, SkeletonData::mostParts> SkeletonData::place(const Pose& pose) const {
  std::array<Affine, mostParts> places;
  // Mirrors about the ground's x, which stays put: at -1, x becomes 600 - x.
  const Affine mirror{pose.facing, 0, 0, 1, ground.x * (1 - pose.facing), 0};
  for (std::size_t i = 0; i < parts.size(); ++i) {
    const Part& part = parts[chain_[i]];
    const PartPose& p = pose.parts[chain_[i]];
    // y points down here, so that a positive turn is clockwise.
    const Affine turn = Affine::turn(p[Turn]);
    const Vec2 scale = Vec2{p[ScaleX], p[ScaleY]} * p[Scale];
    const Vec2 joint = part.joint + Vec2{p[ShiftX], p[ShiftY]} * part.shiftScale;
    // Read from the right: the joint goes to the origin, scale and turn act about it, then it
    // moves to its shifted place and on with the parent, whose place the chain has already filled
    // in.
    places[chain_[i]] = (part.parent < 0 ? mirror : places[static_cast<std::size_t>(part.parent)]) *
                        Affine::move(joint) * turn * Affine::scale(scale) * Affine::move(part.joint * -1);
  }
  return places;
}

std::array<std::uint8_t, SkeletonData::mostParts> SkeletonData::orderOf(const Pose& pose) const {
  std::array<std::uint8_t, mostParts> order;
  std::iota(order.begin(), order.end(), std::uint8_t{0});
  // std::sort may swap equal elements, so the index decides between parts of the same order and
  // their sequence stays the same from frame to frame.
  std::sort(order.begin(), order.begin() + static_cast<std::ptrdiff_t>(parts.size()),
            [&](std::uint8_t a, std::uint8_t b) {
              const float first = pose.parts[a][Order], second = pose.parts[b][Order];
              return first != second ? first < second : a < b;
            });
  return order;
}

const SkeletonData::Part* SkeletonData::partAt(const Pose& pose, Vec2 point) const {
  const auto places = place(pose);
  const Vec2 onCanvas{ground.x + point.x, ground.y - point.y};
  const auto order = orderOf(pose);
  for (std::size_t left = parts.size(); left-- > 0;) {
    const std::uint8_t i = order[left];
    const Part& part = parts[i];
    const auto look = static_cast<std::size_t>(std::max(0.f, pose.parts[i][Shape]));
    if (look >= part.looks.size() || part.looks[look].picture.empty() || part.name == "shadow") continue;
    // Parts are round: the corners of their pictures are empty.
    const Rect& box = part.looks[look].place;
    // The point is taken back to the neutral canvas, where the looks are placed, and measured
    // against the ellipse that fills the box. In a box of 100 by 60, a point 40 and 24 from the
    // middle gives .57 and misses.
    const Vec2 away = places[i].inverse().apply(onCanvas) - box.center();
    if (std::hypot(away.x / box.width, away.y / box.height) <= .5f) return &part;
  }
  return nullptr;
}

void SkeletonData::draw(const Pose& pose, Mesh& mesh, const Affine& place) const {
  const auto places = this->place(pose);
  // With y turned up, the ground at (300, 770) is at (300, -770), and this move brings it to 0.
  // The sign changes of b, c and ty below turn y over in the part's transform to match.
  const Affine toGround = place * Affine::move({-ground.x, ground.y});
  const auto order = orderOf(pose);
  for (std::size_t next = 0; next < parts.size(); ++next) {
    const std::uint8_t i = order[next];
    const auto look = static_cast<std::size_t>(std::max(0.f, pose.parts[i][Shape]));
    if (look >= drawn_[i].size() || !drawn_[i][look].picture) continue;
    const Picture& picture = *drawn_[i][look].picture;
    const Affine& p = places[i];
    mesh.quad(picture.texture(), drawn_[i][look].rect, picture.source(), {},
              toGround * Affine{p.a, -p.b, -p.c, p.d, p.tx, -p.ty});
  }
}

void SkeletonData::loadPictures(const Bundle& bundle) {
  drawn_.clear();
  for (const Part& part : parts) {
    std::vector<Drawn>& looks = drawn_.emplace_back();
    for (const Look& look : part.looks) {
      // Added even when it stays empty, so that a look and its picture share their index.
      Drawn& drawn = looks.emplace_back();
      if (look.picture.empty()) continue;
      drawn.picture = find<Picture>(bundle, look.picture);
      if (!drawn.picture) {
        log::error("no picture \"", look.picture, "\" for ", part.name);
        continue;
      }
      const Rect ink = drawn.picture->drawn();
      const Vec2 unit{look.place.width / drawn.picture->size().x,
                      look.place.height / drawn.picture->size().y};
      drawn.rect = {look.place.x + ink.x * unit.x, -look.place.top() + ink.y * unit.y, ink.width * unit.x,
                    ink.height * unit.y};
    }
  }
}

void SkeletonData::fitVoices(const Bundle& bundle) {
  for (Clip& clip : clips) {
    const Asset<AudioClip> line = clip.voice.empty() ? nullptr : find<AudioClip>(bundle, clip.voice);
    // A clip of 2 s with a voice of 3 s gives 1.5: an event at 1 moves to 1.5, and speeds are
    // divided by it, so that a phrase still covers the same piece of its motion. Without a voice,
    // or with one under .01 s, nothing is stretched.
    const double stretch = line && line->length() >= .01 ? line->length() / clip.length : 1;
    clip.length *= stretch;
    for (KeyedEvent& event : clip.events) event.time *= stretch;
    for (Phrase& phrase : clip.phrases) {
      for (float* time : {&phrase.begin, &phrase.length, &phrase.blend}) *time *= static_cast<float>(stretch);
      phrase.speed /= static_cast<float>(stretch);
      if (phrase.voice.empty()) continue;
      // Comes after the stretching, because the length of the phrase's own voice replaces the
      // stretched one.
      if (const Asset<AudioClip> voice = find<AudioClip>(bundle, phrase.voice))
        phrase.length = static_cast<float>(voice->length());
    }
  }
}

std::shared_ptr<const SkeletonData> AssetLoader<SkeletonData>::load(const Bundle& bundle,
                                                                    const AssetEntry& entry) {
  const std::shared_ptr<SkeletonData> skeleton = readSkeleton(bundle.read(entry.file));
  skeleton->loadPictures(bundle);
  skeleton->fitVoices(bundle);
  return skeleton;
}

}  // namespace engine
