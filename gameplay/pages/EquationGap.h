#pragma once

#include "core/Engine.h"
#include "engine/object/Action.h"

/// The gap in an equation, in the style "equation-gap". It takes the tile with the number that is missing,
/// and then the number itself stands there.
class EquationGap : public Component {
 public:
  /// Not seen yet.
  void ask(int missing);
  void show();
  /// The parts of an equation appear, and among them its gap.
  static void showAll(const std::vector<Ref<Object>>& parts);
  /// This one is next.
  void lightUp(engine::Colour tone);
  /// What follows is done as soon as the number appears.
  void fill(Ref<Object> tile, Ref<Object> number, engine::Action<> then);

 private:
  void turnInto(Object& number, Object& tile);
};
