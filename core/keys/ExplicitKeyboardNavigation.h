#pragma once

#include <limits>

#include "core/keys/FocusMap.h"

/// Lets a screen be used with the keyboard: arrows and Tab move the highlight from control to control, an
/// enter key presses the one that it lies on, Escape takes it away.
///
/// Every screen that is opened gets one of these by itself, with whatever can be pressed there: a template
/// has nothing to do for it. Where that isn't enough, it says so on the control:
///
///   <object name="Easy" tag="FocusFirst" …>     the highlight begins here; coral buttons and the menu's
///                                               cards have the tag already
///   <object name="Track" tag="FocusFrame" …>    a child of the control, framed in its place
///   <Button up="Panel/Close" …/>                one neighbour by hand, the others by place
///   <Button navigation="None" …/>               passed by, as a veil that closes something
///   <PointerBindings onSubmit="Door.Open"/>     what an enter key does to a control that isn't tapped
///
/// Code that knows better adds the component to the screen and fills the lists. Neighbours by hand are those
/// of a language that is read from the left; for others they change sides.
class ExplicitKeyboardNavigation : public Component {
 public:
  using Side = engine::Selectable::Side;

  struct Explicit_Selectable {
    Ref<engine::Selectable> selectableObject;
    /// What is framed in its place; may be none.
    Ref<Object> HighLightParent;
  };
  /// Nothing else can be reached. Empty, all controls of the screen can.
  std::vector<Explicit_Selectable> lstOfExplicitSelectables;
  /// Where the highlight begins: on the first that can be pressed.
  std::vector<Explicit_Selectable> lstOfDefaultSelectables;
  /// An owner who fills the lists later clears it until then.
  bool IsListLoaded = true;
  /// Where a key has led last; a screen that comes back goes on there.
  Ref<engine::Selectable> LastSelected;

  /// Does nothing while another screen lies on top.
  void SelectFirstSelectable();
  /// As soon as the input gate is open, too.
  void SelectFirstSelectableAfterDelay(double delay);
  void DeselectSelectable();
  void HandleHotKeySelect(Side side);
  /// Only what is seen to be chosen is pressed.
  void InvokeMethod();

 protected:
  void onFrame() override;
  void onInactive() override;

 private:
  static constexpr double never = std::numeric_limits<double>::infinity();

  FocusMap map() const;
  bool isInFront() const;
  void takeKeys();
  void hide();
  Ref<engine::Selectable> neighbour(const FocusMap& map, const engine::Selectable& from, Side side) const;
  void take(engine::Selectable& control);

  /// What the highlight lies on, while it is shown.
  Ref<engine::Selectable> framed_;
  bool isShown_ = false, isNew_ = true, wasInFront_ = false;
  double due_ = never;  // when the highlight comes by itself
};
