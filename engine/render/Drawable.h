#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/render/DrawList.h"

namespace Engine {

class AuthoredValue;
class Camera;

// Decides which drawables are drawn over others: those in a nearer layer are drawn over those in a farther
// one. Each program sets its own list of layers, and content files refer to them by name.
struct SortingLayer {
    int number = 0;

    // Sets the names of the layers, from the farthest to the nearest. Call this before anything is loaded.
    static void SetNames(std::vector<std::string> names);
    static SortingLayer Find(
        std::string_view name);  // throws std::invalid_argument if there is no such layer

    void ReadFrom(const AuthoredValue& value);
};

// The base class of everything that cameras draw. Drawables are sorted by their sorting layer, then by
// SortingOrder, then from the farthest to the nearest, and then by their position in the tree. Later
// drawables are drawn over earlier ones.
class Drawable : public Component {
  public:
    Engine::SortingLayer SortingLayer;
    int SortingOrder = 0;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("sortingLayer", &T::SortingLayer)("sortingOrder", &T::SortingOrder);
    }

    virtual void Draw(DrawList& list, const Camera& camera) const = 0;

  protected:
    uint64_t SortingKey(const DrawList& list) const;
    uint64_t SortingKey(const DrawList& list, Vector3 position) const;  // as if the object were at `position`
};

// Sorts everything on its object and below it as one thing, at the object's position, so that the limbs of
// two figures don't mix. Within the group, things are drawn in the order of the tree. A group within another
// group has no effect.
class DepthGroup final : public Drawable {
  public:
    using Drawable::SortingKey;

    void Draw(DrawList&, const Camera&) const override {}
};

}  // namespace Engine
