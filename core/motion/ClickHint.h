#pragma once

#include "core/Engine.h"

/// A hand from "Prefabs/GamePlayAnimation/Hand_ClickParent" that shows what a finger is to do there: it taps,
/// or does whatever else its animator has a trigger for. There is one at a time; none comes while another one
/// is seen. Whoever asks for it destroys it.
Ref<Object> showClickHint(Object& parent, Vec2 position, std::string_view motion = "ClickHint");

/// By how many degrees a hand is turned at a place on the screen so that its edges don't cut it off: it
/// points down from above where there is no room below, and stands upright at the right. `reach` is what it
/// covers before that, seen from the place, in its own units.
float turnOfHand(const engine::Placement& hand, engine::Vec2 place, engine::Rect reach);
