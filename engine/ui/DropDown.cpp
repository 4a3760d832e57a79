#include "engine/ui/DropDown.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace engine {

namespace {
/// Above whatever else is on the screen.
constexpr int listOrder = 30000;
}  // namespace

void DropDown::onActive() {
  Selectable::onActive();
  show();
}

void DropDown::onInactive() {
  close();
  Selectable::onInactive();
}

int DropDown::valid(int value) const {
  return std::clamp(value, 0, std::max(0, static_cast<int>(options_.size()) - 1));
}

void DropDown::setOptions(std::vector<std::string> options) {
  options_ = std::move(options);
  value_ = valid(value_);
  show();
}

void DropDown::setValue(int value) {
  value = valid(value);
  if (value == value_) return;
  value_ = value;
  show();
  onChange.call(double(value));
  changed.raise(value);
}

void DropDown::show() {
  if (caption) caption->setString(options_.empty() ? "" : options_[static_cast<std::size_t>(valid(value_))]);
}

void DropDown::flip() {
  if (!usable()) return;
  isOpen() ? close() : open();
}

void DropDown::open() {
  if (isOpen() || !listPattern) return;
  list_ = copy(*listPattern, &object());
  list_->setName("Dropdown List");
  Canvas& canvas = list_->getOrAdd<Canvas>();
  canvas.setOverridesSorting(true);
  canvas.setOrder(listOrder);
  list_->getOrAdd<Raycaster>();
  const Ref<Object> pattern = list_->child("Viewport/Content")->child(0);
  for (int option = 0; option < std::ssize(options_); ++option) addItem(*pattern, option);
  destroyNow(*pattern);
  list_->setActive(true);
  eventSystem().pressBegins.add(this, &DropDown::pressBegins);
}

void DropDown::addItem(Object& pattern, int option) {
  const std::string& text = options_[static_cast<std::size_t>(option)];
  const Ref<Object> item = copy(pattern, pattern.parent().get());
  item->setName("Item " + std::to_string(option) + ": " + text);
  if (const Ref<Text> label = item->getBelow<Text>(Inactive::Include)) label->setString(text);
  const Ref<Toggle> toggle = item->get<Toggle>();
  toggle->beginOn(option == value_);
  toggle->changed.add(bind([this, option](bool) { choose(option); }));
}

void DropDown::choose(int option) {
  setValue(option);
  close();
}

void DropDown::close() {
  eventSystem().pressBegins.remove(this, &DropDown::pressBegins);
  if (const Ref<Object> list = std::exchange(list_, nullptr)) destroy(*list);
}

void DropDown::pressBegins(Ref<Object> at) {
  if (!contains(at)) close();
}

}  // namespace engine
