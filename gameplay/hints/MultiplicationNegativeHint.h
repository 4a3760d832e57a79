#pragma once

#include "gameplay/hints/Hint.h"

/// Below zero: a lift goes down in steps, and three rows show which sign comes of which.
class MultiplicationNegativeHint : public Hint {};
