#pragma once

#include "core/Engine.h"

/// The book that closes over one screen and opens on the next.
class Book_Animation : public Component {
 public:
  bool isStartGamePlay = false;

  void CloseBook(bool openAutimatically, bool isGamePlayOpen);
};
