#pragma once

#include "localisation/sound/PlayOnce.h"

/// A voice or a tune takes the place of what this source plays, unless the child has switched sounds off.
/// None leaves it as it is. (What is heard over it is played by `playOnce`.)
void playInstead(engine::AudioSource& source, const Asset<engine::AudioClip>& clip, bool loop = false);
