#pragma once

#include "core/Engine.h"

/// A tab of the parents' panel. Its page is a template of its own, made when the tab is first chosen; from
/// then on it is switched on and off, so that it begins and ends its work by itself. The tab is there while
/// it has something to show.
class PanelTab : public Component {
 public:
  // Of the template
  std::string page;
  /// Addresses to which all of the page leads, by their settings: without any of them it is empty. None for a
  /// page that stands by itself.
  std::vector<std::string> addresses;
  /// Cars show neither other games nor what is to be printed.
  bool isForCars = true;
  /// What springs up at the finger.
  Colour ring = Colour::hex(0xFFC73C);

  bool isThere() const;
  /// The page is made on this object.
  void open(Object& pages);
  void close();
  /// It has just been chosen by a finger.
  void hop();

 private:
  Sequence makePage(Ref<Object> pages);
  void showChosen(bool isChosen);
  Ref<Object> page_;
};
