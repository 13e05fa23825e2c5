#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/math/Ray.h"

namespace Engine {

// A box around an object of the world, by which a camera's ray finds it.
class TouchBox final : public Component {
  public:
    Vector3 Center;  // in the units of its object
    Vector3 Size{1, 1, 1};

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("center", &T::Center)("size", &T::Size);
    }

    ~TouchBox() override;

    // The nearest enabled box that the ray meets, or none.
    static TouchBox* Cast(const Ray& ray);
    // How far along the ray it is met.
    std::optional<float> Distance(const Ray& ray) const;

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Engine
