#include "engine/render/Renderer.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Camera.h"

namespace Engine {

AUTHORED(SpriteRenderer);
AUTHORED(MeshRenderer);
AUTHORED(LineRenderer);
AUTHORED(Mesh);
AUTHORED(Material);

void Renderer::SetMaterial(const Material& material) {
    Sprite = material.sprite;
    Blend = material.blend;
}

void Renderer::SetState(int state) {
    if (!States.empty()) Sprite = States[std::clamp<int>(state, 0, States.size() - 1)];
}

Vertex Renderer::MakeVertex(Vector3 world, Vector2 uv) const {
    Rect part = Sprite->Uv();
    return {world, part.Min() + uv * part.Size(), Color, {Emission.r, Emission.g, Emission.b, Emission.a}};
}

void SpriteRenderer::Draw(DrawList& list, const Camera&) const {
    if (!Sprite) return;
    const Matrix4& place = Object().WorldMatrix();
    Vector2 size = Sprite->Size() * Vector2{FlipX ? -1.0f : 1.0f, FlipY ? -1.0f : 1.0f};
    auto corner = [&](Vector2 uv) {
        return MakeVertex(place.TransformPoint((uv - Sprite->pivot) * size), uv);
    };
    list.AddQuad(SortingKey(list), Style(), {corner({0, 0}), corner({1, 0}), corner({0, 1}), corner({1, 1})});
}

void MeshRenderer::Draw(DrawList& list, const Camera&) const {
    if (!Sprite || !Mesh) return;
    std::vector<Vertex> vertices;
    for (size_t i = 0; i < Mesh->points.size(); ++i)
        vertices.push_back(MakeVertex(Object().ToWorld(Mesh->points[i]), Mesh->uvs[i]));
    list.Add(SortingKey(list), Style(), vertices, Mesh->triangles);
}

void LineRenderer::Draw(DrawList& list, const Camera& camera) const {
    if (!Sprite || Points.size() < 2) return;
    std::vector<Vertex> vertices;
    std::vector<uint16_t> triangles;
    size_t last = Points.size() - 1;
    for (size_t i = 0; i <= last; ++i) {
        Vector3 along = Points[std::min(i + 1, last)] - Points[i > 0 ? i - 1 : 0];
        Vector3 aside = Cross(along, camera.ViewDirection(Points[i])).Normalized() * (Width / 2);
        float u = float(i) / last;
        vertices.push_back(MakeVertex(Points[i] - aside, {u, 0}));
        vertices.push_back(MakeVertex(Points[i] + aside, {u, 1}));
        if (i > 0)
            for (int corner : {-2, -1, 0, 0, -1, 1})
                triangles.push_back(2 * i + corner);
    }
    list.Add(SortingKey(list), Style(), vertices, triangles);
}

}  // namespace Engine
