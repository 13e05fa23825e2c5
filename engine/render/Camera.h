#pragma once

#include <memory>
#include <optional>

#include "engine/core/Component.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Ray.h"
#include "engine/render/RenderTexture.h"

namespace Engine {

class Camera;

// Hears of each camera's drawing: so that an object can be switched on for one camera alone, for instance.
class CameraObserver {
  public:
    virtual void OnBeforeCulling(Camera&) {}
    virtual void OnDrawn(Camera&) {}

  protected:
    ~CameraObserver() = default;
};

// Shows what stands before it, along its object's z axis, on the screen or in a texture. In each frame all
// cameras draw once everything is in its place.
class Camera final : public Component {
  public:
    ~Camera() override;

    // The active camera whose object has the tag "MainCamera", or none.
    static Camera* Main();
    static bool AnyDrawsOnScreen();

    bool IsOrthographic = true;
    float OrthographicSize = 5;  // half the height of what it shows
    float FieldOfView = 60;      // of a perspective one: degrees from the lower to the upper edge
    float Near = 0.3f, Far = 1000;

    uint32_t Layers = ~0u;  // one bit for each layer of objects that it shows
    int Depth = 0;          // cameras with a higher one draw later, over the others
    bool IsClearing = true;
    Color Background = kBlack;

    // It draws on the screen if this is none. Those with a texture draw first, so that others can show it.
    std::shared_ptr<const RenderTexture> Texture;
    // What is outside of this projection isn't drawn; its own if this is none.
    std::optional<Matrix4> Culling;

    static void AddObserver(CameraObserver& observer);
    static void RemoveObserver(CameraObserver& observer);

    Vector2 PixelSize() const;  // of what it draws on
    float Aspect() const { return PixelSize().x / PixelSize().y; }

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("isOrthographic", &T::IsOrthographic)("orthographicSize", &T::OrthographicSize);
        f("fieldOfView", &T::FieldOfView)("near", &T::Near)("far", &T::Far);
        f("layers", &T::Layers)("depth", &T::Depth);
        f("isClearing", &T::IsClearing)("background", &T::Background);
    }

    // What is before it has a negative z there.
    Matrix4 WorldToCamera() const;
    Matrix4 Projection() const;

    // Points of the screen (or texture) are pixels from the lower left; their z is the distance before the
    // camera.
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector3 screen) const;
    Ray ScreenToRay(Vector2 screen) const;

    // Which way it looks at a point of the world.
    Vector3 ViewDirection(Vector3 world) const;

    // Draws at once, as it does in each frame.
    void Draw();

    void OnCreating() override;
};

}  // namespace Engine
