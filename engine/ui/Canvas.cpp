#include "engine/ui/Canvas.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <tuple>

#include "engine/core/Frame.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Projection.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasContent.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Graphic.h"

namespace Engine {

AUTHORED(Canvas);

namespace {

std::vector<Canvas*> canvases;
CanvasContent content;  // reused, so that a frame allocates nothing

Vector2 ScreenSize() { return {float(Screen::Width()), float(Screen::Height())}; }

int DepthInTree(const SceneObject* object) { return object ? 1 + DepthInTree(object->Parent()) : 0; }

// True if `a` comes before `b` in the order of the tree. Neither object may be below the other.
bool IsEarlierInTree(const SceneObject* a, const SceneObject* b) {
    for (int deeper = DepthInTree(a) - DepthInTree(b); a->Parent() != b->Parent();) {
        if (deeper >= 0) a = a->Parent();
        if (deeper <= 0) b = b->Parent();
        deeper -= (deeper > 0) - (deeper < 0);
    }
    return a->SiblingIndex() < b->SiblingIndex();
}

// Returns the active root canvases in the order of the tree. The list is valid until the next call.
std::vector<Canvas*>& ShownRoots(CanvasMode mode) {
    static std::vector<Canvas*> roots;
    roots.clear();
    for (Canvas* canvas : canvases)
        if (canvas->IsActive() && canvas->Mode == mode && canvas->IsRoot()) roots.push_back(canvas);
    std::ranges::sort(roots, IsEarlierInTree, [](Canvas* canvas) { return &canvas->Object(); });
    return roots;
}

void CollectScreenCanvases() {
    content.Clear(nullptr);
    for (const Canvas* root : ShownRoots(CanvasMode::Screen))
        content.Add(*root);
}

void AppendTouched(Vector2 screen, std::vector<Graphic*>& touched) {
    const auto& entries = content.Sorted();
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
        bool catches = entry->graphic->IsTouchTarget && entry->blocksTouches && entry->isCaught;
        if (catches && (!entry->clip || entry->clip->Contains(screen)) &&
            Canvas::RectContains(entry->graphic->Object(), screen))
            touched.push_back(entry->graphic);
    }
}

void FitAllCanvases() {
    for (size_t i = 0; i < canvases.size(); ++i)  // by index, because OnRectChanged may create canvases
        if (canvases[i]->Object().IsActive()) canvases[i]->FitToScreen();
}

}  // namespace

void Canvas::OnCreating() {
    canvases.push_back(this);
    SetFrameStep(FrameStep::CanvasSizes, FitAllCanvases);
    SetFrameStep(FrameStep::ScreenCanvases, DrawScreenCanvases);
    FitToScreen();
}

Canvas::~Canvas() { std::erase(canvases, this); }

// ---- Nested canvases

Canvas* Canvas::RootOf(const SceneObject& object) {
    Canvas* root = nullptr;
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (auto* canvas = above->Get<Canvas>()) root = canvas;
    return root;
}

int Canvas::EffectiveSortingOrder() const {
    if (OverridesSorting || IsRoot()) return SortingOrder;
    return Object().Parent()->GetAbove<Canvas>(Include::Inactive)->EffectiveSortingOrder();
}

// ---- Size

float Canvas::ScaleFactor() const {
    const Canvas& root = *RootOf(Object());
    const auto* scaler = root.Object().Get<CanvasScaler>();
    if (root.Mode != CanvasMode::Screen || !scaler || !scaler->Enabled()) return 1;
    float scale = scaler->ScaleFor(ScreenSize());
    return std::isfinite(scale) && scale > 0 ? scale : 1;
}

void Canvas::FitToScreen() {
    if (Mode != CanvasMode::Screen || !IsRoot()) return;
    SceneObject& object = Object();
    float scale = ScaleFactor();
    Vector2 size = ScreenSize() / scale;
    Vector3 center = ScreenSize() / 2;
    if (_coversScreen && object.SizeDelta() == size && object.Position() == center &&
        object.Scale().x == scale)
        return;

    _coversScreen = true;
    object.SetLocalScale(Vector3{scale, scale, scale} /
                         (object.Parent() ? object.Parent()->Scale() : Vector3{1, 1, 1}));
    object.SetPivot({0.5f, 0.5f});
    object.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    object.SetPosition(center);
    object.SetSizeDelta(size);
}

// A canvas that was at the top of the scene and moves below another canvas fills its parent instead of
// the screen.
void Canvas::OnParentChanged() {
    if (IsRoot()) return FitToScreen();
    if (!std::exchange(_coversScreen, false)) return;
    Object().SetLocalScale({1, 1, 1});
    Object().SetAnchors({0, 0}, {1, 1});
    Object().SetOffsets({}, {});
}

// ---- Points of the screen

const Camera* Canvas::TouchCamera() const {
    const Canvas& root = *RootOf(Object());
    if (root.Mode == CanvasMode::Screen) return nullptr;
    return root.WorldCamera ? root.WorldCamera.Get() : Camera::Main();
}

Vector3 Canvas::WorldToScreen(Vector3 world) const {
    const Camera* camera = TouchCamera();
    return camera ? camera->WorldToScreen(world) : world;
}

Vector3 Canvas::ScreenToWorld(Vector3 screen) const {
    const Camera* camera = TouchCamera();
    return camera ? camera->ScreenToWorld(screen) : screen;
}

std::optional<Vector2> Canvas::ScreenToLocal(const SceneObject& object, Vector2 screen) {
    const Canvas* root = RootOf(object);
    const Camera* camera = root ? root->TouchCamera() : nullptr;
    Ray ray = camera ? camera->ScreenToRay(screen) : Ray{screen, {0, 0, 1}};

    // Finds where the ray meets the plane of the object's x and y axes. The scale of the z axis doesn't
    // matter; it may be 0.
    const Matrix4& place = object.WorldMatrix();
    Vector3 right = place.Column(0).XYZ(), up = place.Column(1).XYZ();
    Vector3 toRay = ray.origin - place.Position();
    float volume = Dot(Cross(right, up), ray.direction);
    if (std::abs(volume) < 1e-12f) return std::nullopt;
    return Vector2{Dot(Cross(toRay, up), ray.direction), Dot(Cross(right, toRay), ray.direction)} / volume;
}

bool Canvas::RectContains(const SceneObject& object, Vector2 screen) {
    auto local = ScreenToLocal(object, screen);
    return local && object.LocalRect().Contains(*local);
}

Rect Canvas::ScreenRectOf(const SceneObject& object) {
    const Canvas* root = RootOf(object);
    return ScreenBounds(object, object.LocalRect(), root ? root->TouchCamera() : nullptr);
}

void Canvas::FindTouched(Vector2 screen, std::vector<Graphic*>& touched) {
    CollectScreenCanvases();
    AppendTouched(screen, touched);

    std::vector<Canvas*>& roots = ShownRoots(CanvasMode::World);
    std::ranges::stable_sort(roots, {}, [](const Canvas* canvas) {
        return std::tuple(canvas->SortingLayer.number, canvas->SortingOrder,
                          -canvas->WorldToScreen(canvas->Object().Position()).z);
    });
    for (auto root = roots.rbegin(); root != roots.rend(); ++root) {
        const Camera* camera = (*root)->TouchCamera();
        if (!camera) continue;
        content.Clear(camera);
        content.Add(**root);
        AppendTouched(screen, touched);
    }
}

// ---- Drawing

void Canvas::Draw(DrawList& list, const Camera& camera) const {
    if (Mode != CanvasMode::World || !IsRoot()) return;
    content.Clear(&camera);
    content.Add(*this);
    content.Draw(list, SortingKey(list));
}

void Canvas::DrawScreenCanvases() {
    if (Screen::Framebuffer() == Screen::kNoFramebuffer) return;
    Vector2 size = ScreenSize();
    // How far the view reaches before and behind the canvas's plane. Graphics that are rotated about their x
    // or y axis reach out of that plane.
    constexpr float kDepth = 1e5f;
    Matrix4 view = Projection::Orthographic(0, size.x, 0, size.y, -kDepth, kDepth);

    static DrawList list;
    list.Clear({}, view);
    CollectScreenCanvases();
    content.Draw(list, 0);

    glBindFramebuffer(GL_FRAMEBUFFER, Screen::Framebuffer());
    glViewport(0, 0, Screen::Width(), Screen::Height());
    if (!Camera::AnyDrawsOnScreen()) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    list.Draw(view, DrawnBy::ScreenCanvas);
}

}  // namespace Engine
