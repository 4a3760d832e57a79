#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Object.h"

/// Something written on the screen: a number on a tile, a sign, a title.
struct Writing {
  std::string text;
  /// In pixels.
  engine::Rect room;
  engine::Ref<engine::Object> label;

  engine::Vec2 middle() const { return room.center(); }
  /// The whole text as a number, in the digits that this child reads.
  std::optional<int> number() const;
  /// A question mark: something is missing there.
  bool asks() const { return text == "?" || text == "؟"; }
};

/// What somebody reads who only looks at the screen: texts that are active, opaque, on the screen and not cut
/// off, whatever the code behind them thinks. Lines come from the top, each from the left.
namespace eyes {

/// At and below an object; without one, on the whole screen.
std::vector<Writing> read(const engine::Object& place);
std::vector<Writing> read();
/// The numbers alone.
std::vector<Writing> readNumbers(const engine::Object& place);
/// Of what was read already, what stands at and below an object.
std::vector<Writing> within(const engine::Object& place, const std::vector<Writing>& writings);
/// The upright rectangle that an object covers, in pixels.
engine::Rect roomOf(const engine::Object& object);
/// How much of an object is left at a point by what lies above it: its groups, canvases and masks.
float opacityAt(const engine::Object& object, engine::Vec2 point);

/// One text after the other, without blanks, in the digits 0 to 9.
std::string joined(const std::vector<Writing>& writings);
/// The digits of a text as 0 to 9. Digits that this child doesn't read stay as they are.
std::string withPlainDigits(std::string_view text);
/// The numbers in a text, in their order.
std::vector<int> numbersIn(std::string_view text);

}  // namespace eyes
