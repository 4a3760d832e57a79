// The look-ups of Object by component type. T may be any component, or an interface that components
// implement.
#pragma once

#include "engine/object/Object.h"

namespace engine {

namespace lookup {

/// Calls `visit` for every component of the type at or below `object`, until it returns true.
template <class T, class Visit>
bool below(const Object& object, Inactive inactive, Visit&& visit) {
  if (object.doomed() || (inactive == Inactive::LeaveOut && !object.activeInHierarchy())) return false;
  for (const auto& component : object.componentList())
    if (!component->doomed())
      if (T* found = dynamic_cast<T*>(component.get()); found && visit(*component, found)) return true;
  for (const auto& child : object.childList())
    if (below<T>(*child, inactive, visit)) return true;
  return false;
}

}  // namespace lookup

template <class T>
Ref<T> Object::get() const {
  for (const auto& component : components_)
    if (!component->doomed())
      if (T* found = dynamic_cast<T*>(component.get())) return Ref<T>(*component, found);
  return nullptr;
}

template <class T>
std::vector<Ref<T>> Object::getAll() const {
  std::vector<Ref<T>> all;
  for (const auto& component : components_)
    if (!component->doomed())
      if (T* found = dynamic_cast<T*>(component.get())) all.push_back(Ref<T>(*component, found));
  return all;
}

template <class T>
Ref<T> Object::getBelow(Inactive inactive) const {
  Ref<T> first;
  lookup::below<T>(*this, inactive, [&](Component& component, T* found) {
    first = Ref<T>(component, found);
    return true;
  });
  return first;
}

template <class T>
std::vector<Ref<T>> Object::getAllBelow(Inactive inactive) const {
  std::vector<Ref<T>> all;
  lookup::below<T>(*this, inactive, [&](Component& component, T* found) {
    all.push_back(Ref<T>(component, found));
    return false;
  });
  return all;
}

template <class T>
Ref<T> Object::getAbove() const {
  for (const Object* object = this; object; object = object->parent_)
    if (Ref<T> found = object->get<T>()) return found;
  return nullptr;
}

}  // namespace engine
