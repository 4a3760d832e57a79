#pragma once

#include <string>
#include <string_view>

#include "engine/object/Template.h"

/// A screen that comes in a pack, as the template `pattern` there. It opens by its name, like all others.
struct PackedScreen {
  std::string_view name, pack, pattern;
};

inline constexpr const char* roomScreen = "ZorbiRoomRewamp";
inline constexpr const char* gardenScreen = "NewActivityCC";

inline constexpr PackedScreen packedScreens[] = {{roomScreen, "zorbiroomrewamp", "ZorbiRoomRewamp"},
                                                 {gardenScreen, "zorbigarden", "Screen-5"}};

/// Where the template of a screen lies: with the game, or in a pack that is there.
struct PlaceOfScreen {
  const engine::Bundle* bundle;
  std::string path;

  explicit PlaceOfScreen(const std::string& screen);
  bool isThere() const { return bundle->has("template", path); }
  /// None when it isn't there.
  engine::Asset<engine::Template> load() const { return bundle->load<engine::Template>(path); }
};
