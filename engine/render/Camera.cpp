#include "engine/render/Camera.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <vector>

#include "engine/core/Frame.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Projection.h"
#include "engine/platform/Screen.h"
#include "engine/render/Drawable.h"

namespace Engine {

AUTHORED(Camera);

namespace {

std::vector<Camera*> cameras;
std::vector<CameraObserver*> observers;

// Notifies all observers. Loops over a copy of their list, because the calls may add and remove observers.
void Tell(Camera& camera, void (CameraObserver::*what)(Camera&)) {
    for (CameraObserver* observer : std::vector(observers))
        if (std::ranges::count(observers, observer)) (observer->*what)(camera);
}

void AddDrawables(const SceneObject& object, const Camera& camera, DrawList& list) {
    if (!object.IsActive()) return;
    const DepthGroup* group = list.GroupKey ? nullptr : object.Get<DepthGroup>();
    if (group && group->Enabled()) list.GroupKey = group->SortingKey(list);
    if (camera.Layers >> object.Layer() & 1)
        for (Component* component : object.Components())
            if (auto* drawable = ComponentType::Cast<Drawable>(component); drawable && drawable->Enabled())
                drawable->Draw(list, camera);
    for (const SceneObject* child : object.Children())
        AddDrawables(*child, camera, list);
    if (group) list.GroupKey.reset();
}

void DrawAll() {
    if (Screen::Framebuffer() == Screen::kNoFramebuffer) return;
    static std::vector<Ref<Camera>> order;
    order.clear();
    auto turn = [](Camera* camera) { return std::pair(!camera->Texture, camera->Depth); };
    for (Camera* camera : cameras)
        if (camera->IsActive()) order.insert(std::ranges::upper_bound(order, turn(camera), {}, turn), camera);
    for (Ref<Camera> camera : order)
        if (camera && camera->IsActive()) camera->Draw();
}

}  // namespace

Camera* Camera::Main() {
    auto isMain = [](Camera* camera) { return camera->IsActive() && camera->Object().Tag() == "MainCamera"; };
    auto found = std::ranges::find_if(cameras, isMain);
    return found == cameras.end() ? nullptr : *found;
}

bool Camera::AnyDrawsOnScreen() {
    return std::ranges::any_of(cameras,
                               [](Camera* camera) { return camera->IsActive() && !camera->Texture; });
}

void Camera::OnCreating() {
    cameras.push_back(this);
    SetFrameStep(FrameStep::Cameras, DrawAll);
}

Camera::~Camera() { std::erase(cameras, this); }

void Camera::AddObserver(CameraObserver& observer) { observers.push_back(&observer); }
void Camera::RemoveObserver(CameraObserver& observer) { std::erase(observers, &observer); }

Vector2 Camera::PixelSize() const {
    if (Texture) return {float(Texture->Width()), float(Texture->Height())};
    return {float(Screen::Width()), float(Screen::Height())};
}

Matrix4 Camera::WorldToCamera() const {
    constexpr Matrix4 kBackwards{{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1}};
    return kBackwards * Matrix4::Placement(Object().Position(), Object().Rotation(), {1, 1, 1}).Inverse();
}

Matrix4 Camera::Projection() const {
    if (!IsOrthographic) return Projection::Perspective(FieldOfView, Aspect(), Near, Far);
    float width = OrthographicSize * Aspect();
    return Projection::Orthographic(-width, width, -OrthographicSize, OrthographicSize, Near, Far);
}

Vector3 Camera::WorldToScreen(Vector3 world) const {
    Vector3 seen = WorldToCamera().TransformPoint(world);
    Vector4 p = Projection() * Vector4{seen.x, seen.y, seen.z, 1};
    return {(Vector2{p.x, p.y} / p.w + Vector2{1, 1}) / 2 * PixelSize(), -seen.z};
}

Vector3 Camera::ScreenToWorld(Vector3 screen) const {
    // Half the height of what the camera shows at the distance screen.z.
    float height =
        IsOrthographic ? OrthographicSize : std::tan(FieldOfView * kRadiansPerDegree / 2) * screen.z;
    Vector2 fromCenter = (screen.XY() / PixelSize() * 2 - Vector2{1, 1}) * Vector2{height * Aspect(), height};
    return Object().Position() + Object().Rotation() * Vector3(fromCenter, screen.z);
}

Ray Camera::ScreenToRay(Vector2 screen) const {
    Vector3 near = ScreenToWorld({screen, Near});
    return {near, (ScreenToWorld({screen, Far}) - near).Normalized()};
}

Vector3 Camera::ViewDirection(Vector3 world) const {
    return IsOrthographic ? Object().Rotation() * Vector3{0, 0, 1}
                          : (world - Object().Position()).Normalized();
}

void Camera::Draw() {
    Tell(*this, &CameraObserver::OnBeforeCulling);

    static DrawList list;
    Matrix4 worldToCamera = WorldToCamera(), view = Projection() * worldToCamera;
    list.Clear(worldToCamera, Culling.value_or(view));
    if (Subject)
        AddDrawables(*Subject, *this, list);
    else if (Layers != 0)
        for (const SceneObject* root : SceneObject::Roots())
            AddDrawables(*root, *this, list);

    glBindFramebuffer(GL_FRAMEBUFFER, Texture ? Texture->Target().framebuffer : Screen::Framebuffer());
    glViewport(0, 0, PixelSize().x, PixelSize().y);
    if (IsClearing) {
        glClearColor(Background.r * Background.a, Background.g * Background.a, Background.b * Background.a,
                     Background.a);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    list.Draw(view, DrawnBy::Camera);

    Tell(*this, &CameraObserver::OnDrawn);
}

}  // namespace Engine
