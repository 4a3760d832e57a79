#pragma once

#include <any>
#include <typeindex>

/// Kept with the main scene.
std::any& memoryOfThisRun(std::type_index kind);

/// What a mode remembers from board to board while the game runs; nothing of it is stored. Each keeps a
/// record of its own:
///
///   struct Solved { int beginner = 0, advanced = 0; };
///   ++thisRun<Solved>().beginner;
template <class Memory>
Memory& thisRun() {
  std::any& memory = memoryOfThisRun(typeid(Memory));
  if (!memory.has_value()) memory.emplace<Memory>();
  return *std::any_cast<Memory>(&memory);
}
