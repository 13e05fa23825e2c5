/*
 * Gathers triangles into parts of one style each. The parts share one vertex array and one index
 * array, and record their ranges in them.
 */
#include "engine/ui/GraphicMesh.h"

namespace Engine {

void GraphicMesh::Clear() {
    _style = {};
    _parts.clear();
    _vertices.clear();
    _indices.clear();
    _min = _max = {};
}

void GraphicMesh::Add(std::span<const Vertex> vertices, std::span<const uint16_t> triangles) {
    if (vertices.empty()) return;
    // Indices have 16 bits and count from the part's first vertex. A quad added to a part of 65533
    // vertices would make 65537, so it starts a new part.
    if (_parts.empty() || _parts.back().style != _style ||
        _parts.back().vertexCount + vertices.size() > UINT16_MAX)
        _parts.push_back({_style, uint32_t(_vertices.size()), 0, uint32_t(_indices.size()), 0});

    Part& part = _parts.back();
    for (uint16_t index : triangles)
        _indices.push_back(part.vertexCount + index);
    part.vertexCount += vertices.size();
    part.indexCount += triangles.size();

    // Starting from zero instead would stretch the bounds to the origin.
    if (_vertices.empty()) _min = _max = vertices.front().position.XY();
    for (const Vertex& vertex : vertices) {
        _min = Min(_min, vertex.position.XY());
        _max = Max(_max, vertex.position.XY());
        _vertices.push_back(vertex);
    }
}

void GraphicMesh::AddQuad(const Vertex (&corners)[4]) {
    // Both triangles run the same way round and share the diagonal 1-2.
    static constexpr uint16_t kTriangles[]{0, 1, 2, 2, 1, 3};
    Add(corners, kTriangles);
}

void GraphicMesh::AddRect(const Rect& rect, const Rect& uv, Color color, Vector4 extra) {
    auto corner = [&](Vector2 part) { return Vertex{rect.At(part), uv.At(part), color, extra}; };
    AddQuad({corner({0, 0}), corner({1, 0}), corner({0, 1}), corner({1, 1})});
}

}  // namespace Engine
