#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Director.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <functional>
#include <ostream>

namespace engine {
inline void PrintTo(Color color, std::ostream* out) {
    *out << "(" << int{color.r} << ", " << int{color.g} << ", " << int{color.b} << ")";
}
inline void PrintTo(Size size, std::ostream* out) {
    *out << size.width << " x " << size.height;
}
}  // namespace engine

inline constexpr engine::Color kRed{255, 0, 0}, kGreen{0, 255, 0}, kBlue{0, 0, 255}, kYellow{255, 255, 0};

/// Draws one node without a window, so that a test can look at single pixels. Points count from the bottom left.
class Canvas {
public:
    explicit Canvas(engine::Size size) : size_(size), renderer_(engine::Renderer::createOffscreen(size)) {}

    void show(engine::Node* node) {
        engine::DrawList list;
        list.clear(engine::Rect{{}, size_});
        node->visit(list, {});
        renderer_->present(list);
        picture_ = renderer_->readFrame();
    }

    /// The colour of the pixel whose bottom left corner is at the point.
    engine::Color at(int x, int y) const {
        const auto* bytes = static_cast<const std::uint8_t*>(picture_->pixels) +
                            std::ptrdiff_t{picture_->h - 1 - y} * picture_->pitch + std::ptrdiff_t{3} * x;
        return {bytes[0], bytes[1], bytes[2]};
    }

    engine::Renderer& renderer() { return *renderer_; }

private:
    engine::Size size_;
    std::unique_ptr<engine::Renderer> renderer_;
    engine::SurfacePointer picture_;
};

struct Pixel {
    Pixel(engine::Color opaque, std::uint8_t opacity = 255) : color(opaque), alpha(opacity) {}
    engine::Color color;
    std::uint8_t alpha;
};

/// A surface whose pixels are `pixelAt(x, y)`, with y downwards.
inline SDL_Surface* paint(int width, int height, const std::function<Pixel(int, int)>& pixelAt) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const auto [color, alpha] = pixelAt(x, y);
            auto* pixel = static_cast<std::uint8_t*>(surface->pixels) + std::ptrdiff_t{y} * surface->pitch + 4 * x;
            pixel[0] = color.r, pixel[1] = color.g, pixel[2] = color.b, pixel[3] = alpha;
        }
    }
    return surface;
}

/// A picture of four quarters: red and green at the top, blue and yellow at the bottom.
inline SDL_Surface* paintQuarters(int width, int height) {
    return paint(width, height, [=](int x, int y) {
        const bool left = x < width / 2;
        return y < height / 2 ? (left ? kRed : kGreen) : (left ? kBlue : kYellow);
    });
}
