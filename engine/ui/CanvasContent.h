#pragma once

#include <optional>
#include <vector>

#include "engine/render/DrawList.h"

namespace Engine {

class Camera;
class Canvas;
class Graphic;
class SceneObject;

// The graphics of some canvases from back to front, each with the effect of the canvases, groups and masks
// above it. Both drawing and touching use this list, so that the graphic in front is also touched first.
class CanvasContent {
  public:
    struct Entry {
        Graphic* graphic = nullptr;
        int order = 0;
        size_t place = 0;  // the graphic's rank in the order of the tree
        float alpha = 1;
        // Masks hide the graphic outside of this rectangle, which is in pixels of the screen.
        std::optional<Rect> clip;
        EdgeFade fade;              // of the innermost mask around the graphic that has a fade
        bool blocksTouches = true;  // false if a CanvasGroup lets touches through
        bool isCaught = true;       // false if a Canvas around the graphic has turned off CatchesTouches
    };

    // Empties the list. `camera` shows the canvases that will be added; it is null for screen canvases.
    void Clear(const Camera* camera);
    void Add(const Canvas& root);
    const std::vector<Entry>& Sorted();

    // Adds all graphics to `list` in their order. `key` is the sorting key for all of them.
    void Draw(DrawList& list, uint64_t key);

  private:
    void Add(const SceneObject& object, Entry above);
    void Draw(const Entry& entry, DrawList& list, uint64_t key);

    const Camera* _camera = nullptr;
    std::vector<Entry> _entries;
    std::vector<Vertex> _vertices;
};

// Returns the smallest upright rectangle of the screen around `local`, which is a rectangle in the object's
// units. `camera` is null on a screen canvas.
Rect ScreenBounds(const SceneObject& object, const Rect& local, const Camera* camera);

}  // namespace Engine
