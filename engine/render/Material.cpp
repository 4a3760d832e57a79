/*
 * Finds a material's numbers by name, reads materials from text and turns their settings into
 * colours. Reading starts from the defaults and fills them in through setNumber, so an unknown
 * name in the text ends in the same DataError as one from a tween. For pictures, passes splits the
 * effect into three weighted drawings that add up; changed works out a single colour directly.
 */
#include "engine/render/Material.h"

#include <utility>

namespace engine {

namespace {

// One table of member pointers serves both number and setNumber; names must match exactly,
// capitals included.
float Material::*member(std::string_view name) {
  static constexpr std::pair<std::string_view, float Material::*> numbers[] = {
      {"_FlashAmount", &Material::flashAmount},
      {"_ColorFadeInOut", &Material::colourFade},
      {"_RedFade", &Material::red},
      {"_GreenFade", &Material::green},
      {"_BlueFade", &Material::blue},
  };
  for (const auto& [known, number] : numbers)
    if (known == name) return number;
  throw DataError("a material has no number \"" + std::string(name) + "\"");
}

}  // namespace

float Material::number(std::string_view name) const { return this->*member(name); }
void Material::setNumber(std::string_view name, float value) { this->*member(name) = value; }

std::array<Material::Pass, 3> Material::passes() const {
  // The first covers what is behind; the others have no opacity and add their light.
  const auto weighted = [](Colour c, float weight, std::uint8_t opacity) {
    // Opacity 1 keeps multiplied from scaling the colour; the pass's own opacity goes in
    // afterwards, so that 0 can stand under a colour that isn't black.
    Rgba colour = multiplied({c.r * weight, c.g * weight, c.b * weight, 1});
    colour.a = opacity;
    return colour;
  };
  const Colour factors{red, green, blue};
  const float own = 1 - flashAmount;
  // The weights add up to 1: flashAmount 0.2 and colourFade 0.5 give 0.4, 0.4 and 0.2.
  return {{{Look::Plain, weighted(factors, own * (1 - colourFade), 255)},
           {Look::Grey, weighted(factors, own * colourFade, 0)},
           {Look::White, weighted(flash, flashAmount, 0)}}};
}

Colour Material::changed(Colour colour) const {
  const float light = .3f * colour.r + .59f * colour.g + .11f * colour.b;
  const auto channel = [&](float own, float factor, float flashing) {
    return mix(mix(own * factor, light, colourFade), flashing, flashAmount);
  };
  return {channel(colour.r, red, flash.r), channel(colour.g, green, flash.g),
          channel(colour.b, blue, flash.b), colour.a};
}

Material FieldType<Material>::read(std::string_view text, const ReadPlace&) {
  if (text == "grey") return Material::grey();
  Material material;
  for (const std::string_view item : data::split(text, ';')) {
    const std::size_t blank = item.find(' ');
    if (blank == std::string_view::npos) throw DataError("a material's number needs a name and a value");
    const std::string_view name = item.substr(0, blank), value = data::trim(item.substr(blank));
    // Items are applied in order, so a name given twice keeps its last value.
    if (name == "flash")
      material.flash = FieldType<Colour>::read(value, {});
    else
      material.setNumber(name, static_cast<float>(data::number(value)));
  }
  return material;
}

}  // namespace engine
