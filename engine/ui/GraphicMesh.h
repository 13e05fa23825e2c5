#pragma once

#include <span>
#include <vector>

#include "engine/render/DrawList.h"

namespace Engine {

// The triangles of a graphic, in the units of its object. The graphic keeps their textures alive.
class GraphicMesh {
  public:
    // Triangles of one style. Their indices count from the part's first vertex.
    struct Part {
        DrawStyle style;
        uint32_t firstVertex = 0, vertexCount = 0;
        uint32_t firstIndex = 0, indexCount = 0;
    };

    void Clear();

    // Sets the style of the triangles that are added from now on. At first it is the default DrawStyle, which
    // has no texture.
    void SetStyle(const DrawStyle& style) { _style = style; }

    void Add(std::span<const Vertex> vertices, std::span<const uint16_t> triangles);
    // Adds a rectangle. The order of its corners is lower left, lower right, upper left, upper right.
    void AddQuad(const Vertex (&corners)[4]);
    void AddRect(const Rect& rect, const Rect& uv, Color color, Vector4 extra = {});

    std::span<const Part> Parts() const { return _parts; }
    std::span<const Vertex> Vertices() const { return _vertices; }
    std::span<const Vertex> VerticesOf(const Part& part) const {
        return Vertices().subspan(part.firstVertex, part.vertexCount);
    }
    std::span<const uint16_t> IndicesOf(const Part& part) const {
        return std::span(_indices).subspan(part.firstIndex, part.indexCount);
    }
    Rect Bounds() const { return Rect::FromCorners(_min, _max); }

  private:
    DrawStyle _style;
    std::vector<Part> _parts;
    std::vector<Vertex> _vertices;
    std::vector<uint16_t> _indices;
    Vector2 _min, _max;
};

}  // namespace Engine
