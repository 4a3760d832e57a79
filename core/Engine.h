#pragma once

#include "engine/object/Event.h"
#include "engine/object/Object.h"
#include "engine/object/Resources.h"
#include "engine/time/Sequence.h"

// The engine's names that the game uses on every page.
using engine::Action;
using engine::Asset;
using engine::Colour;
using engine::Component;
using engine::Event;
using engine::Object;
using engine::PerGame;
using engine::Ref;
using engine::Sequence;
using engine::Vec2;
using engine::Vec3;
