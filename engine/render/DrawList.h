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
    Vector2 uv;        // of the texture, from its lower left to 1, 1
    Color color;       // multiplies the texture's
    Vector4 extra;     // see Shader
};

enum class Shader : uint8_t {
    Sprite,    // the texture as it is, but for what has faded at two edges: 0 to 1 in x and in y of `extra`
    Emission,  // adds the colour `extra`, also more than white
    ColorMap,  // the texture's brightness picks a colour from the rectangle `extra` (uv of two corners) of
               // the map
};

enum class Blend : uint8_t { Normal, Additive, Multiply };

enum class DrawnBy : uint8_t { Camera, ScreenCanvas };

// How triangles are drawn. Neighbours in the list that agree in it go to OpenGL in one piece.
struct DrawStyle {
    const Texture* texture = nullptr;  // none is white
    const Texture* colorMap = nullptr;
    Shader shader = Shader::Sprite;
    Blend blend = Blend::Normal;
    bool repeats = false;        // the texture, beyond 0 and 1
    std::optional<Rect> clip{};  // in pixels of what is drawn on; within an empty one nothing shows

    bool operator==(const DrawStyle&) const = default;
};

// All that one camera draws in one frame.
class DrawList {
  public:
    // While a depth group is added: the key that all within it take.
    std::optional<uint64_t> GroupKey;

    // Starts anew, for a camera. Triangles entirely outside of what `culling` projects will be left out.
    void Clear(const Matrix4& worldToCamera, const Matrix4& culling);

    float DistanceOf(Vector3 world) const { return -_worldToCamera.TransformPoint(world).z; }

    // Each three indices are a triangle. Lower keys are drawn first, equal ones in the order in which they
    // came.
    void Add(uint64_t key, const DrawStyle& style, std::span<const Vertex> vertices,
             std::span<const uint16_t> indices);
    // The corners of a rectangle: lower left, lower right, upper left, upper right.
    void AddQuad(uint64_t key, const DrawStyle& style, const Vertex (&corners)[4]);

    // On the current framebuffer.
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
