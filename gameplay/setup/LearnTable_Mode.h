#pragma once

#include "gameplay/setup/ModeSetUp.h"

/// Asks how to learn a times table: in order, mixed up, or by riddles.
class LearnTable_Mode : public ModeSetUp {};
