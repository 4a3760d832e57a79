#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/object/Component.h"
#include "engine/object/FieldType.h"
#include "engine/object/Record.h"

namespace engine {

/// An operation that data can call by name: button bindings, delayed calls, animation events, automation
/// flows.
struct Operation {
  std::string name;
  /// The others are a component's own affair; an automation flow has to ask for them as such.
  bool open = true;
  /// The type of what it is given, or void.
  std::type_index argument = typeid(void);
  std::function<void(Component&, const Argument&)> call;
};

/// A field that templates may set.
struct Field {
  std::string name;
  /// References and bindings are read once the whole template stands.
  bool needsTree = false;
  std::function<void(void* owner, std::string_view text, const ReadPlace&)> read;
  std::function<void(const void* from, void* to, const CopyMap&)> copy;
};

/// A field that holds any number of small records, each written as an element below the component's.
struct ItemList {
  std::string name;
  const class TypeInfo* itemType = nullptr;
  std::function<std::size_t(void* owner)> append;
  std::function<void*(void* owner, std::size_t index)> at;
  std::function<void(const void* from, void* to, const CopyMap&)> copy;
};

/// What the registry knows of a type: how to make one, its fields and its operations.
class TypeInfo {
 public:
  const std::string& name() const { return name_; }
  const Field* field(std::string_view name) const;
  const ItemList* items(std::string_view name) const;
  const Operation* operation(std::string_view name) const;
  const std::vector<Field>& fields() const { return fields_; }
  const std::vector<Operation>& operations() const { return operations_; }
  bool isComponent() const { return makeComponent != nullptr; }
  /// Takes over everything that data can set.
  void copyFields(const void* from, void* to, const CopyMap& map) const;

  std::function<std::unique_ptr<Component>()> makeComponent;
  std::function<std::shared_ptr<Record>()> makeRecord;

 private:
  template <class T>
  friend class Description;
  friend class Types;
  std::string name_;
  std::vector<Field> fields_;
  std::vector<ItemList> items_;
  std::vector<Operation> operations_;
};

/// Describes a type to the registry:
///
///   types.add<QuitGamePopup>()
///       .fields<&QuitGamePopup::Title, &QuitGamePopup::Panel>()
///       .operations<&QuitGamePopup::onYesButtonClick, &QuitGamePopup::onNoButtonClick>();
///
/// Data calls all of them as the code does; where it has another name for one, that is given.
template <class T>
class Description {
 public:
  explicit Description(TypeInfo& info) : info_(info) {}

  /// All that a base class has described.
  template <class Base>
  Description& inherit();

  template <auto... Members>
  Description& fields() {
    (field(std::string(memberName<Members>()), Members), ...);
    return *this;
  }
  /// One that is read and written by methods; it is called like the first.
  template <auto Get, auto Set>
  Description& field() {
    return field(std::string(memberName<Get>()), Get, Set);
  }
  template <class C, class V>
  Description& field(std::string name, V C::*member) {
    static_assert(isReadable<V>, "no FieldType says how templates write such a field");
    return add<V>(
        std::move(name), [member](T& owner, V value) { owner.*member = std::move(value); },
        [member](const T& owner) -> const V& { return owner.*member; });
  }
  template <class C, class G, class S, class V>
  Description& field(std::string name, G (C::*get)() const, void (S::*set)(V)) {
    using Value = std::remove_cvref_t<V>;
    static_assert(isReadable<Value>, "no FieldType says how templates write such a field");
    return add<Value>(
        std::move(name), [set](T& owner, Value value) { (owner.*set)(std::move(value)); },
        [get](const T& owner) -> Value { return (owner.*get)(); });
  }
  template <class C, class Item>
  Description& items(std::string name, std::vector<Item> C::*member);

  template <auto... Calls>
  Description& operations() {
    (addOperation(std::string(memberName<Calls>()), true, Calls), ...);
    return *this;
  }
  /// Those that are meant for the component's own delayed calls and events.
  template <auto... Calls>
  Description& privateOperations() {
    (addOperation(std::string(memberName<Calls>()), false, Calls), ...);
    return *this;
  }
  template <class C, class R, class... A>
  Description& operation(std::string name, R (C::*call)(A...)) {
    return addOperation(std::move(name), true, call);
  }

 private:
  template <class V, class Set, class Get>
  Description& add(std::string name, Set set, Get get);
  template <class C, class R, class... A>
  Description& addOperation(std::string name, bool open, R (C::*call)(A...));
  TypeInfo& info_;
};

/// The registry "type name → how to make it, fields, operations". Each folder of the game adds its own in one
/// `types.cpp`; nothing is registered before `main`.
class Types {
 public:
  template <class T>
  Description<T> add(std::string name = std::string(typeName<T>())) {
    TypeInfo& info = entry(typeid(T), std::move(name));
    if constexpr (std::is_base_of_v<Component, T> && !std::is_abstract_v<T>)
      info.makeComponent = engine::makeComponent<T>;
    if constexpr (std::is_base_of_v<Record, T>) info.makeRecord = [] { return std::make_shared<T>(); };
    return Description<T>(info);
  }
  /// The names under which data writes the values of an enumeration.
  template <class E>
  void values(std::vector<std::pair<std::string, E>> names) {
    auto& list = enumerations_[typeid(E)];
    for (auto& [name, value] : names) list.emplace_back(std::move(name), static_cast<long>(value));
  }

  const TypeInfo* find(std::string_view name) const;
  std::vector<const TypeInfo*> all() const;
  /// A type that nobody has described gets its plain class name, no fields and no operations.
  template <class T>
  const TypeInfo& of() {
    if (const TypeInfo* known = find(typeid(T))) return *known;
    add<T>();
    return *find(typeid(T));
  }
  /// The same for a component that is known by these alone.
  const TypeInfo& of(std::type_index type, std::string_view name, MakeComponent make);
  std::optional<long> valueOf(std::type_index enumeration, std::string_view name) const;

 private:
  const TypeInfo* find(std::type_index type) const;
  TypeInfo& entry(std::type_index type, std::string name);

  std::unordered_map<std::type_index, std::unique_ptr<TypeInfo>> byType_;
  std::map<std::string, TypeInfo*, std::less<>> byName_;
  std::unordered_map<std::type_index, std::vector<std::pair<std::string, long>>> enumerations_;
};

Types& types();

}  // namespace engine

#include "engine/object/TypesDetail.inl"
