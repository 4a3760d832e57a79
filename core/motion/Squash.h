#pragma once

#include "core/Engine.h"

/// How a button gives under a finger: it shrinks, springs up and, a little later, wide, and comes to rest.
struct Squash {
  struct Spring {
    float scale;
    double seconds, back;
  };
  float pressed;
  double seconds;
  Spring height, width;
};
void squash(Object& target, const Squash& how, double delay);
/// A rounder one than that of the CommonAnimationController. Nothing may be there to squash.
void squashRound(const Ref<Object>& target, double delay = 0);
