#include "engine/input/Clipboard.h"

#include <SDL.h>

namespace {
std::string copied;  // Where there is no window to ask.
}

std::string Clipboard::read() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return copied;
  char* text = SDL_GetClipboardText();
  std::string found = text ? text : "";
  SDL_free(text);
  return found;
}

void Clipboard::write(const std::string& text) {
  copied = text;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}
