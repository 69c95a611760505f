/*
 * Set keeps the text and, while SDL's video runs, passes it to the system's clipboard, which Get
 * then asks instead.
 */
#include "Clipboard.h"

#include <SDL2/SDL.h>

#include <memory>

namespace
{
std::string kept;
}

void Clipboard::Set(const std::string& text)
{
    kept = text;
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(text.c_str());
}

std::string Clipboard::Get()
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return kept;
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), &SDL_free);
    return text.get();
}
