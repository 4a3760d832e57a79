// How Description turns members and methods into the callables that the registry keeps.
#pragma once

#include "engine/object/Argument.h"

namespace engine {

template <class T>
template <class Base>
Description<T>& Description<T>::inherit() {
  static_assert(std::is_base_of_v<Base, T>);
  const TypeInfo& base = types().of<Base>();
  const auto up = [](const void* owner) {
    return static_cast<const void*>(static_cast<const Base*>(static_cast<const T*>(owner)));
  };
  const auto upMutable = [](void* owner) {
    return static_cast<void*>(static_cast<Base*>(static_cast<T*>(owner)));
  };
  for (Field field : base.fields_) {
    field.read = [read = field.read, upMutable](void* o, std::string_view t, const ReadPlace& p) {
      read(upMutable(o), t, p);
    };
    field.copy = [copy = field.copy, up, upMutable](const void* a, void* b, const CopyMap& m) {
      copy(up(a), upMutable(b), m);
    };
    info_.fields_.push_back(std::move(field));
  }
  for (ItemList list : base.items_) {
    list.append = [append = list.append, upMutable](void* o) { return append(upMutable(o)); };
    list.at = [at = list.at, upMutable](void* o, std::size_t i) { return at(upMutable(o), i); };
    list.copy = [copy = list.copy, up, upMutable](const void* a, void* b, const CopyMap& m) {
      copy(up(a), upMutable(b), m);
    };
    info_.items_.push_back(std::move(list));
  }
  for (const Operation& operation : base.operations_) info_.operations_.push_back(operation);
  return *this;
}

template <class T>
template <class V, class Set, class Get>
Description<T>& Description<T>::add(std::string name, Set set, Get get) {
  if constexpr (isReadable<V>) {  // else that is told already
    Field field;
    field.name = std::move(name);
    field.needsTree = FieldType<V>::needsTree;
    field.read = [set](void* owner, std::string_view text, const ReadPlace& place) {
      set(*static_cast<T*>(owner), FieldType<V>::read(text, place));
    };
    field.copy = [set, get](const void* from, void* to, const CopyMap& map) {
      set(*static_cast<T*>(to), FieldType<V>::copied(get(*static_cast<const T*>(from)), map));
    };
    info_.fields_.push_back(std::move(field));
  }
  return *this;
}

template <class T>
template <class C, class Item>
Description<T>& Description<T>::items(std::string name, std::vector<Item> C::*member) {
  ItemList list;
  list.name = std::move(name);
  list.itemType = &types().of<Item>();
  list.append = [member](void* owner) {
    auto& items = static_cast<T*>(owner)->*member;
    items.emplace_back();
    return items.size() - 1;
  };
  list.at = [member](void* owner, std::size_t i) -> void* { return &(static_cast<T*>(owner)->*member)[i]; };
  list.copy = [member, type = list.itemType](const void* from, void* to, const CopyMap& map) {
    const auto& source = static_cast<const T*>(from)->*member;
    auto& target = static_cast<T*>(to)->*member;
    target = source;
    for (std::size_t i = 0; i < source.size(); ++i) type->copyFields(&source[i], &target[i], map);
  };
  info_.items_.push_back(std::move(list));
  return *this;
}

template <class T>
template <class C, class R, class... A>
Description<T>& Description<T>::addOperation(std::string name, bool open, R (C::*call)(A...)) {
  static_assert(sizeof...(A) <= 1, "an operation called by name takes one argument or none");
  Operation operation;
  operation.name = std::move(name);
  operation.open = open;
  ((operation.argument = typeid(std::remove_cvref_t<A>)), ...);
  operation.call = [call](Component& component, const Argument& argument) {
    T& owner = dynamic_cast<T&>(component);
    const auto run = [&] { return (owner.*call)(argumentAs<A>(argument)...); };
    if constexpr (std::is_same_v<R, Sequence>)
      startNamed(component, run());
    else
      run();
  };
  info_.operations_.push_back(std::move(operation));
  return *this;
}

}  // namespace engine
