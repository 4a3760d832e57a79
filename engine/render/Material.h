#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/object/FieldType.h"
#include "engine/render/Mesh.h"
#include "engine/render/Picture.h"

namespace engine {

/// Changes a picture's colours: to grey, or washed out toward a flash colour while it waits for its turn. An
/// image without a material shows its true colours; one that has it owns a copy, so that each can be tweened
/// by itself.
struct Material {
  static Material grey() { return {0, 1, 1, 1, 1, {}}; }

  /// How far the colours are washed out toward the flash colour.
  float flashAmount = 0;
  /// How far they have faded to grey.
  float colourFade = 0;
  /// Factors of the three channels.
  float red = 1, green = 1, blue = 1;
  Colour flash;

  /// By the names that tweens use: "_FlashAmount", "_ColorFadeInOut", "_RedFade", "_GreenFade", "_BlueFade".
  float number(std::string_view name) const;
  void setNumber(std::string_view name, float value);

  /// A picture with a material is drawn several times, each time with one look and colour; a colour of all
  /// zeros needs no drawing.
  struct Pass {
    Look look = Look::Plain;
    Rgba colour;
  };
  std::array<Pass, 3> passes() const;
  /// What it makes of a single colour; words have no more.
  Colour changed(Colour colour) const;

  friend bool operator==(const Material&, const Material&) = default;
};

/// "grey", or numbers by name and the flash colour: "_FlashAmount 0.8; _ColorFadeInOut 1; flash #DDF0D2".
template <>
struct FieldType<Material> : PlainField<Material> {
  static Material read(std::string_view text, const ReadPlace&);
};

}  // namespace engine
