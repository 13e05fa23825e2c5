#pragma once

#include <optional>
#include <vector>

#include "engine/render/DrawList.h"

namespace Engine {

class Camera;
class Canvas;
class Graphic;
class SceneObject;

// The graphics of some canvases from back to front, each with what the canvases, groups and masks above it
// make of it. Drawing and touching both go by this, so what is in front for one is in front for the other.
class CanvasContent {
  public:
    // Heights on the screen: what a mask fades is gone at its edges, and whole from so far within.
    struct Fade {
        float lowerEdge = 0, fromLower = 0;
        float upperEdge = 0, fromUpper = 0;
    };
    struct Entry {
        Graphic* graphic = nullptr;
        int order = 0;
        size_t place = 0;  // in the tree
        float alpha = 1;
        std::optional<Rect> clip;   // on the screen
        Fade fade;                  // of the innermost mask that does
        bool blocksTouches = true;  // as the groups say
        bool isCaught = true;       // as the canvases say
    };

    // For canvases that this camera shows; none for screen canvases.
    void Clear(const Camera* camera);
    void Add(const Canvas& root);
    const std::vector<Entry>& Sorted();

    // All under one key of the list, in their order.
    void Draw(DrawList& list, uint64_t key);

  private:
    void Add(const SceneObject& object, Entry above);
    void Draw(const Entry& entry, DrawList& list, uint64_t key);

    const Camera* _camera = nullptr;
    std::vector<Entry> _entries;
    std::vector<Vertex> _vertices;
};

// The smallest upright rectangle of the screen around one of an object, as the camera shows it.
Rect ScreenBounds(const SceneObject& object, const Rect& local, const Camera* camera);

}  // namespace Engine
