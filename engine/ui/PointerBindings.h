#pragma once

#include <tuple>

#include "engine/object/Bindings.h"
#include "engine/object/Log.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

/// Ties notifications of pointer and focus to operations that a template names, so that they reach components
/// which are not handlers themselves:
///
///   <PointerBindings onPointerDown="DrawingBoard.OnDusterPointerDown" onDrag="DrawingBoard.OnDusterDrag"/>
class PointerBindings : public Component {
 public:
  template <class Handler>
  const Bindings& of() const {
    return std::get<For<Handler>>(all_).bindings;
  }
  template <class Handler>
  void set(Bindings bindings) {
    std::get<For<Handler>>(all_).bindings = std::move(bindings);
  }

 private:
  template <class Handler>
  struct For {
    Bindings bindings;
  };
  std::tuple<For<PointerEnterHandler>, For<PointerExitHandler>, For<PointerDownHandler>,
             For<PointerUpHandler>, For<PointerClickHandler>, For<PotentialDragHandler>,
             For<DragBeginHandler>, For<DragHandler>, For<DragEndHandler>, For<DropHandler>,
             For<WheelHandler>, For<SelectHandler>, For<DeselectHandler>, For<SubmitHandler>>
      all_;
};

/// Does a component of this object, switched on, handle that notification?
template <class Handler>
bool handles(const Object& object) {
  for (const auto& component : object.componentList()) {
    if (!component->active()) continue;
    if (const auto* bindings = dynamic_cast<const PointerBindings*>(component.get())) {
      if (!bindings->of<Handler>().empty()) return true;
    } else if (dynamic_cast<const Handler*>(component.get())) {
      return true;
    }
  }
  return false;
}

/// The nearest object that handles that notification, from this one upwards.
template <class Handler>
Ref<Object> handlerOf(Ref<Object> object) {
  while (object && !handles<Handler>(*object)) object = object->parent();
  return object;
}

/// Tells all components of an object that handle it: tell(list, &DragEndHandler::onDragEnd, event). An object
/// that is absent or inactive hears nothing. A component that was removed still finishes its frame.
template <class Handler, class... Event>
void tell(Ref<Object> object, void (Handler::*notification)(Event...), std::type_identity_t<Event>... event) {
  if (!object) return;
  std::vector<Ref<Component>> now;
  for (const auto& component : object->componentList()) now.emplace_back(*component);
  for (const Ref<Component>& component : now) {
    if (!component || !component->enabled() || !object->activeInHierarchy()) continue;
    log::guarded("pointer or focus notification", *component, [&] {
      ((event.receiver = object), ...);
      if (const auto* bindings = dynamic_cast<const PointerBindings*>(component.get())) {
        if constexpr (sizeof...(Event) == 0)
          bindings->of<Handler>().call(object);
        else
          bindings->of<Handler>().call(&event...);
      } else if (auto* handler = dynamic_cast<Handler*>(component.get())) {
        (handler->*notification)(event...);
      }
    });
  }
}

}  // namespace engine
