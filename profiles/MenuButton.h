#pragma once

/// A button at the menu's edge that parents can hide from a child.
struct MenuButton {
  /// Of the child's value, which isn't 0 while the button is hidden.
  const char* key;
  /// Is there anything to which it leads?
  bool (*isThere)();

  bool isHidden() const;
  bool isShown() const { return isThere() && !isHidden(); }

  static const MenuButton shop, story, room;
};
