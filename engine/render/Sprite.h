#pragma once

#include "engine/math/Rect.h"
#include "engine/render/Texture.h"

namespace Engine {

// A part of a texture that is drawn by itself.
struct Sprite final : Asset {
    std::shared_ptr<const Engine::Texture> texture;
    Rect rect;      // in pixels of the texture, from its lower left corner
    Vector2 pivot;  // the point that lies at the object's position, from 0, 0 at the lower left to 1, 1
    float pixelsPerUnit = 100;
    // The widths of the edges that a canvas does not stretch, in pixels: left, lower, right, upper.
    Vector4 border;

    Sprite() = default;
    // A sprite of the whole texture, with the pivot in the middle.
    explicit Sprite(std::shared_ptr<const Engine::Texture> whole, float pixelsPerUnit = 100)
        : texture(std::move(whole)),
          rect{0, 0, float(texture->Width()), float(texture->Height())},
          pivot{0.5f, 0.5f},
          pixelsPerUnit(pixelsPerUnit) {}

    Vector2 Size() const { return rect.Size() / pixelsPerUnit; }  // in units of the world
    Rect Uv() const {
        float width = texture->Width(), height = texture->Height();
        return {rect.x / width, rect.y / height, rect.width / width, rect.height / height};
    }

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("texture", &T::texture)("rect", &T::rect)("pivot", &T::pivot)("pixelsPerUnit", &T::pixelsPerUnit);
        f("border", &T::border);
    }
};

// Sprites that share one texture, so that they can be drawn in one go. The build makes them of drawings: see
// cmake/Assets.cmake.
struct SpriteAtlas final : Asset {
    std::vector<std::shared_ptr<const Sprite>> sprites;

    // Finds a sprite by the last part of its address. Returns null if there is no such sprite.
    std::shared_ptr<const Sprite> Find(std::string_view sprite) const;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("sprites", &T::sprites);
    }
};

}  // namespace Engine
