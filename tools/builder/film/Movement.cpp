#include "tools/builder/film/Movement.h"

#include <algorithm>
#include <cmath>
#include <string_view>

#include "tools/builder/CharacterMotions.h"

namespace builder {

using engine::Affine;
using engine::Curve;

namespace {
constexpr std::string_view names[] = {"x", "y", "s", "sx", "sy", "r", "o"};
constexpr float usual[] = {0, 0, 1, 1, 1, 0, 1};
}  // namespace

Movement::Movement(const XmlFile& file, pugi::xml_node element, double length)
    : loop_(file.number(element, "loop", 0)), phase_(file.number(element, "phase", 0)) {
  std::copy(std::begin(usual), std::end(usual), values_.begin());
  const auto end = static_cast<float>(length);
  const std::vector<double> from = file.numbers(element, "at"), to = file.numbers(element, "to");
  for (std::size_t i = 0; i < std::min<std::size_t>(from.size(), 3); ++i) {
    const auto start = static_cast<float>(from[i]);
    values_[i] = i < to.size() ? Curve(std::vector<Curve::Key>{{0, start, easeOf(file, element)},
                                                               {end, static_cast<float>(to[i])}})
                               : Curve(start);
  }
  for (const std::size_t i : {5, 6})
    values_[i] = static_cast<float>(file.number(element, names[i].data(), usual[i]));
  std::array<std::vector<Curve::Key>, 7> keys;
  for (pugi::xml_node key : element.children("key")) {
    file.expect(key, "t ease x y s sx sy r o");
    for (std::size_t i = 0; i < keys.size(); ++i)
      if (key.attribute(names[i].data()))
        keys[i].push_back({static_cast<float>(file.number(key, "t")),
                           static_cast<float>(file.number(key, names[i].data())), easeOf(file, key)});
  }
  for (std::size_t i = 0; i < keys.size(); ++i)
    if (!keys[i].empty()) values_[i] = std::move(keys[i]);
}

Movement::Place Movement::at(double time) const {
  if (loop_ > 0) time = std::fmod(time + phase_, loop_);
  const auto now = static_cast<float>(time);
  const auto& v = values_;
  return {v[0].at(now), v[1].at(now), v[2].at(now), v[3].at(now), v[4].at(now), v[5].at(now), v[6].at(now)};
}

Affine Movement::Place::ofThing() const {
  return Affine::move({x, y}) * Affine::turn(turn) * Affine::scale({size * width, size * height});
}

Affine Movement::Place::ofCamera(engine::Vec2 middle) const {
  return Affine::move(middle) * Affine::scale({size, size}) * Affine::turn(turn) * Affine::move({-x, -y});
}

}  // namespace builder
