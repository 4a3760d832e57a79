#pragma once

#include "core/Engine.h"

/// A hand from "Prefabs/GamePlayAnimation/Hand_ClickParent" that shows what a finger is to do there: it taps,
/// or does whatever else its animator has a trigger for. There is one at a time; none comes while another one
/// is seen. Whoever asks for it destroys it.
Ref<Object> showClickHint(Object& parent, Vec2 position, std::string_view motion = "ClickHint");
