#pragma once

#include "core/Engine.h"
#include "engine/render/Picture.h"

/// How the things of a story lie: in heaps on what holds them, side by side in rows, upon each other, or in a
/// ring round the middle.
enum class StoryOrder { Heaps, Rows, Towers, Rings };

/// What is to be seen of a story.
struct StoryThings {
  Asset<engine::Picture> ground, thing;
  /// The pattern of a group: what the things lie on, with their place "Things".
  Ref<Object> group;
  /// For the pattern's "Owner": whoever or whatever has the things.
  Asset<engine::Picture> owner;
  StoryOrder order = StoryOrder::Heaps;
};

/// What takes its place in languages that tell the story otherwise; the rest stays.
struct StoryChange {
  int story = 0;
  /// By code, as "EN".
  std::vector<std::string> languages;
  Asset<engine::Picture> thing, owner;
};

/// The picture beside a word problem. It shows what the story tells, in its own numbers: three trees with
/// four mangos on each.
class StoryPicture : public Component {
 public:
  // Of the template
  /// The first story's come first.
  std::vector<StoryThings> stories;
  std::vector<StoryChange> changes;

  void show(int story, int groups, int thingsInEach);

 private:
  /// As this language tells it.
  StoryThings thingsOf(int story) const;
};
