#include "engine/animation/AnimatorData.h"

#include <algorithm>

#include "engine/object/Types.h"

namespace engine {

namespace {

template <class T>
std::size_t placeIn(std::vector<T>& list, const T& item) {
  const auto found = std::find(list.begin(), list.end(), item);
  if (found != list.end()) return static_cast<std::size_t>(found - list.begin());
  list.push_back(item);
  return list.size() - 1;
}

constexpr std::pair<std::string_view, AnimatorData::Property> properties[] = {
    {"x", AnimatorData::X},           {"y", AnimatorData::Y},           {"rotation", AnimatorData::Rotation},
    {"scaleX", AnimatorData::ScaleX}, {"scaleY", AnimatorData::ScaleY}, {"width", AnimatorData::Width},
    {"height", AnimatorData::Height}, {"alpha", AnimatorData::Alpha},   {"active", AnimatorData::Active},
};

class AnimatorReader {
 public:
  AnimatorReader(const XmlFile& file, AnimatorData& data) : file_(file), data_(data) {}

  void read() {
    using Kind = AnimatorData::Parameter::Kind;
    const pugi::xml_node root = file_.root();
    file_.expect(root, "triggers numbers switches", "state go");
    addParameters(root.attribute("triggers").value(), Kind::Trigger);
    addParameters(root.attribute("numbers").value(), Kind::Number);
    addParameters(root.attribute("switches").value(), Kind::Switch);
    for (pugi::xml_node element : root.children("state"))
      data_.states.emplace_back().name = file_.text(element, "name");
    if (data_.states.empty()) throw file_.fault(root, "an animator without states");
    std::size_t place = 0;
    for (pugi::xml_node element : root.children("state")) readState(element, place++);
    for (pugi::xml_node element : root.children("go")) data_.ways.push_back(readWay(element));
  }

 private:
  void addParameters(std::string_view names, AnimatorData::Parameter::Kind kind) {
    for (const std::string_view name : data::split(names, ' '))
      data_.parameters.push_back({std::string(name), kind});
  }

  std::size_t stateAt(pugi::xml_node element, const char* attribute) const {
    const std::string name = file_.text(element, attribute);
    const auto found =
        std::find_if(data_.states.begin(), data_.states.end(), [&](const auto& s) { return s.name == name; });
    if (found == data_.states.end()) throw file_.fault(element, "no state \"" + name + "\"");
    return static_cast<std::size_t>(found - data_.states.begin());
  }

  void readState(pugi::xml_node element, std::size_t place) {
    AnimatorData::State& state = data_.states[place];
    file_.expect(element, "name length loop next", "part event go");
    state.loop = file_.flag(element, "loop");
    state.next = element.attribute("next") ? stateAt(element, "next") : place;
    for (pugi::xml_node part : element.children("part")) readPart(part, state);
    for (pugi::xml_node event : element.children("event"))
      state.events.push_back({file_.number(event, "t"), file_.text(event, "name")});
    std::stable_sort(state.events.begin(), state.events.end(),
                     [](const auto& a, const auto& b) { return a.time < b.time; });
    for (pugi::xml_node way : element.children("go")) state.ways.push_back(readWay(way));
    double last = state.events.empty() ? 0 : state.events.back().time;
    for (const Track& track : state.tracks) last = std::max<double>(last, track.curve.keys().back().time);
    state.length = file_.number(element, "length", last > 0 ? last : 1);
    if (state.length < .01) throw file_.fault(element, "a state without length");
    if (last > state.length) throw file_.fault(element, "a key or event after the state's end");
  }

  AnimatorData::Way readWay(pugi::xml_node element) const {
    file_.expect(element, "to when atEnd");
    AnimatorData::Way way{stateAt(element, "to"), {}, file_.flag(element, "atEnd")};
    std::string_view when = element.attribute("when").value();
    while (!when.empty()) {
      const std::size_t end = std::min(when.find(" and "), when.size());
      way.conditions.push_back(readCondition(element, data::trim(when.substr(0, end))));
      when.remove_prefix(std::min(end + 5, when.size()));
    }
    if (way.conditions.empty() && !way.atEnd) throw file_.fault(element, "a way without a condition");
    return way;
  }

  /// "Tap", "Waving", "not Waving", "Mood = 2".
  AnimatorData::Way::Condition readCondition(pugi::xml_node element, std::string_view text) const {
    const bool isNot = text.starts_with("not ");
    const std::size_t equals = text.find('=');
    const std::string_view name = data::trim(text.substr(isNot ? 4 : 0, equals));
    const auto found = std::find_if(data_.parameters.begin(), data_.parameters.end(),
                                    [&](const auto& p) { return p.name == name; });
    if (found == data_.parameters.end())
      throw file_.fault(element, "no trigger, number or switch \"" + std::string(name) + "\"");
    const bool number = found->kind == AnimatorData::Parameter::Kind::Number;
    if (number != (equals != std::string_view::npos))
      throw file_.fault(element, "numbers, and only they, are compared");
    const int value = number ? static_cast<int>(data::number(text.substr(equals + 1))) : !isNot;
    return {static_cast<std::size_t>(found - data_.parameters.begin()), value};
  }

  void readPart(pugi::xml_node element, AnimatorData::State& state) {
    const auto part =
        static_cast<std::uint16_t>(placeIn(data_.parts, std::string(element.attribute("path").value())));
    std::map<std::uint8_t, std::vector<Curve::Key>> keys;
    for (pugi::xml_node key : element.children("key")) {
      const auto time = static_cast<float>(file_.number(key, "t"));
      const Ease ease =
          key.attribute("ease") ? FieldType<Ease>::read(key.attribute("ease").value(), {}) : Ease::Smooth;
      for (pugi::xml_attribute attribute : key.attributes()) {
        const std::string_view name = attribute.name();
        if (name == "t" || name == "ease") continue;
        if (name == "scale") {
          const auto scale = static_cast<float>(file_.number(key, "scale"));
          for (const auto axis : {AnimatorData::ScaleX, AnimatorData::ScaleY})
            keys[axis].push_back({time, scale, ease});
          continue;
        }
        const std::uint8_t property = propertyOf(key, name);
        keys[property].push_back(
            {time, valueOf(key, attribute, property), property >= AnimatorData::Active ? Ease::Hold : ease});
      }
    }
    for (auto& [property, list] : keys) state.tracks.push_back({part, property, Curve(std::move(list))});
  }

  std::uint8_t propertyOf(pugi::xml_node element, std::string_view name) {
    for (const auto& [known, property] : properties)
      if (known == name) return property;
    const std::size_t dot = name.find('.');
    if (dot == std::string_view::npos) throw file_.fault(element, "no \"" + std::string(name) + "\" to set");
    const AnimatorData::Field field{std::string(name.substr(0, dot)), std::string(name.substr(dot + 1))};
    const TypeInfo* type = types().find(field.component);
    if (!type || !type->field(field.name))
      throw file_.fault(element, "no field \"" + std::string(name) + "\"");
    const std::size_t place = AnimatorData::FirstField + placeIn(data_.fields, field);
    if (place > 255) throw file_.fault(element, "too many fields");
    return static_cast<std::uint8_t>(place);
  }

  float valueOf(pugi::xml_node element, pugi::xml_attribute attribute, std::uint8_t property) {
    if (property >= AnimatorData::FirstField)
      return static_cast<float>(placeIn(data_.texts, std::string(attribute.value())));
    if (property == AnimatorData::Active) return file_.flag(element, attribute.name());
    return static_cast<float>(file_.number(element, attribute.name()));
  }

  const XmlFile& file_;
  AnimatorData& data_;
};

}  // namespace

AnimatorData::AnimatorData(const XmlFile& file) { AnimatorReader(file, *this).read(); }

std::shared_ptr<const AnimatorData> AssetLoader<AnimatorData>::load(const Bundle& bundle,
                                                                    const AssetEntry& entry) {
  const auto animator = std::make_shared<AnimatorData>(XmlFile(bundle, entry.file));
  animator->bundle = &bundle;
  return animator;
}

}  // namespace engine
