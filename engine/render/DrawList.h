#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Rect.h"

namespace Engine {

class Texture;

struct Vertex {
    Vector3 position;  // in the world
    Vector2 uv;        // in the texture, from 0, 0 at its lower left to 1, 1
    Color color;       // multiplies the colour of the texture
    Vector4 extra;     // values for the shader: see Shader
};

enum class Shader : uint8_t {
    Sprite,    // draws the texture
    Emission,  // adds the colour `extra`, which may be brighter than white
    // Replaces the texture's colours by those of a rectangle in the colour map: dark pixels get the colours
    // at its left edge, bright ones those at its right edge. `extra` has the uv of two opposite corners.
    ColorMap,
};

enum class Blend : uint8_t { Normal, Additive, Multiply };

enum class DrawnBy : uint8_t { Camera, ScreenCanvas };

// How a mask fades its content, in pixels of the screen or texture. The content is invisible at an edge, and
// fully visible at the distance `fromLower` or `fromUpper` from it. 0 means that the edge doesn't fade.
struct EdgeFade {
    float lowerEdge = 0, fromLower = 0;
    float upperEdge = 0, fromUpper = 0;

    bool operator==(const EdgeFade&) const = default;
};

// How triangles are drawn. Neighbours in the list that have the same style are drawn by one call of OpenGL.
struct DrawStyle {
    const Texture* texture = nullptr;  // null: plain white
    const Texture* colorMap = nullptr;
    Shader shader = Shader::Sprite;
    Blend blend = Blend::Normal;
    bool repeats = false;        // whether the texture repeats beyond 0 and 1
    std::optional<Rect> clip{};  // in pixels of the screen or texture; an empty Rect hides all
    EdgeFade fade{};

    bool operator==(const DrawStyle&) const = default;
};

// The triangles that are drawn together in one frame: those of one camera, of all screen canvases, or of
// DebugGui.
class DrawList {
  public:
    // The sorting key that all objects of a DepthGroup get. It is only set while these objects are added.
    std::optional<uint64_t> GroupKey;

    // Empties the list and prepares it for a camera. Triangles outside of the view-projection `culling` may
    // be left out.
    void Clear(const Matrix4& worldToCamera, const Matrix4& culling);

    float DistanceOf(Vector3 world) const { return -_worldToCamera.TransformPoint(world).z; }

    // Every three indices are a triangle. Triangles with lower keys are drawn first. Triangles with equal
    // keys are drawn in the order in which they were added.
    void Add(uint64_t key, const DrawStyle& style, std::span<const Vertex> vertices,
             std::span<const uint16_t> indices);
    // Adds a rectangle. The order of its corners is lower left, lower right, upper left, upper right.
    void AddQuad(uint64_t key, const DrawStyle& style, const Vertex (&corners)[4]);

    // Draws all triangles of the list on the current framebuffer.
    void Draw(const Matrix4& viewProjection, DrawnBy drawnBy);

  private:
    struct Item {
        uint64_t key;
        uint32_t firstIndex, indexCount;
        DrawStyle style;
    };

    bool IsVisible(std::span<const Vertex> vertices) const;

    Matrix4 _worldToCamera, _culling;
    std::vector<Item> _items;
    std::vector<Vertex> _vertices;
    std::vector<uint32_t> _indices, _sortedIndices;
};

}  // namespace Engine
