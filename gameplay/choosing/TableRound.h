#pragma once

/// A round on times tables that the child may choose, also in the middle of it. A mode's class is this
/// besides being a Round. When its board begins it puts the selector over it, with
/// `NumberSelection_Gameplay::over`, and when the board is ready it lets the selector explain itself, with
/// `CheckForHelp_NumberSelector`.
class TableRound {
 public:
  /// Another choice was made, and is stored. Nothing runs on the old board any more, and the child waits: the
  /// mode wipes it and builds the new one.
  virtual void AgainResetDataForNextDisplay() = 0;
  /// For modes that read out by themselves, and waited while the selector's overlay was there: it is gone.
  virtual void OnSelectorHelpClosed() {}

 protected:
  ~TableRound() = default;
};
