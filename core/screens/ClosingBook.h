#pragma once

/// The book whose covers close over a change of screens.
class ClosingBook {
 public:
  virtual void CloseBook(bool openAutimatically, bool isGamePlayOpen) = 0;

 protected:
  ~ClosingBook() = default;
};
