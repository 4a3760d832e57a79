#include "tools/builder/film/Actor.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace builder {

using engine::Affine;
using engine::SkeletonData;
using engine::Vec2;
using Phrase = SkeletonData::Phrase;

// Who plays

Player::Player(const Path& figure, const MotionBook& motions) : figure_(figure.stem()), motions_(motions) {
  figure_.readFigure(figure);
  for (const SkeletonData::Part& part : figure_.skeleton.parts) {
    std::vector<const Drawing*>& looks = drawings_.emplace_back();
    for (const SkeletonData::Look& look : part.looks) {
      const auto found = std::find_if(figure_.drawings.begin(), figure_.drawings.end(),
                                      [&](const Drawing& drawing) { return drawing.name == look.picture; });
      looks.push_back(found == figure_.drawings.end() ? nullptr : &*found);
    }
  }
}

const Motion& Player::motion(std::uint16_t place) const {
  return *motions_.find(figure_.skeleton.motions[place].name);
}

// What he does

Actor::Actor(const XmlFile& file, pugi::xml_node element, Player& player,
             const std::map<std::string, Drawing, std::less<>>& pictures)
    : player_(player) {
  bool mirrored = false;
  for (pugi::xml_node motion : element.children("do"))
    addMotion(file, motion, mirrored = file.flag(motion, "flip", mirrored));
  if (clip_.phrases.empty()) throw file.fault(element, "an actor who does nothing");
  for (pugi::xml_node face : element.children("face")) addFace(file, face);
  for (pugi::xml_node also : element.children("also")) addAlso(file, also);
  for (pugi::xml_node hold : element.children("hold")) {
    file.expect(hold, "picture hand t until s r");
    const auto picture = pictures.find(file.text(hold, "picture"));
    if (picture == pictures.end()) throw file.fault(hold, "no such picture");
    const std::size_t palm = part(file, hold, "held-" + file.text(hold, "hand"));
    const auto size = static_cast<float>(file.number(hold, "s", 1));
    held_.push_back({spanOf(file, hold), palm, &picture->second,
                     Affine::move(player.skeleton().parts[palm].joint) *
                         Affine::turn(static_cast<float>(file.number(hold, "r", 0))) *
                         Affine::scale({size, size})});
  }
}

Actor::Span Actor::spanOf(const XmlFile& file, pugi::xml_node element) {
  return {file.number(element, "t", 0), file.number(element, "until", 1e6)};
}

float Actor::Span::strength(double time) const {
  constexpr double softly = .1;
  // What is there from the start has been there before.
  const double in = begin > 0 ? (time - begin) / softly : 1;
  return static_cast<float>(std::clamp(std::min(in, (end - time) / softly), 0., 1.));
}

void Actor::addMotion(const XmlFile& file, pugi::xml_node element, bool mirrored) {
  file.expect(element, "t motion from speed hold flip");
  Phrase phrase;
  phrase.motion = player_.learn(file, element, file.text(element, "motion"));
  phrase.begin = static_cast<float>(file.number(element, "t"));
  phrase.from = static_cast<float>(file.number(element, "from", 0));
  phrase.speed = static_cast<float>(file.number(element, "speed", 1));
  phrase.mirrored = mirrored;
  const Motion& motion = player_.motion(phrase.motion);
  if (!clip_.phrases.empty()) phrase.blend = static_cast<float>(motion.blend);
  clip_.phrases.push_back(phrase);
  if (motion.loops) return;
  // He waits in the middle, or goes on with what follows, if he has the time.
  const bool waits = file.flag(element, "hold");
  if (waits ? motion.hold < phrase.from : motion.next.empty()) return;
  const double until = waits ? motion.hold : motion.length;
  phrase.begin += static_cast<float>((until - phrase.from) / phrase.speed);
  const pugi::xml_node next = element.next_sibling("do");
  if (next && phrase.begin >= file.number(next, "t")) return;
  phrase.from = waits ? static_cast<float>(until) : 0;
  phrase.speed = waits ? 0 : 1;
  phrase.blend = waits ? 0 : .2f;
  if (!waits) phrase.motion = player_.learn(file, element, motion.next);
  clip_.phrases.push_back(phrase);
}

void Actor::addFace(const XmlFile& file, pugi::xml_node element) {
  file.expect(element, "t until mouth eyes look");
  std::vector<double> shift = file.numbers(element, "look");
  shift.resize(2);
  faces_.push_back({spanOf(file, element),
                    look(file, element, "mouth", "mouth"),
                    look(file, element, "eyes", "eye-left"),
                    {static_cast<float>(shift[0]), static_cast<float>(shift[1])}});
}

void Actor::addAlso(const XmlFile& file, pugi::xml_node element) {
  file.expect(element, "motion at parts t until");
  Also also{spanOf(file, element), {}, {}, static_cast<bool>(element.attribute("at")), 0};
  also.at = file.number(element, "at", 0);
  also.clip.phrases.emplace_back().motion = player_.learn(file, element, file.text(element, "motion"));
  const std::string parts = file.text(element, "parts");
  for (const std::string_view name : engine::data::split(parts, ' '))
    also.parts.push_back(part(file, element, std::string(name)));
  also_.push_back(std::move(also));
}

std::size_t Actor::part(const XmlFile& file, pugi::xml_node element, const std::string& name) const {
  const auto& parts = player_.skeleton().parts;
  const auto found = std::find_if(parts.begin(), parts.end(), [&](const auto& p) { return p.name == name; });
  if (found == parts.end()) throw file.fault(element, "he has no \"" + name + "\"");
  return static_cast<std::size_t>(found - parts.begin());
}

int Actor::look(const XmlFile& file, pugi::xml_node element, const char* attribute, const char* name) const {
  const std::string shape = element.attribute(attribute).value();
  if (shape.empty()) return -1;
  const auto& looks = player_.skeleton().parts[part(file, element, name)].looks;
  const auto found =
      std::find_if(looks.begin(), looks.end(), [&](const auto& look) { return look.shape == shape; });
  return found == looks.end() ? 0 : static_cast<int>(found - looks.begin());
}

// How he looks

Actor::Pose Actor::pose(double time) const {
  const SkeletonData& skeleton = player_.skeleton();
  Pose pose = skeleton.pose(&clip_, time);
  for (const Also& also : also_) {
    if (!also.span.covers(time)) continue;
    const Pose other = skeleton.pose(&also.clip, also.stands ? also.at : time - also.span.begin);
    for (const std::size_t part : also.parts)
      for (int value = 0; value < SkeletonData::properties; ++value) {
        const bool jumps = value == SkeletonData::Shape || value == SkeletonData::Order;
        float& own = pose.parts[part][value];
        own = engine::mix(own, other.parts[part][value], jumps ? 1 : also.span.strength(time));
      }
  }
  for (const Face& face : faces_) {
    if (!face.span.covers(time)) continue;
    for (std::size_t i = 0; i < skeleton.parts.size(); ++i) {
      const std::string& name = skeleton.parts[i].name;
      auto& part = pose.parts[i];
      if (name == "mouth" && face.mouth >= 0) part[SkeletonData::Shape] = static_cast<float>(face.mouth);
      if (name.starts_with("eye-") && face.eyes >= 0)
        part[SkeletonData::Shape] = static_cast<float>(face.eyes);
      if (name != "face") continue;
      part[SkeletonData::ShiftX] += face.shift.x * face.span.strength(time);
      part[SkeletonData::ShiftY] += face.shift.y * face.span.strength(time);
    }
  }
  return pose;
}

void Actor::paint(_cairo* context, Cutouts& cutouts, const Affine& ground, double time) const {
  const SkeletonData& skeleton = player_.skeleton();
  const Pose pose = this->pose(time);
  const auto places = skeleton.place(pose);
  const Affine canvas = ground * Affine::move(SkeletonData::ground * -1);
  std::vector<std::size_t> order(skeleton.parts.size());
  std::iota(order.begin(), order.end(), 0);
  std::stable_sort(order.begin(), order.end(), [&](std::size_t a, std::size_t b) {
    return pose.parts[a][SkeletonData::Order] < pose.parts[b][SkeletonData::Order];
  });
  for (const std::size_t i : order) {
    const SkeletonData::Part& part = skeleton.parts[i];
    const auto look = static_cast<std::size_t>(pose.parts[i][SkeletonData::Shape]);
    if (const Drawing* drawing = look < part.looks.size() ? player_.drawing(i, look) : nullptr) {
      const engine::Rect& place = part.looks[look].place;
      const Vec2 shift =
          place.min() - Vec2{static_cast<float>(drawing->box.x), static_cast<float>(drawing->box.y)};
      cutouts.paint(context, *drawing, canvas * places[i] * Affine::move(shift));
    }
    for (const Held& held : held_)
      if (held.part == i && held.span.covers(time))
        cutouts.paint(context, *held.picture, canvas * places[i] * held.place);
  }
}

}  // namespace builder
