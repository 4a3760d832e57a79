#pragma once

#include <map>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/object/Object.h"

namespace engine {

class Template;

/// The roots of a scene's objects.
class Scene {
 public:
  const std::vector<std::unique_ptr<Object>>& roots() const { return roots_; }

 private:
  friend class World;
  std::vector<std::unique_ptr<Object>> roots_;
};

/// Everything that lives: the current scene, the objects that survive a change of scene, and the steps that
/// are due to their components in a frame.
class World {
 public:
  World() = default;
  ~World() { shutDown(); }

  // Looking up: active objects only.
  Ref<Object> find(std::string_view name) const;
  /// The first active component of the type, or of one derived from it; quick enough for every frame.
  template <class T>
  Ref<T> first() const;
  /// All of them, in the order in which they became active.
  template <class T>
  std::vector<Ref<T>> all() const;

  // Scenes are templates, known by number or name.
  void setScenes(std::vector<std::string> templates) { sceneNames_ = std::move(templates); }
  /// Changes at the end of the frame: the old scene is taken down before the new one is made. Of several
  /// requests the first wins.
  void loadScene(int number);
  void loadScene(std::string_view name);
  /// Loads the scene and its pictures while the present one goes on, then changes to it.
  void loadSceneInBackground(int number);
  const Scene& scene() const { return scene_; }
  /// The object, with all below it, leaves its parent and survives changes of scene.
  void keep(Object& object);
  const Scene& kept() const { return kept_; }

  /// The program is ending: nothing new should be opened.
  bool shuttingDown() const { return shuttingDown_; }
  /// Takes everything down, with all notifications.
  void shutDown();

  /// Grows whenever an object is added, removed, moved, shown or hidden anywhere.
  std::uint32_t structureVersion() const { return structureVersion_; }

  // Steps of the frame
  void firstFrameSteps();
  void frameSteps();
  /// Tells components whose rectangle has changed size, and those of its parent. They may change sizes in
  /// turn, which is told the next time; false when there was nothing to tell.
  bool tellSizeChanges();
  void destroyDoomed();
  void tellPause(bool paused);
  void tellFocus(bool focused);

  // What objects and components hand on to
  Ref<Object> adopt(std::unique_ptr<Object> object, Object* parent);
  void move(Object& object, Object* parent);
  void reorder(Object& object, int index);
  const std::vector<std::unique_ptr<Object>>& siblings(const Object& object) const;
  void refreshActivity(Object& object);
  void added(Component& component);
  void switched(Component& component);
  void doom(Object& object);
  void doom(Component& component);
  void destroyNow(Object& object);
  void destroyNow(Component& component);
  void sizeChanged(Object& object);

 private:
  static bool lives(const Component& c) { return !c.doomed() && !c.object().doomed(); }
  using Siblings = std::vector<std::unique_ptr<Object>>;
  /// Active components, in the order in which they became active. A gap is left where one has gone.
  using List = std::vector<Component*>;

  Siblings& siblingsOf(const Object& object);
  std::unique_ptr<Object> takeOut(Object& object);
  void structureChanged(Object* parent);
  void tellChildrenChange(Object& parent);
  void collectActivity(Object& object, bool active, std::vector<Ref<Object>>& changed);
  void list(Component& component);
  void unlist(Component& component);
  void wake(Component& component);
  void sleep(Component& component);
  void tearDown(Object& object);
  void tearDown(Component& component);
  static void end(Component& component);
  void tellDestruction(Object& object);
  static void endLives(Object& object);
  void clear(Scene& scene);
  void changeScene();
  template <class Visit>
  void forAll(Visit&& visit);
  /// The lists that may hold components of a type, as `fits` tells of one of them.
  template <class T>
  std::vector<const List*> listsOf() const;

  std::vector<std::string> sceneNames_;
  std::string nextScene_;
  bool readNextFirst_ = false;
  Asset<Template> read_;
  std::shared_ptr<class Preloading> preloading_;
  Scene scene_, kept_;
  bool shuttingDown_ = false;
  bool hushed_ = false;  // what is made now gets no steps
  std::uint32_t structureVersion_ = 0;
  long activations_ = 0;
  std::unordered_map<const TypeInfo*, List> active_;
  mutable std::map<std::pair<std::type_index, const TypeInfo*>, bool> derives_;
  std::vector<Ref<Component>> firstFrames_, steppers_;
  std::vector<Ref<Object>> resized_;
  std::size_t resizedTold_ = 0;  // of these, from the first on
  std::vector<Ref<Object>> doomedObjects_;
  std::vector<Ref<Component>> doomedComponents_;
  // What has been destroyed at once stays in memory to the end of the frame: its own handler may still run.
  std::vector<std::unique_ptr<Object>> buriedObjects_;
  std::vector<std::unique_ptr<Component>> buriedComponents_;
};

World& world();

template <class T>
std::vector<const World::List*> World::listsOf() const {
  std::vector<const List*> lists;
  for (const auto& [type, list] : active_) {
    const auto one = std::find_if(list.begin(), list.end(), [](Component* c) { return c != nullptr; });
    if (one == list.end()) continue;
    const auto [known, isNew] = derives_.try_emplace({typeid(T), type}, false);
    if (isNew) known->second = dynamic_cast<T*>(*one) != nullptr;
    if (known->second) lists.push_back(&list);
  }
  return lists;
}

template <class T>
Ref<T> World::first() const {
  Component* first = nullptr;
  for (const List* list : listsOf<T>())
    for (Component* component : *list)
      if (component && lives(*component)) {
        if (!first || component->activation_ < first->activation_) first = component;
        break;
      }
  return first ? Ref<T>(*first, dynamic_cast<T*>(first)) : nullptr;
}

template <class T>
std::vector<Ref<T>> World::all() const {
  std::vector<Component*> found;
  for (const List* list : listsOf<T>())
    for (Component* component : *list)
      if (component && lives(*component)) found.push_back(component);
  std::sort(found.begin(), found.end(), [](auto* a, auto* b) { return a->activation_ < b->activation_; });
  std::vector<Ref<T>> all;
  for (Component* component : found) all.push_back(Ref<T>(*component, dynamic_cast<T*>(component)));
  return all;
}

}  // namespace engine
