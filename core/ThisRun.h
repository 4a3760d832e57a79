#pragma once

#include <any>
#include <typeindex>

// Both are kept with the main scene.
std::any& memoryOfThisRun(std::type_index kind);
std::any& memoryOfThisChild(std::type_index kind);

template <class Memory>
Memory& remembered(std::any& memory) {
  if (!memory.has_value()) memory.emplace<Memory>();
  return *std::any_cast<Memory>(&memory);
}

/// What is remembered while the game runs, whoever plays; nothing of it is stored. Each user keeps a record
/// of its own.
template <class Memory>
Memory& thisRun() {
  return remembered<Memory>(memoryOfThisRun(typeid(Memory)));
}

/// The same for what a mode remembers of the child that plays, from board to board:
///
///   struct Solved { int beginner = 0, advanced = 0; };
///   ++thisChild<Solved>().beginner;
template <class Memory>
Memory& thisChild() {
  return remembered<Memory>(memoryOfThisChild(typeid(Memory)));
}

/// For a child that comes to play, the game has just been started: the first questions are easy again, and
/// what is explained once in each run is explained anew.
void beginForThisChild();
