#include "engine/platform/Foreground.h"

#include <SDL.h>

#include "engine/platform/Window.h"

void engine::comeForward() {
  if (window().offScreen()) return;
  SDL_Window* shown = SDL_RenderGetWindow(window().device().get());
  if (SDL_GetWindowFlags(shown) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(shown);
  SDL_RaiseWindow(shown);
  SDL_FlashWindow(shown, SDL_FLASH_UNTIL_FOCUSED);
}
