#pragma once

#include <string_view>

/// The times table, or the range of tables, that a child has chosen for a family of modes. The child's file
/// keeps it. What the families have different is a row in TableChoice.cpp.
struct TableChoice {
  /// How the names of the modes begin.
  std::string_view modes;
  // In the child's file: what was chosen; whether the selector has been explained here, and in the family for
  // which that counts as well
  std::string_view number, explained, explainedElsewhere;
  /// A range of tables, from 1 to 4, instead of a table from 2 to 20.
  bool isRange = false;
  /// The first time a hand explains the selector, and later the overlay; elsewhere it is the other way round.
  bool handComesFirst = false;

  static const TableChoice& of(std::string_view mode);
  /// Of the mode that is being played.
  static const TableChoice& current();

  /// The child has played no such mode since it came to play.
  bool& isFirstInRun() const;
  /// The last one that the parents offer this child.
  int last() const;
  /// The first one when what is stored is none of those.
  int chosen() const;
  void choose(int choice) const;
  /// After a solved board: the next table, and 2 again after the last.
  void advance() const;
};
