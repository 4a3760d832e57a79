#pragma once

#include "core/Engine.h"
#include "engine/audio/AudioSource.h"

/// Plays a clip over whatever else comes from that source, after a delay. With the child's sound switch off,
/// or without a clip, it ends at once. Whoever starts it can stop it before it is heard.
Sequence playOnce(Ref<engine::AudioSource> source, Asset<engine::AudioClip> clip, float delay = 0);
