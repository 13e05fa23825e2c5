#include "engine/ui/CanvasContent.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"

namespace Engine {
namespace {

Vector2 OnScreen(const SceneObject& object, Vector2 local, const Camera* camera) {
    Vector3 world = object.ToWorld(local);
    return (camera ? camera->WorldToScreen(world) : world).XY();
}

template <class T>
T* EnabledOn(const SceneObject& object) {
    T* component = object.Get<T>();
    return component && component->Enabled() ? component : nullptr;
}

EdgeFade FadeOf(const Mask& mask, const Rect& bounds, const Camera* camera) {
    const SceneObject& object = mask.Object();
    if (mask.Fade <= 0 || object.Children().empty()) return {};
    const SceneObject& child = *object.Children().front();
    const Rect content = ScreenBounds(child, child.LocalRect(), camera);
    const float longest = mask.Fade * bounds.height / object.Size().y;
    return {bounds.y, std::clamp(bounds.y - content.y, 0.0f, longest), bounds.Max().y,
            std::clamp(content.Max().y - bounds.Max().y, 0.0f, longest)};
}

}  // namespace

Rect ScreenBounds(const SceneObject& object, const Rect& local, const Camera* camera) {
    Vector2 min = OnScreen(object, local.Min(), camera), max = min;
    for (Vector2 corner : {Vector2{1, 0}, {0, 1}, {1, 1}}) {
        Vector2 point = OnScreen(object, local.At(corner), camera);
        min = Min(min, point);
        max = Max(max, point);
    }
    return Rect::FromCorners(min, max);
}

void CanvasContent::Clear(const Camera* camera) {
    _camera = camera;
    _entries.clear();
}

void CanvasContent::Add(const Canvas& root) { Add(root.Object(), {.order = root.SortingOrder}); }

void CanvasContent::Add(const SceneObject& object, Entry above) {
    if (!object.IsActive()) return;
    if (const auto* canvas = object.Get<Canvas>()) {
        if (!canvas->Enabled()) return;
        if (canvas->OverridesSorting) above.order = canvas->SortingOrder;
        above.isCaught &= canvas->CatchesTouches;
    }
    if (const auto* group = EnabledOn<CanvasGroup>(object)) {
        above.alpha = (group->IgnoresParentGroups ? 1 : above.alpha) * std::clamp(group->Alpha, 0.0f, 1.0f);
        above.blocksTouches = (group->IgnoresParentGroups || above.blocksTouches) && group->BlocksTouches;
    }
    if (const auto* mask = EnabledOn<Mask>(object)) {
        Rect bounds =
            object.LocalRect().IsEmpty() ? Rect{} : ScreenBounds(object, object.LocalRect(), _camera);
        above.clip = above.clip ? above.clip->Intersection(bounds) : bounds;
        if (above.clip->IsEmpty()) return;
        if (mask->Fade > 0) above.fade = FadeOf(*mask, bounds, _camera);
    }
    for (Component* component : object.Components()) {
        above.graphic = ComponentType::Cast<Graphic>(component);
        above.place = _entries.size();
        if (above.graphic && above.graphic->Enabled()) _entries.push_back(above);
    }
    for (const SceneObject* child : object.Children())
        Add(*child, above);
}

const std::vector<CanvasContent::Entry>& CanvasContent::Sorted() {
    auto turn = [](const Entry& entry) { return std::pair(entry.order, entry.place); };
    if (!std::ranges::is_sorted(_entries, {}, turn)) std::ranges::sort(_entries, {}, turn);
    return _entries;
}

void CanvasContent::Draw(DrawList& list, uint64_t key) {
    for (const Entry& entry : Sorted())
        Draw(entry, list, key);
}

void CanvasContent::Draw(const Entry& entry, DrawList& list, uint64_t key) {
    Graphic& graphic = *entry.graphic;
    const SceneObject& object = graphic.Object();
    Color tint = graphic.Tint.WithAlpha(graphic.Tint.a * entry.alpha);
    Vector2 origin = OnScreen(object, {0, 0}, _camera);
    float across = Distance(origin, OnScreen(object, {1, 0}, _camera));
    float upwards = Distance(origin, OnScreen(object, {0, 1}, _camera));
    if (tint.a <= 0 || graphic.Color().a <= 0 || !(across > 0 && upwards > 0)) return;

    const GraphicMesh& mesh = graphic.Mesh(std::max(across, upwards));
    if (entry.clip && !entry.clip->Overlaps(ScreenBounds(object, mesh.Bounds(), _camera))) return;

    const Matrix4& place = object.WorldMatrix();
    for (const GraphicMesh::Part& part : mesh.Parts()) {
        _vertices.clear();
        for (const Vertex& vertex : mesh.VerticesOf(part))
            _vertices.push_back(
                {place.TransformPoint(vertex.position), vertex.uv, vertex.color * tint, vertex.extra});
        DrawStyle style = part.style;
        style.clip = entry.clip;
        style.fade = entry.fade;
        list.Add(key, style, _vertices, mesh.IndicesOf(part));
    }
}

}  // namespace Engine
