#pragma once

#include <cstdlib>

/// For programs that play without looking at a window's events: SDL would make one of the wish that they end.
inline void endWhenAsked() { setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1); }
