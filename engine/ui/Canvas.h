#pragma once

#include <string>

#include "engine/object/Object.h"

namespace engine {

/// A part of the interface with an order of its own. The canvas at the top of a family fills the screen. One
/// below it stays in its place among its siblings, unless it overrides sorting: then its layer and order
/// decide what it is drawn over, and masks above it no longer cut it. Switched off, nothing on it is drawn or
/// touched, though it all runs on.
class Canvas : public Component {
 public:
  bool overridesSorting() const { return overridesSorting_; }
  void setOverridesSorting(bool on);
  int order() const { return order_; }
  void setOrder(int order);
  /// One of Canvases::layers; all of a later layer lies above all of an earlier one.
  const std::string& layer() const { return layer_; }
  void setLayer(std::string layer);
  /// Not on the screen, only in pictures that Canvases::capture takes of it.
  bool offScreen() const { return offScreen_; }
  void setOffScreen(bool on);
  /// No other canvas above it.
  bool isTop() const { return placement().fillsScreen(); }

 protected:
  void onCreate() override;
  void onDestroy() override;

 private:
  bool overridesSorting_ = false, offScreen_ = false;
  int order_ = 0;
  std::string layer_ = "Default";
};

/// Says how large a layout unit is on a top canvas: its reference size fits the screen's height, its width,
/// or something between. Screens read, write and restore both values; the canvas follows at once.
class CanvasScaler : public Component {
 public:
  static constexpr Vec2 usualReference{1136, 640};

  Vec2 reference() const { return reference_; }
  void setReference(Vec2 size);
  /// 0 goes by the width, 1 by the height.
  float match() const { return match_; }
  void setMatch(float match);
  /// On a view of that many pixels.
  float pixelsPerUnit(Vec2 view) const;

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  Vec2 reference_ = usualReference;
  float match_ = 1;
};

/// Lets what is on a canvas be touched. Each canvas needs one of its own, switched on, nested ones too.
class Raycaster : public Component {};

/// Cuts off what lies below its object and outside its rectangle.
class Mask : public Component {};

}  // namespace engine
