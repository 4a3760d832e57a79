#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/object/Component.h"
#include "engine/object/Placement.h"

namespace engine {

/// The registry's entry of a type. One that nobody has described gets this name, no fields and no operations.
const TypeInfo& componentType(std::type_index type, std::string_view name, MakeComponent make);

enum class Keep { LocalValues, PlaceOnScreen };
enum class Inactive { LeaveOut, Include };

/// A node of a scene: a name, a rectangle in its parent, children in drawing order, and components.
///
/// Look-ups skip what is destroyed but still finishes its frame. Names are data: they can change at any time,
/// and a new one counts at once.
class Object final : public Referable {
 public:
  /// A new object, last among its parent's children; without a parent it is a root of the current scene.
  static Ref<Object> make(std::string name, Object* parent = nullptr);
  /// An object that stands in no scene yet: nothing on it or below it is ever active.
  static std::unique_ptr<Object> makeLoose(std::string name);
  ~Object();

  const std::string& name() const { return name_; }
  void setName(std::string name) { name_ = std::move(name); }
  const std::string& tag() const { return tag_; }
  void setTag(std::string tag) { tag_ = std::move(tag); }

  Placement& placement() { return placement_; }
  const Placement& placement() const { return placement_; }

  /// The object's own switch; it shows only when all above it are on too.
  bool activeSelf() const { return activeSelf_; }
  bool activeInHierarchy() const { return activeInHierarchy_; }
  void setActive(bool on);
  /// Destroyed, itself or with an ancestor, though it still finishes this frame.
  bool doomed() const { return doomed_ || (parent_ && parent_->doomed()); }

  // Family
  Ref<Object> parent() const { return parent_; }
  void setParent(Object* parent, Keep keep = Keep::LocalValues);
  int siblingIndex() const;
  /// The others shift; anything beyond the last place means last.
  void setSiblingIndex(int index);
  int childCount() const;
  Ref<Object> child(int index) const;
  /// By a path like "Board/Tiles/Tile1": exact names, the first match in child order, inactive ones included.
  Ref<Object> child(std::string_view path) const;
  /// This object or the first below it of that name, depth first, inactive ones included.
  Ref<Object> descendant(std::string_view name) const;
  /// 1 is the parent.
  Ref<Object> ancestor(int steps) const;
  Object& root() const;
  /// The names from the root down to this one: "Main/Menu/Cards".
  std::string path() const;
  bool isBelow(const Object& other) const;
  /// A snapshot, so that a loop over it may move or destroy children.
  std::vector<Ref<Object>> children() const;

  // Components
  template <class T>
  T& add() {
    return static_cast<T&>(add(componentType(typeid(T), typeName<T>(), makeComponent<T>)));
  }
  Component& add(const TypeInfo& type);
  /// The first component of this type, or of a type derived from it, on this object.
  template <class T>
  Ref<T> get() const;
  template <class T>
  T& getOrAdd() {
    if (Ref<T> found = get<T>()) return *found;
    return add<T>();
  }
  template <class T>
  std::vector<Ref<T>> getAll() const;
  /// On this object or below it, depth first.
  template <class T>
  Ref<T> getBelow(Inactive inactive = Inactive::LeaveOut) const;
  template <class T>
  std::vector<Ref<T>> getAllBelow(Inactive inactive = Inactive::LeaveOut) const;
  /// On this object or the nearest one above it.
  template <class T>
  Ref<T> getAbove() const;
  std::vector<Ref<Component>> components() const;

  /// For the engine's own passes, which change nothing on their way.
  const std::vector<std::unique_ptr<Object>>& childList() const { return children_; }
  const std::vector<std::unique_ptr<Component>>& componentList() const { return components_; }

 private:
  friend class World;
  friend class Placement;

  explicit Object(std::string name);

  std::string name_, tag_;
  Placement placement_;
  Object* parent_ = nullptr;
  std::vector<std::unique_ptr<Object>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  bool activeSelf_ = true;
  bool activeInHierarchy_ = false;
  bool inScene_ = false;  // of a root: it stands in a scene
  bool resized_ = false;  // its components are to be told of a new size
  bool doomed_ = false;
  bool ending_ = false;  // its last steps are running
};

/// A copy of the whole subtree: field values, layout and active flags; references that pointed into the
/// original point into the copy. What was running (sequences, tweens, a drag) starts fresh. It is named like
/// the original plus "(Clone)", and under a parent it keeps the original's local placement.
Ref<Object> copy(const Object& original, Object* parent = nullptr);

/// Destroys at the end of the frame: until then references stay valid and running handlers finish, but
/// look-ups, layout and drawing leave it out already.
void destroy(Object& object);
void destroy(Component& component);
void destroyAfter(Object& object, double seconds);
/// Destroys at once, for code whose next line counts or searches. Safe inside the object's own callbacks.
void destroyNow(Object& object);
void destroyNow(Component& component);

}  // namespace engine

#include "engine/object/ObjectLookup.inl"
