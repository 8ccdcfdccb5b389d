/*
 * Stores a copied text in a service of the engine and also gives it to SDL while video is running.
 * Get then asks SDL and frees the string it was handed.
 */
#include "engine/input/Clipboard.h"

#include <SDL.h>

#include "engine/Engine.h"

namespace engine {

namespace {
struct OwnClipboard : Service {
    std::string Text;
};
}  // namespace

void Clipboard::Set(const std::string& text) {
    Engine::Get<OwnClipboard>().Text = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

std::string Clipboard::Get() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return Engine::Get<OwnClipboard>().Text;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

}  // namespace engine
