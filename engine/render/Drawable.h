#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/render/DrawList.h"

namespace Engine {

class AuthoredValue;
class Camera;

// Each program has its own list of sorting layers. Scenes call them by their names.
struct SortingLayer {
    int number = 0;

    // From the farthest to the nearest. To be called before scenes are loaded.
    static void SetNames(std::vector<std::string> names);
    static SortingLayer Find(std::string_view name);  // throws std::invalid_argument if there is none

    void ReadFrom(const AuthoredValue& value);
};

// What cameras can see. That of a higher sorting layer is drawn over the rest, within a layer that of a
// higher order, and within an order that which is nearer; what is equal in all that, in the order of the
// tree.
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
    uint64_t SortingKey(const DrawList& list, Vector3 place) const;  // as if it stood there
};

// All on its object and below it is sorted as one thing at its place, and drawn in the order of the tree: so
// the limbs of two figures do not mix. A group within a group counts for nothing.
class DepthGroup final : public Drawable {
  public:
    using Drawable::SortingKey;

    void Draw(DrawList&, const Camera&) const override {}
};

}  // namespace Engine
