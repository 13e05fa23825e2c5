#include "client/ui/interaction/TutorialTargetingIdSystem.h"

#include <cstdio>

#include "client/foundation/injection/Injector.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "engine/ui/Canvas.h"

namespace Tallow {
namespace {

std::optional<Engine::Vector3> CellPosition(const std::string& id) {
    int column = 0, row = 0;
    if (std::sscanf(id.c_str(), "COMBAT_BOARD_%3d_%3d", &column, &row) != 2 ||
        id != GetGridCellTutorialId(column, row))
        return std::nullopt;
    const auto* cells = Larkhill::FindService<IBoardCells>();
    return cells ? cells->WorldPositionOf(column, row) : std::nullopt;
}

Engine::Vector2 ProjectToScreen(Engine::Vector3 world) {
    const Engine::Camera* camera = Engine::Camera::Main();
    return camera ? camera->WorldToScreen(world).XY() : Engine::Vector2();
}

float ScreenCanvasScale() {
    for (const Engine::SceneObject* root : Engine::SceneObject::Roots())
        for (const Engine::Canvas* canvas : root->GetAllBelow<Engine::Canvas>())
            if (canvas->IsRoot() && canvas->Mode == Engine::CanvasMode::Screen) return canvas->ScaleFactor();
    return 1;
}

}  // namespace

void TutorialTargetingIdSystem::RegisterObject(const std::string& id, Engine::SceneObject& object) {
    auto& objects = _objects[id];
    if (std::ranges::count(objects, &object, &Engine::Ref<Engine::SceneObject>::Get) == 0)
        objects.emplace_back(object);
}

void TutorialTargetingIdSystem::UnregisterObject(const std::string& id, Engine::SceneObject& object) {
    const auto found = _objects.find(id);
    if (found == _objects.end()) return;
    std::erase_if(found->second, [&](const Engine::SceneObject* each) { return !each || each == &object; });
    if (found->second.empty()) _objects.erase(found);
}

Engine::SceneObject* TutorialTargetingIdSystem::GetObject(const std::string& id) const {
    if (const auto found = _objects.find(id); found != _objects.end())
        for (Engine::SceneObject* object : found->second)
            if (object) return object;
    return nullptr;
}

bool TutorialTargetingIdSystem::HasRegisteredObject(const std::string& id) const {
    return GetObject(id) || CellPosition(id);
}

Engine::Vector2 TutorialTargetingIdSystem::GetScreenPosition(const std::string& id, bool skipUiElementCheck) {
    if (const auto cell = CellPosition(id)) return ProjectToScreen(*cell);
    const Engine::SceneObject* object = GetObject(id);
    if (!object) return {};
    const Engine::Canvas* canvas = Engine::Canvas::RootOf(*object);
    if (object->HasRect() && (skipUiElementCheck || (canvas && canvas->Mode == Engine::CanvasMode::Screen)))
        return object->ToWorld({object->LocalRect().Center(), 0}).XY();
    return ProjectToScreen(object->Position());
}

// A cell of the board is measured at each call, because its size on the screen changes with the window.
Engine::Vector2 TutorialTargetingIdSystem::GetOffsetPosition(const std::string& id,
                                                             Engine::Vector2 direction) {
    if (CellPosition(id)) {
        const Engine::Vector2 cell =
            GetScreenPosition(GetGridCellTutorialId(1, 1)) - GetScreenPosition(GetGridCellTutorialId(0, 0));
        return direction * Engine::Vector2{std::abs(cell.x), std::abs(cell.y)} / (2 * ScreenCanvasScale());
    }
    const Engine::SceneObject* object = GetObject(id);
    return object ? direction * object->Size() / 2 : Engine::Vector2();
}

}  // namespace Tallow
