#pragma once

#include <optional>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"

namespace Engine {

class Graphic;

enum class CanvasMode {
    Screen,  // covers the screen and is drawn after the cameras; its world positions are pixels of the screen
    World,   // has a place in the world, where cameras draw it like one large sprite
};

// Shows the graphics below it in the order of the tree, and finds the graphics at a point that is touched.
// While the canvas is disabled, they are neither shown nor touched, though their objects stay active.
//
// A canvas below another canvas is a part of it: it uses the mode, camera and scale of the outermost canvas,
// and ignores its own.
class Canvas final : public Drawable {
  public:
    CanvasMode Mode = CanvasMode::Screen;
    Ref<Camera> WorldCamera;        // the camera through which a world canvas is touched; null: the main one
    bool OverridesSorting = false;  // whether a nested canvas has a SortingOrder of its own
    bool CatchesTouches = true;

    template <class T>
    static void Fields(FieldList<T>& f) {
        Drawable::Fields(f);
        f("mode", &T::Mode)("worldCamera", &T::WorldCamera);
        f("overridesSorting", &T::OverridesSorting)("catchesTouches", &T::CatchesTouches);
    }

    ~Canvas() override;

    // Returns the outermost canvas on or above the object, or null.
    static Canvas* RootOf(const SceneObject& object);
    bool IsRoot() const { return RootOf(Object()) == this; }

    // Returns the SortingOrder by which the canvas is drawn: its own, or that of the canvas of which it is a
    // part.
    int EffectiveSortingOrder() const;
    // Returns the pixels for each unit of a screen canvas, as its CanvasScaler says; 1 without a scaler.
    float ScaleFactor() const;
    // Gives a screen canvas the screen's size at once. Each frame does this, too.
    void FitToScreen();

    // These two functions convert points as the canvas's camera does. On a screen canvas, points stay as they
    // are.
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector3 screen) const;

    // Returns where a point of the screen lies in the plane of an object on a canvas, relative to the
    // object's pivot. Returns nullopt if the object looks like a line or a point.
    static std::optional<Vector2> ScreenToLocal(const SceneObject& object, Vector2 screen);
    static bool RectContains(const SceneObject& object, Vector2 screen);
    // Returns the smallest upright rectangle of the screen around the object's rectangle.
    static Rect ScreenRectOf(const SceneObject& object);

    // Appends all graphics that catch a touch at this point, front first: those of the screen canvases, then
    // those of the world canvases.
    static void FindTouched(Vector2 screen, std::vector<Graphic*>& touched);

    void Draw(DrawList& list, const Camera& camera) const override;
    // Draws all screen canvases at once, as each frame does after the cameras.
    static void DrawScreenCanvases();

    void OnCreating() override;
    void OnParentChanged() override;

  private:
    const Camera* TouchCamera() const;  // null for a screen canvas

    bool _coversScreen = false;
};

}  // namespace Engine
