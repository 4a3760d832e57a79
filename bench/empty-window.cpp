// An empty window, drawn the way the game draws its own but with bare SDL calls: what the machine's graphics
// take by themselves. Stays until it is told to end.
#include <SDL.h>

#include <cstdlib>
#include <iostream>

int main() {
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
  SDL_Init(SDL_INIT_VIDEO);
  SDL_Window* window = SDL_CreateWindow("", 0, 0, 1136, 640, SDL_WINDOW_RESIZABLE);
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE);
  if (!renderer) {
    std::cerr << SDL_GetError() << "\n";
    return 1;
  }
  for (SDL_Event event;; SDL_Delay(16)) {
    while (SDL_PollEvent(&event))
      if (event.type == SDL_QUIT) return 0;
    SDL_RenderClear(renderer);
    SDL_RenderPresent(renderer);
    Uint32 pixel;
    const SDL_Rect one{0, 0, 1, 1};
    SDL_RenderReadPixels(renderer, &one, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
  }
}
