#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Keyframes.h"
#include "engine/object/XmlFile.h"

namespace engine {

/// The states of a frame animator and the ways between them, written as XML beside the templates:
///
///   <animator triggers="Tap" numbers="Mood" switches="Waving">
///     <state name="Rest"/>                                     the first one is the default
///     <state name="Squash" next="Rest">                        at its end it goes on to another
///       <part>                                                 the animator's own object
///         <key t="0" scaleY="1"/>
///         <key t="0.1" scaleY="0.9" ease="OutBack"/>           how it runs to the next key; else Smooth
///         <key t="0.3" scaleY="1"/>
///       </part>
///       <part path="Lid/Light"><key t="0.1" active="true" Image.picture="kit/light"/></part>
///       <event t="0.3" name="onLidClosed"/>                    calls that operation, if the object has one
///     </state>
///     <state name="Wave" length="1" loop="true">
///       <go to="Rest" when="not Waving" atEnd="true"/>         once the pass is over
///     </state>
///     <go to="Squash" when="Tap"/>                             from every state
///     <go to="Wave" when="Waving and Mood = 2"/>
///   </animator>
///
/// Keys set x and y (away from where it stands), rotation, scale, scaleX, scaleY, width, height, alpha,
/// active, or any field of a component.
class AnimatorData {
 public:
  enum Property : std::uint8_t {
    X,
    Y,
    Rotation,
    ScaleX,
    ScaleY,
    Width,
    Height,
    Alpha,
    Active,
    FirstField,  // this one and all above are places in `fields`
  };
  struct Field {
    std::string component, name;
    friend bool operator==(const Field&, const Field&) = default;
  };
  struct Parameter {
    enum class Kind { Trigger, Number, Switch };
    std::string name;
    Kind kind = Kind::Trigger;
  };
  struct Way {
    struct Condition {
      std::size_t parameter = 0;
      int value = 1;
    };
    std::size_t to = 0;
    std::vector<Condition> conditions;
    bool atEnd = false;
  };
  struct State {
    std::string name;
    double length = 1;
    bool loop = false;
    /// What follows at its end; itself: it stays as it is, or loops.
    std::size_t next = 0;
    std::vector<Track> tracks;
    std::vector<KeyedEvent> events;
    std::vector<Way> ways;
  };

  /// What is wrong in the file is thrown as a DataError.
  explicit AnimatorData(const XmlFile& file);

  std::vector<Parameter> parameters;
  std::vector<State> states;
  std::vector<Way> ways;           // from every state
  std::vector<std::string> parts;  // paths from the animator's object; empty: itself
  std::vector<Field> fields;
  std::vector<std::string> texts;  // that keys give to fields
  const Bundle* bundle = nullptr;  // where it came from, and where its pictures are looked for first
};

template <>
struct AssetLoader<AnimatorData> {
  static constexpr std::string_view kind = "animator";
  static constexpr Kept kept = Kept::ForGood;
  static std::shared_ptr<const AnimatorData> load(const Bundle& bundle, const AssetEntry& entry);
};

}  // namespace engine
