/*
 * Asks SDL for the program's folder, or takes the current one.
 */
#include "platform/ProgramFolder.h"

#include <SDL.h>

std::string programFolder() {
    char* const path = SDL_GetBasePath();
    const std::string folder = path ? path : "./";
    SDL_free(path);
    return folder;
}
