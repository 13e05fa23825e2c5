#include "client/ui/fittings/WonkyPanel.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Texture.h"

namespace Tallow {

AUTHORED(WonkyPanel);

void WonkyPanel::BuildMesh(Engine::GraphicMesh& mesh, float) {
    const Engine::Rect rect = Object().LocalRect();
    auto corner = [&](Engine::Vector2 uv, Engine::Vector2 push) {
        const Engine::Vector2 place{rect.x + uv.x * rect.width, rect.y + uv.y * rect.height};
        return Engine::Vertex{{place + push, 0}, uv, Color(), {}};
    };
    const Engine::Vertex corners[] = {corner({0, 0}, _southWest), corner({0, 1}, _northWest),
                                      corner({1, 1}, _northEast), corner({1, 0}, _southEast)};
    constexpr uint16_t kTriangles[] = {0, 1, 2, 2, 3, 0};
    mesh.SetStyle({.texture = _texture.get()});
    mesh.Add(corners, kTriangles);
}

}  // namespace Tallow
