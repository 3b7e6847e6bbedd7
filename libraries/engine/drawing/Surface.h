#pragma once

#include <memory>

struct SDL_Surface;

namespace engine {

struct SurfaceDeleter {
    void operator()(SDL_Surface* surface) const;
};
using SurfacePointer = std::unique_ptr<SDL_Surface, SurfaceDeleter>;

/// Converts a surface to RGBA bytes. Null, with a log line that names the picture, when that fails.
SurfacePointer toRgba(SurfacePointer surface, const char* name);

}  // namespace engine
