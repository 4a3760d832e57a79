/*
 * Runs the tree of scene objects: family, look-ups, components, copying and destruction. A parent
 * owns its children through `children_`, while `parent_` only points back. Steps that change the
 * tree, activity or lifetime go through `world()`; look-ups downwards walk the lists here and pass
 * over doomed entries. Copying takes two passes, first the objects and components, then the field
 * values.
 */
#include "engine/object/Object.h"

#include <algorithm>

#include "engine/object/FieldType.h"
#include "engine/object/Types.h"
#include "engine/object/World.h"
#include "engine/time/DelayedCalls.h"

namespace engine {

Object::Object(std::string name) : name_(std::move(name)), placement_(*this) {}

Object::~Object() = default;

Ref<Object> Object::make(std::string name, Object* parent) {
  return world().adopt(makeLoose(std::move(name)), parent);
}

std::unique_ptr<Object> Object::makeLoose(std::string name) {
  // `std::make_unique` couldn't reach the private constructor.
  return std::unique_ptr<Object>(new Object(std::move(name)));
}

void Object::setActive(bool on) {
  if (activeSelf_ == on || ending_) return;
  activeSelf_ = on;
  world().refreshActivity(*this);
}

void Object::setParent(Object* parent, Keep keep) {
  if (parent == parent_) return;
  if (parent && (parent == this || parent->isBelow(*this)))
    throw std::logic_error("an object can't lie below itself");
  // Read before the move, because these values are worked out through the parent; afterwards they
  // would already follow the new one.
  const Vec3 place = placement_.worldPosition();
  const float turn = placement_.worldRotation();
  const Vec2 size = placement_.worldScale();
  world().move(*this, parent);
  if (keep == Keep::PlaceOnScreen) placement_.setWorld(place, turn, size);
}

int Object::siblingIndex() const {
  const auto& siblings = world().siblings(*this);
  const auto place =
      std::find_if(siblings.begin(), siblings.end(), [&](const auto& o) { return o.get() == this; });
  // Doomed siblings don't count: of A, doomed B and C, C has index 1.
  return static_cast<int>(std::count_if(siblings.begin(), place, [](const auto& o) { return !o->doomed_; }));
}

void Object::setSiblingIndex(int index) { world().reorder(*this, index); }

int Object::childCount() const {
  return static_cast<int>(
      std::count_if(children_.begin(), children_.end(), [](const auto& c) { return !c->doomed_; }));
}

Ref<Object> Object::child(int index) const {
  // The index counts down at living children only, as `&&` stops at a doomed one. A negative index
  // never meets 0 and gives none.
  for (const auto& child : children_)
    if (!child->doomed_ && index-- == 0) return *child;
  return nullptr;
}

// Takes one name per round: "Board/Tiles" looks for "Board", then drops six characters and looks
// for "Tiles" below it. The first match on each level is final; a later sibling of the same name
// isn't tried when the rest of the path fails.
Ref<Object> Object::child(std::string_view path) const {
  const Object* at = this;
  while (at) {
    const std::size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    const auto found = std::find_if(at->children_.begin(), at->children_.end(),
                                    [&](const auto& c) { return !c->doomed_ && c->name_ == name; });
    if (found == at->children_.end()) return nullptr;
    if (slash == std::string_view::npos) return **found;
    at = found->get();
    path.remove_prefix(slash + 1);
  }
  return nullptr;
}

Ref<Object> Object::descendant(std::string_view name) const {
  // Leaves out the whole subtree, not just this object.
  if (doomed_) return nullptr;
  if (name_ == name) return const_cast<Object*>(this);
  for (const auto& child : children_)
    if (Ref<Object> found = child->descendant(name)) return found;
  return nullptr;
}

Ref<Object> Object::ancestor(int steps) const {
  Object* at = parent_;
  // Starts at the parent, so 2 climbs once more to the grandparent, and 0 or less still gives the
  // parent. Climbing past the root gives none.
  for (; at && steps > 1; --steps) at = at->parent_;
  return at;
}

Object& Object::root() const {
  Object* at = const_cast<Object*>(this);
  while (at->parent_) at = at->parent_;
  return *at;
}

std::string Object::path() const { return parent_ ? parent_->path() + "/" + name_ : name_; }

bool Object::isBelow(const Object& other) const {
  for (const Object* at = parent_; at; at = at->parent_)
    if (at == &other) return true;
  return false;
}

std::vector<Ref<Object>> Object::children() const {
  std::vector<Ref<Object>> all;
  all.reserve(children_.size());
  for (const auto& child : children_)
    if (!child->doomed_) all.emplace_back(*child);
  return all;
}

Component& Object::add(const TypeInfo& type) {
  if (!type.makeComponent) throw std::logic_error(type.name() + " is no component");
  std::unique_ptr<Component> component = type.makeComponent();
  // The component must know its object and type before the world is told of it. The reference
  // stays good when `components_` grows, since only the owning pointers move.
  component->object_ = this;
  component->type_ = &type;
  Component& added = *component;
  components_.push_back(std::move(component));
  world().added(added);
  return added;
}

std::vector<Ref<Component>> Object::components() const {
  std::vector<Ref<Component>> all;
  for (const auto& component : components_)
    if (!component->doomed()) all.emplace_back(*component);
  return all;
}

namespace {

// First pass of a copy: builds the objects and components and notes each pair in `map`. Fields
// wait for `copyFields`, because a reference may point to something that comes later in the tree.
std::unique_ptr<Object> copyTree(const Object& original, CopyMap& map) {
  std::unique_ptr<Object> twin = Object::makeLoose(original.name());
  map.put(&original, twin.get());
  twin->setTag(original.tag());
  twin->placement().copyFrom(original.placement());
  for (const auto& component : original.componentList()) {
    if (component->doomed()) continue;
    Component& added = twin->add(component->type());
    // The key is the address as a `Component`, the same form in which references look it up; a
    // derived pointer could have another address.
    map.put(static_cast<const Component*>(component.get()), &added);
  }
  for (const auto& child : original.childList())
    if (!child->doomed()) world().adopt(copyTree(*child, map), twin.get());
  if (!original.activeSelf()) twin->setActive(false);
  return twin;
}

void copyFields(const Object& original, const CopyMap& map) {
  for (const auto& component : original.componentList()) {
    // Must skip what `copyTree` skipped: for a component without a twin, `find` gives back the
    // original itself.
    if (component->doomed()) continue;
    Component& twin = *map.find(static_cast<Component*>(component.get()));
    // The casts to void give the start of the complete object, whatever its base classes.
    component->type().copyFields(dynamic_cast<const void*>(component.get()), dynamic_cast<void*>(&twin), map);
    twin.setEnabled(component->enabled());
  }
  for (const auto& child : original.childList())
    if (!child->doomed()) copyFields(*child, map);
}

}  // namespace

Ref<Object> copy(const Object& original, Object* parent) {
  CopyMap map;
  std::unique_ptr<Object> twin = copyTree(original, map);
  copyFields(original, map);
  twin->setName(original.name() + "(Clone)");
  // Adopted last, so the copy enters a scene only with its fields filled in.
  return world().adopt(std::move(twin), parent);
}

void destroy(Object& object) { world().doom(object); }
void destroy(Component& component) { world().doom(component); }
void destroyNow(Object& object) { world().destroyNow(object); }
void destroyNow(Component& component) { world().destroyNow(component); }

void destroyAfter(Object& object, double seconds) {
  // Holds a reference and tests it when the time is up, since the object may be gone by then.
  delayedCalls().once(seconds, unowned([object = Ref<Object>(object)] {
                        if (object) destroy(*object);
                      }));
}

}  // namespace engine
