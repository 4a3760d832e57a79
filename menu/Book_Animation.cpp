#include "menu/Book_Animation.h"

void Book_Animation::CloseBook(bool /*openAutimatically*/, bool isGamePlayOpen) {
  isStartGamePlay = isGamePlayOpen;
}
