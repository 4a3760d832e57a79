#pragma once

#include <set>
#include <string>

#include "engine/animation/SkeletonData.h"
#include "tools/builder/CharacterMotions.h"

namespace builder {

/// Composes the clips that a file names for one character out of the motions that all share. How they are
/// written stands in assets/characters/rig.md. Clips that are `taken` stay as they are.
void addClips(const XmlFile& file, const MotionBook& motions, const std::string& character,
              engine::SkeletonData& skeleton, const std::set<std::string>& taken = {});
bool hasClips(const XmlFile& file, const std::string& character);

}  // namespace builder
