/*
 * Reads drawn motions from XML files into one book and fits them to skeletons on demand. Keys are
 * sorted into tracks by the value they change, with shapes still kept as names. When a skeleton
 * first asks for a motion, placeIn() matches its parts and shapes against that skeleton and stores
 * the result there; later requests get the same place. So a skeleton's parts and looks must be
 * complete before it asks, or those added later stay unmoved.
 */
#include "tools/builder/CharacterMotions.h"

#include <algorithm>
#include <cstring>

namespace builder {

using engine::Curve;
using engine::Ease;
using engine::SkeletonData;

namespace {

constexpr std::pair<const char*, SkeletonData::Property> values[] = {
    {"r", SkeletonData::Turn},      {"x", SkeletonData::ShiftX},  {"y", SkeletonData::ShiftY},
    {"s", SkeletonData::Scale},     {"sx", SkeletonData::ScaleX}, {"sy", SkeletonData::ScaleY},
    {"shape", SkeletonData::Shape}, {"z", SkeletonData::Order},
};
constexpr std::pair<const char*, Ease> eases[] = {
    {"linear", Ease::Linear}, {"in", Ease::InQuad}, {"out", Ease::OutQuad},
    {"inout", Ease::Smooth},  {"hold", Ease::Hold},
};

// Points into the table, or is null for an unknown name, which each caller turns into a fault.
template <class T, std::size_t size>
const T* named(const std::pair<const char*, T> (&list)[size], const char* name) {
  const auto found = std::find_if(std::begin(list), std::end(list),
                                  [&](const auto& p) { return !std::strcmp(p.first, name); });
  return found == std::end(list) ? nullptr : &found->second;
}

/// Each value is a track of its own: it runs from one key that names it to the next.
std::vector<Motion::Value> readPart(const XmlFile& file, pugi::xml_node part, double length) {
  std::vector<Motion::Value> all;
  for (pugi::xml_node key : part.children("key")) {
    const double time = file.number(key, "t");
    if (time < 0 || time > length) throw file.fault(key, "a key outside the motion");
    const Ease ease = easeOf(file, key);
    for (pugi::xml_attribute attribute : key.attributes()) {
      const std::string_view name = attribute.name();
      if (name == "t" || name == "ease") continue;
      const SkeletonData::Property* property = named(values, attribute.name());
      if (!property) throw file.fault(key, "a part has no \"" + std::string(name) + "\"");
      // With r and x at 0, r at .5 and both at 1, r gets three keys and x two, so x runs from 0 to
      // 1 in one go.
      auto value =
          std::find_if(all.begin(), all.end(), [&](const auto& v) { return v.property == *property; });
      if (value == all.end()) value = all.insert(all.end(), {*property, {}, {}});
      // A look's number and an order have nothing in between, so these hold until the next key
      // whatever "ease" says.
      const bool jumps = *property == SkeletonData::Shape || *property == SkeletonData::Order;
      Curve::Key made{static_cast<float>(time), 0, jumps ? Ease::Hold : ease};
      // Shapes and keys grow in step: shapes[k] names the look of keys[k], whose value stays 0
      // until tracksFor().
      if (*property == SkeletonData::Shape)
        value->shapes.emplace_back(attribute.value());
      else
        made.value = static_cast<float>(file.number(key, attribute.name()));
      // Two keys at one time are allowed; going back isn't.
      if (!value->keys.empty() && value->keys.back().time > made.time)
        throw file.fault(key, "keys out of order");
      value->keys.push_back(made);
    }
  }
  return all;
}

Motion readMotion(const XmlFile& file, pugi::xml_node element) {
  file.expect(element, "id length loop hold blend next prop speed", "event part");
  Motion motion;
  motion.length = file.number(element, "length");
  motion.loops = file.flag(element, "loop");
  motion.hold = file.number(element, "hold", motion.hold);
  motion.blend = file.number(element, "blend", motion.blend);
  motion.next = element.attribute("next").value();
  if (motion.length < .05 || motion.length > 60) throw file.fault(element, "a motion lasts 0.05 to 60 s");
  for (pugi::xml_node event : element.children("event"))
    motion.events.push_back({file.number(event, "t"), file.text(event, "name")});
  for (pugi::xml_node part : element.children("part"))
    motion.parts[file.text(part, "id")] = readPart(file, part, motion.length);
  return motion;
}

}  // namespace

std::vector<engine::Track> Motion::tracksFor(const SkeletonData& skeleton) const {
  std::vector<engine::Track> tracks;
  for (std::size_t i = 0; i < skeleton.parts.size(); ++i) {
    const SkeletonData::Part& part = skeleton.parts[i];
    const auto moved = parts.find(part.name);
    if (moved == parts.end()) continue;
    for (const Value& value : moved->second) {
      // A copy, since the numbers of shapes differ from one skeleton to the next and the book is
      // shared.
      std::vector<Curve::Key> keys = value.keys;
      for (std::size_t k = 0; k < value.shapes.size(); ++k) {
        const auto look = std::find_if(part.looks.begin(), part.looks.end(),
                                       [&](const auto& l) { return l.shape == value.shapes[k]; });
        // With looks "open" and "closed", "closed" becomes 1 and an unknown name 0. Values other
        // than shapes have no names, so the loop passes them by.
        keys[k].value = look == part.looks.end() ? 0 : static_cast<float>(look - part.looks.begin());
      }
      tracks.push_back({static_cast<std::uint16_t>(i), value.property, Curve(std::move(keys))});
    }
  }
  return tracks;
}

Ease easeOf(const XmlFile& file, pugi::xml_node key) {
  const char* name = key.attribute("ease").as_string("inout");
  const Ease* ease = named(eases, name);
  if (!ease) throw file.fault(key, std::string("no ease \"") + name + "\"");
  return *ease;
}

// "arm" covers "arm-left" but not "armband". Comparing the sizes first keeps the index inside the
// part's name.
bool belongs(std::string_view part, std::string_view name) {
  return part.starts_with(name) && (part.size() == name.size() || part[name.size()] == '-');
}

bool MotionBook::moves(std::string_view parts) const {
  // The first name not below the wanted one is enough: "-" sorts before letters and digits, so
  // "arm" is followed by "arm-left" and only then by "armband".
  const auto first = parts_.lower_bound(parts);
  return first != parts_.end() && belongs(*first, parts);
}

MotionBook::MotionBook(const std::vector<Path>& files) {
  for (const Path& path : files) {
    const XmlFile file(path);
    for (pugi::xml_node element : file.root().children("motion")) {
      const std::string name = file.text(element, "id");
      const auto [motion, isNew] = motions_.emplace(name, readMotion(file, element));
      if (!isNew) throw file.fault(element, "there are two motions \"" + name + "\"");
      for (const auto& [part, values] : motion->second.parts) parts_.insert(part);
    }
  }
}

// The pointer stays good as long as the book, whose map is filled once in the constructor.
const Motion* MotionBook::find(const std::string& name) const {
  const auto found = motions_.find(name);
  return found == motions_.end() ? nullptr : &found->second;
}

std::uint16_t MotionBook::placeIn(SkeletonData& skeleton, const std::string& name, const XmlFile& file,
                                  pugi::xml_node element) const {
  auto& known = skeleton.motions;
  const auto found = std::find_if(known.begin(), known.end(), [&](const auto& m) { return m.name == name; });
  // Taken before the motion is added: if it is missing, this is the list's length, and so the
  // place that push_back() gives it.
  const auto place = static_cast<std::uint16_t>(found - known.begin());
  if (found != known.end()) return place;
  const Motion* motion = find(name);
  if (!motion) throw file.fault(element, "no motion \"" + name + "\"");
  known.push_back({name, static_cast<float>(motion->length), motion->loops, motion->tracksFor(skeleton)});
  return place;
}

}  // namespace builder
