#pragma once

#include <memory>
#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Ray.h"
#include "engine/render/RenderTexture.h"

namespace Engine {

class Camera;

// Is called before and after each camera draws, for example to activate an object for one camera alone.
class CameraObserver {
  public:
    virtual void OnBeforeCulling(Camera&) {}
    virtual void OnDrawn(Camera&) {}

  protected:
    ~CameraObserver() = default;
};

// Shows what stands before it, along its object's z axis, on the screen or in a texture. In each frame, all
// active cameras draw after the layout.
class Camera final : public Component {
  public:
    ~Camera() override;

    // Returns the active camera whose object has the tag "MainCamera", or null.
    static Camera* Main();
    static bool AnyDrawsOnScreen();

    bool IsOrthographic = true;
    float OrthographicSize = 5;  // half the height of the view, in units of the world
    float FieldOfView = 60;      // of a perspective camera: degrees from the lower to the upper edge
    float Near = 0.3f, Far = 1000;

    uint32_t Layers = ~0u;  // one bit for each layer of objects that it shows
    // The camera shows only this object and those below it. Null means everything.
    Ref<const SceneObject> Subject;
    int Depth = 0;  // cameras with a higher Depth draw later, over the others
    bool IsClearing = true;
    Color Background = kBlack;

    // The texture to draw into; null means the screen. Cameras with a texture draw first, so that other
    // cameras can show it.
    std::shared_ptr<const RenderTexture> Texture;
    // Objects outside of this view-projection aren't drawn. The default is the camera's own view-projection.
    std::optional<Matrix4> Culling;

    static void AddObserver(CameraObserver& observer);
    static void RemoveObserver(CameraObserver& observer);

    Vector2 PixelSize() const;  // the size of the screen or texture on which it draws
    float Aspect() const { return PixelSize().x / PixelSize().y; }

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("isOrthographic", &T::IsOrthographic)("orthographicSize", &T::OrthographicSize);
        f("fieldOfView", &T::FieldOfView)("near", &T::Near)("far", &T::Far);
        f("layers", &T::Layers)("depth", &T::Depth);
        f("isClearing", &T::IsClearing)("background", &T::Background);
    }

    // Converts from the world to the space of the camera, where everything before the camera has a
    // negative z.
    Matrix4 WorldToCamera() const;
    Matrix4 Projection() const;

    // Points of the screen (or texture) are pixels from the lower left; their z is the distance before the
    // camera.
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector3 screen) const;
    Ray ScreenToRay(Vector2 screen) const;

    // Returns the direction in which the camera sees a point of the world.
    Vector3 ViewDirection(Vector3 world) const;

    // Draws at once, as it does in each frame.
    void Draw();

    void OnCreating() override;
};

}  // namespace Engine
