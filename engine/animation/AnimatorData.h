#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Keyframes.h"
#include "engine/object/Resources.h"

namespace engine {

/// The states of a frame animator and the ways between them, written as XML beside the templates:
///
///   <animator triggers="Tap" numbers="Mood" switches="Waving">
///     <state name="Rest"/>                                       the first one is the default
///     <state name="Squash" length="0.3" next="Rest">             at its end it goes on to another
///       <part>                                                   the animator's own object
///         <key t="0" scaleY="1"/>
///         <key t="0.1" scaleY="0.9" ease="OutBack"/>             how it runs to the next key; else Smooth
///         <key t="0.3" scaleY="1"/>
///       </part>
///       <part path="Lid/Light"> <key t="0.1" active="true" Image.picture="kit/light"/> </part>
///       <event t="0.3" name="onLidClosed"/>                      calls an operation of the object's
///       components
///     </state>
///     <state name="Wave" length="1" loop="true"> <go to="Rest" when="not Waving"/> </state>
///     <go to="Squash" when="Tap"/>                               from every state
///     <go to="Wave" when="Waving and Mood = 2"/>
///   </animator>
///
/// A key sets x, y (anchored position), rotation, scale, scaleX, scaleY, width, height (size delta), alpha,
/// active, or any field of a component.
class AnimatorData {
 public:
  enum Property : std::uint8_t {
    X,
    Y,
    Rotation,
    Scale,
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
  enum class Kind : std::uint8_t { Trigger, Number, Switch };
  struct Parameter {
    std::string name;
    Kind kind = Kind::Trigger;
  };
  struct Condition {
    std::size_t parameter = 0;
    int value = 1;
  };
  struct Way {
    std::size_t to = 0;
    std::vector<Condition> conditions;
  };
  struct State {
    std::string name;
    double length = 1;
    bool loop = false;
    /// What follows at its end; itself: it stays.
    std::size_t next = 0;
    std::vector<Track> tracks;
    std::vector<KeyedEvent> events;
    std::vector<Way> ways;
  };

  std::vector<Parameter> parameters;
  std::vector<State> states;
  std::vector<Way> ways;           // from every state
  std::vector<std::string> parts;  // paths from the animator's object; empty: itself
  std::vector<Field> fields;
  std::vector<std::string> texts;  // what the keys of fields set

  /// `file` is named in faults; the first one is thrown as a DataError.
  static AnimatorData read(const std::string& file, std::string_view xml);
};

template <>
struct AssetLoader<AnimatorData> {
  static constexpr std::string_view kind = "animator";
  static constexpr bool keep = true;
  static std::shared_ptr<const AnimatorData> load(const Bundle& bundle, const AssetEntry& entry);
};

}  // namespace engine
