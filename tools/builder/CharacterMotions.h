#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/animation/SkeletonData.h"
#include "tools/builder/XmlFile.h"

namespace builder {

/// A motion as it was drawn, for whoever has the parts that it moves.
struct Motion {
  struct Value {
    engine::SkeletonData::Property property;
    std::vector<engine::Curve::Key> keys;
    /// Of the keys of a shape.
    std::vector<std::string> shapes;
  };
  double length = 0;
  bool loops = false;
  /// The moment at which it can wait; none: below 0.
  double hold = -1;
  double blend = 0.2;
  std::string next;
  std::map<std::string, std::vector<Value>> parts;
  std::vector<engine::KeyedEvent> events;

  /// Its tracks for one character: parts that it lacks are left out, shapes that it lacks become the first
  /// one.
  std::vector<engine::Track> tracksFor(const engine::SkeletonData& skeleton) const;
};

/// How a drawn movement leaves a key; gently, where the key says nothing.
engine::Ease easeOf(const XmlFile& file, pugi::xml_node key);

/// "arm" means "arm-left" and "arm-right" as well.
bool belongs(std::string_view part, std::string_view name);

/// All motions there are.
class MotionBook {
 public:
  explicit MotionBook(const std::vector<Path>& files);
  const Motion* find(const std::string& name) const;
  /// The motion's place in a skeleton, which takes over what is asked for. `element` is who asks.
  std::uint16_t placeIn(engine::SkeletonData& skeleton, const std::string& name, const XmlFile& file,
                        pugi::xml_node element) const;
  /// Does any motion move such parts?
  bool moves(std::string_view parts) const;

 private:
  std::map<std::string, Motion> motions_;
  std::set<std::string, std::less<>> parts_;
};

}  // namespace builder
