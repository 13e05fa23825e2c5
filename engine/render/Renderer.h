#pragma once

#include "engine/render/Drawable.h"
#include "engine/render/Sprite.h"

namespace Engine {

// A sprite and a blend mode, which SetMaterial gives to a renderer.
struct Material final : Asset {
    std::shared_ptr<const Sprite> sprite;
    Blend blend = Blend::Normal;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("sprite", &T::sprite)("blend", &T::blend);
    }
};

// The base class of the components that draw a sprite in the world, each in a shape of its own.
class Renderer : public Drawable {
  public:
    std::shared_ptr<const Engine::Sprite> Sprite;  // null: nothing is drawn
    Engine::Color Color;                           // multiplies the sprite's colours; above 1 brightens them
    Engine::Color Emission = kClear;               // added to the sprite's colours by Shader::Emission
    Engine::Shader Shader = Engine::Shader::Sprite;
    Engine::Blend Blend = Engine::Blend::Normal;
    std::vector<std::shared_ptr<const Engine::Sprite>> States;  // the sprites among which SetState chooses

    template <class T>
    static void Fields(FieldList<T>& f) {
        Drawable::Fields(f);
        f("sprite", &T::Sprite)("color", &T::Color)("emission", &T::Emission);
        f("shader", &T::Shader)("blend", &T::Blend)("states", &T::States);
        f("SetState", &T::SetState);
    }

    void SetMaterial(const Material& material);
    // Shows States[state]. If `state` is beyond the first or the last entry, shows that entry. An empty entry
    // hides the renderer. Does nothing if States is empty.
    void SetState(int state);

  protected:
    DrawStyle Style() const { return {.texture = Sprite->texture.get(), .shader = Shader, .blend = Blend}; }
    // Returns a vertex at this point of the world. It shows the point `uv` of the sprite, from 0, 0 at the
    // sprite's lower left to 1, 1.
    Vertex MakeVertex(Vector3 world, Vector2 uv) const;
};

class SpriteRenderer final : public Renderer {
  public:
    bool FlipX = false, FlipY = false;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Renderer::Fields(f);
        f("flipX", &T::FlipX)("flipY", &T::FlipY);
    }

    void Draw(DrawList& list, const Camera& camera) const override;
};

struct Mesh final : Asset {
    std::vector<Vector3> points;
    std::vector<Vector2> uvs;         // one for each point
    std::vector<uint16_t> triangles;  // three indices of points each

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("points", &T::points)("uvs", &T::uvs)("triangles", &T::triangles);
    }
};

class MeshRenderer final : public Renderer {
  public:
    std::shared_ptr<const Engine::Mesh> Mesh;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Renderer::Fields(f);
        f("mesh", &T::Mesh);
    }

    void Draw(DrawList& list, const Camera& camera) const override;
};

// A ribbon through some points of the world, which turns its broad side to the camera.
class LineRenderer final : public Renderer {
  public:
    std::vector<Vector3> Points;
    float Width = 0.1f;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Renderer::Fields(f);
        f("points", &T::Points)("width", &T::Width);
    }

    void Draw(DrawList& list, const Camera& camera) const override;
};

}  // namespace Engine
