#pragma once

#include <string>

#include "engine/animation/SkeletonData.h"
#include "tools/builder/CharacterMotions.h"

namespace builder {

/// Composes the clips that a file names for one character, out of the motions that all share:
///
///   <clips for="zorbi pemmi=PM_">                     for Pemmi, "Zo_" in their names reads "PM_"
///     <clip name="Clapping" motion="clap"/>           one whole motion
///     <clip name="Zo_Hi" length="3.2">
///       <play motion="wave"/>                         one after the other; the last one fills the length
///       <play motion="point-right" from="0.2" speed="1.2" mirrored="yes"/>
///       <talk at="0.4" length="2"/>                   over all that: only mouth, eyes and brows
///       <over motion="nod" at="1" only="head face"/>  over all that; add="yes": added to it
///       <event t="0.5" name="Zorbi_Hi"/>
///       <event each="clap" name="Play_Audio"/>        whenever the motions bring that event
///     </clip>
///   </clips>
///
/// A motion that is given more time than it has goes round, waits at the moment drawn for it, or leads on to
/// the one that follows it. A phrase fades in from the pose before it, where they differ. With join="0.3" the
/// last 0.3 s lead back to the first pose, so that the clip can follow itself.
void addClips(const XmlFile& file, const MotionBook& motions, const std::string& character,
              engine::SkeletonData& skeleton);

}  // namespace builder
