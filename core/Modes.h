#pragma once

#include <span>
#include <string>
#include <string_view>

/// What the game knows of a mode before it runs. A new mode is a row in Modes.cpp: menu, host, grounds,
/// mascot, gallery, tests and benchmarks read it there.
struct Mode {
  /// What follows when a round is solved.
  enum class Next {
    /// Another instance slides in with the next ground.
    NewInstance,
    /// The mode builds its next round itself, on the same ground.
    SameInstance,
    /// The same, until a level is over.
    NewInstanceAfterLevel,
    /// It goes on by itself: the button is never shown.
    NoButton
  };
  /// Where Zorbi stands.
  enum class Lion { Corner, RoomyCorner, AtMachine, Elsewhere };
  /// What he does while the next board comes.
  enum class Act { Usual, Walk, UsualOrQuiet };

  /// Of the card, in the child's file, and in the name of the template.
  std::string_view name;
  /// Modes without a number of their own count as 1.
  int id = 1;
  /// The largest number that it speaks; 0 leaves that of the mode before.
  int largestNumber = 0;
  /// Answers to choose from.
  int answers = 4;
  Next next = Next::NewInstance;
  /// The ground of all its rounds; 0 for the usual ones in turn.
  int ground = 0;
  /// The ground of its first round, where that is another one.
  int firstGround = 0;
  Lion lion = Lion::Corner;
  Act act = Act::Usual;
  /// The content pack that it comes in, and its template there; none for those that come with the game.
  std::string_view pack = {}, packTemplate = {};

  bool staysInPlace() const { return next == Next::SameInstance || next == Next::NoButton; }
  /// Of a mode that comes with the game.
  std::string templatePath() const { return "Prefabs/GameMode/" + std::string(name) + "_Mode"; }
  /// Has it been made yet, and is it on this device or can be fetched? Until then nothing leads to it.
  bool isThere() const;
  std::string childKey() const { return "isMode" + std::string(name); }
};

std::span<const Mode> allModes();
/// One that isn't known has the usual ways.
const Mode& modeNamed(std::string_view name);
