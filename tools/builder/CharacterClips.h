#pragma once

#include <string>

#include "engine/animation/SkeletonData.h"
#include "tools/builder/CharacterMotions.h"

namespace builder {

/// Composes the clips that a file names for one character out of the motions that all share. How they are
/// written stands in assets/characters/rig.md.
void addClips(const XmlFile& file, const MotionBook& motions, const std::string& character,
              engine::SkeletonData& skeleton);

}  // namespace builder
