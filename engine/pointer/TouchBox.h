#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/math/Ray.h"

namespace Engine {

// A box around an object in the world, with which the ray of a camera can find the object.
class TouchBox final : public Component {
  public:
    Vector3 Center;  // in the units of its object
    Vector3 Size{1, 1, 1};

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("center", &T::Center)("size", &T::Size);
    }

    ~TouchBox() override;

    // Returns the nearest enabled box that the ray meets, or null.
    static TouchBox* Cast(const Ray& ray);
    // Returns how far along the ray the box is, or nullopt if the ray misses it.
    std::optional<float> Distance(const Ray& ray) const;

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Engine
