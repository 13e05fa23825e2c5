#include "engine/render/DrawList.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>

#include "engine/render/ShaderProgram.h"
#include "engine/render/Texture.h"

namespace Engine {
namespace {

// Indexed by Blend. These are the factors for colours that have been multiplied by their opacity already.
constexpr struct {
    GLenum source, destination;
} kBlendFactors[] = {
    {GL_ONE, GL_ONE_MINUS_SRC_ALPHA},        // Normal
    {GL_ONE, GL_ONE},                        // Additive
    {GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA},  // Multiply
};

// The buffers of OpenGL that hold the triangles of the list being drawn.
struct Buffers {
    unsigned array, vertices, indices;

    Buffers() {
        glGenVertexArrays(1, &array);
        glGenBuffers(1, &vertices);
        glGenBuffers(1, &indices);
        glBindVertexArray(array);
        glBindBuffer(GL_ARRAY_BUFFER, vertices);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
        AddAttribute(0, 3, offsetof(Vertex, position));
        AddAttribute(1, 2, offsetof(Vertex, uv));
        AddAttribute(2, 4, offsetof(Vertex, color));
        AddAttribute(3, 4, offsetof(Vertex, extra));
    }

    static void AddAttribute(int location, int floats, size_t offset) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location, floats, GL_FLOAT, false, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    }
};

void Upload(std::span<const Vertex> vertices, std::span<const uint32_t> indices) {
    static const Buffers buffers;
    glBindVertexArray(buffers.array);
    glBindBuffer(GL_ARRAY_BUFFER, buffers.vertices);
    glBufferData(GL_ARRAY_BUFFER, vertices.size_bytes(), vertices.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size_bytes(), indices.data(), GL_STREAM_DRAW);
}

const Texture& White() {
    // Never deleted: the texture ends with OpenGL's context.
    static const auto& white = *new Texture(Image{1, 1, {255, 255, 255, 255}});
    return white;
}

void Apply(const DrawStyle& style) {
    auto [source, destination] = kBlendFactors[static_cast<int>(style.blend)];
    glBlendFunc(source, destination);
    (style.texture ? *style.texture : White()).Bind(0, style.repeats);
    if (style.colorMap) style.colorMap->Bind(1);
    if (!style.clip) {
        glDisable(GL_SCISSOR_TEST);
    } else {
        glEnable(GL_SCISSOR_TEST);
        int left = std::lround(style.clip->x), bottom = std::lround(style.clip->y);
        glScissor(left, bottom, std::lround(style.clip->Max().x) - left,
                  std::lround(style.clip->Max().y) - bottom);
    }
}

}  // namespace

void DrawList::Clear(const Matrix4& worldToCamera, const Matrix4& culling) {
    _worldToCamera = worldToCamera;
    _culling = culling;
    GroupKey.reset();
    _items.clear();
    _vertices.clear();
    _indices.clear();
}

bool DrawList::IsVisible(std::span<const Vertex> vertices) const {
    unsigned outside = 0b111111;  // one bit for each side of the view; set if all vertices are beyond it
    for (const Vertex& vertex : vertices) {
        Vector4 p = _culling * Vector4{vertex.position.x, vertex.position.y, vertex.position.z, 1};
        outside &= (p.x < -p.w) | (p.x > p.w) << 1 | (p.y < -p.w) << 2 | (p.y > p.w) << 3 |
                   (p.z < -p.w) << 4 | (p.z > p.w) << 5;
        if (!outside) break;
    }
    return !outside;
}

void DrawList::Add(uint64_t key, const DrawStyle& style, std::span<const Vertex> vertices,
                   std::span<const uint16_t> indices) {
    if ((style.clip && style.clip->IsEmpty()) || !IsVisible(vertices)) return;
    _items.push_back({key, uint32_t(_indices.size()), uint32_t(indices.size()), style});
    for (uint16_t index : indices)
        _indices.push_back(uint32_t(_vertices.size()) + index);
    _vertices.insert(_vertices.end(), vertices.begin(), vertices.end());
}

void DrawList::AddQuad(uint64_t key, const DrawStyle& style, const Vertex (&corners)[4]) {
    static constexpr uint16_t kTriangles[]{0, 1, 2, 2, 1, 3};
    Add(key, style, corners, kTriangles);
}

void DrawList::Draw(const Matrix4& viewProjection, DrawnBy drawnBy) {
    std::ranges::sort(_items, {}, [](const Item& item) { return std::pair(item.key, item.firstIndex); });
    _sortedIndices.clear();
    for (const Item& item : _items)
        _sortedIndices.insert(_sortedIndices.end(), _indices.begin() + item.firstIndex,
                              _indices.begin() + item.firstIndex + item.indexCount);
    Upload(_vertices, _sortedIndices);

    glEnable(GL_BLEND);
    size_t drawn = 0;
    for (size_t i = 0; i < _items.size();) {
        const DrawStyle& style = _items[i].style;
        if (i == 0 || style.shader != _items[i - 1].style.shader || style.fade != _items[i - 1].style.fade)
            ShaderProgram::Use(style.shader, style.fade, viewProjection, drawnBy);
        size_t count = 0;
        for (; i < _items.size() && _items[i].style == style; ++i)
            count += _items[i].indexCount;
        Apply(style);
        glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(drawn * sizeof(uint32_t)));
        drawn += count;
    }
    glDisable(GL_SCISSOR_TEST);
}

}  // namespace Engine
