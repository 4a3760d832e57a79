/*
 * Runs the lives of objects and components: it places objects in the tree, tells components when
 * they become active or inactive, calls their steps and takes them down. `refreshActivity` derives
 * activity from the tree and leads to `wake` and `sleep`; `wake` fills the queues that
 * `firstFrameSteps` and `frameSteps` work through. Destruction can wait: `doom` marks and queues,
 * and `destroyDoomed` tears down, attends to a pending scene change and only then frees the
 * memory. Notifications can call back into these methods, so flags are set before a call and
 * references are tested again after it.
 */
#include "engine/object/World.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/object/Template.h"
#include "engine/time/Sequence.h"
#include "engine/ui/Preloading.h"

namespace engine {

namespace {
/// Keeps a destructive pass from running into itself when a notification asks for more of the same.
template <class T>
std::vector<T> taken(std::vector<T>& list) {
  // The list is empty before the caller walks the old entries, so what is added meanwhile lands in
  // a fresh one.
  return std::exchange(list, {});
}

/// A snapshot, with what is already on its way out.
template <class T>
std::vector<Ref<T>> snapshot(const std::vector<std::unique_ptr<T>>& list) {
  std::vector<Ref<T>> now;
  now.reserve(list.size());
  for (const auto& one : list) now.emplace_back(*one);
  return now;
}
}  // namespace

// Structure

World::Siblings& World::siblingsOf(const Object& object) {
  if (object.parent_) return object.parent_->children_;
  const auto holds = [&](const Scene& scene) {
    return std::any_of(scene.roots_.begin(), scene.roots_.end(),
                       [&](const auto& root) { return root.get() == &object; });
  };
  // A root that neither scene holds also gets the current scene's list; `takeOut` then finds
  // nothing there.
  return holds(kept_) ? kept_.roots_ : scene_.roots_;
}

const World::Siblings& World::siblings(const Object& object) const {
  return const_cast<World*>(this)->siblingsOf(object);
}

void World::structureChanged(Object* parent) {
  ++structureVersion_;
  if (parent) tellChildrenChange(*parent);
}

void World::tellChildrenChange(Object& parent) {
  if (!parent.activeInHierarchy_ || parent.components_.empty()) return;
  for (const Ref<Component>& component : parent.components())
    if (component) log::guarded("change of children", *component, [&] { component->onChildrenChange(); });
}

Ref<Object> World::adopt(std::unique_ptr<Object> object, Object* parent) {
  Object& adopted = *object;
  adopted.parent_ = parent;
  adopted.inScene_ = parent == nullptr;
  (parent ? parent->children_ : scene_.roots_).push_back(std::move(object));
  adopted.placement_.changed(true);
  structureChanged(parent);
  // Needs the parent set and the object in its list: activity is derived from the parent, and the
  // steps may look around in the tree.
  refreshActivity(adopted);
  return adopted;
}

// Hands over ownership but leaves `parent_` as it is, so callers can still tell the old parent.
// Null means that the object stood in no list.
std::unique_ptr<Object> World::takeOut(Object& object) {
  Siblings& siblings = siblingsOf(object);
  const auto place =
      std::find_if(siblings.begin(), siblings.end(), [&](const auto& o) { return o.get() == &object; });
  if (place == siblings.end()) return nullptr;
  std::unique_ptr<Object> taken = std::move(*place);
  siblings.erase(place);
  return taken;
}

void World::move(Object& object, Object* parent) {
  Object* before = object.parent_;
  std::unique_ptr<Object> taken = takeOut(object);
  // The old parent hears of it while the object is in neither list.
  structureChanged(before);
  adopt(std::move(taken), parent);
}

void World::reorder(Object& object, int index) {
  // Found before `takeOut`, because a kept root that has left its list would be taken for one of
  // the current scene.
  Siblings& siblings = siblingsOf(object);
  std::unique_ptr<Object> taken = takeOut(object);
  // Siblings that are already destroyed don't count.
  auto place = siblings.begin();
  // With siblings A, X (destroyed) and B, index 1 stops right behind A; index 2 passes X uncounted
  // and stops behind B. Zero or less means the front, too large an index the end.
  for (; place != siblings.end() && index > 0; ++place)
    if (!(*place)->doomed_) --index;
  siblings.insert(place, std::move(taken));
  structureChanged(object.parent_);
}

void World::keep(Object& object) {
  // An object anywhere below a kept root stays where it is.
  if (&siblingsOf(object.root()) == &kept_.roots_) return;
  if (object.parent_) move(object, nullptr);
  kept_.roots_.push_back(takeOut(object));
}

// Activity

void World::refreshActivity(Object& object) {
  const bool under = object.parent_ ? object.parent_->activeInHierarchy_ : object.inScene_;
  const bool active = object.activeSelf_ && under;
  if (active == object.activeInHierarchy_) return;
  std::vector<Ref<Object>> changed;
  // The whole subtree is marked before the first component is told, so no step sees a
  // half-switched tree.
  collectActivity(object, active, changed);
  structureChanged(object.parent_);
  for (const Ref<Object>& one : changed) {
    if (!one) continue;
    for (const Ref<Component>& component : one->components()) {
      // A notification before this one may have switched everything back.
      if (!component || !one || one->activeInHierarchy_ != active) continue;
      if (active)
        wake(*component);
      else
        sleep(*component);
    }
  }
}

// Goes from parent to child, which is also the order of the later notifications. A child that is
// switched off itself is passed over with all below it, as it was inactive and stays so.
void World::collectActivity(Object& object, bool active, std::vector<Ref<Object>>& changed) {
  object.activeInHierarchy_ = active;
  changed.emplace_back(object);
  if (active) sizeChanged(object);  // it may have changed while nobody was told
  for (const auto& component : object.components_) {
    if (active && component->enabled_) list(*component);
    if (!active) unlist(*component);
  }
  for (const auto& child : object.children_)
    if (child->activeSelf_ && child->activeInHierarchy_ != active) collectActivity(*child, active, changed);
}

void World::list(Component& component) {
  if (component.listed_) return;
  List& list = active_[component.type_];
  component.listed_ = true;
  // The slot spares `unlist` a search; the growing activation number is what `forAll` sorts by.
  component.slot_ = static_cast<std::uint32_t>(list.size());
  component.activation_ = ++activations_;
  list.push_back(&component);
}

void World::unlist(Component& component) {
  if (!component.listed_) return;
  component.listed_ = false;
  List& list = active_[component.type_];
  // Leaves a hole, so that the slots of the others stay valid.
  list[component.slot_] = nullptr;
  while (!list.empty() && !list.back()) list.pop_back();
  // Holes are closed once they make up half of a list of 32 or more: of 40 slots, 19 holes stay
  // (38 < 40), while 20 are removed and the rest renumbered.
  if (list.size() < 32 || std::count(list.begin(), list.end(), nullptr) * 2 < static_cast<long>(list.size()))
    return;
  std::erase(list, nullptr);
  for (std::uint32_t i = 0; i < list.size(); ++i) list[i]->slot_ = i;
}

void World::wake(Component& component) {
  // While `hushed_` is set, what was never created stays asleep.
  if (component.ended_ || (hushed_ && !component.created_)) return;
  if (!component.created_) {
    // Set before the call, so that waking again from inside `onCreate` doesn't create twice. A
    // disabled component gets here too when its object becomes active.
    component.created_ = true;
    log::guarded("creation step", component, [&] { component.onCreate(); });
  }
  // Tested after `onCreate`, which may have switched the component or its object off.
  if (component.toldActive_ || !component.enabled_ || !component.object_->activeInHierarchy_) return;
  component.toldActive_ = true;
  if (!component.firstFrameDone_ && !component.firstFrameDue_) {
    component.firstFrameDue_ = true;
    firstFrames_.emplace_back(component);
  }
  if (component.steps_ && !component.stepping_) {
    component.stepping_ = true;
    steppers_.emplace_back(component);
  }
  log::guarded("active step", component, [&] { component.onActive(); });
}

void World::sleep(Component& component) {
  // Disabling a component alone leaves its sequences running. They stop when its object goes
  // inactive, even if the component was already told that it is inactive.
  if (!component.object_->activeInHierarchy_) sequences().stopAll(component);
  if (!component.toldActive_) return;
  component.toldActive_ = false;
  log::guarded("inactive step", component, [&] { component.onInactive(); });
}

void World::added(Component& component) {
  ++structureVersion_;
  // On an inactive object the component isn't created until the object becomes active.
  if (!component.object_->activeInHierarchy_) return;
  list(component);
  wake(component);
}

void World::switched(Component& component) {
  if (!component.object_->activeInHierarchy_) return;
  ++structureVersion_;
  if (component.enabled_) {
    list(component);
    wake(component);
  } else {
    unlist(component);
    sleep(component);
  }
}

// Steps

void World::firstFrameSteps() {
  // What these steps make takes part in the same round.
  for (std::size_t i = 0; i < firstFrames_.size(); ++i) {
    // A copy, because the step may lengthen the list and move its entries.
    const Ref<Component> component = firstFrames_[i];
    if (!component) continue;
    // One that is asleep now loses its place, and its next `wake` queues it again.
    component->firstFrameDue_ = false;
    if (!component->toldActive_) continue;
    component->firstFrameDone_ = true;
    log::guarded("first frame", *component, [&] { component->onFirstFrame(); });
  }
  firstFrames_.clear();
}

void World::frameSteps() {
  // Those that join during this round wait for the next.
  const std::size_t count = steppers_.size();
  bool left = false;
  for (std::size_t i = 0; i < count; ++i) {
    Component* component = steppers_[i].get();
    if (component && component->steps_ && component->toldActive_) {
      if (component->firstFrameDone_) log::guarded("frame step", *component, [&] { component->onFrame(); });
      continue;
    }
    if (component) component->stepping_ = false;
    // Emptied rather than erased, so that the indices hold during the loop.
    steppers_[i] = nullptr;
    left = true;
  }
  if (left) std::erase(steppers_, nullptr);
}

void World::sizeChanged(Object& object) {
  // Nothing is queued if neither the object nor its parent has a component to hear of it.
  const bool heard = !object.components_.empty() || (object.parent_ && !object.parent_->components_.empty());
  if (object.resized_ || !heard) return;
  object.resized_ = true;
  resized_.emplace_back(object);
}

bool World::tellSizeChanges() {
  if (resized_.empty()) return false;
  // What changes meanwhile is told next time, so that two who resize each other can't hold up the frame. A
  // handler may ask for the rest itself.
  for (std::size_t left = resized_.size() - resizedTold_; left > 0 && resizedTold_ < resized_.size();
       --left) {
    // The position is a member and moves on before the handlers run, so a call from inside one
    // continues with the next entry. If three are queued and handlers add two, this round tells
    // three and the next call starts at index 3.
    const Ref<Object> object = resized_[resizedTold_++];
    if (!object) continue;
    // Cleared before the handlers, so that a change they cause is queued anew.
    object->resized_ = false;
    // An inactive object's change isn't taken here; `collectActivity` queues the object again when
    // it becomes active.
    if (!object->activeInHierarchy_ || !object->placement_.takeSizeChange()) continue;
    for (const Ref<Component>& component : object->components())
      if (component && component->created_)
        log::guarded("size change", *component, [&] { component->onSizeChange(); });
    if (object && object->parent_) tellChildrenChange(*object->parent_);
  }
  if (resizedTold_ == resized_.size()) {
    resized_.clear();
    resizedTold_ = 0;
  }
  return true;
}

template <class Visit>
void World::forAll(Visit&& visit) {
  // Collected as references first, so visits may add or destroy components; those added meanwhile
  // aren't visited.
  std::vector<Ref<Component>> now;
  for (const auto& [type, list] : active_)
    for (Component* component : list)
      if (component) now.emplace_back(*component);
  std::sort(now.begin(), now.end(),
            [](const auto& a, const auto& b) { return a->activation_ < b->activation_; });
  for (const Ref<Component>& component : now)
    if (component) visit(*component);
}

void World::tellPause(bool paused) {
  forAll([&](Component& c) { log::guarded("pause", c, [&] { c.onPause(paused); }); });
}
void World::tellFocus(bool focused) {
  forAll([&](Component& c) { log::guarded("focus", c, [&] { c.onFocus(focused); }); });
}

// Destruction

void World::doom(Object& object) {
  if (object.doomed_) return;
  object.doomed_ = true;
  doomedObjects_.emplace_back(object);
  structureChanged(object.parent_);
}

void World::doom(Component& component) {
  if (component.doomed_) return;
  component.doomed_ = true;
  doomedComponents_.emplace_back(component);
  structureChanged(component.object_);
}

void World::end(Component& component) {
  // A component that was never created gets no `onDestroy`.
  if (!component.created_ || std::exchange(component.ended_, true)) return;
  log::guarded("destruction step", component, [&] { component.onDestroy(); });
}

void World::tellDestruction(Object& object) {
  // A step may destroy others at once, also while all of them are just being put to sleep.
  for (const Ref<Component>& component : snapshot(object.components_)) {
    if (component) sleep(*component);
    if (component) end(*component);
  }
  for (const Ref<Object>& child : snapshot(object.children_))
    if (child) tellDestruction(*child);
}

void World::endLives(Object& object) {
  object.endLife();
  for (const auto& component : object.components_) component->endLife();
  for (const auto& child : object.children_) endLives(*child);
}

void World::tearDown(Object& object) {
  // Its last steps may ask for its end once more, or try to show it again.
  if (std::exchange(object.ending_, true)) return;
  object.doomed_ = true;
  object.activeSelf_ = false;
  // Puts the whole subtree to sleep before its first `onDestroy`.
  refreshActivity(object);
  tellDestruction(object);
  // Follows the steps, so that they still find the object in the tree.
  std::unique_ptr<Object> taken = takeOut(object);
  if (!taken) return;
  endLives(object);
  structureChanged(object.parent_);
  // Kept in memory until `destroyDoomed` ends its work, since one of its own methods may still be
  // running further up the stack.
  buriedObjects_.push_back(std::move(taken));
}

void World::tearDown(Component& component) {
  component.doomed_ = true;
  unlist(component);
  // `sleep` stops sequences only if the object is inactive, so here they are stopped in any case.
  sequences().stopAll(component);
  sleep(component);
  end(component);
  auto& siblings = component.object_->components_;
  const auto place =
      std::find_if(siblings.begin(), siblings.end(), [&](const auto& c) { return c.get() == &component; });
  // The steps above may have torn this component down already.
  if (place == siblings.end()) return;
  component.endLife();
  buriedComponents_.push_back(std::move(*place));
  siblings.erase(place);
  structureChanged(component.object_);
}

void World::destroyNow(Object& object) { tearDown(object); }
void World::destroyNow(Component& component) { tearDown(component); }

void World::destroyDoomed() {
  // Destruction steps may doom more, so rounds follow until both queues are empty.
  while (!doomedObjects_.empty() || !doomedComponents_.empty()) {
    for (const Ref<Component>& component : taken(doomedComponents_))
      if (component) tearDown(*component);
    for (const Ref<Object>& object : taken(doomedObjects_))
      if (object) tearDown(*object);
  }
  // Stands before the freeing, so that what the old scene leaves is freed in the same call.
  if (!nextScene_.empty()) changeScene();
  taken(buriedComponents_);
  taken(buriedObjects_);
}

// Looking up

namespace {
// Searches depth first; an inactive or doomed object hides all below it.
Object* activeOfName(const Object& object, std::string_view name) {
  if (!object.activeInHierarchy() || object.doomed()) return nullptr;
  if (object.name() == name) return const_cast<Object*>(&object);
  for (const auto& child : object.childList())
    if (Object* found = activeOfName(*child, name)) return found;
  return nullptr;
}
}  // namespace

Ref<Object> World::find(std::string_view name) const {
  for (const Scene* scene : {&scene_, &kept_})
    for (const auto& root : scene->roots_)
      if (Object* found = activeOfName(*root, name)) return *found;
  return nullptr;
}

// Scenes

void World::loadScene(int number) { loadScene(sceneNames_.at(static_cast<std::size_t>(number))); }

void World::loadScene(std::string_view name) {
  // The first request wins until `changeScene` takes the name; nothing is loaded yet.
  if (nextScene_.empty()) nextScene_ = name;
}

void World::loadSceneInBackground(int number) {
  // A request already made keeps its own way of loading.
  if (!nextScene_.empty()) return;
  loadScene(number);
  readNextFirst_ = true;
}

void World::clear(Scene& scene) {
  // What the last steps still make is taken down like the rest; what that makes in turn never wakes, so that
  // two who call for each other can't go on without end.
  for (int round = 0; !scene.roots_.empty(); ++round) {
    hushed_ = round > 0;
    const std::vector<Ref<Object>> roots = snapshot(scene.roots_);
    // All roots are switched off before the first is torn down, so no destruction step meets a
    // root that is still running.
    for (const Ref<Object>& root : roots)
      if (root) root->setActive(false);
    for (auto root = roots.rbegin(); root != roots.rend(); ++root)
      if (*root) tearDown(**root);
  }
  hushed_ = false;
}

void World::changeScene() {
  // `nextScene_` stays set here, so each `destroyDoomed` comes back for another step of preloading
  // until that is done.
  if (std::exchange(readNextFirst_, false)) {
    read_ = resources().load<Template>(nextScene_);
    if (read_) preloading_ = std::make_shared<Preloading>(read_->prototype());
    return;
  }
  if (preloading_ && !preloading_->step()) return;
  preloading_ = nullptr;
  // Emptied before `clear`, so that a request from the old scene's last steps counts as a new one.
  const std::string name = std::exchange(nextScene_, {});
  Asset<Template> next = std::exchange(read_, {});
  if (!next) next = resources().load<Template>(name);
  // The old scene is still untouched here and simply goes on if there is no new one.
  if (!next) {
    log::error("no scene \"", name, "\"");
    return;
  }
  clear(scene_);
  next->make()->setName(name);
  // Let go first, so that this reference doesn't keep the template in use during `releaseUnused`.
  next = nullptr;
  releaseUnused();
}

void World::shutDown() {
  if (std::exchange(shuttingDown_, true)) return;
  clear(scene_);
  clear(kept_);
  clear(scene_);  // what the kept ones have still made
  doomedObjects_.clear();
  doomedComponents_.clear();
  buriedComponents_.clear();
  buriedObjects_.clear();
}

}  // namespace engine
