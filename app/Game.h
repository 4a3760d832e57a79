#pragma once

#include "engine/Runtime.h"

/// How the game runs: its scenes, its own types, and where its assets and its private data lie. The program,
/// the tools and the tests all start from here.
engine::Setup gameSetup();

/// Adds all components of the game to the registry; the asset builder checks templates against them.
void registerGameTypes();
