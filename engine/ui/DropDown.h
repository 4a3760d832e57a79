#pragma once

#include "engine/object/Bindings.h"
#include "engine/object/Event.h"
#include "engine/ui/Selectable.h"

namespace engine {

class Text;

/// Shows one of several options, and a list of them all while it is open. Listeners hear of every change of
/// the value, by a choice or by code; bound operations get its number.
class DropDown : public Selectable, public PointerClickHandler, public SubmitHandler {
 public:
  const std::vector<std::string>& options() const { return options_; }
  void setOptions(std::vector<std::string> options);
  int value() const { return value_; }
  void setValue(int value);
  /// As a template has them, before anybody listens.
  void beginOptions(std::vector<std::string> options) { options_ = std::move(options); }
  void beginValue(int value) { value_ = value; }

  /// The list is a live object "Dropdown List" below this one, made on opening and gone after closing.
  void open();
  void close();
  bool isOpen() const { return list_ != nullptr; }

  Ref<Text> caption;
  /// What the list is copied from, saved inactive. The first child of its "Viewport/Content" is copied for
  /// each option: a toggle with a text.
  Ref<Object> listPattern;
  Bindings onChange;
  Event<int> changed;

  void onPointerClick(PointerEvent&) override { flip(); }
  void onSubmit() override { flip(); }

 protected:
  void onActive() override;
  void onInactive() override;

 private:
  int valid(int value) const;
  void flip();
  void show();
  void addItem(Object& pattern, int option);
  void choose(int option);
  void pressBegins(Ref<Object> at);

  std::vector<std::string> options_;
  int value_ = 0;
  Ref<Object> list_;
};

}  // namespace engine
