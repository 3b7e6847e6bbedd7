/*
 * Gives surfaces an owner that frees them, and one pixel format.
 */
#include "engine/drawing/Surface.h"

#include "engine/base/Log.h"

#include <SDL_surface.h>

namespace engine {

void SurfaceDeleter::operator()(SDL_Surface* surface) const {
    SDL_FreeSurface(surface);
}

SurfacePointer toRgba(SurfacePointer surface, const char* name) {
    if (!surface || surface->format->format == SDL_PIXELFORMAT_RGBA32) return surface;
    // `surface` is owned by this function, so the source is freed on return, whether or not the
    // conversion worked.
    SurfacePointer converted(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!converted) log("Can't convert the picture %s: %s", name, SDL_GetError());
    return converted;
}

}  // namespace engine
