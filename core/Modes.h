#pragma once

#include <array>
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
  /// What the hand that helps is drawn over.
  enum class Hand { Board, HighBoard, All };
  enum class Music { Usual, Race };

  /// Of the card, in the child's file, and in the name of the template.
  std::string_view name;
  /// The card that leads to it, where several modes share one.
  std::string_view card = {};
  /// What the lines of the report call it: the id of a text. None for a mode that writes no lines.
  std::string_view report = {};
  /// Its card stands in the list of fun games.
  bool isFun = false;
  /// Preferences that are 0 until a child has chosen it; its card says meanwhile that it is new.
  std::array<std::string_view, 2> newUntil = {};
  /// The preference that tells the mode that it has just been chosen.
  std::string_view chosen = {};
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
  Hand hand = Hand::Board;
  Music music = Music::Usual;
  /// The content pack that it comes in, and its template there; none for those that come with the game.
  std::string_view pack = {}, packTemplate = {};

  std::string_view cardName() const { return card.empty() ? name : card; }
  bool isNew() const;
  /// A child has chosen it.
  void noteChoice() const;
  bool staysInPlace() const { return next == Next::SameInstance || next == Next::NoButton; }
  /// Of a mode that comes with the game.
  std::string templatePath() const { return "Prefabs/GameMode/" + std::string(name) + "_Mode"; }
  /// Is it on this device, or can it be fetched? Otherwise nothing leads to it.
  bool isThere() const;
  std::string childKey() const { return "isMode" + std::string(name); }
  /// The preference that is 1 once its pack has been on the device.
  std::string arrivedKey() const { return "isNew" + std::string(name) + "ModeAvilable"; }
};

std::span<const Mode> allModes();
/// One that isn't known has the usual ways.
const Mode& modeNamed(std::string_view name);
